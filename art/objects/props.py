"""
Things that break, burst and roll. `build.sh props melon` makes one, no names make all.

What flies apart has its pieces in the same file: `whole` is the thing as it stands, `piece1`, `piece2` … lie where they belong in it.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

PINE, OAK = wood('a9744a', 'c99463', 'e2b684'), wood('6a4328', '8f6140', 'b08258')
IRON, TIN, BRASS = steel('4a4f55', 0.4), steel('b9bfc4', 0.55, 0.3), steel('c9a25c', 0.6, 0.35)
CREAM, BLACK = plain('f3ead2', 0.1), plain('2b2a2e', 0.15, 0.25)


def standing(piece, at=(0, 0, 0)):
    """What was turned about z stands upright."""
    return piece.along('y').moved(at)


def shatter(t, rows, parts, paint, inside, thick):
    """Pieces of a turned thing: parts of (first row, last row, from, to) in degrees."""
    for i, (a, b, start, end) in enumerate(parts):
        outer, rest = (standing(p) for p in shell(rows[a : b + 1], start, end, thick))
        name = t.node(f'piece{i + 1}', outer.points.mean(0))
        t.add(outer, paint, name), t.add(rest, inside, name)


def around(count, a, b, turn=0):
    return [(a, b, turn + 360 * i / count, turn + 360 * (i + 1) / count) for i in range(count)]


def bottle():
    t = Thing('bottle', reach=0.12)
    green = plain('3f7d4a', 0.75, 0.4, up=0.25)
    rows = [(0, 0.066), (0.012, 0.072), (0.24, 0.072), (0.29, 0.060), (0.335, 0.030), (0.40, 0.026), (0.43, 0.027)]
    t.node('whole', (0, 0, 0))
    t.add(standing(turned(rows, 0.003, sides=18)), green, 'whole', 0.5)
    t.add(standing(turned([(0.402, 0.031), (0.418, 0.031)], 0.002, sides=18)), green, 'whole', 0.5)
    t.add(standing(lathe([(0.085, 0.0740), (0.20, 0.0740)], 18, open_ends=True)), CREAM, 'whole', 0.3)
    for y, h in ((0.093, 0.008), (0.184, 0.008)):
        t.add(standing(lathe([(y, 0.0750), (y + h, 0.0750)], 18, open_ends=True)), plain('b8322a', 0.1), 'whole', 0.3)
    t.add(standing(turned([(0.425, 0.020), (0.448, 0.022)], 0.002, sides=12)), plain('b98a5a'), 'whole')
    shatter(t, rows, around(3, 0, 2) + around(3, 2, 4, 40) + [(4, 6, 0, 359.9)], green, green, 0.006)
    return t


def can():
    """It doesn't burst: the piece is the same can with a dent, bent over it."""
    t = Thing('can', reach=0.08)
    rows = [(0.0, 0.058), (0.004, 0.066), (0.010, 0.064), *[(0.02 + 0.15 * i / 7, 0.064) for i in range(8)], (0.18, 0.064), (0.186, 0.066), (0.190, 0.060), (0.184, 0.058)]
    label = plain('d0402f', 0.25)
    band = lambda low, high, r: [(low, r), *[(low + (high - low) * i / 6, r) for i in range(1, 6)], (high, r)]
    parts = [(standing(turned(rows, 0.0015, sides=20)), TIN, 1)]
    parts.append((standing(lathe([(0.026, 0.0648), *band(0.030, 0.160, 0.0655), (0.164, 0.0648)], 20, open_ends=True)), label, 0.4))
    parts.append((standing(lathe(band(0.062, 0.128, 0.0662), 20, open_ends=True)), CREAM, 0.4))
    star = [(math.sin(a) * r, math.cos(a) * r) for i in range(10) for a, r in [(math.pi * i / 5, 0.025 if i % 2 == 0 else 0.010)]]
    for side in (0, 180):
        badge = plate([(x, y + 0.095) for x, y in star], 0.0590, 0.0672, 0.0006)
        parts.append((badge.moved((0, 0, 0), rotation('y', side - 90)), label, 0.3))

    def dented(piece):
        x, y, z = piece.points.T
        near = np.exp(-(((y - 0.10) / 0.038) ** 2))
        push = np.clip(x + 0.066, 0, 0.14) * 0.45 * near * (x > -0.05)
        bent = piece.moved()
        bent.points = np.stack([x - push + 2.2 * (y - 0.10) ** 2, y - 0.10 * np.abs(y - 0.10) * x * 30 * 0.1, z * (1 + 0.22 * near)], 1)
        return bent

    for node in ('whole', 'piece1'):
        t.node(node, (0, 0, 0) if node == 'whole' else (0, 0.095, 0))
        for piece, paint, shadow in parts:
            t.add(piece if node == 'whole' else dented(piece), paint, node, shadow)
    return t


def clay():
    t = Thing('clay', reach=0.1)
    orange = plain('e8732c', 0.15, 0.35)
    rows = [(0.0, 0.135), (0.010, 0.142), (0.018, 0.138), (0.024, 0.115), (0.046, 0.096), (0.056, 0.070), (0.058, 0.004)]
    t.node('whole', (0, 0, 0))
    t.add(standing(turned(rows, 0.002, sides=26)), orange, 'whole', 0.6)
    t.add(standing(turned([(0.024, 0.1165), (0.030, 0.1120)], 0.001, sides=26)), BLACK, 'whole', 0.4)
    shatter(t, rows, around(5, 0, 3, 20) + around(3, 3, 6), orange, plain('b9531c'), 0.012)
    return t


def balloon():
    """On a string; bursts into shreds."""
    t = Thing('balloon', reach=0.2)
    red = plain('e0362f', 0.75, up=0.05)
    a = np.linspace(-math.pi / 2, math.pi / 2, 13)
    rows = [(0.75 + 0.24 * math.sin(w) + 0.03 * math.sin(w) ** 2, max(0.004, 0.205 * math.cos(w) * (1 + 0.10 * math.sin(w)))) for w in a]
    t.node('whole', (0, 0, 0))
    t.add(standing(lathe(rows, 22, crease=80)), red, 'whole', 0.15)
    t.add(standing(lathe([(0.490, 0.020), (0.510, 0.006), (0.522, 0.010)], 10, crease=70)), plain('b8241f', 0.3), 'whole', 0.2)
    t.add(bar([(0, 0.50, 0), (0.02, 0.35, 0.01), (-0.015, 0.17, 0), (0, 0.0, 0)], 0.004, 5, 5), CREAM, 'whole', 0)
    shatter(t, rows, around(3, 1, 5) + around(3, 6, 11, 50), red, plain('f0685f', 0.4), 0.004)
    return t


def melon():
    t = Thing('melon', reach=0.25)

    def rind(p, n, marks, flow=None):
        a = np.arctan2(p[:, 2], p[:, 0])
        band = np.clip(np.sin(a * 9 + 0.5 * np.sin(p[:, 1] * 26)) * 3 + 0.4, 0, 1)[:, None]
        c = rgb('2f6b33') + (rgb('9cc95a') - rgb('2f6b33')) * band
        return np.hstack([c * (1 + 0.12 * n[:, 1])[:, None], np.full((len(p), 1), 0.72)])

    def flesh(p, n, marks, flow=None):
        out = np.sqrt(((p - [0, 0.16, 0]) ** 2 * [1, 1.35, 1]).sum(1)) / 0.185
        c = rgb('e8413c') + (rgb('f6ecc8') - rgb('e8413c')) * np.clip((out - 0.80) * 7, 0, 1)[:, None]
        return np.hstack([c, np.full((len(p), 1), 0.85)])

    a = np.linspace(-math.pi / 2, math.pi / 2, 11)
    rows = [(0.16 + 0.16 * math.sin(w), max(0.003, 0.185 * math.cos(w))) for w in a]
    t.node('whole', (0, 0, 0))
    t.add(standing(lathe(rows, 36, crease=80)), rind, 'whole', 0.7)
    t.add(bar([(0, 0.315, 0), (0.01, 0.345, 0), (0.035, 0.365, 0)], [0.012, 0.008, 0.007], 6, 3), plain('7a8a3c'), 'whole')
    for i, (low, high, start, end) in enumerate([(0, 5, q, q + 90) for q in (0, 90, 180, 270)] + [(5, 10, q, q + 120) for q in (30, 150, 270)]):
        outer, rest = (standing(p) for p in shell(rows[low : high + 1], start, end, 1, 7))
        name = t.node(f'piece{i + 1}', np.vstack([outer.points, rest.points]).mean(0))
        t.add(outer, rind, name), t.add(rest, flesh, name)
        for k in range(5):  # seeds on the cut faces
            w, q = math.radians(start + 1.2 if k % 2 else end - 1.2), 0.06 + 0.018 * k
            at = (math.cos(w) * q, 0.16 + (0.05 + 0.012 * k) * (1 if low else -1), math.sin(w) * q)
            t.add(ball((at[0], at[1], -at[2]), 0.0075, 6, 4, (0.8, 1.3, 0.8)), BLACK, name, 0)
    return t


def pumpkin():
    t = Thing('pumpkin', reach=0.25)
    a = np.linspace(-1.5, 1.5, 11)

    def ribbed(rows, sides=40):
        rings = []
        for y, r in rows:
            w = 2 * math.pi * np.arange(sides) / sides
            rr = r * (1 - 0.085 * np.abs(np.cos(w * 5)) ** 6)
            rings.append(np.stack([np.cos(w) * rr, np.full(sides, y), -np.sin(w) * rr], 1))
        return tube(rings, crease=70)

    rows = [(0.15 + 0.15 * math.sin(w) - 0.03 * math.sin(w) ** 8 * np.sign(w), max(0.02, 0.21 * math.cos(w) ** 0.7)) for w in a]
    orange, seedy = plain('e07f26', 0.2, mottle=0.1), plain('f2b04a')
    t.node('whole', (0, 0, 0))
    t.add(ribbed(rows), orange, 'whole')
    t.add(bar([(0, 0.26, 0), (0, 0.315, 0.004), (0.02, 0.355, 0.012)], [0.026, 0.016, 0.019], 7, 3, 3), plain('6f7a36'), 'whole')
    shatter(t, [(y, r) for y, r in rows], around(4, 0, 5) + around(3, 5, 10, 30), orange, seedy, 0.035)
    return t


def apple():
    """Small enough to stand on somebody's head."""
    t = Thing('apple', reach=0.08)

    def skin(p, n, marks, flow=None):
        blush = np.clip(0.5 + 0.5 * np.sin(np.arctan2(p[:, 2], p[:, 0]) * 2 + p[:, 1] * 12), 0, 1)[:, None]
        c = rgb('c81f2a') + (rgb('ee5a34') - rgb('c81f2a')) * blush
        return np.hstack([c * (1 + 0.1 * n[:, 1])[:, None], np.full((len(p), 1), 0.6)])

    rows = [(0.012, 0.003), (0.002, 0.022), (0.012, 0.044), (0.045, 0.062), (0.080, 0.066), (0.108, 0.054), (0.118, 0.030), (0.106, 0.003)]
    flesh = plain('f6eac2', 0.6)
    t.node('whole', (0, 0, 0))
    t.add(standing(lathe(spline(rows, 3), 24, crease=80)), skin, 'whole', 0.6)
    t.add(bar([(0, 0.104, 0), (0.004, 0.125, 0), (0.014, 0.142, 0)], [0.0045, 0.0035, 0.0045], 6, 3), OAK, 'whole')
    leaf = plate(round_off([(0, 0), (0.022, 0.014), (0.052, 0.006), (0.024, -0.012)], 0.006), -0.0012, 0.0012, 0.0004)
    t.add(leaf.moved((0.006, 0.124, 0), rotation('y', 55)), plain('5f9a3c', 0.3), 'whole', 0.3)
    for i, (start, end) in enumerate([(0, 110), (110, 200), (200, 290), (290, 360)]):
        outer, rest = (standing(p) for p in shell(rows, start, end, 1, 4))
        name = t.node(f'piece{i + 1}', np.vstack([outer.points, rest.points]).mean(0))
        t.add(outer, skin, name), t.add(rest, flesh, name)
    return t


def coconut():
    t = Thing('coconut', reach=0.12)

    def husk(p, n, marks, flow=None):
        hairs = np.sin(np.arctan2(p[:, 2], p[:, 0]) * 37 + p[:, 1] * 90) * 0.5 + 0.5
        c = rgb('5a3a22') + (rgb('8d6440') - rgb('5a3a22')) * hairs[:, None]
        return np.hstack([c, np.full((len(p), 1), 0.95)])

    a = np.linspace(-math.pi / 2, math.pi / 2, 9)
    rows = [(0.095 + 0.095 * math.sin(w), max(0.003, 0.088 * math.cos(w))) for w in a]
    t.node('whole', (0, 0, 0))
    t.add(standing(lathe(rows, 30, crease=80)), husk, 'whole', 0.6)
    for angle in (90, 210, 330):
        w = math.radians(angle)
        t.add(ball((0.026 * math.cos(w), 0.181, 0.026 * math.sin(w)), 0.012, 8, 5, (1, 0.5, 1)), BLACK, 'whole', 0)
    for i, (low, high, start, end) in enumerate(around(3, 0, 4) + around(3, 4, 8, 50)):
        outer, rest = (standing(p) for p in shell(rows[low : high + 1], start, end, 0.018, 4))
        name = t.node(f'piece{i + 1}', outer.points.mean(0))
        t.add(outer, husk, name), t.add(rest, plain('f7f3e8', 0.5), name)
    return t


def crate():
    t = Thing('crate', reach=0.3)
    w, h = 0.34, 0.60
    t.node('whole', (0, 0, 0))
    planks = []
    for axis in (0, 90, 180, 270):
        for i in range(4):
            y = 0.03 + i * 0.14
            planks.append((box((-w + 0.015, y, w - 0.030), (w - 0.015, y + 0.128, w - 0.006), 0.004), axis, PINE))
        for x in (-w + 0.035, w - 0.035):
            planks.append((box((x - 0.035, 0, w - 0.010), (x + 0.035, h, w + 0.012), 0.005), axis, OAK))
        planks.append((bar([(-w + 0.07, 0.05, w + 0.002), (w - 0.07, h - 0.05, w + 0.002)], (0.034, 0.012), 8, 1, 6, up=(0, 1, 0)), axis, OAK))
    for i in range(4):
        planks.append((box((-w, h - 0.012, -w + 0.01 + i * 0.17), (w, h + 0.014, -w + 0.17 + i * 0.17), 0.004), 0, PINE))
    for piece, turn, paint in planks:
        t.add(piece.moved((0, 0, 0), rotation('y', turn)), paint, 'whole')
    for side in (0, 90, 180, 270):
        for x in (-w + 0.035, w - 0.035):
            for y in (0.05, h - 0.05):
                t.add(turned([(0, 0.010), (0.004, 0.010)], 0.002, sides=8).moved((x, y, w + 0.012)).moved((0, 0, 0), rotation('y', side)), IRON, 'whole')
    for i, (piece, turn, paint) in enumerate(planks[:6] + planks[8:12] + planks[15:19]):
        piece = piece.moved((0, 0, 0), rotation('y', turn))
        t.add(piece, paint, t.node(f'piece{i + 1}', piece.points.mean(0)), 0.3)
    return t


def drum(name='drum', body='c8392c', mark='f2c230'):
    """An oil drum; a stripe and a sign warn of what is in it."""
    t = Thing(name, reach=0.3)
    paint = plain(body, 0.35, 0.35, mottle=0.12)
    rows = [(0, 0.275), (0.018, 0.290), (0.035, 0.280), (0.28, 0.280), (0.295, 0.294), (0.315, 0.294), (0.33, 0.280)]
    rows += [(0.56, 0.280), (0.575, 0.294), (0.595, 0.294), (0.61, 0.280), (0.86, 0.280), (0.875, 0.290), (0.89, 0.288), (0.888, 0.270), (0.872, 0.266)]
    t.node('whole', (0, 0, 0))
    t.add(standing(turned(rows, 0.004, sides=28)), paint, 'whole')
    t.add(standing(turned([(0.868, 0.040), (0.882, 0.040)], 0.003, sides=12), (0.15, 0, 0.06)), IRON, 'whole')
    for i in range(14):  # slanting bars round the middle
        a = 360 * i / 14
        strip = plate([(-0.030, 0.345), (0.022, 0.345), (0.060, 0.545), (0.008, 0.545)], 0.279, 0.2835, 0)
        t.add(strip.moved((0, 0, 0), rotation('y', a)), BLACK if i % 2 else plain(mark, 0.3), 'whole', 0.5)
    flame = round_off([(0, 0.66), (0.050, 0.68), (0.062, 0.735), (0.036, 0.775), (0.026, 0.83), (-0.004, 0.775), (-0.030, 0.80), (-0.054, 0.735), (-0.046, 0.68)], 0.012)
    t.add(plate(flame, 0.276, 0.2855, 0.001).moved((0, 0, 0), rotation('y', -90)), plain(mark, 0.3), 'whole', 0.4)
    shatter(t, [(0, 0.27), (0.03, 0.285), (0.30, 0.29), (0.60, 0.29), (0.87, 0.285)], around(3, 0, 2, 10) + around(4, 2, 4, 40), paint, plain('3a302c', 0.1), 0.008)
    return t


def barrel():
    """A keg whose staves fly apart."""
    t = Thing('keg', reach=0.3)
    rows = [(0, 0.235), (0.16, 0.285), (0.36, 0.305), (0.56, 0.285), (0.72, 0.235)]
    t.node('whole', (0, 0, 0))
    staves = 14
    for i in range(staves):
        for piece in shell([(y, r) for y, r in spline(rows, 3)], 360 * i / staves + 0.7, 360 * (i + 1) / staves - 0.7, 0.024, 2):
            t.add(standing(piece), OAK if i % 2 else PINE, 'whole')
    for y in (0.045, 0.665):
        t.add(standing(turned([(y - 0.012, 0.225), (y + 0.012, 0.225)], 0.002, sides=20)), OAK, 'whole')
    for y in (0.07, 0.24, 0.48, 0.65):
        r = float(np.interp(y, [q[0] for q in spline(rows, 6)], [q[1] for q in spline(rows, 6)]))
        t.add(standing(turned([(y - 0.020, r + 0.004), (y + 0.020, r + 0.004)], 0.003, sides=28)), IRON, 'whole')
    for i in range(staves):
        outer, rest = (standing(p) for p in shell([(y, r) for y, r in spline(rows, 2)], 360 * i / staves + 1, 360 * (i + 1) / staves - 1, 0.024, 1))
        name = t.node(f'piece{i + 1}', outer.points.mean(0))
        t.add(outer, OAK if i % 2 else PINE, name, 0.3), t.add(rest, PINE, name, 0.3)
    return t


def bomb():
    """Three red sticks and a clock whose hand goes round."""
    t = Thing('bomb', reach=0.15)
    red = plain('d2382e', 0.2, 0.35)
    for x, z in ((-0.062, 0), (0.062, 0), (0, -0.104)):
        t.add(standing(turned([(0, 0.060), (0.40, 0.060)], 0.006, sides=16), (x, 0, z)), red)
        t.add(standing(turned([(0.398, 0.030), (0.408, 0.030)], 0.002, sides=12), (x, 0, z)), CREAM)
        t.add(
            bar([(x, 0.40, z), (x * 0.6, 0.47, z * 0.5), (0, 0.45, 0.05), (0, 0.36, 0.075)], 0.006, 6, 4),
            plain('f2c230' if x < 0 else '3f86c9' if x > 0 else '4f9a4a', 0.2),
        )
    for y in (0.07, 0.33):
        ring = [(0.126 * math.cos(a), y, -0.040 + 0.118 * math.sin(a)) for a in np.linspace(0.3, 2 * math.pi + 0.3, 19)]
        ring = [(x, y, min(z, 0.064)) for x, _, z in ring]
        t.add(bar(ring, (0.014, 0.005), 6, 1, 4, up=(0, 1, 0), ends=False), BLACK)
    t.add(turned([(0.050, 0.090), (0.085, 0.090)], 0.006, sides=26).moved((0, 0.20, 0)), BLACK)
    t.add(turned([(0.084, 0.076), (0.0865, 0.076)], 0.001, sides=26).moved((0, 0.20, 0)), CREAM, shadow=0.4)
    for i in range(12):
        a = math.pi * i / 6
        t.add(box((-0.003, 0.058, 0.086), (0.003, 0.070, 0.0885), 0).moved((0, 0.20, 0), rotation('z', math.degrees(a))), BLACK if i % 3 else red, shadow=0)
    t.node('hand', (0, 0.20, 0.09))
    t.add(
        plate(round_off([(-0.0045, -0.014), (0.0045, -0.014), (0.002, 0.060), (-0.002, 0.060)], 0.001), -0.002, 0.002, 0.0005)
        .moved((0, 0, 0), rotation('y', 90))
        .moved((0, 0.20, 0.0905)),
        red,
        'hand',
        0,
    )
    t.add(turned([(0.088, 0.008), (0.095, 0.008)], 0.002, sides=10).moved((0, 0.20, 0)), BRASS, shadow=0)
    t.clip('tick', 4, lambda x: {'hand': (None, rotation('z', -360 * (math.floor(x * 8) + min(1, (x * 8 % 1) * 5)) / 8))}, True)
    return t


def bomb_bits():
    """What is left of it: burnt paper, staves of its box, a clock without hands."""
    t = Thing('bomb_bits', reach=0.1)
    red, soot = plain('d2382e', 0.2, 0.35), plain('2b2420', 0.1)
    shatter(t, [(0, 0.060), (0.20, 0.060), (0.40, 0.060)], around(3, 0, 1) + around(2, 1, 2, 50), red, soot, 0.008)
    for i, x in enumerate((-0.1, 0.0, 0.1)):
        piece = box((x - 0.035, 0.02, 0.05), (x + 0.035, 0.36, 0.066), 0.004)
        t.add(piece, OAK, t.node(f'piece{i + 6}', piece.points.mean(0)), 0.3)
    dial = turned([(0.050, 0.090), (0.085, 0.090)], 0.006, sides=18).moved((0, 0.20, 0.03))
    name = t.node('piece9', dial.points.mean(0))
    t.add(dial, BLACK, name), t.add(turned([(0.114, 0.076), (0.1165, 0.076)], 0.001, sides=18).moved((0, 0.20, 0)), CREAM, name, 0.3)
    return t


def hive():
    """Hangs from a branch; its origin is where it hangs. Inside are combs."""
    t = Thing('hive', reach=0.25)
    paper, comb = plain('d9a64a', 0.05, mottle=0.14), plain('a8641e', 0.25, mottle=0.25)
    rows = []
    for i in range(7):
        y, r = -0.15 - i * 0.120, 0.36 * math.sin(math.pi * (0.16 + 0.72 * (i + 0.5) / 7)) ** 0.8
        rows += [(y, r * 0.93), (y - 0.022, r), (y - 0.088, r), (y - 0.112, r * 0.93)]
    rows = rows[::-1]
    t.node('whole', (0, 0, 0))
    t.add(standing(lathe(rows, 20, crease=35)), paper, 'whole')
    t.add(standing(turned([(-0.19, 0.066), (0.02, 0.044)], 0.008, sides=10)), plain('b98838'), 'whole')
    t.add(turned([(0.325, 0.062), (0.362, 0.068)], 0.008, sides=14).moved((0, -0.66, 0)), plain('a8772c'), 'whole')
    t.add(turned([(0.350, 0.045), (0.364, 0.045)], 0.0005, sides=14).moved((0, -0.66, 0)), plain('2a1c12'), 'whole', 0)
    shatter(t, rows, around(3, 0, 9, 20) + around(4, 8, 19) + around(3, 18, 27, 50), paper, comb, 0.05)
    return t


def hornets():
    """Their nest, of paper in shells that hang over each other, with a hole below from which they come; its origin is where it hangs."""
    t = Thing('hornets', reach=0.2)
    dark, light = plain('7a5c3c', 0.05, mottle=0.22), plain('d9bd8a', 0.05, mottle=0.16)
    shells = ((-0.02, 0.10), (-0.10, 0.185), (-0.19, 0.235), (-0.29, 0.235), (-0.38, 0.19), (-0.46, 0.125))
    for i, (y, r) in enumerate(shells):
        # Each ends in a lip that shades the next one.
        rows = [(y - 0.105, r * 0.80), (y - 0.100, r * 1.02), (y - 0.078, r * 1.04), (y - 0.02, r * 0.88), (y + 0.03, r * 0.55)]
        t.add(standing(lathe(rows, 18, crease=35)), light if i % 2 else dark)
    t.add(standing(turned([(-0.03, 0.03), (0.09, 0.02)], 0.006, sides=8)), dark)
    hole = (0, -0.40, 0.185)
    t.add(ball(hole, 0.062, 12, 8, (1, 1, 0.45)), light, shadow=0)
    t.add(ball((hole[0], hole[1], hole[2] + 0.012), 0.046, 12, 8, (1, 1, 0.5)), plain('1c120c'), shadow=0)
    yellow, black, wing = plain('f2b91e', 0.3), plain('1e1612', 0.3), plain('e8ecef', 0.6)
    for turn, y, r, lean in ((0.35, -0.26, 0.262, 0.5), (-0.9, -0.14, 0.225, -0.4), (1.5, -0.36, 0.225, 0.9), (-0.25, -0.34, 0.268, -0.8), (2.6, -0.24, 0.262, 0.3), (-2.2, -0.30, 0.262, -0.6)):
        out = np.array([math.sin(turn), 0, math.cos(turn)])
        side = np.array([math.cos(turn), 0, -math.sin(turn)])
        way = side * math.sin(lean) + np.array([0, 1, 0]) * math.cos(lean)
        at = out * r + np.array([0, y, 0])
        for k, (paint, size) in enumerate(((black, 0.019), (yellow, 0.025), (black, 0.026), (yellow, 0.024), (black, 0.015))):
            t.add(ball(tuple(at + way * (0.044 - k * 0.023)), size, 8, 6), paint, shadow=0)
        for s in (-1, 1):
            across = np.cross(way, out) * s
            t.add(bar([tuple(at + way * 0.01 + out * 0.022), tuple(at - way * 0.025 + across * 0.035 + out * 0.034), tuple(at - way * 0.06 + across * 0.05 + out * 0.034)], [0.005, 0.014, 0.006], 6, 2), wing, shadow=0)
    return t


def snag():
    """An old tree without leaves, whose boughs reach out: for a hive or for crows."""
    t = Thing('snag', reach=0.6)
    bark, bare = plain('6f6154', 0.05, mottle=0.22), plain('978a78', 0.05, mottle=0.16)
    t.add(bar([(0.02, -0.3, 0), (0, 0.25, 0), (0.07, 1.5, 0.04), (-0.05, 2.9, 0.02), (0.06, 4.2, -0.05), (0.0, 5.3, 0.05), (0.14, 6.1, 0.02)], [0.46, 0.30, 0.24, 0.20, 0.14, 0.08, 0.02], 11, 4), bark)
    for x, z in ((0.55, 0.15), (-0.45, 0.35), (-0.3, -0.5), (0.3, -0.45)):
        t.add(bar([(x * 0.2, 0.45, z * 0.2), (x * 0.7, 0.10, z * 0.7), (x * 1.4, -0.12, z * 1.4)], [0.16, 0.11, 0.05], 6, 3), bark)
    boughs = (
        ([(0.0, 2.35, 0), (0.8, 2.86, 0.10), (1.9, 3.02, 0.20), (2.9, 3.0, 0.25), (3.5, 3.3, 0.2)], 0.15),
        ([(0.0, 3.05, 0), (-0.8, 3.62, -0.1), (-1.8, 3.78, -0.1), (-2.5, 4.15, -0.25)], 0.12),
        ([(0.05, 3.9, 0), (0.7, 4.42, 0.2), (1.5, 4.56, 0.25), (2.1, 4.95, 0.35)], 0.09),
        ([(0.0, 4.6, 0), (-0.5, 4.98, 0.2), (-1.2, 5.10, 0.3), (-1.6, 5.4, 0.3)], 0.065),
    )
    dice = np.random.default_rng(8)
    for way, thick in boughs:
        t.add(bar(way, list(np.linspace(thick, thick * 0.22, len(way))), 8, 4), bark)
        for k in range(1, len(way)):
            a, out = np.array(way[k], float), dice.uniform(-1, 1, 3) * [0.5, 0, 0.7]
            tip = a + out + [0.25 * np.sign(way[-1][0]), dice.uniform(0.35, 0.7), 0]
            t.add(bar([a, (a + tip) / 2 + [0, -0.08, 0], tip], [thick * 0.3, thick * 0.2, 0.008], 5, 3), bare)
    return t


def nest():
    """Twigs round three eggs."""
    t = Thing('nest', reach=0.15)
    dice = np.random.default_rng(5)
    t.add(
        standing(lathe([(0.0, 0.02), (0.0, 0.13), (0.055, 0.185), (0.085, 0.175), (0.075, 0.140), (0.030, 0.100), (0.022, 0.002)], 20, crease=60)),
        plain('7a5a38', mottle=0.2),
    )
    for i in range(64):
        a, high, long = dice.uniform(0, 2 * math.pi), dice.uniform(0.015, 0.092), dice.uniform(0.35, 0.75)
        r = np.interp(high, [0, 0.06, 0.1], [0.145, 0.190, 0.172]) + dice.uniform(-0.006, 0.012)
        way = [(r * math.cos(a + long * k), high + dice.uniform(-0.010, 0.014), r * math.sin(a + long * k)) for k in (0, 0.5, 1)]
        t.add(bar(way, dice.uniform(0.0035, 0.0062), 5, 2), [plain('8f6a40'), plain('6a4a2c'), plain('b08a56')][i % 3], shadow=0.6)
    for x, z in ((-0.042, 0.02), (0.042, 0.025), (0, -0.045)):
        t.add(ball((x, 0.068, z), 0.040, 14, 9, (1, 1.25, 1)), plain('a9d4dc', 0.3, mottle=0.10))
    return t


def pig():
    """The bank with the key."""
    t = Thing('pig', reach=0.25)
    pink, dark = plain('f09aa8', 0.45, mottle=0.03), plain('d9707f', 0.4)
    a = np.linspace(-math.pi / 2, math.pi / 2, 11)
    rows = [(0.235 * math.sin(w), max(0.004, 0.175 * math.cos(w) ** 0.85)) for w in a]
    body = lathe(rows, 24, crease=80).moved((0, 0.235, 0))
    t.node('whole', (0, 0, 0))
    t.add(body, pink, 'whole')
    t.add(turned([(0.19, 0.062), (0.262, 0.058)], 0.010, sides=16).moved((0, 0.245, 0)), dark, 'whole')
    for x in (1, -1):
        t.add(ball((x * 0.022, 0.248, 0.262), 0.0115, 8, 5, (0.7, 1.1, 0.4)), plain('8a3644'), 'whole', 0)
        t.add(ball((x * 0.075, 0.315, 0.178), 0.0165, 10, 6), BLACK, 'whole', 0)
        t.add(ball((x * 0.079, 0.322, 0.190), 0.0050, 6, 4), CREAM, 'whole', 0)
        t.add(
            plate(round_off([(0.060, 0.37), (0.150, 0.35), (0.120, 0.47)], 0.018), -0.008, 0.008, 0.004).moved((0, 0, 0), rotation('y', x * 14)).moved((x * 0.075, 0, 0)),
            dark,
            'whole',
        )
        for z in (-0.11, 0.11):
            t.add(standing(turned([(0, 0.044), (0.13, 0.052)], 0.008, sides=12), (x * 0.085, 0, z)), dark, 'whole')
    t.add(box((-0.010, 0.407, -0.055), (0.010, 0.4125, 0.055), 0.001, 0.004), BLACK, 'whole', 0)
    curl = [(0.018 * math.cos(w * 2.2), 0.27 + 0.018 * math.sin(w * 2.2), -0.225 - 0.012 * w) for w in np.linspace(0, 5, 12)]
    t.add(bar(curl, 0.0075, 6, 2), dark, 'whole')
    for i, (low, high, start, end) in enumerate(around(4, 0, 5) + around(4, 5, 10, 45)):
        outer, rest = (p.moved((0, 0.235, 0)) for p in shell(rows[low : high + 1], start, end, 0.016))
        name = t.node(f'piece{i + 1}', outer.points.mean(0))
        t.add(outer, pink, name, 0.4), t.add(rest, plain('fbe3e0'), name, 0.3)
    return t


MADE = dict(
    bottle=bottle, can=can, clay=clay, balloon=balloon, melon=melon, pumpkin=pumpkin, apple=apple, coconut=coconut, crate=crate, drum=drum, keg=barrel, bomb=bomb, bomb_bits=bomb_bits, hive=hive, snag=snag, hornets=hornets, nest=nest, pig=pig
)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            made = make()
            places = np.vstack([piece.points for piece, _, node, _ in made.parts if name == 'bomb_bits' or not str(node).startswith('piece')])
            made.node('modelCenter', (places.min(0) + places.max(0)) / 2)
            made.save('targets/' + name)
