"""
Rooms to fight in. `saloon` has no wall towards the player, so that one can stand behind another; enemies come by the doors at its end,
and `hall` is what they come from when no other room lies behind. `build.sh rooms saloon` makes one thing, no names make all.
"""
import os
import sys

import numpy as np

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from boards import *
from model import *
from paint import *
from solid import *

HALF, DEEP, HIGH, DOOR, START = 5.6, 14.0, 3.9, 2.35, -2.0
DOORS = (-3.4, 0.0, 3.4)  # the middle one leads on
WIDE = 0.62
RAIL = 1.15
SIDE_LAMPS = [(s * (HALF - 0.24), 2.25, z) for z in (3.5, 7.5, 11.5) for s in (-1, 1)]
END_LAMPS = [(x, 2.25, DEEP - 0.22) for x in (-4.6, 4.6)]
CEILING_LAMPS = [(0, 2.85, 4.6), (0, 2.85, 10.4)]

FLOOR = planked('8a6040', '966a47', '7d5538', 'a0744f')
WALL = planked('7d9a84', '86a38b', '7d9a84', '76927d', seam=0.8)
PANEL = planked('8a5638', '96603f', '7f4e33', seam=0.6)
CEILING = planked('7a553a', '845e42', '6f4c34', seam=0.7)
TRIM, BRASS, GLOW = plain('59301f', 0.2, mottle=0.08), plain('d8a63e', 0.5, 0.3), plain('ffe2a0', 0.0, 0, 0, 0)
BOTTOM, TOP = (0, 0.5, 1), (0, 0.33, 0.66, 1)


def slab(a, b):
    """A beam with sharp edges, cut where light may change along it."""
    (x0, y0, z0), (x1, y1, z1) = a, b
    axis = 'x' if x1 - x0 >= max(y1 - y0, z1 - z0) else 'y' if y1 - y0 >= z1 - z0 else 'z'
    (u0, v0, w0), (u1, v1, w1) = {'x': ((z0, y0, x0), (z1, y1, x1)), 'y': ((x0, z0, y0), (x1, z1, y1)), 'z': ((x0, y0, z0), (x1, y1, z1))}[axis]
    rings = [np.array([(u0, v0, w), (u1, v0, w), (u1, v1, w), (u0, v1, w)]) for w in np.linspace(w0, w1, max(1, round((w1 - w0) / 0.8)) + 1)]
    made = tube(rings)
    if axis != 'z':
        made.points = made.points[:, [2, 1, 0]] if axis == 'x' else made.points[:, [0, 2, 1]]
        made.faces = [f[::-1] for f in made.faces]
    return made


def wall(t, at, along, dice, lamps, doors=()):
    """Panels below, boards above, a rail between them; along runs to the right of whoever looks at it."""
    at, along = np.array(at, float), np.array(along, float)
    out = np.cross((0, 1, 0), along / np.linalg.norm(along))  # into the room
    up = lambda low, high: np.array((0, high - low, 0), float)
    long = np.linalg.norm(along)
    edges = [0, *[e for d in doors for e in (d - WIDE, d + WIDE)], long]
    part = lambda a, b: (at + along * (a / long), along * ((b - a) / long))

    def trim(start, way, low, high, thick):
        corners = np.array([start, start + way + out * thick])
        t.add(slab(corners.min(0) + (0, low, 0), corners.max(0) + (0, high, 0)), lamps.on(TRIM))

    trim(at, along, HIGH - 0.52, HIGH - 0.42, 0.05)
    for a, b in zip(edges[::2], edges[1::2]):
        start, way = part(a, b)
        t.add(boards(start, up(0, RAIL), way, 0.28, BOTTOM, dice, 3), lamps.on(PANEL))
        t.add(boards(start + (0, RAIL, 0), up(RAIL, HIGH), way, 0.28, TOP, dice), lamps.on(WALL))
        trim(start, way, 0, 0.2, 0.04), trim(start, way, RAIL - 0.06, RAIL + 0.05, 0.06)
    for d in doors:
        start, way = part(d - WIDE, d + WIDE)
        t.add(boards(start + (0, DOOR, 0), up(DOOR, HIGH), way, 0.28, (0, 0.5, 1), dice), lamps.on(WALL))


def lamp(t, at, out):
    """A glass globe on a brass arm."""
    at, out = np.array(at, float), np.array(out, float)
    t.add(ball(at, 0.13, 12, 8), GLOW, shadow=0)
    t.add(bar([at + out * -0.22 - (0, 0.28, 0), at - (0, 0.30, 0), at - (0, 0.12, 0)], 0.022, 6, 2, up=np.cross(out, (0, 1, 0))), BRASS)
    t.add(turned([(0.10, 0.085), (0.13, 0.085)], 0.004, sides=12).along('y').moved(at - (0, 0.24, 0)), BRASS)


def framed(t, at, wide, high, out, inside, lamps, bars=()):
    """A picture or a window on a wall."""
    at, out = np.array(at, float), np.array(out, float)
    way = np.cross(out, (0, 1, 0))
    corner = lambda x, y, o: at + way * x + np.array((0, y, 0)) + out * o

    def block(x0, y0, x1, y1, o):
        c = np.array([corner(x0, y0, 0), corner(x1, y1, o)])
        return slab(c.min(0), c.max(0))

    t.add(block(-wide / 2, -high / 2, wide / 2, high / 2, 0.02), inside, shadow=0.3)
    for s in (-1, 1):
        t.add(block(s * wide / 2 - 0.05, -high / 2 - 0.05, s * wide / 2 + 0.05, high / 2 + 0.05, 0.07), lamps.on(TRIM))
        t.add(block(-wide / 2, s * high / 2 - 0.05, wide / 2, s * high / 2 + 0.05, 0.07), lamps.on(TRIM))
    for x, y in bars:
        t.add(block(-wide / 2, y - 0.02, wide / 2, y + 0.02, 0.05) if x is None else block(x - 0.02, -high / 2, x + 0.02, high / 2, 0.05), lamps.on(TRIM))


def evening(p, n, marks, flow=None):
    """The last light outside, through old glass."""
    t = np.clip((p[:, 1] - 1.3) / 1.5, 0, 1)[:, None]
    return np.hstack([rgb('e08a5a') * (1 - t) + rgb('4c4a86') * t, np.ones((len(p), 1))])


def painting(low, high, seed):
    """Hills under a sky, in a few strokes."""
    a, b = rgb(low), rgb(high)

    def paint(p, n, marks, flow=None):
        t = np.clip((p[:, 1] - 2 + 0.12 * np.sin((p[:, 0] + p[:, 2]) * 7 + seed)) * 3 + 0.5, 0, 1)[:, None]
        return np.hstack([a * (1 - t) + b * t, np.ones((len(p), 1))])

    return paint


def saloon():
    t, dice = Thing('saloon', reach=0.9), np.random.default_rng(3)
    lamps = Lamps(*[(*p, 0.62) for p in SIDE_LAMPS], *[(*p, 0.5) for p in END_LAMPS], *[(*p, 0.95) for p in CEILING_LAMPS], least=0.16)
    long = DEEP - START
    metres = np.linspace(0, 1, round(long) + 1)
    t.add(boards((-HALF, 0, START), (0, 0, long), (2 * HALF, 0, 0), 0.24, metres, dice), lamps.on(FLOOR))
    t.add(boards((HALF, HIGH, START), (0, 0, long), (-2 * HALF, 0, 0), 0.34, metres[::2], dice, edge=0), lamps.on(CEILING))
    for z in (1.4, 4.6, 7.5, 10.4, 13.2):
        t.add(slab((-HALF, HIGH - 0.26, z - 0.11), (HALF, HIGH, z + 0.11)), lamps.on(TRIM))
    wall(t, (-HALF, 0, START), (0, 0, long), dice, lamps)
    wall(t, (HALF, 0, DEEP), (0, 0, -long), dice, lamps)
    wall(t, (-HALF, 0, DEEP), (2 * HALF, 0, 0), dice, lamps, [x + HALF for x in DOORS])
    for side in (-1, 1):
        for z in (1.5, 5.5, 9.5):
            framed(t, (side * HALF, 2.15, z), 1.0, 1.4, (-side, 0, 0), evening, lamps, [(0, 0), (None, 0.2)])
    for at in SIDE_LAMPS:
        lamp(t, at, (-np.sign(at[0]), 0, 0))
    for at in END_LAMPS:
        lamp(t, at, (0, 0, -1))
    for x in DOORS:
        t.add(slab((x - WIDE - 0.17, DOOR, DEEP - 0.08), (x + WIDE + 0.17, DOOR + 0.18, DEEP + 0.16)), lamps.on(TRIM))
        for s in (-1, 1):
            t.add(slab((x + s * WIDE - 0.08, 0, DEEP - 0.06), (x + s * WIDE + 0.08, DOOR, DEEP + 0.16)), lamps.on(TRIM))
    horns(t, (0, DOOR + 0.62, DEEP - 0.10), lamps)
    return t


def horns(t, at, lamps):
    """The skull of a longhorn over the door."""
    x, y, z = at
    bone = lamps.on(plain('f0e2c4', 0.1, mottle=0.08))
    t.add(loft([(z, y + 0.15, z + 0.10, y + 0.12, 0.10, 2), (z - 0.08, y + 0.13, z + 0.04, y + 0.02, 0.15, 2), (z - 0.10, y - 0.02, z + 0.02, y - 0.10, 0.10, 2), (z - 0.08, y - 0.22, z + 0.02, y - 0.26, 0.07, 2)], 10, 2, 0.02), bone)
    for s in (-1, 1):
        t.add(ball((x + s * 0.085, y + 0.03, z - 0.095), 0.035, 8, 5), plain('2a1a14'))
        t.add(bar([(x + s * 0.10, y + 0.10, z), (x + s * 0.42, y + 0.09, z - 0.03), (x + s * 0.66, y + 0.22, z - 0.06), (x + s * 0.72, y + 0.40, z - 0.08)], [0.055, 0.045, 0.03, 0.008], 8, 3, up=(0, 0, 1)), bone)


def hall():
    """A passage across the end of the last room, lit so that whoever comes stands dark before it. Its front is where the room ends."""
    t, dice = Thing('hall', reach=0.7), np.random.default_rng(9)
    deep, high = 2.6, 3.0
    lamps = Lamps(*[(x, 2.2, deep - 0.25, 1.5) for x in DOORS], least=0.4, reach=1.5)
    paper = planked('c8964e', 'd0a058', 'bd8a46', seam=0.85)
    t.add(boards((-HALF, 0, 0), (0, 0, deep), (2 * HALF, 0, 0), 0.28, (0, 0.5, 1), dice), lamps.on(FLOOR))
    t.add(boards((HALF, high, 0), (0, 0, deep), (-2 * HALF, 0, 0), 0.5, (0, 1), dice, edge=0), lamps.on(CEILING))
    t.add(boards((-HALF, 0, deep), (0, 1.0, 0), (2 * HALF, 0, 0), 0.28, (0, 1), dice, 3), lamps.on(PANEL))
    t.add(boards((-HALF, 1.0, deep), (0, high - 1.0, 0), (2 * HALF, 0, 0), 0.28, TOP, dice), lamps.on(paper))
    t.add(slab((-HALF, 0.95, deep - 0.05), (HALF, 1.05, deep)), lamps.on(TRIM))
    for x, low, far in zip(DOORS, ('5a6a3a', '7a4a34', '3f5a5c'), ('e8c890', 'f0b070', 'd8d0b0')):
        lamp(t, (x + 0.1, 2.3, deep - 0.22), (0, 0, -1))
        framed(t, (x - 0.35 + 0.9 * (x == 0), 1.6, deep), 0.5, 0.4, (0, 0, -1), painting(low, far, x), lamps)
    return t


def door():
    """Hangs at its left edge."""
    t = Thing('door', reach=0.25)
    reds, iron = [plain(c, 0.15, edge=0.3, mottle=0.1) for c in ('a04632', '93402d', 'aa4e38')], steel('3a3f45', 0.4)
    w = 2 * WIDE - 0.16
    for i in range(6):
        t.add(box((w * i / 6, 0.01, -0.035), (w * (i + 1) / 6 - 0.006, DOOR - 0.02, 0.035), 0.006), reds[i % 3])
    for y in (0.35, 1.95):
        t.add(box((0, y, -0.05), (w, y + 0.14, 0.05), 0.008), iron)
    for z in (-0.09, 0.09):
        t.add(ball((w - 0.12, 1.1, z), 0.05, 10, 7), BRASS)
    return t


MADE = dict(saloon=saloon, hall=hall, door=door)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            make().save('rooms/' + name)
