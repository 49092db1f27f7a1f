"""A thing made of pieces: paint, shadow baked into the colours, moving parts, marked places, and the way into a file."""
import json
import math
import os
import struct

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from solid import Piece

HERE = os.path.dirname(os.path.abspath(__file__))


def rays(count=40):
    """Directions about +z, more of them upwards."""
    i = np.arange(count) + 0.5
    r, a = np.sqrt(i / count), i * math.pi * (3 - math.sqrt(5))
    return np.stack([r * np.cos(a), r * np.sin(a), np.sqrt(1 - r * r)], 1)


class Thing:
    def __init__(self, name, reach=0.09):
        self.name, self.reach = name, reach
        self.nodes = {'root': (None, np.zeros(3), None)}
        self.parts, self.clips, self.notes = [], [], {}
        self.grain = None  # of what bends: a .jpg's bytes, half light leaves the colours as they are; and a function from places to places in it

    # ---- building
    def node(self, name, at, parent='root', turn=None):
        """A part that moves, or a marked place; given where it is in the whole. Only marks at the end of the tree may be turned."""
        self.nodes[name] = (parent, np.array(at, float), turn)
        return name

    def add(self, piece, paint, node='root', shadow=1.0):
        """
        A paint gets places, normals and bevel marks, and gives colours with shine. In place of a node stands, for what bends, a function
        from places to {node: share for each place}.
        """
        for p in piece if isinstance(piece, (list, tuple)) else [piece]:
            self.parts.append((p, paint, node, shadow))

    def both(self, piece, paint, node='root', shadow=1.0):
        self.add([piece, piece.mirrored()], paint, node, shadow)

    def clip(self, name, seconds, pose, loop=False, events=()):
        """pose(t) gives {node: (move, turn)} for t from 0 to 1; move or turn may be None."""
        self.clips.append((name, seconds, pose))
        self.notes[name] = dict(loop=loop, events=[[round(t, 3), *e] for t, *e in events])

    # ---- finishing
    def corners(self, piece):
        """One normal for each corner: faces that meet softly share it, large ones count more."""
        p, faces = piece.points, piece.faces
        normals, areas = np.zeros((len(faces), 3)), np.zeros(len(faces))
        for i, f in enumerate(faces):
            q = p[f]
            n = np.cross(q, np.roll(q, -1, 0)).sum(0)
            areas[i] = np.linalg.norm(n)
            normals[i] = n / max(areas[i], 1e-14)
        around = [[] for _ in p]
        for i, f in enumerate(faces):
            for v in f:
                around[v].append(i)
        least = math.cos(math.radians(piece.crease))
        out = []
        for i, f in enumerate(faces):
            for v in f:
                near = np.array(around[v])
                near = near[normals[near] @ normals[i] > least]
                n = (normals[near] * areas[near, None]).sum(0) if len(near) else normals[i]
                out.append(n / max(np.linalg.norm(n), 1e-14))
        return np.array(out)

    def finish(self):
        """Each part as triangles with normals and colours, all of them shading one another."""
        made, trees = [], {}
        # Pieces that lie in a whole thing are never seen together with it.
        group = lambda node: node if isinstance(node, str) and node.startswith('piece') else ''
        for own in {group(node) for _, _, node, _ in self.parts}:
            places, solid, offset = [], [], 0
            for piece in (p for p, _, node, _ in self.parts if group(node) == own):
                places.append(piece.points)
                solid += [[v + offset for v in f] for f in piece.faces]
                offset += len(piece.points)
            trees[own] = BVHTree.FromPolygons(np.vstack(places).tolist(), solid, epsilon=0)
        fan = rays()
        for piece, paint, node, shadow in self.parts:
            n = self.corners(piece)
            index = np.array([v for f in piece.faces for v in f])
            marks = np.array([m for f, m in zip(piece.faces, piece.marks) for _ in f])
            p = piece.points[index]
            colour = paint(p, n, marks) if piece.flow is None else paint(p, n, marks, piece.flow[index])
            keys = np.round(np.hstack([p * 2e5, n * 100, colour * 255])).astype(np.int64)
            _, first, back = np.unique(keys, axis=0, return_index=True, return_inverse=True)
            p, n, colour = p[first], n[first], colour[first].copy()
            if shadow:
                light = self.light(trees[group(node)], p, n, fan)
                dark = np.array([0.42, 0.34, 0.33])
                colour[:, :3] *= 1 - (1 - (dark + (1 - dark) * light[:, None])) * shadow
            triangles, at = [], 0
            back = back.ravel()
            for f in piece.faces:
                c = back[at : at + len(f)]
                triangles += [[c[0], c[i], c[i + 1]] for i in range(1, len(f) - 1)]
                at += len(f)
            triangles = np.array(triangles)
            a, b, c = (p[triangles[:, i]] for i in range(3))
            triangles = triangles[np.linalg.norm(np.cross(b - a, c - a), axis=1) > 1e-11]
            made.append((node, p, n, np.clip(colour, 0, 1), triangles))
        return made

    def light(self, tree, p, n, fan):
        """How open the sky is to each place, near things counting most."""
        open_ = np.empty(len(p))
        for i in range(len(p)):
            up = np.array([1.0, 0, 0]) if abs(n[i][0]) < 0.8 else np.array([0, 1.0, 0])
            a = np.cross(up, n[i])
            a /= np.linalg.norm(a)
            b = np.cross(n[i], a)
            start = Vector(p[i] + n[i] * 0.0006)
            hidden = 0
            for d in fan @ np.stack([a, b, n[i]]):
                far = tree.ray_cast(start, Vector(d), self.reach)[3]
                if far is not None:
                    hidden += 1 - far / self.reach
            open_[i] = 1 - hidden / len(fan)
        return np.clip(open_ * 1.12 - 0.04, 0, 1) ** 1.1

    # ---- into a file
    def save(self, path, rate=30):
        """To content/models; x is mirrored there, since the format is right-handed."""
        made = self.finish()
        names = list(self.nodes)
        binary, views, accessors, meshes = bytearray(), [], [], []

        def put(values, kind, normalized=False, bounds=False, target=None, stride=None):
            values = np.ascontiguousarray(values)
            while len(binary) % 4:
                binary.append(0)
            view = dict(buffer=0, byteOffset=len(binary), byteLength=values.nbytes)
            if target:
                view['target'] = target
            if stride:
                view['byteStride'] = stride
            views.append(view)
            binary.extend(values.tobytes())
            code = {'int8': 5120, 'uint8': 5121, 'int16': 5122, 'uint16': 5123, 'uint32': 5125, 'float32': 5126}[str(values.dtype)]
            a = dict(bufferView=len(views) - 1, componentType=code, count=len(values), type=kind)
            if normalized:
                a['normalized'] = True
            if bounds:
                v = values.reshape(len(values), -1)
                a.update(min=v.min(0).tolist(), max=v.max(0).tolist())
            accessors.append(a)
            return len(accessors) - 1

        flip = np.array([-1.0, 1, 1])
        nodes, triangles = [], 0

        def mesh(parts, at, joints=None):
            nonlocal triangles
            offset, P, N, C, T, W = 0, [], [], [], [], []
            for weights, p, n, c, t in parts:
                P.append(p), N.append(n), C.append(c), T.append(t + offset)
                offset += len(p)
                if joints:
                    W.append(np.zeros((len(p), len(joints))))
                    for bone, share in weights(p).items():
                        W[-1][:, joints.index(bone)] += share
            P, N, C, T = (np.vstack(x) for x in (P, N, C, T))
            triangles += len(T)
            n8 = np.zeros((len(N), 4), np.int8)
            n8[:, :3] = np.round(N * flip * 127)
            n8[np.linalg.norm(N, axis=1) < 0.9] = (0, 127, 0, 0)  # a point where all faces are folded flat has no side of its own
            attributes = dict(
                POSITION=put(((P - at) * flip).astype(np.float32), 'VEC3', bounds=True, target=34962),
                NORMAL=put(n8, 'VEC3', True, target=34962, stride=4),
                COLOR_0=put(np.round(C * 255).astype(np.uint8), 'VEC4', True, target=34962),
            )
            if joints and self.grain:
                attributes['TEXCOORD_0'] = put(np.round(self.grain[1](P) * 65535).astype(np.uint16), 'VEC2', True, target=34962)
            if joints:
                W = np.vstack(W)
                four = np.argsort(-W, 1)[:, :4]
                share = np.take_along_axis(W, four, 1)
                attributes['JOINTS_0'] = put(four.astype(np.uint8), 'VEC4', target=34962)
                share = np.round(share / share.sum(1, keepdims=True) * 65535).astype(int)
                share[:, 0] += 65535 - share.sum(1)  # exactly one in all, as the format wants it
                attributes['WEIGHTS_0'] = put(share.astype(np.uint16), 'VEC4', True, target=34962)
            T = T[:, ::-1]  # the mirror turned the faces round
            indices = put(T.reshape(-1, 1).astype(np.uint16 if len(P) < 65536 else np.uint32), 'SCALAR', target=34963)
            meshes.append(dict(name=self.name, primitives=[dict(attributes=attributes, indices=indices, **(dict(material=0) if joints and self.grain else {}))]))

        for name in names:
            parent, at, turn = self.nodes[name]
            local = (at - (self.nodes[parent][1] if parent else 0)) * flip
            node = dict(name=name, translation=[round(float(x), 5) for x in local])
            if turn is not None:
                node['rotation'] = [round(float(x), 5) for x in quaternion(turn) * [1, -1, -1, 1]]
            children = [names.index(c) for c in names if self.nodes[c][0] == name]
            if children:
                node['children'] = children
            own = [m for m in made if m[0] == name]
            if own:
                mesh(own, at)
                node['mesh'] = len(meshes) - 1
            nodes.append(node)
        bent = [m for m in made if callable(m[0])]
        if bent:
            mesh(bent, np.zeros(3), names)
            inverse = np.tile(np.eye(4, dtype=np.float32), (len(names), 1, 1))
            inverse[:, 3, :3] = [-self.nodes[n][1] * flip for n in names]
            nodes.append(dict(name='skin', mesh=len(meshes) - 1, skin=0))

        animations = []
        for name, seconds, pose in self.clips:
            count = max(2, round(seconds * rate) + 1)
            times = np.linspace(0, seconds, count)
            frames = [pose(i / (count - 1)) for i in range(count)]
            samplers, channels = [], []
            for node in sorted({k for f in frames for k in f}, key=names.index):
                parent, at, _ = self.nodes[node]
                rest = at - (self.nodes[parent][1] if parent else 0)
                moves = np.array([rest + (f.get(node, (None, None))[0] if f.get(node, (None, None))[0] is not None else 0) for f in frames]) * flip
                turns = np.array([quaternion(f.get(node, (None, None))[1]) for f in frames])
                for i in range(1, count):
                    if turns[i] @ turns[i - 1] < 0:
                        turns[i] = -turns[i]
                turns *= [1, -1, -1, 1]
                for way, values, rest_value, error in (('translation', moves, rest * flip, 0.0002), ('rotation', turns, np.array([0, 0, 0, 1.0]), 0.0008)):
                    if np.abs(values - rest_value).max() < 1e-5:
                        continue
                    keep = needed(times, values, error)
                    samplers.append(
                        dict(
                            input=put(times[keep].astype(np.float32)[:, None], 'SCALAR', bounds=True),
                            output=put(np.round(values[keep] * 32767).astype(np.int16), 'VEC4', True)
                            if way == 'rotation'
                            else put(values[keep].astype(np.float32), 'VEC3'),
                        )
                    )
                    channels.append(dict(sampler=len(samplers) - 1, target=dict(node=names.index(node), path=way)))
            if not channels:  # a clip in which nothing moves still has a length
                samplers.append(dict(input=put(np.array([[0], [seconds]], np.float32), 'SCALAR', bounds=True), output=put(np.zeros((2, 3), np.float32), 'VEC3')))
                channels.append(dict(sampler=0, target=dict(node=0, path='translation')))
            animations.append(dict(name=name, samplers=samplers, channels=channels))

        short = ['KHR_mesh_quantization']  # normals take a byte a side
        root = dict(asset=dict(version='2.0'), extensionsUsed=short, extensionsRequired=short, scene=0, scenes=[dict(nodes=[0])], nodes=nodes, meshes=meshes, accessors=accessors, bufferViews=views)
        if bent:
            root['skins'] = [dict(joints=list(range(len(names))), inverseBindMatrices=put(inverse.reshape(-1, 16), 'MAT4'))]
            root['scenes'][0]['nodes'].append(len(nodes) - 1)
        if self.grain:
            while len(binary) % 4:
                binary.append(0)
            views.append(dict(buffer=0, byteOffset=len(binary), byteLength=len(self.grain[0])))
            binary.extend(self.grain[0])
            root.update(
                images=[dict(bufferView=len(views) - 1, mimeType='image/jpeg')],
                samplers=[dict(magFilter=9729, minFilter=9987)],
                textures=[dict(source=0, sampler=0)],
                materials=[dict(name=self.name, pbrMetallicRoughness=dict(baseColorTexture=dict(index=0)))],
            )
        while len(binary) % 4:
            binary.append(0)
        root['buffers'] = [dict(byteLength=len(binary))]
        if animations:
            root['animations'] = animations
            nodes[0]['extras'] = dict(clips=self.notes)
        text = json.dumps(root, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        path = os.path.join(HERE, '../../content/models', path + '.glb')
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with open(path, 'wb') as out:
            out.write(struct.pack('<III', 0x46546C67, 2, 28 + len(text) + len(binary)))
            out.write(struct.pack('<II', len(text), 0x4E4F534A) + text + struct.pack('<II', len(binary), 0x004E4942) + binary)
        print(f'MADE {self.name}: {triangles} triangles, {sum(len(m[1]) for m in made)} corners, {len(self.clips)} clips, {os.path.getsize(path) // 1024} KB')


def needed(times, values, error):
    """The keys that a straight way between their neighbours would miss."""
    keep, work = {0, len(times) - 1}, [(0, len(times) - 1)]
    while work:
        a, b = work.pop()
        if b - a < 2:
            continue
        share = ((times[a + 1 : b] - times[a]) / (times[b] - times[a]))[:, None]
        off = np.linalg.norm(values[a] + (values[b] - values[a]) * share - values[a + 1 : b], axis=1)
        worst = int(off.argmax())
        if off[worst] > error:
            keep.add(a + 1 + worst)
            work += [(a, a + 1 + worst), (a + 1 + worst, b)]
    return sorted(keep)


def quaternion(turn):
    """x, y, z, w of a matrix."""
    if turn is None:
        return np.array([0, 0, 0, 1.0])
    m = np.array(turn)
    w = math.sqrt(max(0, 1 + m[0, 0] + m[1, 1] + m[2, 2])) / 2
    x, y, z = (math.sqrt(max(0, 1 + m[i, i] - m[(i + 1) % 3, (i + 1) % 3] - m[(i + 2) % 3, (i + 2) % 3])) / 2 for i in range(3))
    return np.array([math.copysign(x, m[2, 1] - m[1, 2]), math.copysign(y, m[0, 2] - m[2, 0]), math.copysign(z, m[1, 0] - m[0, 1]), w])
