"""Painted boards and straw men, with arms that can be shot off. `build.sh figures bandit` makes one, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

PINE, IRON, BLACK, CREAM = wood('a9744a', 'c99463', 'e2b684'), steel('4a4f55', 0.4), plain('2b2622', 0.08, 0.2), plain('f3ead2', 0.08)
SKIN, RED, GOLD = plain('eab58c', 0.08, 0.2), plain('c93a2e', 0.08, 0.25), plain('f0c23a', 0.15)


def board(outline, back, front, round_=0.02):
    """Cut out of a board that looks ahead: an outline of (x, y), seen from the front with x to the right."""
    return plate(round_off([(x, y) for x, y in outline], round_, 3), back, front, 0.003).moved((0, 0, 0), rotation('y', -90))


def both(outline):
    """Half an outline from the top down, and its mirror image."""
    return [*outline, *[(-x, y) for x, y in outline[::-1] if x]]


def figure(name, coat, trousers, scarf, hat, shield):
    t = Thing(name, reach=0.12)
    coat, trousers, scarf, hat = plain(coat, 0.08, 0.2), plain(trousers, 0.08, 0.2), plain(scarf, 0.08, 0.2), plain(hat, 0.08, 0.2)
    t.node('body', (0, 0.05, 0))
    add = lambda outline, back, front, paint, node='body', r=0.02: t.add(board(outline, back, front, r), paint, node, 0.6)
    # The whole shape is one board; what is painted on it is a little thicker.
    add(both([(0.03, 1.50), (0.21, 1.45), (0.235, 1.30), (0.20, 0.98), (0.215, 0.60), (0.205, 0.06), (0.035, 0.06)]), -0.022, 0.010, PINE)
    add(both([(0.03, 1.49), (0.20, 1.44), (0.225, 1.30), (0.19, 0.92)]), 0.009, 0.018, coat)
    add(
        [(0.20, 0.90), (0.205, 0.58), (0.195, 0.17), (0.045, 0.17), (0.015, 0.72), (-0.015, 0.72), (-0.045, 0.17), (-0.195, 0.17), (-0.205, 0.58), (-0.20, 0.90)],
        0.009,
        0.016,
        trousers,
    )
    for x in (1, -1):
        add([(x * a, b) for a, b in ((0.035, 0.18), (0.20, 0.18), (0.225, 0.07), (0.035, 0.07))], 0.009, 0.022, BLACK)
        add([(x * a, b) for a, b in ((0.045, 1.46), (0.105, 1.45), (0.075, 0.95), (0.040, 0.95))], 0.017, 0.022, plain('6b4a2e', 0.1))  # waistcoat
    add([(-0.205, 0.955), (0.205, 0.955), (0.205, 0.895), (-0.205, 0.895)], 0.015, 0.025, plain('5a3a24', 0.15), r=0.008)
    add([(-0.036, 0.965), (0.036, 0.965), (0.036, 0.885), (-0.036, 0.885)], 0.024, 0.030, GOLD, r=0.008)
    # Head
    add(both([(0.05, 1.83), (0.115, 1.78), (0.120, 1.62), (0.075, 1.53), (0.03, 1.50)]), -0.020, 0.016, SKIN, r=0.035)
    add(both([(0.0, 1.635), (0.118, 1.650), (0.112, 1.56), (0.06, 1.49), (0.0, 1.43)]), 0.015, 0.026, scarf)
    for x in (1, -1):
        t.add(turned([(0.015, 0.0245), (0.0225, 0.0245)], 0.002, sides=14).moved((x * 0.048, 1.695, 0)), CREAM, 'body', 0.3)
        t.add(turned([(0.022, 0.0115), (0.0265, 0.0115)], 0.001, sides=10).moved((x * 0.044, 1.690, 0)), BLACK, 'body', 0.3)
        add([(x * a, b) for a, b in ((0.015, 1.722), (0.082, 1.752), (0.086, 1.735), (0.018, 1.700))], 0.022, 0.029, BLACK, r=0.004)
    add([(-0.225, 1.765), (-0.20, 1.735), (0.20, 1.735), (0.225, 1.765), (0.13, 1.79), (-0.13, 1.79)], -0.020, 0.045, hat, r=0.012)
    add(both([(0.02, 1.925), (0.065, 1.945), (0.105, 1.90), (0.122, 1.78)]), -0.020, 0.034, hat, r=0.02)
    add([(-0.119, 1.815), (0.119, 1.815), (0.123, 1.785), (-0.123, 1.785)], 0.033, 0.040, scarf, r=0.004)
    # A mark on the chest for whoever aims
    if not shield:
        for r, paint, front in ((0.105, CREAM, 0.0270), (0.070, RED, 0.0295), (0.034, CREAM, 0.0320)):
            t.add(turned([(0.016, r), (front, r)], 0.0015, sides=26).moved((0, 1.20, 0)), paint, 'body', 0.4)
    # Arms hang on a peg at the shoulder, hands on one at the wrist.
    for side, x in (('r', 1), ('l', -1)):
        shoulder, wrist = np.array([-x * 0.215, 1.38, 0]), np.array([-x * 0.36, 1.02, 0])  # seen from the front, right is left
        t.node('arm_' + side, shoulder, 'body'), t.node('hand_' + side, wrist, 'arm_' + side)
        add([(x * a, b) for a, b in ((0.16, 1.43), (0.235, 1.435), (0.285, 1.37), (0.405, 1.03), (0.325, 0.995), (0.19, 1.31))], 0.027, 0.048, coat, 'arm_' + side, 0.03)
        add([(x * a, b) for a, b in ((0.315, 1.05), (0.405, 1.085), (0.418, 1.04), (0.328, 1.005))], 0.026, 0.053, CREAM, 'arm_' + side, 0.008)
        add([(x * a, b) for a, b in ((0.335, 1.03), (0.405, 1.04), (0.430, 0.97), (0.395, 0.905), (0.345, 0.92))], 0.030, 0.046, SKIN, 'hand_' + side, 0.022)
        t.add(turned([(0.046, 0.016), (0.054, 0.016)], 0.003, sides=12).moved(shoulder), IRON, 'arm_' + side, 0.4)
    t.node('gun', (-0.39, 0.95, 0.05), 'hand_r')
    add([(0.36, 0.985), (0.62, 1.045), (0.63, 1.005), (0.455, 0.955), (0.43, 0.86), (0.375, 0.87)], 0.044, 0.062, IRON, 'gun', 0.008)
    add([(0.37, 0.935), (0.44, 0.95), (0.425, 0.865), (0.378, 0.872)], 0.042, 0.066, PINE, 'gun', 0.008)
    if shield:
        t.node('shield', (-0.10, 1.12, 0.10), 'body')
        planks = turned([(0.070, 0.33), (0.094, 0.33)], 0.004, sides=32).moved((-0.10, 1.12, 0))
        t.add(planks, PINE, 'shield')
        for r, paint, front in ((0.265, CREAM, 0.0975), (0.185, plain('3f86c9', 0.1), 0.1005), (0.10, CREAM, 0.1035)):
            t.add(turned([(0.093, r), (front, r)], 0.0015, sides=32).moved((-0.10, 1.12, 0)), paint, 'shield', 0.4)
        rim = [(-0.10 + 0.332 * math.cos(a), 1.12 + 0.332 * math.sin(a), 0.083) for a in np.linspace(0, 2 * math.pi * 32 / 31, 33)]
        t.add(bar(rim, (0.020, 0.013), 8, 1, 4, up=(0, 0, 1), ends=False), IRON, 'shield')
        t.add(ball((-0.10, 1.12, 0.10), 0.058, 14, 8, (1, 1, 0.6)), GOLD, 'shield', 0.5)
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
    bandit=dict(coat='4f6a7d', trousers='5a4632', scarf='c93a2e', hat='6b4528', shield=False),
    raider=dict(coat='7a3b34', trousers='3f4550', scarf='e0a52e', hat='2f2c2e', shield=True),
    straw=dict(kind=straw_man, shirt='a8442f', trousers='4a6484', hat='c89a4a'),
)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, words in MADE.items():
        if not wanted or name in wanted:
            (words.pop('kind', figure))(name, **words).save('targets/' + name)
