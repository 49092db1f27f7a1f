"""A clown on a spring: his box opens when its button is shot. `build.sh clown` makes it."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

HALF, TOP, WALL = 0.36, 0.70, 0.03
RISE = 0.66
RED, YELLOW, BLUE, WHITE, BLACK = (plain(c, 0.3, mottle=0.04) for c in ('d8362e', 'f6c52e', '3f7fd0', 'f7f3ea', '2b2a2e'))
SKIN, STEEL = plain('f6d3b4', 0.2), steel('b9bfc4', 0.55, 0.3)


def upright(piece, at=(0, 0, 0)):
    return piece.along('y').moved(at)


def clown():
    t = Thing('clown', reach=0.25)
    # The box: striped walls, a star on each, and the button in front.
    for i in range(6):
        a, b = -HALF + i * HALF / 3, -HALF + (i + 1) * HALF / 3
        for turn in (0, 90, 180, 270):
            t.add(box((a, 0.036, HALF - WALL), (b, TOP - 0.036, HALF), 0.002).moved((0, 0, 0), rotation('y', turn)), RED if i % 2 else YELLOW, shadow=0.3)
    for y in (0, TOP - 0.035):
        for turn in (0, 90, 180, 270):
            t.add(box((-HALF - 0.012, y, HALF - WALL), (HALF + 0.012, y + 0.035, HALF + 0.012), 0.005).moved((0, 0, 0), rotation('y', turn)), BLUE)
    t.add(box((-HALF, 0, -HALF), (HALF, 0.02, HALF), 0.002), BLUE)
    t.add(turned([(HALF, 0.155), (HALF + 0.022, 0.150)], 0.006, sides=28).moved((0, 0.33, 0)), WHITE)
    t.node('button', (0, 0.33, HALF + 0.02))
    t.add(turned([(HALF + 0.02, 0.115), (HALF + 0.055, 0.105), (HALF + 0.068, 0.070)], 0.010, sides=28).moved((0, 0.33, 0)), RED, 'button')
    t.node('lid', (0, TOP, -HALF))
    t.add(box((-HALF - 0.015, TOP, -HALF), (HALF + 0.015, TOP + 0.04, HALF + 0.015), 0.008), BLUE, 'lid')
    t.add(turned([(0.0, 0.05), (0.02, 0.045)], 0.005, sides=14).along('y').moved((0, TOP + 0.038, 0)), YELLOW, 'lid')

    # The spring, and on it the clown: all folded into the box.
    coils = []
    for i in range(6):
        ring = [(0.11 * math.cos(w), 0.055 + i * 0.004, 0.11 * math.sin(w)) for w in np.linspace(0, 2 * math.pi, 13)]
        coils.append(t.node(f'coil{i + 1}', (0, 0.055, 0)))
        t.add(bar(ring, 0.011, 5, 1, up=(0, 1, 0), ends=False), STEEL, coils[-1], 0.3)
    t.node('body', (0, 0.09, 0))
    belly = [(0.09, 0.10), (0.13, 0.175), (0.21, 0.205), (0.30, 0.165), (0.345, 0.10)]
    t.add(upright(lathe(spline(belly, 2), 22, crease=80)), WHITE, 'body')
    for i in range(10):  # a striped suit
        for piece in shell([(y, r + 0.004) for y, r in spline(belly, 2)], i * 36, i * 36 + 18, 0.004, 1)[:1]:
            t.add(upright(piece), BLUE, 'body', 0.5)
    for y in (0.17, 0.24, 0.305):
        r = float(np.interp(y, [b[0] for b in belly], [b[1] for b in belly]))
        t.add(ball((0, y, r + 0.008), 0.022, 10, 6), RED, 'body', 0.2)
    frill = []
    for k, (y, r) in enumerate([(0.335, 0.08), (0.345, 0.17), (0.365, 0.16), (0.36, 0.07)]):
        w = 2 * math.pi * np.arange(32) / 32
        frill.append(np.stack([np.cos(w) * r, y + 0.010 * np.cos(w * 8) * (k in (1, 2)), -np.sin(w) * r], 1))
    t.add(tube(frill, crease=50), YELLOW, 'body')
    for x in (-1, 1):
        arm = t.node('arm' + 'LR'[x > 0], (x * 0.13, 0.32, 0), 'body')
        t.add(bar([(x * 0.12, 0.315, 0), (x * 0.235, 0.27, 0.02), (x * 0.25, 0.16, 0.05)], [0.045, 0.042, 0.036], 10, 4), RED, arm)
        t.add(ball((x * 0.25, 0.135, 0.055), 0.050, 12, 8), WHITE, arm)
    t.node('head', (0, 0.37, 0), 'body')
    t.add(ball((0, 0.49, 0), 0.135, 18, 11, (1, 1.06, 1)), SKIN, 'head')
    t.add(ball((0, 0.475, 0.140), 0.040, 14, 9), RED, 'head', 0.2)
    for x in (-1, 1):
        t.add(ball((x * 0.052, 0.525, 0.112), 0.026, 10, 7, (0.9, 1.4, 0.6)), WHITE, 'head', 0)
        t.add(ball((x * 0.050, 0.520, 0.127), 0.012, 8, 6, (0.9, 1.3, 0.6)), BLACK, 'head', 0)
        for y, z, r in ((0.50, -0.02, 0.068), (0.56, -0.03, 0.058), (0.45, -0.03, 0.052)):
            t.add(ball((x * 0.140, y, z), r, 10, 7), plain('f07a24', 0.1, mottle=0.15), 'head', 0.5)
    smile = [(0.085 * math.sin(a), 0.455 - 0.050 * math.cos(a), 0.118 - 0.02 * abs(math.sin(a))) for a in np.linspace(-1.1, 1.1, 9)]
    t.add(bar(smile, [0.006] + [0.012] * 7 + [0.006], 6, 2), plain('b3202a', 0.3), 'head', 0)
    t.add(upright(lathe([(0.600, 0.085), (0.612, 0.080), (0.680, 0.012)], 16, crease=40)), BLUE, 'head')
    t.add(ball((0, 0.672, 0), 0.024, 10, 6), YELLOW, 'head', 0.2)

    def pose(up, lid, lean=0.0, tilt=0.0, wave=0.0):
        """How far he is out, how far the lid is open, and how he leans: aside, and back."""
        turn = rotation('z', lean) @ rotation('x', -tilt)
        out = {'lid': (None, rotation('x', -lid)), 'body': ((0, up * RISE, 0), turn), 'head': (None, rotation('z', lean * 0.6) @ rotation('x', -tilt * 0.5))}
        for i, coil in enumerate(coils):
            share = i / (len(coils) - 1) * 0.94
            out[coil] = ((-math.sin(math.radians(lean)) * 0.03 * share, up * RISE * share, 0), rotation('z', lean * share * 0.5))
        for x, side in ((-1, 'armL'), (1, 'armR')):
            out[side] = (None, rotation('z', x * (wave + max(0, up) * 75)))
        return out

    ease = lambda x: min(max(x, 0), 1) ** 2 * (3 - 2 * min(max(x, 0), 1))

    def leap(x):
        s = max(0, x - 0.10) * 1.2
        return 1 - math.exp(-5.5 * s) * math.cos(13 * s) if s else 0

    t.clip('closed', 0.1, lambda x: pose(0, 0))
    t.clip('open', 1.2, lambda x: pose(leap(x), 118 * min(1, ease(x * 7)) + 14 * math.exp(-6 * x) * math.sin(22 * x), 10 * math.sin(x * 9) * (1 - x) * x * 3))
    t.clip('swing', 2.0, lambda x: pose(1 + 0.03 * math.sin(x * 4 * math.pi), 118, 9 * math.sin(x * 2 * math.pi), 0, 12 * math.sin(x * 4 * math.pi)), True)
    t.clip('hit', 0.9, lambda x: pose(1 - 0.12 * math.sin(x * 16) * math.exp(-4 * x), 118, 9 * math.sin(x * 14) * math.exp(-3 * x) * (1 - x), 48 * math.sin(x * 13) * math.exp(-3.4 * x) * (1 - x), 40 * math.exp(-3 * x) * math.sin(x * 20)))
    t.clip('close', 0.7, lambda x: pose(1 - ease(x * 1.6), 118 * (1 - ease((x - 0.5) * 2.2))))
    return t


if __name__ == '__main__':
    made = clown()
    made.node('modelCenter', (0, 0.35, 0))
    made.save('targets/clown')
