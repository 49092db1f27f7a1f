"""Whole guns from a few words each: how they are loaded, what they are made of, what hangs on them."""
from gun import *

# ---- stocks: rows of (top z, top y, bottom z, bottom y, half width, roundness), from the butt forward

BUTTS = dict(
    pistol=[
        (-0.365, 0.018, -0.355, -0.116, 0.0215, 2.5),
        (-0.322, 0.022, -0.318, -0.108, 0.0240, 2.4),
        (-0.245, 0.029, -0.250, -0.088, 0.0245, 2.3),
        (-0.182, 0.027, -0.190, -0.075, 0.0228, 2.2),
        (-0.132, 0.012, -0.148, -0.072, 0.0208, 2.2),
        (-0.094, 0.011, -0.094, -0.054, 0.0198, 2.2),
    ],
    straight=[
        (-0.365, 0.012, -0.360, -0.112, 0.0205, 2.5),
        (-0.322, 0.016, -0.318, -0.100, 0.0228, 2.4),
        (-0.240, 0.021, -0.240, -0.076, 0.0222, 2.3),
        (-0.165, 0.020, -0.165, -0.052, 0.0202, 2.2),
        (-0.112, 0.018, -0.108, -0.034, 0.0188, 2.2),
    ],
    high=[
        (-0.365, 0.026, -0.352, -0.120, 0.0225, 2.8),
        (-0.322, 0.036, -0.316, -0.110, 0.0260, 2.7),
        (-0.245, 0.046, -0.250, -0.082, 0.0270, 2.5),
        (-0.178, 0.040, -0.188, -0.074, 0.0240, 2.3),
        (-0.130, 0.012, -0.152, -0.086, 0.0208, 2.2),
        (-0.094, 0.010, -0.100, -0.066, 0.0200, 2.2),
    ],
)


def one_piece(butt, fore):
    return BUTTS[butt] + [
        (-0.062, 0.026, -0.055, -0.026, 0.0208, 2.3),
        (-0.020, 0.043, -0.020, -0.013, 0.0235, 2.6),
        (0.060, 0.048, 0.060, -0.014, 0.0255, 2.8),
        (0.150, 0.047, 0.150, -0.013, 0.0245, 2.6),
        (fore * 0.68, 0.046, fore * 0.66, -0.006, 0.0222, 2.4),
        (fore * 0.90, 0.046, fore * 0.87, 0.006, 0.0190, 2.2),
        (fore * 0.98, 0.047, fore * 0.965, 0.022, 0.0140, 2.0),
        (fore, 0.047, fore * 0.995, 0.036, 0.0080, 2.0),
    ]


def two_piece(butt):
    return BUTTS[butt] + [(-0.072, 0.030, -0.066, -0.026, 0.0185, 2.5), (-0.060, 0.038, -0.056, -0.018, 0.0178, 2.7)]


class Gun(Thing):
    """Words that all kinds share. Metal is for what is large and dark, bright for what is rubbed, trim for rings and triggers."""

    def __init__(s, name, wood_, metal, bright, trim, butt='pistol', pad=None, grip=None, dark=None):
        super().__init__(name)
        s.wood, s.metal, s.bright, s.trim, s.butt = wood_, metal, bright, trim, butt
        s.pad, s.grip, s.dark = pad or plain('2c2624', 0.05, 0.16), grip, dark or plain('23262b', 0.3, 0.28)

    def glass(s, at=0.107, back=-0.115, front=0.205, **k):
        scope(s, at, back, front, k.pop('paint', s.dark), k.pop('trim', s.trim), s.metal, s.bright, **k)

    def holds(s, left=(0, -0.014, 0.24)):
        hand(s, 'grip_r', (0.019, -0.030, -0.102), pitch=4, yaw=-12, roll=-10)
        hand(s, 'grip_l', left, pitch=-16, yaw=46, roll=82, left=True)


def bolt_rifle(s, muzzle=0.62, thick=0.0180, thin=0.0120, fore=0.39, magazine=True, grips=True, flutes=0, end=None):
    rows = one_piece(s.butt, fore)
    stock(s, rows, s.wood, s.pad, s.trim)
    if grips and s.grip:
        chequered(s, rows, (0.30, 0.405), (-48, 38), s.grip, (7, 5))
        chequered(s, rows, (0.69, 0.83), (-58, 10), s.grip, (10, 5), slant=0.05)
    barrel(s, 0.115, muzzle, thick, thin, s.metal, s.bright, flutes=flutes)
    r = 0.0188
    port = lambda x, y, z: 0.001 < z < 0.074 and x > 0.004 and y > BORE - 0.004
    s.add(without(lathe([(-0.092, r - 0.004), (-0.086, r, 1), (-0.0855, r), (0, r), (0.075, r), (0.116, r, 1), (0.119, r - 0.002)], 28, (0, BORE)), port), s.metal)
    s.add(without(lathe([(0.075, r - 0.0015), (0, r - 0.0015)], 28, (0, BORE), open_ends=True), lambda x, y, z: not port(x, y, z)), HOLE)
    s.node('bolt', (0, BORE, -0.02))
    s.add(turned([(-0.122, 0.0085), (-0.114, 0.0135), (-0.090, 0.0135), (0.072, 0.0135)], 0.001, sides=18, at=(0, BORE)), s.bright, 'bolt', 0.45)
    s.add(turned([(-0.1235, 0.004), (-0.121, 0.004)], 0.0006, sides=10, at=(0, BORE)), plain('c8352a', 0.2), 'bolt')
    way = [(0.012, BORE - 0.002, -0.060), (0.033, BORE - 0.010, -0.062), (0.050, BORE - 0.027, -0.068), (0.057, BORE - 0.043, -0.073)]
    s.add(bar(way, [0.0072, 0.0060, 0.0054, 0.0048], 10, 4), s.bright, 'bolt')
    s.add(ball((0.060, BORE - 0.053, -0.077), 0.0122, 14, 9), s.bright, 'bolt')
    trigger(s, s.trim, s.metal)
    s.node('magazine', (0, -0.015, 0.075))
    if magazine:
        s.add(plate(round_off([(0.038, -0.008), (0.114, -0.008), (0.116, -0.042), (0.044, -0.049)], 0.004), -0.0145, 0.0145, 0.0016), s.metal, 'magazine')
        s.add(plate(round_off([(0.041, -0.0485), (0.118, -0.0412), (0.119, -0.0465), (0.041, -0.0540)], 0.0016), -0.0160, 0.0160, 0.0014), s.trim, 'magazine')
    else:
        s.add(box((-0.0125, -0.0175, 0.036), (0.0125, -0.011, 0.118), 0.0012, 0.004), s.trim, 'magazine')
    band(s, 0.128, thick + 0.0012, 0.006, s.trim)
    if end:
        muzzle = end(muzzle)
    else:
        sights(s, 0.24, muzzle - 0.022, BORE + thin + 0.001, s.metal, s.trim)
    s.node('muzzle', (0, BORE, muzzle))
    s.node('ejection', (r, BORE + 0.008, 0.038))
    s.holds()
    hand(s, 'bolt_hand', (0.066, BORE - 0.050, -0.080), pitch=20, yaw=-38, roll=-30, parent='bolt')
    hand(s, 'magazine_hand', (0, -0.060, 0.08), pitch=-30, yaw=10, roll=80, parent='magazine', left=True)
    return rows
