"""Gives each large mesh of a model file a second list of triangles: fewer, over the same points, for whoever stands a few steps away.

    coarse.py ERROR file.glb ...      the largest error is in metres

A far twin's list is only for its shadow: colours don't matter there.
"""
import heapq
import sys

import numpy as np

from pack import Glb, write

FEW = 300  # triangles that nobody needs to halve

# How much the colour of a place may change, and the share of a bone in it: as much as the largest error of the place itself.
PAINT, BEND = 0.15, 0.4
TIP = 0.6  # how much all neighbours must lie on one side: 1 is a needle's
APART = 1.5  # largest errors that surfaces need between them, or one may come through the other


def fewer(points, nature, corners, error, apart):
    """Lets points run into neighbours, the one that is missed least first, until one would be missed. Points that share a place move together."""
    _, place = np.unique(points.round(5), axis=0, return_inverse=True)
    place = place.ravel()
    where = np.zeros((place.max() + 1, 3))
    where[place] = points
    faces = {i: list(t) for i, t in enumerate(corners.reshape(-1, 3).tolist()) if len(set(place[t])) == 3}
    around = [set() for _ in where]
    for i, t in faces.items():
        for v in t:
            around[place[v]].add(i)

    # How far a point would be from the planes it has left behind, as a sum of squares.
    planes, weight = np.zeros((len(where), 4, 4)), np.zeros(len(where))

    def add(normal, through, share, *to):
        plane = np.append(normal, -normal @ through)
        for p in to:
            planes[p] += np.outer(plane, plane) * share
            weight[p] += share

    edges = {}
    for t in faces.values():
        a, b, c = (where[place[v]] for v in t)
        normal = np.cross(b - a, c - a)
        area = np.linalg.norm(normal)
        if area:
            add(normal / area, a, area, *(place[v] for v in t))
        for i in range(3):
            edges.setdefault(frozenset((place[t[i]], place[t[i - 2]])), []).append(normal / (area or 1))
    for edge, normals in edges.items():
        if len(normals) == 1:
            a, b = edge
            along = where[b] - where[a]
            side = np.cross(along, normals[0])
            add(side / (np.linalg.norm(side) or 1), where[a], along @ along * 4, a, b)

    # Of all that has run into a place: what was painted there, and which bones held it, may not be lost little by little.
    least, most = np.full((len(where), nature.shape[1]), np.inf), np.full((len(where), nature.shape[1]), -np.inf)
    np.minimum.at(least, place, nature)
    np.maximum.at(most, place, nature)
    low, high = least.copy(), most.copy()

    # A tip lies in the planes of its sides: it would shrink, and an ear with it.
    ways, count = np.zeros((len(where), 3)), np.zeros(len(where))
    for a, b in edges:
        way = where[b] - where[a]
        way /= np.linalg.norm(way)
        ways[a] += way
        ways[b] -= way
        count[[a, b]] += 1
    stays = np.linalg.norm(ways, axis=1) > TIP * count

    # What lies close over something else stays, and so does what it lies on: skin would cover the eyes.
    island = np.arange(len(where))
    while True:
        joined = island.copy()
        for edge in edges:
            joined[list(edge)] = joined[list(edge)].min()
        if (joined == island).all():
            break
        island = joined
    for p, at in enumerate(where):
        if (((where[island != island[p]] - at) ** 2).sum(1) < apart**2).any():
            stays[p] = True

    def price(p, q):
        at, change = np.append(where[q], 1), np.maximum(most[p] - low[q], high[q] - least[p])
        return np.inf if stays[p] else max(at @ planes[p] @ at, 0) / (weight[p] or 1) + change @ change

    def moves(p, q):
        """Which point goes where if all at p run into q; none if it would tear, fold or turn the surface."""
        both, map_ = around[p] & around[q], {}
        for i in both:
            v, w = (next(v for v in faces[i] if place[v] == end) for end in (p, q))
            if map_.setdefault(v, w) != w:
                return None
        ring = lambda end: {place[v] for i in around[end] for v in faces[i]} - {p, q}
        if not both or len(ring(p) & ring(q)) != len(both):
            return None
        for i in around[p] - both:
            v = next(v for v in faces[i] if place[v] == p)
            if v not in map_:
                return None
            old = [where[place[w]] for w in faces[i]]
            new = [where[q] if w == v else where[place[w]] for w in faces[i]]
            n, m = np.cross(old[1] - old[0], old[2] - old[0]), np.cross(new[1] - new[0], new[2] - new[0])
            if n @ m < 0.5 * np.linalg.norm(n) * np.linalg.norm(m) or np.linalg.norm(m) < 1e-9:
                return None
        return map_

    stamp = [0] * len(where)
    heap = [(price(a, b), a, b, 0, 0) for edge in edges for a, b in (tuple(edge), tuple(edge)[::-1])]
    heapq.heapify(heap)
    while heap and heap[0][0] < error * error:
        _, p, q, mine, other = heapq.heappop(heap)
        if (mine, other) != (stamp[p], stamp[q]) or (map_ := moves(p, q)) is None:
            continue
        for i in around[p] & around[q]:
            for v in faces.pop(i):
                around[place[v]].discard(i)
        for i in around[p]:
            faces[i] = [map_.get(v, v) for v in faces[i]]
        around[q] |= around[p]
        around[p] = set()
        planes[q] += planes[p]
        weight[q] += weight[p]
        least[q], most[q] = np.minimum(least[q], least[p]), np.maximum(most[q], most[p])
        stamp[p] = -1
        stamp[q] += 1
        for r in {place[v] for i in around[q] for v in faces[i]} - {q}:
            heapq.heappush(heap, (price(q, r), q, r, stamp[q], stamp[r]))
            heapq.heappush(heap, (price(r, q), r, q, stamp[r], stamp[q]))
    return np.array([faces[i] for i in sorted(faces)], np.uint16)


def coarsen(path, error):
    glb = Glb(path)
    js, blob = glb.json, glb.bin
    casts = path.endswith('_far.glb')
    parts, told = [part for mesh in js['meshes'] for part in mesh['primitives']], []
    # Lists of an earlier run lie behind all that others need.
    old = {js['accessors'][part['extras']['coarse']]['bufferView'] for part in parts if 'coarse' in part.get('extras', {})}
    end = max(view.get('byteOffset', 0) + view['byteLength'] for i, view in enumerate(js['bufferViews']) if i not in old)
    blob = blob[: end + -end % 4]
    for part in parts:
        corners = glb.read(part['indices'])[0].astype(int).ravel()
        if len(corners) < FEW * 3:
            continue
        find = lambda name: glb.read(part['attributes'][name])[0].astype(float) if name in part['attributes'] else None
        points, colors, joints = find('POSITION'), find('COLOR_0'), find('JOINTS_0')
        nature = np.zeros((len(points), 0)) if casts or colors is None else colors[:, :3] * error / PAINT
        if joints is not None:
            bones = np.zeros((len(points), int(joints.max()) + 1))
            for j, w in zip(joints.astype(int).T, find('WEIGHTS_0').T):
                np.add.at(bones, (np.arange(len(points)), j), w)
            nature = np.hstack([nature, bones * error / BEND])
        few = fewer(points, nature, corners, error, 0 if casts else APART * error)
        told.append(f'{len(corners) // 3} > {len(few)}')
        known = part.get('extras', {}).get('coarse')
        if known is None:
            known = len(js['accessors'])
            js['accessors'].append(dict(componentType=5123, type='SCALAR', bufferView=len(js['bufferViews'])))
            js['bufferViews'].append(dict(buffer=0, target=34963))
            part['extras'] = dict(coarse=known)
        view = js['bufferViews'][js['accessors'][known]['bufferView']]
        view.update(byteOffset=len(blob), byteLength=few.nbytes)
        js['accessors'][known]['count'] = few.size
        blob += few.tobytes() + b'\0' * (-few.nbytes % 4)
    js['buffers'][0]['byteLength'] = len(blob)
    write(path, js, blob)
    return told


if __name__ == '__main__':
    for name in sys.argv[2:]:
        print('COARSE', name.split('/')[-1], *coarsen(name, float(sys.argv[1])))
