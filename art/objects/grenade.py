"""A grenade for the hand: it stands upright, the pin to the left."""
from guns import *


def grenade(s, high=0.044, wide=0.034, segments=8, floors=5):
    # Cut into blocks, so that it reads at a glance.
    rows = []
    for i in range(floors):
        a, b = -1 + 2 * i / floors, -1 + 2 * (i + 1) / floors
        rim = lambda t: wide * math.sqrt(1 - (t * 0.86) ** 2)
        rows += [(a * high, rim(a) * 0.9, 1), (a * high + 0.0016, rim(a + 0.07)), (b * high - 0.0016, rim(b - 0.07), 1)]
    rows.append((high, rim(1) * 0.9))
    body = lathe(rows, segments * 5, crease=30)
    x, y, _ = body.points.T
    cut = np.cos(segments * np.arctan2(y, x)) < -0.9
    body.points[cut, :2] *= 0.86
    s.add(body.along('y'), s.wood)

    neck = turned([(high - 0.003, 0.0150), (high + 0.006, 0.0150), (high + 0.006, 0.0115), (high + 0.024, 0.0105)], 0.001, sides=22)
    s.add(neck.along('y'), s.metal)
    lever = [(0.004, high + 0.026, 0), (0.020, high + 0.026, 0), (0.036, high + 0.010, 0), (0.0405, 0.012, 0), (0.0385, -0.022, 0)]
    s.add(bar(lever, (0.0022, 0.0080), 8, 4, 4, up=(0, 0, 1)), s.trim)

    s.node('ring', (-0.013, high + 0.017, 0))
    s.add(bar([(0.014, high + 0.017, 0), (-0.016, high + 0.017, 0)], 0.0016, 8, 1, up=(0, 1, 0)), s.bright, 'ring')
    turns = np.arange(17) * math.pi / 8
    s.add(bar([(-0.028 - 0.013 * math.cos(a), high + 0.017 + 0.013 * math.sin(a), 0) for a in turns], 0.0021, 8, 1, up=(0, 0, 1), ends=False), s.bright, 'ring')

    s.node('muzzle', (0, 0, 0)), s.node('ejection', (0, 0, 0)), s.node('sight', (0, 0, 0))
    hand(s, 'grip_r', (wide, -0.004, -0.004), pitch=-8, yaw=-28, roll=-8)
    hand(s, 'grip_l', (-0.16, -0.19, 0.00), pitch=-10, yaw=30, roll=20, left=True)
    hand(s, 'ring_hand', (-0.052, high + 0.004, -0.004), pitch=-6, yaw=62, roll=24, left=True)
