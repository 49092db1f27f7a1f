"""Gunmen carved from wood and straw men, with arms that can be shot off. `build.sh figures bandit` makes one, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

PINE, OAK, IRON, BLACK, CREAM = wood('a9744a', 'c99463', 'e2b684'), wood('6a4328', '8f6140', 'b08258'), steel('4a4f55', 0.4), plain('2b2622', 0.08, 0.2), plain('f3ead2', 0.08)
SKIN, RED, GOLD = plain('eab58c', 0.08, 0.2), plain('c93a2e', 0.08, 0.25), plain('f0c23a', 0.15)


def board(outline, back, front, round_=0.02):
    """Cut out of a board that looks ahead: an outline of (x, y), seen from the front with x to the right."""
    return plate(round_off([(x, y) for x, y in outline], round_, 2), back, front, 0.003).moved((0, 0, 0), rotation('y', -90))


def both(outline):
    """Half an outline from the top down, and its mirror image."""
    return [*outline, *[(-x, y) for x, y in outline[::-1] if x]]


def solid(made):
    """With its faces turned outwards, whichever way its rings ran."""
    p = made.points
    if sum(np.dot(p[f[0]], np.cross(p[f[i]], p[f[i + 1]])) for f in made.faces for i in range(1, len(f) - 1)) < 0:
        made.faces = [f[::-1] for f in made.faces]
    return made


def carved(rows, start=0.0, end=1.0, by=0.0, sides=8, n=1):
    """
    Carved onto a board: flat behind, round in front. Rows of (height, middle, half the width, depth). With a thickness it is a strip that
    lies on such a shape, from one share of its front to another.
    """
    rows = spline(rows, n)
    a = math.pi * (1 - np.linspace(start, end, sides + 1))
    c, s = np.cos(a), np.sin(a) ** 0.75
    ring = lambda q, more: np.stack([q[1] + c * (q[2] + more), np.full(len(c), q[0]), s * (q[3] + more)], 1)
    if not by:
        return solid(tube([ring(q, 0) for q in rows], crease=60))
    closed = [(rows[0], 0), *((q, by) for q in rows), (rows[-1], 0)]
    return solid(tube([np.vstack([ring(q, more), ring(q, -0.004 if more else -0.002)[::-1]]) for q, more in closed], open_ends=True, crease=50))


def brim(half, deep, y, curl):
    """Of a hat: it rises at both sides and dips in front."""
    rings = []
    for u in np.linspace(-1, 1, 11):
        front, high = 0.03 + (deep - 0.03) * math.sqrt(max(0, 1 - u * u)), y + curl * u * u
        rings.append([(u * half, high - 0.008, -0.02), (u * half, high - 0.022, front), (u * half, high - 0.006, front + 0.004), (u * half, high + 0.010, -0.02)])
    return solid(tube(rings, crease=50))


TORSO = [(0.90, 0, 0.146, 0.080), (0.98, 0, 0.148, 0.085), (1.14, 0, 0.178, 0.105), (1.30, 0, 0.212, 0.108), (1.41, 0, 0.190, 0.085), (1.475, 0, 0.075, 0.055)]
HEAD = [(1.46, 0, 0.060, 0.060), (1.53, 0, 0.080, 0.090), (1.60, 0, 0.108, 0.112), (1.70, 0, 0.116, 0.116), (1.79, 0, 0.108, 0.100)]


def between(rows, low, high, count=4):
    """Some rows of a shape, for what lies on it."""
    whole = spline(rows, 6)
    return [[y, *[float(np.interp(y, whole[:, 0], whole[:, i])) for i in (1, 2, 3)]] for y in np.linspace(low, high, count)]


def figure(name, coat, shirt, trousers, scarf, hat, shield):
    """A gunman carved from wood and painted, on a board that holds him up."""
    t = Thing(name, reach=0.12)
    coat, shirt, trousers, scarf, hat = (plain(c, 0.25, 0.25, 0.08) for c in (coat, shirt, trousers, scarf, hat))
    leather, hair, lips = plain('7a4a2a', 0.3, 0.3), plain('3a2a22', 0.2), plain('a8583e', 0.1)
    t.node('body', (0, 0.05, 0))
    add = lambda piece, paint, node='body', shadow=0.6: t.add(piece, paint, node, shadow)
    # The board behind him follows his outline.
    add(board(both([(0.03, 1.50), (0.19, 1.45), (0.230, 1.31), (0.168, 1.00), (0.190, 0.86), (0.232, 0.52), (0.225, 0.07), (0.045, 0.07), (0.045, 0.50), (0.0, 0.76)]), -0.024, 0.002), PINE)
    add(board(both([(0.04, 1.92), (0.125, 1.86), (0.132, 1.62), (0.085, 1.50), (0.05, 1.44)]), -0.023, 0.002, 0.03), PINE)
    for y, half in ((1.28, 0.19), (0.93, 0.15)):
        add(box((-half, y, -0.045), (half, y + 0.07, -0.022), 0.004), OAK)
    # Legs apart, in boots that stand on the runners
    for x in (1, -1):
        add(carved([(0.24, x * 0.140, 0.082, 0.082), (0.34, x * 0.140, 0.070, 0.074), (0.52, x * 0.132, 0.076, 0.080), (0.72, x * 0.106, 0.092, 0.090), (0.90, x * 0.078, 0.088, 0.078)]), trousers)
        add(carved([(0.10, x * 0.137, 0.050, 0.070), (0.18, x * 0.138, 0.052, 0.062), (0.27, x * 0.140, 0.062, 0.070)]), leather)
        toe = rotation('y', x * 16)
        add(bar([(0, 0.102, 0.015), (0, 0.104, 0.080), (0, 0.090, 0.150), (0, 0.082, 0.185)], [(0.046, 0.040), (0.050, 0.042), (0.042, 0.028), (0.018, 0.014)], 10, 2).moved((x * 0.137, 0, 0), toe), leather)
        add(box((-0.045, 0.058, 0.02), (0.045, 0.074, 0.165), 0.004, 0.025).moved((x * 0.137, 0, 0), toe), BLACK)
        add(turned([(0.118, 0.026), (0.128, 0.026)], 0.003, sides=8).moved((x * 0.137, 0.160, -0.055)), GOLD, 'body', 0.3)
    # Shirt, an open waistcoat with its seams, belt and holster
    add(carved(TORSO, sides=12, n=2), shirt)
    for a, b in ((0.0, 0.34), (0.66, 1.0)):
        add(carved(between(TORSO, 0.93, 1.45, 7), a, b, 0.017, 4), coat)
    for y in (1.02, 1.10, 1.18) if shield else (1.00, 1.06):
        add(ball((0, y, 0.092 + (y - 1.0) * 0.08), 0.011, 8, 4), CREAM, 'body', 0.2)
    add(carved(between(TORSO, 0.875, 0.955, 2), 0, 1, 0.022, 12), leather)
    add(box((-0.040, 0.885, 0.085), (0.040, 0.945, 0.112), 0.006), GOLD)
    add(box((-0.022, 0.901, 0.105), (0.022, 0.929, 0.115), 0.002), leather)
    add(carved([(0.68, -0.192, 0.026, 0.062), (0.76, -0.190, 0.036, 0.080), (0.90, -0.176, 0.042, 0.088)], sides=6), leather)
    if shield:  # a belt of cartridges from the shoulder to the hip
        slope = [np.array([0.155 - 0.275 * u, 1.40 - 0.42 * u, 0.110 + 0.034 * math.sin(math.pi * u)]) for u in np.linspace(0, 1, 8)]
        add(bar(slope, (0.028, 0.008), 6, 1, 4, up=(0.83, -0.55, 0)), leather)
        for at in slope[1:-1]:
            add(bar([at + [-0.020, -0.026, 0.012], at + [0.014, 0.022, 0.012], at + [0.022, 0.033, 0.011]], [0.010, 0.010, 0.004], 6, 1), GOLD, 'body', 0.3)
    # Head: a cloth over nose and mouth, and a look that means it
    add(carved(HEAD, sides=10, n=2), SKIN)
    add(carved(between(HEAD, 1.475, 1.655, 5), 0, 1, 0.014, 10), scarf)
    add(carved([(1.330, 0, 0.010, 0.122), (1.40, 0, 0.070, 0.122), (1.475, 0, 0.105, 0.108), (1.51, 0, 0.085, 0.098)], n=2), scarf)
    add(ball((0, 1.640, 0.118), 0.025, 8, 5, (0.75, 1.3, 0.8)), scarf)
    for x in (1, -1):
        add(carved(between(HEAD, 1.66, 1.785), *((0, 0.16) if x < 0 else (0.84, 1)), 0.012, 3), hair)
        add(ball((x * 0.121, 1.675, 0.030), 0.026, 8, 5, (0.6, 1.2, 0.8)), SKIN)
        add(ball((x * 0.044, 1.700, 0.103), 0.024, 10, 6, (1.1, 0.85, 0.6)), CREAM, 'body', 0.2)
        add(ball((x * 0.040, 1.698, 0.114), 0.011, 8, 5, (1, 1.1, 0.6)), BLACK, 'body', 0)
        add(bar([(x * 0.014, 1.712, 0.124), (x * 0.045, 1.730, 0.122), (x * 0.086, 1.736, 0.098)], [0.009, 0.011, 0.005], 6, 2), hair, 'body', 0.2)
    add(brim(0.235, 0.205, 1.765, 0.050), hat)
    for x in (1, -1):  # a crown with a dent along its middle
        add(carved([(1.765, x * 0.020, 0.104, 0.128), (1.86, x * 0.026, 0.088, 0.112), (1.925, x * 0.034, 0.066, 0.088), (1.955, x * 0.036, 0.026, 0.040)], n=2), hat)
    add(carved([(1.772, 0, 0.125, 0.129), (1.810, 0, 0.120, 0.124)], 0, 1, 0.010, 10), scarf)
    # A mark on the chest for whoever aims
    if not shield:
        for r, paint, front in ((0.092, CREAM, 0.128), (0.062, RED, 0.132), (0.030, CREAM, 0.136)):
            t.add(turned([(0.07, r), (front, r)], 0.0025, sides=22).moved((0, 1.20, 0)), paint, 'body', 0.4)
    # Arms hang on a peg at the shoulder, hands on one at the wrist.
    for side, x in (('r', -1), ('l', 1)):  # seen from the front, right is left
        shoulder, wrist = np.array([x * 0.215, 1.38, 0]), np.array([x * 0.36, 1.02, 0])
        t.node('arm_' + side, shoulder, 'body'), t.node('hand_' + side, wrist, 'arm_' + side)
        arm, hand = 'arm_' + side, 'hand_' + side
        at = lambda dx, y, z: (x * dx, y, z)
        add(bar([at(0.205, 1.415, 0.035), at(0.232, 1.36, 0.038), at(0.282, 1.22, 0.036), at(0.322, 1.12, 0.044), at(0.352, 1.045, 0.052)], [0.045, 0.067, 0.056, 0.052, 0.048], 10, 2, up=(0, 0, 1)), shirt, arm)
        add(bar([at(0.338, 1.080, 0.050), at(0.364, 1.012, 0.054)], 0.056, 10, 1, up=(0, 0, 1)), CREAM, arm)
        add(turned([(0.090, 0.018), (0.108, 0.015)], 0.004, sides=10).moved(shoulder), GOLD, arm, 0.4)
        add(bar([at(0.360, 1.025, 0.054), at(0.375, 0.975, 0.056), at(0.388, 0.930, 0.056)], [(0.026, 0.030), (0.030, 0.042), (0.026, 0.040)], 9, 2, up=(0, 0, 1)), SKIN, hand)
        for i in range(4):
            if side == 'r':  # closed about the grip
                y = 0.968 - i * 0.023
                path = [at(0.418 + i * 0.004, y + 0.004, 0.048), at(0.428 + i * 0.004, y, 0.082), at(0.396 + i * 0.004, y - 0.005, 0.094)]
            else:
                dx = 0.358 + i * 0.020
                path = [at(dx, 0.925 + i * 0.004, 0.056), at(dx + 0.006, 0.885, 0.066), at(dx + 0.002, 0.852 + abs(i - 1.3) * 0.007, 0.080)]
            add(bar(path, [0.0125, 0.0125, 0.010], 5, 1), SKIN, hand)
        add(bar([at(0.358, 0.985, 0.070), at(0.346, 0.945, 0.092), at(0.352, 0.915, 0.100)], [0.016, 0.014, 0.010], 6, 1, up=(0, 0, 1)), SKIN, hand)
    t.node('gun', (-0.39, 0.95, 0.05), 'hand_r')
    gun = lambda outline, back, front, paint: add(board(outline, back, front, 0.008), paint, 'gun')
    gun([(0.385, 1.010), (0.50, 1.020), (0.495, 0.965), (0.425, 0.955)], 0.054, 0.078, IRON)
    gun([(0.385, 0.995), (0.430, 0.985), (0.425, 0.860), (0.385, 0.850), (0.372, 0.880)], 0.050, 0.082, OAK)
    add(bar([(-0.49, 1.004, 0.066), (-0.655, 1.012, 0.066)], 0.0135, 8, 1, up=(0, 0, 1)), IRON, 'gun')
    add(bar([(-0.440, 0.992, 0.066), (-0.492, 0.995, 0.066)], 0.027, 10, 1, up=(0, 0, 1)), IRON, 'gun')
    add(bar([(-0.435, 0.955, 0.066), (-0.462, 0.932, 0.066), (-0.488, 0.965, 0.066)], 0.005, 5, 2, up=(0, 0, 1)), IRON, 'gun')
    if shield:
        t.node('shield', (-0.10, 1.12, 0.17), 'body')
        add(turned([(0.140, 0.33), (0.164, 0.33)], 0.004, sides=28).moved((-0.10, 1.12, 0)), PINE, 'shield')
        for r, paint, front in ((0.265, CREAM, 0.1675), (0.185, plain('3f86c9', 0.1), 0.1705), (0.10, CREAM, 0.1735)):
            t.add(turned([(0.163, r), (front, r)], 0.0015, sides=28).moved((-0.10, 1.12, 0)), paint, 'shield', 0.4)
        rim = [(-0.10 + 0.332 * math.cos(a), 1.12 + 0.332 * math.sin(a), 0.153) for a in np.linspace(0, 2 * math.pi * 28 / 27, 29)]
        t.add(bar(rim, (0.020, 0.013), 6, 1, 4, up=(0, 0, 1), ends=False), IRON, 'shield')
        t.add(ball((-0.10, 1.12, 0.17), 0.058, 12, 7, (1, 1, 0.6)), GOLD, 'shield', 0.5)
    # What holds it up
    for x in (1, -1):
        t.add(box((x * 0.10, 0.0, -0.26), (x * 0.16, 0.055, 0.20), 0.006), PINE)
        t.add(bar([(x * 0.13, 0.05, -0.23), (x * 0.13, 0.62, -0.035)], 0.018, 8, 1, 5), PINE, 'body', 0.6)
    t.add(box((-0.27, 0.03, -0.035), (0.27, 0.09, 0.025), 0.006), PINE)

    sway = lambda x: math.sin(2 * math.pi * x)
    lean = lambda pitch, roll=0: (None, rotation('x', pitch) @ rotation('z', roll))
    t.clip(
        'idle',
        2.4,
        lambda x: {'body': lean(0, 1.2 * sway(x)), 'arm_r': (None, rotation('z', 3 * sway(x + 0.2))), 'arm_l': (None, rotation('z', 3 * sway(x + 0.5)))},
        True,
    )
    t.clip('hit', 0.7, lambda x: {'body': lean(-13 * math.sin(x * 5 * math.pi) * (1 - x) ** 2), 'arm_r': (None, rotation('z', -30 * math.sin(x * 4 * math.pi) * (1 - x)))})
    t.clip(
        'laugh',
        1.6,
        lambda x: {
            'body': lean(0, 5 * math.sin(x * 8 * math.pi) * math.sin(math.pi * x)),
            'arm_r': (None, rotation('z', -105 * min(1, 4 * min(x, 1 - x)))),
            'arm_l': (None, rotation('z', 105 * min(1, 4 * min(x, 1 - x)))),
        },
    )
    t.clip('fall', 0.6, lambda x: {'body': lean(-84 * (x * x * 1.15 - 0.15 * x**6))})
    t.clip('rise', 0.7, lambda x: {'body': lean(-84 * (1 - x) ** 2 + 7 * math.sin(math.pi * max(0, x - 0.6) * 2.5))})
    return t

STRAW = wood('a8792c', 'd9ae4e', 'f2d684', 0.0, 11)


def tuft(t, at, way, long, spread, node, count=16, seed=1):
    """Straws that stick out of a sleeve or a collar."""
    dice = np.random.default_rng(seed)
    way = np.array(way, float) / np.linalg.norm(way)
    for _ in range(count):
        out = way + dice.normal(0, spread, 3)
        out /= np.linalg.norm(out)
        end = np.array(at) + out * long * dice.uniform(0.65, 1.1)
        t.add(bar([np.array(at) - way * 0.02, (np.array(at) + end) / 2 + dice.normal(0, 0.006, 3), end], [0.0075, 0.006, 0.002], 4, 1, up=(0, 0, 1) if abs(way[0]) > 0.5 else (1, 0, 0)), STRAW, node, 0.4)


def straw_man(name, shirt, trousers, hat):
    """Sacks stuffed with straw on a cross of sticks."""
    t = Thing(name, reach=0.12)
    sack = plain('d8bd8a', 0.02, 0.2, 0.12)
    shirt, patch, trousers, hat = plain(shirt, 0.03, 0.2, 0.1), plain('e9d9a8', 0.03), plain(trousers, 0.03, 0.2, 0.1), plain(hat, 0.04, 0.25, 0.1)
    t.add(bar([(0, 0, 0), (0.01, 0.5, 0.005), (0, 1.0, 0)], 0.032, 8, 3), PINE)
    for a in range(3):
        c, d = math.cos(a * 2.1 + 0.5), math.sin(a * 2.1 + 0.5)
        t.add(bar([(c * 0.22, 0, d * 0.22), (0, 0.24, 0)], 0.020, 7, 1), PINE)
    t.node('body', (0, 0.05, 0))
    stand = lambda rows, paint, node='body', at=(0, 0, 0), sides=18: t.add(turned(rows, 0.006, sides=sides).along('y').moved(at), paint, node, 0.7)
    stand([(0.93, 0.12), (1.00, 0.165), (1.15, 0.19), (1.30, 0.195), (1.42, 0.16), (1.47, 0.075)], shirt)
    stand([(0.90, 0.150), (0.97, 0.168), (0.99, 0.165)], trousers)
    for x in (1, -1):
        t.add(turned([(0.0, 0.058), (0.10, 0.072), (0.36, 0.082), (0.44, 0.080)], 0.005, sides=14).along('y').moved((x * 0.082, 0.50, 0.0)), trousers, 'body', 0.7)
        tuft(t, (x * 0.082, 0.50, 0), (0, -1, 0), 0.13, 0.28, 'body', 14, 3 + x)
    rope = [(0.176 * math.cos(a), 0.985, 0.176 * math.sin(a)) for a in np.linspace(0, 2 * math.pi * 24 / 25, 25)]
    t.add(bar(rope, 0.013, 6, 1, up=(0, 1, 0), ends=False), plain('8a5a34', 0.02), 'body')
    tuft(t, (0, 0.985, 0.175), (0.2, -0.7, 0.6), 0.10, 0.25, 'body', 7, 9)
    t.add(box((-0.075, 1.08, 0.175), (-0.005, 1.16, 0.196), 0.004), patch, 'body')
    # A mark on the chest for whoever aims
    for r, paint, front in ((0.085, CREAM, 0.203), (0.055, RED, 0.206), (0.025, CREAM, 0.209)):
        t.add(turned([(0.17, r), (front, r)], 0.002, sides=24).moved((0.045, 1.28, 0)), paint, 'body', 0.4)
    tuft(t, (0, 1.455, 0), (0, 0.5, 0.3), 0.12, 0.75, 'body', 22, 5)
    t.node('modelCenter', (0, 1.15, 0))
    t.node('head', (0, 1.47, 0), 'body')
    t.add(ball((0, 1.63, 0), 0.138, 18, 12, (1, 1.08, 0.96)), sack, 'head', 0.6)
    for x in (1, -1):
        t.add(ball((x * 0.052, 1.655, 0.121), 0.021, 10, 6, (1, 1.1, 0.5)), BLACK, 'head', 0.3)
    t.add(ball((0, 1.615, 0.136), 0.020, 10, 6, (0.9, 1, 0.9)), RED, 'head', 0.3)
    smile = [(0.075 * math.sin(a), 1.585 - 0.032 * math.cos(a), 0.125 - 0.018 * abs(math.sin(a))) for a in np.linspace(-1.2, 1.2, 9)]
    t.add(bar(smile, 0.0055, 6, 1, up=(0, 0, 1)), BLACK, 'head', 0.3)
    stand([(1.705, 0.235), (1.722, 0.235)], hat, 'head', sides=26)
    stand([(1.715, 0.135), (1.80, 0.122), (1.87, 0.085), (1.90, 0.03)], hat, 'head', sides=22)
    stand([(1.722, 0.139), (1.752, 0.135)], RED, 'head', sides=22)
    tuft(t, (0.10, 1.70, -0.05), (1, -0.5, -0.3), 0.11, 0.3, 'head', 9, 21)
    tuft(t, (-0.10, 1.70, -0.05), (-1, -0.5, -0.3), 0.11, 0.3, 'head', 9, 22)
    for side, x in (('r', -1), ('l', 1)):  # seen from the front, right is left
        shoulder, wrist = np.array([x * 0.17, 1.385, 0]), np.array([x * 0.52, 1.36, 0.02])
        t.node('arm_' + side, shoulder, 'body'), t.node('hand_' + side, wrist, 'arm_' + side)
        t.add(bar([shoulder, (shoulder + wrist) / 2 + [0, -0.02, 0], wrist], [0.070, 0.062, 0.068], 14, 4, up=(0, 0, 1)), shirt, 'arm_' + side, 0.7)
        t.add(bar([wrist - [x * 0.035, 0, 0], wrist - [x * 0.015, 0, 0]], 0.073, 14, 1, up=(0, 0, 1)), plain('8a5a34', 0.02), 'arm_' + side)
        t.add(bar([wrist - [x * 0.02, 0, 0], wrist + [x * 0.13, 0.01, 0]], [0.020, 0.016], 7, 1, up=(0, 0, 1)), PINE, 'hand_' + side)
        tuft(t, wrist, (x, -0.15, 0.05), 0.17, 0.26, 'hand_' + side, 26, 30 + x)
    return t


MADE = dict(
    bandit=dict(coat='7b4c2c', shirt='4d86b4', trousers='5b6478', scarf='d23a2e', hat='94613a', shield=False),
    raider=dict(coat='6f7f96', shirt='cf4e36', trousers='c09a68', scarf='f6bf40', hat='6e6272', shield=True),
    straw=dict(kind=straw_man, shirt='a8442f', trousers='4a6484', hat='c89a4a'),
)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, words in MADE.items():
        if not wanted or name in wanted:
            (words.pop('kind', figure))(name, **words).save('targets/' + name)
