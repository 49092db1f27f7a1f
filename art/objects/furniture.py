"""What stands in rooms: some of it to hide behind. `build.sh furniture piano` makes one thing, no names make all."""
import math
import os
import sys

import numpy as np

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from boards import *
from model import *
from paint import *
from solid import *

BRASS = plain('e0ae48', 0.5, 0.3)
OAK = [plain(c, 0.12, mottle=0.10, up=0.06) for c in ('9a6a42', 'a6744a', '8c5f3a', 'a06f48')]
RED = [plain(c, 0.18, mottle=0.10) for c in ('7c3f2a', '884831', '743a27')]
DARK = plain('4e2c1e', 0.35, mottle=0.12)
upright = lambda rows, sides=10, bevel=0.003: turned(rows, bevel, sides=sides).along('y')


def counter():
    """A bar to hide behind: 3 metres long, its middle at the origin, its front towards -z."""
    t = Thing('counter', reach=0.4)
    for i in range(15):
        x = -1.5 + i * 0.2
        t.add(box((x, 0, -0.26), (x + 0.196, 1.05, 0.26), 0.006), RED[i * 7 % 3])
    for i in range(5):
        x = -1.5 + i * 0.6
        for a, b in (((x + 0.05, 0.24, -0.30), (x + 0.55, 0.31, -0.25)), ((x + 0.05, 0.84, -0.30), (x + 0.55, 0.91, -0.25)), ((x + 0.05, 0.31, -0.30), (x + 0.12, 0.84, -0.25)), ((x + 0.48, 0.31, -0.30), (x + 0.55, 0.84, -0.25))):
            t.add(box(a, b, 0.01), RED[1])
    t.add(box((-1.56, 0, -0.31), (1.56, 0.14, 0.31), 0.01), DARK)
    t.add(box((-1.6, 1.05, -0.38), (1.6, 1.12, 0.38), 0.02), plain('6a3d26', 0.5, 0.5, mottle=0.15))
    t.add(bar([(-1.5, 0.20, -0.44), (1.5, 0.20, -0.44)], 0.028, 8, 1, up=(0, 1, 0)), BRASS)
    for x in (-1.4, -0.47, 0.47, 1.4):
        t.add(bar([(x, 0.20, -0.44), (x, 0.20, -0.30)], 0.018, 6, 1, up=(0, 1, 0)), BRASS)
    # Left over from the evening.
    for x, z, tall in ((-1.25, -0.1, 1), (-1.1, 0.08, 0), (1.2, -0.05, 1), (1.35, 0.1, 0)):
        glass(t, (x, 1.12, z), tall, int(x * 10) % 4)
    return t


BOTTLES = [plain(c, 0.65, 0.3, up=0.2) for c in ('4f8a50', 'a85a24', 'd8b060', '3f6a7c', '8a2f2a')]
LABEL = plain('f0dfb4', 0, 0, 0.04)


def glass(t, at, tall, kind):
    """A bottle or a tumbler; seen from afar, so of few faces."""
    if not tall:
        t.add(upright([(0, 0.032), (0.09, 0.040)], 7, 0).moved(at), plain('e8dcb8', 0.6), shadow=0.5)
        return
    wide, high = (0.045, 0.19) if kind % 2 else (0.055, 0.15)
    t.add(upright([(0, wide), (high, wide), (high + 0.06, 0.018), (high + 0.13, 0.018)], 7, 0).moved(at), BOTTLES[kind % 5], shadow=0.5)
    t.add(lathe([(high * 0.3, wide * 1.05), (high * 0.8, wide * 1.05)], 7, open_ends=True).along('y').moved(at), LABEL, shadow=0.3)


def shelves():
    """What stands behind a bar: a cupboard, a mirror, and bottles before it. Its back is at the origin."""
    t, dice = Thing('shelves', reach=0.35), np.random.default_rng(12)
    half = 0.96
    t.add(box((-half, 0, -0.34), (half, 0.92, 0), 0.01), RED[0])
    for i in range(4):
        x = -half + 0.05 + i * 0.475
        t.add(box((x, 0.12, -0.365), (x + 0.43, 0.82, -0.33), 0.015), RED[1 + i % 2])
        t.add(ball((x + (0.37 if i % 2 == 0 else 0.06), 0.52, -0.38), 0.022, 7, 4), BRASS)
    t.add(box((-half - 0.05, 0.92, -0.40), (half + 0.05, 0.98, 0), 0.012), DARK)

    def mirror(p, n, marks, flow=None):
        light = np.clip(1.1 - np.abs(p[:, 0] * 0.5 + p[:, 1] - 1.9), 0.45, 1)[:, None]
        return np.hstack([rgb('f2c888') * light, np.full((len(p), 1), 0.8)])

    t.add(boards((-half, 0.98, -0.02), (0, 1.35, 0), (2 * half, 0, 0), 0.4, np.linspace(0, 1, 6), dice, edge=0), mirror, shadow=0.6)
    for s in (-1, 1):
        t.add(upright([(0, 0.07), (0.06, 0.07), (0.09, 0.045), (1.26, 0.045), (1.29, 0.07), (1.35, 0.07)], 8).moved((s * half, 0.98, -0.16)), DARK)
    t.add(box((-half - 0.12, 2.33, -0.30), (half + 0.12, 2.45, 0), 0.02), DARK)
    t.add(plate([(-half, 0), (half, 0), (half * 0.5, 0.16), (0, 0.24), (-half * 0.5, 0.16)], 0, 0.08, 0.01).moved((0, 2.45, -0.02), rotation('y', 90)), RED[1])
    for y in (0.98, 1.42, 1.86):
        if y > 1:
            t.add(box((-half, y - 0.035, -0.24), (half, y, 0), 0.006), DARK)
        x = -half + 0.13
        while x < half - 0.10:
            glass(t, (x, y, -0.13 - dice.uniform(0, 0.04)), dice.random() < 0.85, int(dice.integers(10)))
            x += dice.uniform(0.115, 0.17)
    return t


def piano():
    """Upright, its back at the origin, with a lamp and a jar for coins on it."""
    t = Thing('piano', reach=0.35)
    body, light = plain('6e3a22', 0.45, 0.4, 0.12), plain('8a4c2c', 0.4, 0.4, 0.12)
    t.add(box((-0.75, 0.08, -0.36), (0.75, 1.24, 0), 0.012), body)
    t.add(box((-0.80, 1.24, -0.42), (0.80, 1.29, 0), 0.015), light)
    t.add(box((-0.76, 0, -0.40), (0.76, 0.09, 0), 0.01), body)
    for a, b in ((-0.68, -0.26), (-0.22, 0.22), (0.26, 0.68)):
        t.add(box((a, 0.92, -0.38), (b, 1.18, -0.35), 0.015), light)
    t.add(box((-0.68, 0.16, -0.38), (0.68, 0.58, -0.35), 0.015), light)
    t.add(box((-0.75, 0.64, -0.66), (0.75, 0.70, -0.3), 0.012), body)
    t.add(box((-0.66, 0.70, -0.64), (0.66, 0.725, -0.42), 0.003), plain('fff4da', 0.5, 0, 0.02))
    for i in range(22):
        if i % 7 not in (2, 6):
            t.add(box((-0.625 + i * 0.06, 0.725, -0.54), (-0.592 + i * 0.06, 0.745, -0.42), 0.002), plain('2a2020', 0.4))
    for s in (-1, 1):
        t.add(box((s * 0.66, 0.70, -0.66), (s * 0.75, 0.80, -0.36), 0.01), body)
        t.add(upright([(0, 0.035), (0.10, 0.055), (0.34, 0.035), (0.58, 0.055), (0.64, 0.05)], 8).moved((s * 0.68, 0, -0.60)), light)
    t.add(box((-0.20, 1.0, -0.41), (0.02, 1.26, -0.395), 0.003), plain('fff0d0', 0, 0))
    t.add(box((0.0, 1.0, -0.41), (0.20, 1.24, -0.395), 0.003), plain('f0e0bc', 0, 0))
    t.add(upright([(0, 0.07), (0.02, 0.07), (0.05, 0.025), (0.10, 0.05), (0.15, 0.05)], 9).moved((0.55, 1.29, -0.2)), BRASS)
    t.add(ball((0.55, 1.52, -0.2), 0.085, 10, 7), plain('ffe2a0', 0, 0, 0, 0), shadow=0)
    glass(t, (-0.55, 1.29, -0.2), 1, 1), glass(t, (-0.42, 1.29, -0.16), 0, 0)
    # The stool, pushed back.
    t.add(upright([(0.46, 0.17), (0.52, 0.17)], 14, 0.01).moved((0.30, 0, -1.0)), plain('a03a30', 0.2))
    for a in (0.5, 2.6, 4.7):
        t.add(bar([(0.30 + math.cos(a) * 0.05, 0.46, -1.0 + math.sin(a) * 0.05), (0.30 + math.cos(a) * 0.2, 0, -1.0 + math.sin(a) * 0.2)], 0.02, 6, 1, up=(0, 0, 1)), body)
    return t


def wheel():
    """A cart's wheel with lamps round it, hung from the ceiling by its origin."""
    t = Thing('wheel', reach=0.3)
    iron, wood_ = steel('4a4540', 0.3), plain('7a4a2c', 0.15, mottle=0.1)
    low, r = -1.05, 0.72
    ring = [(math.cos(a) * r, low, math.sin(a) * r) for a in np.linspace(0, 2 * math.pi * 25 / 24, 26)]
    t.add(bar(ring, (0.035, 0.05), 6, 1, up=(0, 1, 0), ends=False), wood_)
    for i in range(6):
        a = math.pi * i / 3
        x, z = math.cos(a), math.sin(a)
        t.add(bar([(x * 0.08, low, z * 0.08), (x * r, low, z * r)], 0.022, 6, 1, up=(0, 1, 0)), wood_)
        t.add(upright([(0.03, 0.05), (0.06, 0.06), (0.08, 0.03)], 8).moved((x * r, low, z * r)), BRASS)
        t.add(ball((x * r, low + 0.15, z * r), 0.085, 9, 6, (1, 1.25, 1)), plain('ffe2a0', 0, 0, 0, 0), shadow=0)
        if i % 2 == 0:
            t.add(bar([(x * r, low, z * r), (0, -0.12, 0)], 0.010, 5, 1, up=(0, 0, 1)), iron)
    t.add(upright([(-0.09, 0.07), (-0.06, 0.11), (0.06, 0.11), (0.09, 0.07)], 10).moved((0, low, 0)), wood_)
    t.add(bar([(0, -0.14, 0), (0, 0, 0)], 0.014, 5, 1, up=(0, 0, 1)), iron)
    return t


def table():
    """Kicked over: its round top faces the player."""
    t = Thing('table', reach=0.3)
    r, middle = 0.68, 0.68
    for i in range(8):
        # Boards cut to a circle; the saw left each a little apart.
        a, b = -r + i * r / 4 + 0.004, -r + (i + 1) * r / 4 - 0.004
        x = np.linspace(a, b, 5)
        h = np.sqrt(np.maximum(r * r - x * x, 0.0025))
        outline = [*zip(x, middle - h), *zip(x[::-1], middle + h[::-1])]
        t.add(plate(outline, -0.03, 0.03, 0.004).moved((0, 0, 0), rotation('y', 90)), OAK[i * 3 % 4])
    rim = [(math.cos(a) * r, middle + math.sin(a) * r, 0) for a in np.linspace(0, 2 * math.pi * 33 / 32, 34)]
    t.add(bar(rim, (0.045, 0.022), 6, 1, up=(0, 0, 1), ends=False), DARK)
    t.add(bar([(0, middle, 0), (0, 0.52, 0.72)], 0.05, 8, 1), DARK)
    for x in (-0.3, 0.3):
        t.add(bar([(0, 0.52, 0.70), (x, 0.05, 0.78)], 0.035, 6, 1), DARK)
    return t


def lamppost():
    """Of a street: its lantern hangs over whoever passes, to the right."""
    t = Thing('lamppost', reach=0.3)
    post, iron = plain('5a4232', 0.1, mottle=0.12), steel('34302e', 0.3)
    t.add(bar([(0, -0.3, 0), (0, 3.35, 0)], 0.075, 8, 1, 5), post)
    t.add(bar([(-0.12, 3.1, 0), (0.95, 3.1, 0)], 0.055, 8, 1, 5, up=(0, 1, 0)), post)
    t.add(bar([(0, 2.45, 0), (0.55, 3.08, 0)], 0.04, 8, 1, 5, up=(0, 0, 1)), post)
    t.add(bar([(0.82, 3.08, 0), (0.82, 2.86, 0)], 0.012, 5, 1, up=(0, 0, 1)), iron)
    at = (0.82, 2.32, 0)
    t.add(upright([(0, 0.13), (0.03, 0.15), (0.05, 0.12)], 8).moved(at), iron)
    t.add(upright([(0.05, 0.085), (0.16, 0.12), (0.34, 0.12), (0.38, 0.10)], 8, 0).moved(at), plain('c8a070', 0.5, 0, 0.02), shadow=0.3)
    t.add(upright([(0.38, 0.18), (0.40, 0.18), (0.50, 0.05), (0.55, 0.03)], 8).moved(at), iron)
    for a in np.radians([45, 135, 225, 315]):
        x, z = math.cos(a) * 0.13, math.sin(a) * 0.13
        t.add(bar([(at[0] + x, at[1] + 0.04, z), (at[0] + x, at[1] + 0.40, z)], 0.011, 5, 1, up=(0, 0, 1)), iron)
    return t


MADE = dict(lamppost=lamppost, counter=counter, shelves=shelves, piano=piano, wheel=wheel, table=table)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            make().save('rooms/' + name)
