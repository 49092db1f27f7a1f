"""
Rooms to fight in. `saloon` has no wall towards the player, so that one can stand behind another; enemies come by the doors at its end.
`build.sh rooms door` makes one thing, no names make all.
"""
import os
import sys

import numpy as np

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

HALF, DEEP, HIGH, DOOR = 5.6, 14.0, 3.9, 2.35
DOORS = (-3.4, 0.0, 3.4)  # the middle one leads on
WIDE = 0.62


def planks(colours, seed):
    """One colour a plank, a little lighter or darker."""
    paints = [plain(c, 0.08, edge=0.25, mottle=0.10) for c in colours]
    dice = np.random.default_rng(seed)
    return lambda: paints[dice.integers(len(paints))]


def slab(a, b):
    """A plank with sharp edges: rooms have hundreds."""
    (x0, y0, z0), (x1, y1, z1) = a, b
    return plate([(z0, y0), (z1, y0), (z1, y1), (z0, y1)], x0, x1, 0)


def saloon():
    t = Thing('saloon', reach=1.6)
    floor, wall, panel = planks(('6f4c33', '7a5539', '64432d', '805c40'), 1), planks(('a9824f', 'b48c58', 'a07a4a'), 2), planks(('5c3a29', '66412e', '523324'), 3)
    dark, ceiling, gold = plain('3c271c', 0.15, mottle=0.1), planks(('4b3426', '543b2b'), 4), plain('d8a63e', 0.5, 0.3)
    for i in range(16):
        x = -HALF + i * 0.7
        t.add(slab((x, -0.06, -2.0), (x + 0.69, 0, DEEP)), floor())
        t.add(slab((x, HIGH, -2.0), (x + 0.69, HIGH + 0.06, DEEP)), ceiling())
    for z in (1.5, 5.5, 9.5, 13.2):
        t.add(slab((-HALF, HIGH - 0.28, z - 0.12), (HALF, HIGH, z + 0.12)), dark)
    # The sides: dark panels below, boards above.
    for side in (-1, 1):
        for i in range(20):
            z = -2.0 + i * 0.8
            a, b = sorted((side * HALF, side * (HALF + 0.08)))
            t.add(slab((a, 0, z), (b, 1.15, z + 0.79)), panel())
            t.add(slab((a, 1.15, z), (b, HIGH, z + 0.79)), wall())
        a, b = sorted((side * (HALF - 0.05), side * HALF))
        t.add(slab((a, 1.12, -2.0), (b, 1.22, DEEP)), dark)
        t.add(slab((a, 0, -2.0), (b, 0.16, DEEP)), dark)
        for z in (3.5, 7.5, 11.5):
            t.add(ball((side * (HALF - 0.22), 2.25, z), 0.15, 10, 7), plain('ffe9a8', 0.9, mottle=0), shadow=0)
            t.add(bar([(side * HALF, 2.0, z), (side * (HALF - 0.22), 2.0, z), (side * (HALF - 0.22), 2.12, z)], 0.025, 6, 1, up=(0, 0, 1)), gold)
    # The end, with its doorways.
    edges = [-HALF, *[x + s * WIDE for x in DOORS for s in (-1, 1)], HALF]
    for a, b in zip(edges[::2], edges[1::2]):
        n = max(1, round((b - a) / 0.7))
        for i in range(n):
            x0, x1 = a + (b - a) * i / n, a + (b - a) * (i + 1) / n
            t.add(slab((x0, 0, DEEP), (x1 - 0.01, 1.15, DEEP + 0.1)), panel())
            t.add(slab((x0, 1.15, DEEP), (x1 - 0.01, HIGH, DEEP + 0.1)), wall())
        t.add(slab((a, 1.12, DEEP - 0.05), (b, 1.22, DEEP)), dark)
    for x in DOORS:
        t.add(slab((x - WIDE, DOOR, DEEP), (x + WIDE, HIGH, DEEP + 0.1)), wall())
        t.add(slab((x - WIDE - 0.14, DOOR, DEEP - 0.06), (x + WIDE + 0.14, DOOR + 0.16, DEEP + 0.16)), dark)
        for s in (-1, 1):
            t.add(slab((x + s * WIDE - 0.07, 0, DEEP - 0.06), (x + s * WIDE + 0.07, DOOR, DEEP + 0.16)), dark)
    return t


def door():
    """Hangs at its left edge."""
    t = Thing('door', reach=0.25)
    leaf, iron = planks(('8a3d2c', '7d3627', '934434'), 5), steel('3a3f45', 0.4)
    w = 2 * WIDE - 0.16
    for i in range(5):
        t.add(box((w * i / 5, 0.01, -0.035), (w * (i + 1) / 5 - 0.008, DOOR - 0.02, 0.035), 0.006), leaf())
    for y in (0.35, 1.95):
        t.add(box((0, y, -0.05), (w, y + 0.14, 0.05), 0.008), iron)
    for z in (-0.09, 0.09):
        t.add(ball((w - 0.12, 1.1, z), 0.05, 10, 7), plain('d8a63e', 0.6))
    return t


def counter():
    """A bar to hide behind: 3 metres long, its middle at the origin."""
    t = Thing('counter', reach=0.4)
    front, top, brass = planks(('6a3524', '74402c', '5e2f20'), 6), plain('4a2a1c', 0.5, mottle=0.15), plain('d8a63e', 0.6, 0.3)
    for i in range(6):
        t.add(box((-1.5 + i * 0.5, 0, -0.28), (-1.01 + i * 0.5, 1.05, 0.28), 0.012), front())
        t.add(box((-1.40 + i * 0.5, 0.22, -0.31), (-1.11 + i * 0.5, 0.88, -0.27), 0.012), front())
    t.add(box((-1.6, 1.05, -0.38), (1.6, 1.13, 0.38), 0.02), top)
    t.add(bar([(-1.5, 0.16, -0.42), (1.5, 0.16, -0.42)], 0.03, 8, 1, up=(0, 1, 0)), brass)
    return t


def table():
    """Kicked over: its round top faces the player."""
    t = Thing('table', reach=0.3)
    oak, dark = wood('6a4328', '8f6140', 'b08258'), plain('4a2f20', 0.2)
    t.add(turned([(-0.05, 0.66), (-0.035, 0.70), (0.035, 0.70), (0.05, 0.66)], 0.012, sides=28).moved((0, 0.66, 0)), oak)
    t.add(bar([(0, 0.66, 0), (0, 0.50, 0.72)], 0.05, 8, 1), dark)
    for x in (-0.3, 0.3):
        t.add(bar([(0, 0.50, 0.70), (x, 0.05, 0.78)], 0.035, 6, 1), dark)
    return t


MADE = dict(saloon=saloon, door=door, counter=counter, table=table)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            make().save('rooms/' + name)
