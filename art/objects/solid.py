"""Hard things: lathed, lofted, cut from plate. Metres; x right, y up, z forward, as in the game.

Every maker returns a Piece: points, faces, and which faces are bevels. Bevels catch the light, so paints make them brighter."""
import math

import numpy as np
from mathutils.geometry import tessellate_polygon

BEVEL = 1


class Piece:
    def __init__(self, points, faces, marks=None, crease=42, flow=None):
        self.points = np.array(points, float)
        self.flow = flow  # how far round a loft each point lies, for grain that follows its lines
        self.faces = [list(f) for f in faces]
        self.marks = list(marks) if marks is not None else [0] * len(self.faces)
        self.crease = crease  # faces that meet at a sharper angle keep an edge

    def moved(self, by=(0, 0, 0), turn=None, scale=1.0):
        p = self.points * scale
        if turn is not None:
            p = p @ np.array(turn).T
        return Piece(p + by, self.faces, self.marks, self.crease, self.flow)

    def mirrored(self):
        """To the other side of the middle plane."""
        return Piece(self.points * [-1, 1, 1], [f[::-1] for f in self.faces], self.marks, self.crease, self.flow)

    def along(self, axis):
        """What was made along z lies along x or y."""
        p = self.points
        p = {'x': p[:, [2, 1, 0]] * [1, 1, -1], 'y': p[:, [0, 2, 1]] * [1, 1, -1], 'z': p}[axis]
        return Piece(p, self.faces, self.marks, self.crease)

    def __add__(self, other):
        n = len(self.points)
        return Piece(
            np.vstack([self.points, other.points]), self.faces + [[i + n for i in f] for f in other.faces], self.marks + other.marks, max(self.crease, other.crease)
        )


def spline(rows, n=5):
    """Smooth way through rows of any width."""
    p = np.array(rows, float)
    if len(p) < 3:
        return np.array([p[0] + (p[-1] - p[0]) * t for t in np.linspace(0, 1, n + 1)])
    q = np.vstack([2 * p[0] - p[1], p, 2 * p[-1] - p[-2]])
    out = []
    for i in range(1, len(q) - 2):
        a, b, c, d = q[i - 1 : i + 3]
        for t in np.arange(n) / n:
            out.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t**3))
    return np.array(out + [p[-1]])


def rotation(axis, degrees):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return np.array({'x': [[1, 0, 0], [0, c, -s], [0, s, c]], 'y': [[c, 0, s], [0, 1, 0], [-s, 0, c]], 'z': [[c, -s, 0], [s, c, 0], [0, 0, 1]]}[axis])


def tube(rings, marks=None, open_ends=False, crease=42):
    """Joins rings of equally many points; they run against the clock, seen from the end."""
    rings = [np.array(r, float) for r in rings]
    k, n = len(rings[0]), len(rings)
    points, faces, kinds = np.vstack(rings), [], []
    for i in range(n - 1):
        for j in range(k):
            a, b = i * k + j, i * k + (j + 1) % k
            faces.append([a, b, b + k, a + k])
            kinds.append(marks[i] if marks else 0)
    if not open_ends:
        faces += [list(range(k))[::-1], [(n - 1) * k + j for j in range(k)]]
        kinds += [0, 0]
    return Piece(points, faces, kinds, crease)


def lathe(rows, sides=20, at=(0, 0), bumps=0, depth=0.0, open_ends=False, crease=42):
    """Turned about an axis along z: rows of (z, radius), a third value marks what begins there as a bevel. Bumps roughen it for the fingers."""
    rings, marks = [], []
    if bumps:
        sides = bumps * 2
    a = 2 * math.pi * (np.arange(sides) + 0.5) / sides
    for z, r, *mark in rows:
        rr = np.full(sides, max(r, 1e-5))
        if bumps and r > depth * 2:
            rr[1::2] -= depth
        rings.append(np.stack([at[0] + rr * np.cos(a), at[1] + rr * np.sin(a), np.full(sides, z)], 1))
        marks.append(mark[0] if mark else 0)
    return tube(rings, marks, open_ends, crease)


def turned(rows, bevel=0.0008, **k):
    """Lathed with every sharp step bevelled."""
    out = []
    for i, (z, r) in enumerate(rows):
        before, after = rows[i - 1] if i else (z, 0), rows[i + 1] if i + 1 < len(rows) else (z, 0)
        d0, d1 = np.array([z - before[0], r - before[1]]), np.array([after[0] - z, after[1] - r])
        l0, l1 = np.linalg.norm(d0), np.linalg.norm(d1)
        b = min(bevel, l0 * 0.45, l1 * 0.45)
        if b < 1e-5 or d0 @ d1 / (l0 * l1) > 0.8:
            out.append((z, r, 0))
        else:
            out += [(*(np.array([z, r]) - d0 / l0 * b), BEVEL), (*(np.array([z, r]) + d1 / l1 * b), 0)]
    return lathe(out, **k)


def round_off(outline, radius, steps=3):
    """Rounds the corners of an outline; radius may be one number, or one for each corner."""
    p = np.array(outline, float)
    n = len(p)
    radii = np.broadcast_to(radius, n)
    out = []
    for i in range(n):
        a, b, c = p[i - 1], p[i], p[(i + 1) % n]
        u, v = a - b, c - b
        lu, lv = np.linalg.norm(u), np.linalg.norm(v)
        r = min(radii[i], lu * 0.48, lv * 0.48)
        if r < 1e-5:
            out.append(b)
            continue
        s, e = b + u / lu * r, b + v / lv * r
        for t in np.linspace(0, 1, steps + 1):
            out.append((1 - t) ** 2 * s + 2 * t * (1 - t) * b + t * t * e)
    return np.array(out)


def inset(outline, by):
    """The outline moved inwards, given against the clock."""
    p = np.array(outline, float)
    d = np.roll(p, -1, 0) - p
    d /= np.maximum(np.linalg.norm(d, axis=1, keepdims=True), 1e-9)
    n = np.stack([-d[:, 1], d[:, 0]], 1)
    m = n + np.roll(n, 1, 0)
    m /= np.maximum((m * m).sum(1, keepdims=True), 0.35) / 2
    return p + m * by


def plate(outline, x0, x1, bevel=0.001, crease=42):
    """Cut from a sheet: an outline seen from the side as (z, y), between two x."""
    o = np.array(outline, float)
    area = (o[:, 0] * np.roll(o[:, 1], -1) - np.roll(o[:, 0], -1) * o[:, 1]).sum()
    if area < 0:
        o = o[::-1]
    i = inset(o, bevel)
    at = lambda q, x: np.stack([np.full(len(q), x), q[:, 1], q[:, 0]], 1)
    rings = [at(i, x0), at(o, x0 + bevel), at(o, x1 - bevel), at(i, x1)] if bevel > 0 else [at(o, x0), at(o, x1)]
    body = tube(rings, [BEVEL, 0, BEVEL] if bevel > 0 else None, True, crease)
    n, last = len(o), (len(rings) - 1) * len(o)
    for a, b, c in tessellate_polygon([[(*q, 0) for q in i.tolist()]]):
        if np.cross(i[b] - i[a], i[c] - i[a]) < 0:
            b, c = c, b
        body.faces += [[a, c, b], [last + a, last + b, last + c]]
        body.marks += [0, 0]
    # Seen from the left, z runs to the right: there the outline is a front face as it stands.
    return Piece(body.points, [f[::-1] for f in body.faces], body.marks, crease)


def box(a, b, bevel=0.0015, edge=None):
    """Rounded on all edges: two corners."""
    (x0, y0, z0), (x1, y1, z1) = np.minimum(a, b), np.maximum(a, b)
    return plate(round_off([(z0, y0), (z1, y0), (z1, y1), (z0, y1)], edge if edge is not None else bevel * 1.5, 2), x0, x1, bevel)


def oval(top, bottom, half, round_=2.0, sides=24, flat_top=0.0):
    """A ring in the plane through two points of the middle, as wide as twice half; round_ 2 is an ellipse, more is squarer."""
    top, bottom = np.array(top, float), np.array(bottom, float)
    a = 2 * math.pi * (np.arange(sides) + 0.5) / sides
    c, s = np.cos(a), np.sin(a)
    x = np.sign(c) * np.abs(c) ** (2 / round_) * half
    y = np.sign(s) * np.abs(s) ** (2 / round_)
    y = np.where(y > 1 - flat_top, 1 - flat_top, y)
    mid, up = (top + bottom) / 2, (top - bottom) / 2
    return np.stack([x, mid[1] + up[1] * y, mid[0] + up[0] * y], 1)


def loft(rows, sides=24, n=4, ends=0.0, crease=60):
    """A body seen from the side: rows of (top z, top y, bottom z, bottom y, half width, roundness), from the back to the front."""
    r = spline(rows, n)
    rings = [oval(q[0:2], q[2:4], q[4], q[5], sides) for q in r]
    if ends:
        for first in (True, False):
            ring, near = (rings[0], rings[1]) if first else (rings[-1], rings[-2])
            out = ring.mean(0) - near.mean(0)
            out /= np.linalg.norm(out)
            caps = [ring.mean(0) + (ring - ring.mean(0)) * s + out * ends * z for s, z in ((0.93, 0.55), (0.78, 0.9), (0.4, 1.0))]
            rings = caps[::-1] + rings if first else rings + caps
    made = tube(rings, crease=crease)
    made.flow = np.tile(np.arange(sides), len(rings))
    return made


def bar(path, size, sides=8, n=4, round_=2.0, up=(1, 0, 0), ends=True):
    """Something bent from wire or strip along a path; size is a radius, (width, height), or one of these for each point."""
    p = np.array(path, float)
    size = [s if np.ndim(s) else (s, s) for s in (size if isinstance(size, list) else [size] * len(p))]
    c = spline(np.hstack([p, np.array(size, float)]), n)
    rings = []
    for i in range(len(c)):
        d = c[min(i + 1, len(c) - 1), :3] - c[max(i - 1, 0), :3]
        d /= np.linalg.norm(d)
        a = np.array(up, float) - d * np.dot(up, d)
        a /= np.linalg.norm(a)
        b = np.cross(d, a)
        w = 2 * math.pi * (np.arange(sides) + 0.5) / sides
        x, y = np.cos(w), np.sin(w)
        x, y = np.sign(x) * np.abs(x) ** (2 / round_), np.sign(y) * np.abs(y) ** (2 / round_)
        rings.append(c[i, :3] + np.outer(x * c[i, 3], a) + np.outer(y * c[i, 4], b))
    made = tube(rings, open_ends=not ends, crease=50)
    made.flow = np.tile(np.arange(sides), len(rings))
    return made


def ball(at, radius, sides=12, rings=7, squash=(1, 1, 1)):
    a = np.linspace(-math.pi / 2, math.pi / 2, rings + 1)
    made = lathe([(math.sin(w), max(math.cos(w), 0.02)) for w in a], sides, crease=80)
    return Piece(made.points * radius * np.array(squash) + at, made.faces, made.marks, 80)


def screw(at, out, radius=0.0032, slot=25):
    """A slotted head; out is 1 or -1 for the right or the left side, or 'up'."""
    head = turned([(0, radius), (0.0009, radius)], 0.0004, sides=12)
    cut = box((-radius * 0.75, -radius * 0.13, 0.0009), (radius * 0.75, radius * 0.13, 0.00105), 0)
    if out == 'up':
        to = rotation('x', -90) @ rotation('z', slot)
    else:
        to = rotation('y', 90 * out) @ rotation('z', slot)
    return head.moved(at, to), cut.moved(at, to)


def shell(rows, start, end, thick, steps=5):
    """
    A piece of something hollow that was turned: rows of (z, radius), from one angle to another, in degrees. Gives its outside, and
    the rest of it.
    """
    a = np.radians(np.linspace(start, end, steps + 1))
    z, r = np.array([q[0] for q in rows], float), np.array([q[1] for q in rows], float)
    grid = lambda r: np.stack([np.outer(r, np.cos(a)), np.outer(r, np.sin(a)), np.repeat(z[:, None], len(a), 1)], 2).reshape(-1, 3)
    outer, inner = grid(r), grid(np.maximum(r - thick, 0.0005))
    k, n = len(a), len(outer)
    skin = [[i * k + j, i * k + j + 1, (i + 1) * k + j + 1, (i + 1) * k + j] for i in range(len(z) - 1) for j in range(k - 1)]
    rim = [i * k for i in range(len(z))][::-1] + list(range(1, k)) + [i * k + k - 1 for i in range(1, len(z))] + [(len(z) - 1) * k + j for j in range(k - 2, 0, -1)]
    edge = [[rim[i], rim[i - 1], rim[i - 1] + n, rim[i] + n] for i in range(len(rim))]
    return Piece(outer, skin), Piece(np.vstack([outer, inner]), [[v + n for v in f][::-1] for f in skin] + edge, None, 30)
