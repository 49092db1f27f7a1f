"""
The shooting gallery: what bottles stand on, what hangs on a line, and what is in the way. `build.sh gallery shelf` makes one, no names make all.

Places for others to stand or hang are marked `place1`, `place2` …; pieces are as in props.py.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

PINE, OAK, GREY = wood('a9744a', 'c99463', 'e2b684'), wood('6a4328', '8f6140', 'b08258'), wood('7d6a56', 'a08c74', 'c2b094')
BROWN = wood('574130', '7b5e44', '9f7f5c')
IRON, ROPE, BRASS = steel('4a4f55', 0.4), plain('b89a62', mottle=0.2), steel('c9a25c', 0.6, 0.35)
CREAM, RED = plain('f3ead2', 0.1), plain('b8322a', 0.15, 0.3)


def across(paint):
    """Grain that runs along x."""
    return lambda p, n, marks, flow=None: paint(p[:, [1, 2, 0]], n, marks, flow)


def sheet(outline, low, high, bevel=0.003):
    """Cut from a board that lies flat: an outline of (x, z)."""
    return plate(outline, low, high, bevel).moved((0, 0, 0), [[0, 0, 1], [1, 0, 0], [0, 1, 0]])


def broken(x0, x1, z0, z1, teeth, seed):
    """A board from x0 to x1 whose end at x1 is torn."""
    dice = np.random.default_rng(seed)
    way = math.copysign(1, x1 - x0)
    end = [(x1 + way * dice.uniform(-0.10, 0.07) * (1 if i % 2 else -0.4), z0 + (z1 - z0) * i / teeth) for i in range(teeth + 1)]
    return [(x0, z1), (x0, z0), *end]


def plank():
    """A board that breaks in the middle: its halves tip off what they lie on."""
    t = Thing('plank', reach=0.2)
    x, z, h = 1.0, 0.105, 0.045
    pine = across(PINE)
    t.node('whole', (0, 0, 0))
    t.add(box((-x, 0, -z), (x, h, z), 0.005), pine, 'whole')
    for side in (-1, 1):
        for zz in (-0.06, 0.06):
            t.add(turned([(0, 0.013), (0.005, 0.013)], 0.002, sides=8).along('y').moved((side * (x - 0.05), h, zz)), IRON, 'whole', 0.3)
    for i, side in enumerate((-1, 1)):
        name = t.node(f'piece{i + 1}', (side * x / 2, h / 2, 0))
        t.add(sheet(broken(side * x, side * 0.04, -z, z, 6, 3 + i), 0, h), pine, name, 0.2)
    for i, (a, b) in enumerate([(-0.16, -0.06), (0.02, 0.05), (-0.02, 0.09), (0.10, 0.02)]):
        long = 0.13 + 0.03 * i
        name = t.node(f'piece{i + 3}', (a, h / 2, b))
        t.add(sheet([(a - long, b - 0.004), (a, b - 0.026), (a + long, b + 0.006), (a, b + 0.018)], 0.006, h - 0.008, 0.002), pine, name, 0.2)
    return t


def shelf():
    """Posts with pegs for three planks; their places count from the lowest."""
    t = Thing('shelf', reach=0.3)
    for x in (-1, 1):
        t.add(box((x * 0.93 - 0.045, 0, -0.19), (x * 0.93 + 0.045, 2.98, -0.11), 0.006), OAK)
        t.add(bar([(x * 0.93, 1.75, -0.17), (x * 0.93, 0.02, -0.85)], 0.036, 8, 1, 5), OAK)
        t.add(box((x * 0.93 - 0.06, 0, -0.92), (x * 0.93 + 0.06, 0.07, 0.20), 0.006), OAK)
        t.add(ball((x * 0.93, 3.03, -0.15), 0.062, 14, 8), BRASS)
        for y in (1.05, 1.57, 2.09):
            t.add(box((x * 0.93 - 0.030, y - 0.055, -0.13), (x * 0.93 + 0.030, y, 0.13), 0.005), PINE)
            t.add(bar([(x * 0.93, y - 0.25, -0.12), (x * 0.93, y - 0.05, 0.06)], 0.020, 8, 1, 5), PINE)
    # A painted board on top says what it is.
    crest = [(-0.90, 2.74), (0.90, 2.74), (0.90, 2.90), (0.50, 2.94), (0.34, 3.08), (0, 3.14), (-0.34, 3.08), (-0.50, 2.94), (-0.90, 2.90)]
    board = lambda outline, back, front, r: plate(round_off(outline, r, 3), back, front, 0.004).moved((0, 0, 0), rotation('y', -90))
    t.add(board(crest, -0.13, -0.085, 0.03), RED)
    t.add(board([(x * 0.92, (y - 2.92) * 0.72 + 2.92) for x, y in crest], -0.086, -0.078, 0.03), CREAM, shadow=0.5)
    flask = [(0.045, 2.80), (0.045, 2.92), (0.018, 2.97), (0.018, 3.03), (-0.018, 3.03), (-0.018, 2.97), (-0.045, 2.92), (-0.045, 2.80)]
    t.add(board(flask, -0.079, -0.070, 0.008), plain('3f7d4a', 0.4), shadow=0.4)
    for x in (-1, 1):
        star = [(x * 0.30 + math.sin(a) * r, 2.885 + math.cos(a) * r) for i in range(10) for a, r in [(math.pi * i / 5, 0.055 if i % 2 == 0 else 0.023)]]
        t.add(board(star, -0.079, -0.071, 0.002), RED, shadow=0.4)
    for i, y in enumerate((1.05, 1.57, 2.09)):
        t.node(f'place{i + 1}', (0, y, 0))
    t.node('ground', (0, 0, 0))
    return t


def wheel(t, name, at, radius=0.34):
    """Spokes and an iron tyre; turns about x."""
    t.node(name, at)
    hoop = lambda r: [(0, math.sin(a) * r, math.cos(a) * r) for a in np.linspace(0, 2 * math.pi * 25 / 24, 26)]
    t.add(bar(hoop(radius - 0.035), (0.026, 0.024), 6, 1, 5, up=(1, 0, 0), ends=False).moved(at), OAK, name)
    t.add(bar(hoop(radius - 0.008), (0.030, 0.009), 6, 1, 5, up=(1, 0, 0), ends=False).moved(at), IRON, name)
    for i in range(8):
        a = math.pi * i / 4
        t.add(bar([(0, 0, 0), (0, math.sin(a) * (radius - 0.04), math.cos(a) * (radius - 0.04))], 0.017, 6, 1).moved(at), PINE, name)
    t.add(turned([(-0.05, 0.045), (0.05, 0.045)], 0.008, sides=12).along('x').moved(at), IRON, name)


def cart():
    """Goes to its right; bottles stand along its bed. The clip turns the wheels once."""
    t = Thing('cart', reach=0.25)
    radius, bed = 0.34, 0.62
    pine, oak = across(PINE), across(OAK)
    for i in range(4):
        z = -0.32 + i * 0.16
        t.add(box((-1.05, bed - 0.04, z + 0.004), (1.05, bed, z + 0.156), 0.005), pine)
    for z in (-0.34, 0.34):
        t.add(box((-1.10, bed - 0.11, z - 0.025), (1.10, bed - 0.035, z + 0.025), 0.006), oak)
        t.add(box((-1.08, bed + 0.015, z - 0.018), (1.08, bed + 0.075, z + 0.018), 0.005), RED)
        for x in (-1.0, -0.34, 0.34, 1.0):
            t.add(box((x - 0.03, bed - 0.08, z - 0.026), (x + 0.03, bed + 0.09, z + 0.026), 0.005), OAK)
    for i, x in enumerate((-0.66, 0.66)):
        t.add(bar([(x, radius, -0.46), (x, radius, 0.46)], 0.022, 8, 1), IRON)
        t.add(box((x - 0.05, radius, -0.30), (x + 0.05, bed - 0.04, 0.30), 0.006), OAK)
        for z in (-0.43, 0.43):
            # Its own wheels lie in the plane of x and y.
            name = f'wheel{i * 2 + (z > 0) + 1}'
            before = len(t.parts)
            wheel(t, name, (0, 0, 0), radius)
            t.parts[before:] = [(p.moved((x, radius, z), rotation('y', 90)), paint, node, shadow) for p, paint, node, shadow in t.parts[before:]]
            t.node(name, (x, radius, z))
    t.add(bar([(1.05, bed - 0.07, 0), (1.5, bed - 0.20, 0), (1.85, bed - 0.18, 0)], 0.024, 8, 3), OAK)
    t.add(bar([(1.85, bed - 0.18, -0.20), (1.85, bed - 0.18, 0.20)], 0.022, 8, 1), OAK)
    for i in range(5):
        t.node(f'place{i + 1}', (-0.84 + i * 0.42, bed, 0))
    t.clip('roll', 1, lambda x: {f'wheel{i + 1}': (None, rotation('z', -360 * x)) for i in range(4)}, True)
    return t


def line():
    """A rope between two poles. What hangs on it has its places from left to right."""
    t = Thing('line', reach=0.2)
    wide, high, sag = 3.0, 3.3, 0.42
    at = lambda x: (x, high - sag * (1 - (x / wide) ** 2), 0)
    for x in (-wide, wide):
        out = math.copysign(1, x)
        t.add(bar([(x, -0.1, 0), (x + out * 0.02, high * 0.5, 0), (x, high + 0.15, 0)], [0.062, 0.055, 0.046], 9, 3), GREY)
        t.add(bar([(x, high - 0.02, 0), (x + out * 0.5, high * 0.5, 0), (x + out * 1.0, 0, 0)], 0.011, 6, 2), ROPE)
        t.add(bar([(x + out * 1.0, -0.05, 0), (x + out * 1.06, 0.20, 0)], 0.026, 7, 1), OAK)
        for k in range(3):
            y = high - 0.03 + 0.022 * k
            ring = [(x + 0.056 * math.cos(a), y, 0.056 * math.sin(a)) for a in np.linspace(0, 2 * math.pi * 13 / 12, 14)]
            t.add(bar(ring, 0.012, 6, 1, up=(0, 1, 0), ends=False), ROPE)
    t.add(bar([at(x) for x in np.linspace(-wide, wide, 13)], 0.020, 7, 2, up=(0, 0, 1)), ROPE)
    for i in range(7):
        x = -2.4 + i * 0.8
        t.node(f'place{i + 1}', at(x))
        t.add(ball(at(x), 0.026, 8, 5), ROPE)
    return t


def sling():
    """A net for a fruit; its origin is where it hangs, the fruit stands .95 below."""
    t = Thing('sling', reach=0.1)
    t.add(bar([(0, 0, 0), (0.006, -0.25, 0), (0, -0.50, 0)], 0.013, 6, 2), ROPE)
    t.add(ball((0, -0.50, 0), 0.022, 8, 5), ROPE)
    out = [(0, 0.010), (0.10, 0.10), (0.24, 0.185), (0.33, 0.195), (0.41, 0.13), (0.455, 0.02)]
    for i in range(6):
        a = math.pi * i / 3
        way = [(math.cos(a + 0.5 * y) * r, -0.50 - y, math.sin(a + 0.5 * y) * r) for y, r in out]
        t.add(bar(way, 0.009, 5, 3), ROPE, shadow=0.3)
    for y, r in ((0.20, 0.174), (0.36, 0.178)):
        ring = [(math.cos(a) * r, -0.50 - y, math.sin(a) * r) for a in np.linspace(0, 2 * math.pi * 19 / 18, 20)]
        t.add(bar(ring, 0.009, 5, 1, up=(0, 1, 0), ends=False), ROPE, shadow=0.3)
    return t


def lantern():
    """Hangs on a hook; its glass and its frame fly apart."""
    t = Thing('lantern', reach=0.12)
    glow = plain('ffc65a', 0.8, 0.2, 0.02, 0.0)
    top, low = -0.62, -0.98
    t.node('whole', (0, 0, 0))
    t.add(bar([(0, 0, 0), (0.004, -0.22, 0), (0, -0.46, 0)], 0.013, 6, 2), ROPE, 'whole')
    ring = [(math.cos(a) * 0.052, -0.50 + math.sin(a) * 0.052, 0) for a in np.linspace(0, 2 * math.pi * 13 / 12, 14)]
    t.add(bar(ring, 0.009, 6, 1, up=(0, 0, 1), ends=False), IRON, 'whole')
    upright = lambda rows, sides=12, bevel=0.003: turned(rows, bevel, sides=sides).along('y')
    roof = lambda: upright([(top, 0.165), (top + 0.018, 0.165), (top + 0.065, 0.085), (top + 0.085, 0.05), (top + 0.095, 0.02)])
    foot = lambda: upright([(low, 0.145), (low + 0.03, 0.155), (low + 0.045, 0.125)])
    posts = [(math.cos(a) * 0.125, math.sin(a) * 0.125) for a in np.radians([45, 135, 225, 315])]
    rows = [(low + 0.04, 0.085), (low + 0.12, 0.112), (low + 0.23, 0.108), (top + 0.004, 0.075)]
    t.add(roof(), RED, 'whole'), t.add(foot(), RED, 'whole')
    t.add(lathe(rows, 14, crease=70).along('y'), glow, 'whole', 0.1)
    for x, z in posts:
        t.add(bar([(x, low + 0.03, z), (x, top + 0.01, z)], 0.009, 6, 1), IRON, 'whole')
    for i, (piece, paint) in enumerate([(roof(), RED), (foot(), RED)]):
        t.add(piece, paint, t.node(f'piece{i + 1}', piece.points.mean(0)), 0.3)
    for i, (a, b, start, end) in enumerate([(0, 2, 0, 120), (0, 2, 120, 240), (0, 2, 240, 360), (1, 3, 60, 240), (1, 3, 240, 420)]):
        outer, rest = (p.along('y') for p in shell(rows[a : b + 1], start, end, 0.006))
        name = t.node(f'piece{i + 3}', outer.points.mean(0))
        t.add(outer, glow, name, 0.1), t.add(rest, glow, name, 0.1)
    for i, (x, z) in enumerate(posts[:2]):
        rod = bar([(x, low + 0.03, z), (x * 1.1, (low + top) / 2, z), (x, top + 0.01, z)], 0.009, 6, 2)
        t.add(rod, IRON, t.node(f'piece{i + 8}', rod.points.mean(0)), 0.2)
    return t


def fence():
    """A length of fence whose pales fly off."""
    t = Thing('fence', reach=0.2)
    t.node('whole', (0, 0, 0))
    dice = np.random.default_rng(8)
    for x in (-0.98, 0.98):
        t.add(bar([(x, -0.1, -0.05), (x, 1.24, -0.05)], 0.050, 8, 1, 5), OAK, 'whole')
    for y in (0.32, 0.86):
        rail = box((-1.02, y - 0.04, -0.022), (1.02, y + 0.04, 0.010), 0.005)
        t.add(rail, across(BROWN), 'whole')
    for i in range(8):
        x, top, lean = -0.82 + i * 0.234, 1.10 + dice.uniform(-0.05, 0.05), dice.uniform(-1.8, 1.8)
        pale = plate([(-0.075, 0.03), (0.075, 0.03), (0.075, top - 0.10), (0, top), (-0.075, top - 0.10)], 0.010, 0.036, 0.004)
        pale = pale.moved((0, 0, 0), rotation('y', -90)).moved((x, 0, 0), rotation('z', lean))
        t.add(pale, BROWN, 'whole')
        t.add(pale, BROWN, t.node(f'piece{i + 1}', pale.points.mean(0)), 0.2)
    for i, y in enumerate((0.32, 0.86)):
        for k, side in enumerate((-1, 1)):
            name = t.node(f'piece{9 + i * 2 + k}', (side * 0.5, y, 0))
            half = sheet(broken(side * 1.02, side * 0.05, -0.022, 0.010, 2, i * 2 + k), y - 0.04, y + 0.04)
            t.add(half, across(BROWN), name, 0.2)
    return t


def door():
    """A frame, and the leaf that hangs in it."""
    t = Thing('door', reach=0.2)
    half, top = 0.52, 2.05
    for x in (-1, 1):
        t.add(box((x * (half + 0.01), 0, -0.07), (x * (half + 0.15), top + 0.02, 0.07), 0.006), OAK)
    t.add(box((-half - 0.20, top + 0.02, -0.08), (half + 0.20, top + 0.17, 0.08), 0.006), across(OAK))
    for x in (-1, 1):
        t.add(bar([(x * (half + 0.08), 1.3, -0.05), (x * (half + 0.08), 0.02, -0.85)], 0.036, 8, 1, 5), OAK)
    t.node('hinge', (-half, 0, 0))
    t.node('leaf', (0, 0.02, 0), 'hinge')
    for i in range(5):
        x = -half + 0.008 + i * 0.2032
        t.add(box((x, 0.03, -0.022), (x + 0.197, top, 0.012), 0.005), [PINE, GREY][i % 2], 'leaf')
    for y in (0.35, 1.02, 1.70):
        t.add(box((-half + 0.03, y - 0.06, 0.010), (half - 0.03, y + 0.06, 0.036), 0.005), across(PINE), 'leaf')
    t.add(bar([(-half + 0.10, 0.44, 0.024), (half - 0.10, 0.94, 0.024)], (0.05, 0.013), 8, 1, 6, up=(0, 1, 0)), across(PINE), 'leaf')
    for y in (0.35, 1.70):
        t.add(box((-half + 0.005, y - 0.022, 0.034), (-half + 0.36, y + 0.022, 0.043), 0.003), IRON, 'leaf')
        t.add(turned([(-0.045, 0.022), (0.045, 0.022)], 0.004, sides=10).along('y').moved((-half, y, 0.036)), IRON)
    t.add(turned([(0.034, 0.050), (0.044, 0.050)], 0.003, sides=14).moved((half - 0.11, 1.02, 0)), IRON, 'leaf')
    grip = [(half - 0.11 + math.sin(a) * 0.045, 0.99 - math.cos(a) * 0.045, 0.056) for a in np.linspace(0, 2 * math.pi * 13 / 12, 14)]
    t.add(bar(grip, 0.009, 6, 1, up=(0, 0, 1), ends=False), IRON, 'leaf')
    return t


MADE = dict(plank=plank, shelf=shelf, cart=cart, line=line, sling=sling, lantern=lantern, fence=fence, door=door)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            made = make()
            places = np.vstack([piece.points for piece, _, node, _ in made.parts if not str(node).startswith('piece')])
            made.node('modelCenter', (places.min(0) + places.max(0)) / 2)
            made.save('targets/' + name)
