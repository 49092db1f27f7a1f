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
    return BUTTS[butt] + [(-0.078, 0.017, -0.074, -0.036, 0.0184, 2.6), (-0.066, 0.018, -0.062, -0.026, 0.0165, 2.8)]


class Gun(Thing):
    """Words that all kinds share. Metal is for what is large and dark, bright for what is rubbed, trim for rings and triggers."""

    def __init__(s, name, wood, metal, bright, trim, butt='pistol', pad=None, grip=None, glass=None):
        super().__init__(name)
        s.wood, s.metal, s.bright, s.trim, s.butt = wood, metal, bright, trim, butt
        s.pad, s.grip, s.dark = pad or plain('2c2624', 0.05, 0.16), grip, glass or plain('23262b', 0.3, 0.28)

    def glass(s, at=0.107, back=-0.115, front=0.205, **k):
        scope(s, at, back, front, k.pop('paint', s.dark), k.pop('trim', s.trim), k.pop('mount', s.metal), s.bright, **k)

    def holds(s, left=(0, -0.014, 0.24), on='root'):
        hand(s, 'grip_r', (0.019, -0.030, -0.102), pitch=4, yaw=-12, roll=-10)
        hand(s, 'grip_l', left, pitch=-16, yaw=46, roll=82, parent=on, left=True)

    def back_stock(s):
        """The stock of a gun in two pieces."""
        rows = two_piece(s.butt)
        stock(s, rows, s.wood, s.pad, s.trim)
        if s.grip:
            chequered(s, rows, (0.56, 0.74), (-48, 38), s.grip, (7, 5))
        return rows

    def fore_end(s, start, end, low, high, half, node='root', ribs=0, tip=True):
        rows = [
            (start, high, start, low, half * 0.96, 2.6),
            (start + (end - start) * 0.4, high, start + (end - start) * 0.4, low - 0.001, half, 2.5),
            (start + (end - start) * 0.85, high, start + (end - start) * 0.82, low + 0.004, half * 0.92, 2.3),
            (end, high, end - 0.004, low + (0.014 if tip else 0.005), half * 0.78, 2.2),
        ]
        if ribs:
            r = spline(rows, 4)
            rings = []
            for i, t in enumerate(np.linspace(0, len(r) - 1.001, ribs * 4 + 1)):
                q = r[int(t)] + (r[int(t) + 1] - r[int(t)]) * (t % 1)
                cut = 0.0022 if i % 4 in (2, 3) and 0 < i < ribs * 4 else 0
                rings.append(oval(q[0:2] - [0, cut], q[2:4] + [0, cut], q[4] - cut, q[5], 22))
            grooved = tube(rings, crease=30)
            grooved.flow = np.tile(np.arange(22), len(rings))
            s.add(grooved, s.wood, node)
        else:
            s.add(loft(rows, 24, 4), s.wood, node)
            if s.grip:
                chequered(s, rows, (0.16, 0.84), (-62, 14), s.grip, (11, 5), node=node)
        return rows


def bolt_rifle(s, muzzle=0.62, thick=0.0180, thin=0.0120, fore=0.39, magazine=True, flutes=0, end=None, ring=True):
    rows = one_piece(s.butt, fore)
    stock(s, rows, s.wood, s.pad, s.trim)
    if s.grip:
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
    if ring:
        band(s, 0.128, thick + 0.0012, 0.006, s.trim)
    if end:
        muzzle = end(s, muzzle, thin)
    else:
        sights(s, 0.24, muzzle - 0.022, BORE + thin + 0.001, s.metal, s.trim)
    s.node('muzzle', (0, BORE, muzzle))
    s.node('ejection', (r, BORE + 0.008, 0.038))
    s.holds()
    hand(s, 'bolt_hand', (0.066, BORE - 0.050, -0.080), pitch=20, yaw=-38, roll=-30, parent='bolt')
    hand(s, 'magazine_hand', (0, -0.060, 0.08), pitch=-30, yaw=10, roll=80, parent='magazine', left=True)
    return rows


def tube_magazine(s, end, radius, at, cap=True):
    s.add(turned([(0.06, radius), (end, radius)], 0.001, sides=16, at=(0, at)), s.metal)
    if cap:
        s.add(
            lathe([(end - 0.020, radius + 0.0012), (end - 0.001, radius + 0.0012, 1), (end + 0.002, radius * 0.8)], at=(0, at), bumps=14, depth=0.0008, crease=50), s.trim
        )


def clamp(s, z, thin, low, radius):
    """Holds barrel and magazine tube together."""
    band(s, z, thin + 0.0022, 0.009, s.metal)
    band(s, z, radius + 0.0020, 0.009, s.metal, low)


def side_bolt(s, half, z0, z1, low, high, handle=0.0):
    """What shows of the bolt in the opening on the right."""
    s.node('bolt', (0, BORE, (z0 + z1) / 2))
    s.add(box((half * 0.5, low + 0.0015, z0 + 0.001), (half * 0.86, high - 0.0015, z1 - 0.001), 0.001), s.bright, 'bolt', 0.45)
    if handle:
        y = (low + high) / 2
        s.add(
            bar([(half * 0.8, y, z0 + 0.008), (half + handle * 0.6, y, z0 + 0.006), (half + handle, y + 0.001, z0 + 0.002)], [0.0034, 0.0040, 0.0058], 10, 3),
            s.bright,
            'bolt',
        )
    s.node('ejection', (half, (low + high) / 2, (z0 + z1) / 2))


def lever_rifle(s, muzzle=0.54, thin=0.0125, fore=0.27, sides=8):
    rows = s.back_stock()
    half = 0.0172
    receiver(
        s,
        [
            (-0.078, 0.022, -0.030, 0.0178),
            (-0.064, 0.042, -0.028, half),
            (-0.044, BORE + 0.016, -0.024, half),
            (-0.004, BORE + 0.018, -0.018, half),
            (0.044, BORE + 0.018, -0.012, half),
            (0.064, BORE + 0.017, -0.008, half * 0.97),
        ],
        s.trim,
        (-0.003, 0.043, BORE - 0.003, BORE + 0.013),
    )
    side_bolt(s, half, -0.003, 0.043, BORE - 0.003, BORE + 0.013)
    barrel(s, 0.062, muzzle, thin + 0.0040, thin, s.metal, s.bright, sides=sides)
    low = BORE - thin - 0.0115
    tube_magazine(s, muzzle - 0.03, 0.0088, low)
    s.fore_end(0.066, fore, low - 0.014, BORE - 0.001, 0.0205)
    band(s, fore - 0.004, 0.0185, 0.012, s.trim, BORE - 0.010)
    clamp(s, muzzle - 0.075, thin, low, 0.0088)
    s.node('lever', (0, -0.014, 0.030))
    path = [
        (0.036, -0.014),
        (0.031, -0.034),
        (0.012, -0.050),
        (-0.012, -0.050),
        (-0.030, -0.040),
        (-0.050, -0.058),
        (-0.084, -0.084),
        (-0.118, -0.084),
        (-0.128, -0.066),
        (-0.110, -0.050),
        (-0.070, -0.040),
        (-0.034, -0.034),
    ]
    s.add(bar([(0, y, z) for z, y in path], (0.0062, 0.0028), 8, 4, 4), s.bright, 'lever')
    s.node('trigger', (0, -0.010, -0.004))
    s.add(bar([(0, -0.016, -0.004), (0, -0.030, -0.006), (0, -0.042, 0.002)], [0.0034, 0.0030, 0.0022], 8, 3), s.bright, 'trigger')
    s.node('hammer', (0, 0.040, -0.062))
    s.add(
        plate(
            round_off(
                [
                    (-0.068, 0.036),
                    (-0.050, 0.040),
                    (-0.050, BORE + 0.008),
                    (-0.058, BORE + 0.022),
                    (-0.076, BORE + 0.027),
                    (-0.077, BORE + 0.021),
                    (-0.066, BORE + 0.012),
                ],
                0.002,
            ),
            -0.0042,
            0.0042,
            0.0008,
        ),
        s.bright,
        'hammer',
    )
    s.add(plate(round_off([(0.022, -0.004), (0.052, -0.004), (0.052, 0.010), (0.022, 0.010)], 0.005), half - 0.0008, half + 0.0006, 0.0004), s.bright)
    s.add(
        bar(
            [
                (-half - 0.001, 0.018, -0.040),
                (-half - 0.010, 0.014, -0.036),
                (-half - 0.012, 0.002, -0.040),
                (-half - 0.010, -0.008, -0.046),
                (-half - 0.002, -0.004, -0.044),
            ],
            0.0018,
            6,
            4,
        ),
        s.bright,
    )
    sights(s, 0.20, muzzle - 0.02, BORE + thin, s.metal, s.bright)
    s.node('muzzle', (0, BORE, muzzle))
    s.holds((0, low - 0.014, 0.185))
    hand(s, 'lever_hand', (0.004, -0.066, -0.090), pitch=10, yaw=-8, roll=-8, parent='lever')
    hand(s, 'shell_hand', (0.034, 0.000, 0.030), pitch=-25, yaw=-50, roll=-20)
    return rows, half


def shotgun(s, muzzle=0.60, thin=0.0142, pump=True, tube_=0.42, ribbed=True, fore=(0.14, 0.33), ribs=8, body='metal'):
    """With a magazine below the barrel, worked by the left hand or by itself."""
    rows = s.back_stock()
    half, low = 0.0188, BORE - thin - 0.0155
    paint = getattr(s, body)
    receiver(
        s,
        [
            (-0.078, 0.022, -0.030, 0.0182),
            (-0.064, 0.040, -0.028, half),
            (-0.040, BORE + 0.012, -0.024, half),
            (0.004, BORE + 0.0185, -0.014, half),
            (0.068, BORE + 0.0185, -0.003, half),
            (0.084, BORE + 0.017, 0.002, half * 0.97),
        ],
        paint,
        (0.005, 0.067, BORE - 0.004, BORE + 0.0125),
    )
    side_bolt(s, half, 0.005, 0.067, BORE - 0.004, BORE + 0.0125, 0 if pump else 0.014)
    barrel(s, 0.080, muzzle, thin + 0.0035, thin, s.metal, s.bright)
    tube_magazine(s, tube_, 0.0128, low)
    clamp(s, tube_ - 0.030, thin, low, 0.0128)
    node = s.node('pump', (0, low, fore[0])) if pump else 'root'
    s.fore_end(*fore, low - 0.0215, low + (0.017 if pump else 0.026), 0.0235, node, ribs, tip=not pump)
    if pump:
        s.both(box((0.0125, low - 0.003, 0.070), (0.0145, low + 0.003, fore[0] + 0.03), 0.0004), s.bright, node)
    if ribbed:
        rib(s, 0.09, muzzle - 0.004, BORE + thin, s.metal, s.trim)
    else:
        s.add(ball((0, BORE + thin + 0.002, muzzle - 0.012), 0.0036, 10, 6), s.trim)
    trigger(s, s.trim, s.metal, -0.014, -0.018, rise=0.008)
    pins(s, half, [(-0.052, 0.004), (0.052, 0.012)], s.bright)
    s.node('muzzle', (0, BORE, muzzle))
    s.node('sight', (0, BORE + thin + 0.016, -0.03))
    s.holds((0, low - 0.0215, sum(fore) / 2 - 0.01), node)
    hand(s, 'shell_hand', (0.004, -0.040, 0.030), pitch=-35, yaw=-24, roll=-84)
    return rows, half


def break_gun(s, muzzle=0.60, barrels='side', thin=0.0128, triggers=2, hammers=False, body='trim'):
    """Opens at a hinge: barrels side by side, one over the other, or a single one."""
    rows = s.back_stock()
    thick = thin + 0.0036
    places = dict(side=[(thick * 0.93, BORE - 0.006), (-thick * 0.93, BORE - 0.006)], over=[(0, BORE), (0, BORE - 0.0305)], single=[(0, BORE)])[barrels]
    half = 0.0265 if barrels == 'side' else 0.0192
    paint, low = getattr(s, body), min(y for _, y in places) - thick
    top = BORE + (0.012 if barrels == 'side' else 0.019)
    belly = min(low - 0.009, 0.004)
    receiver(
        s,
        [
            (-0.078, 0.021, -0.030, 0.0182),
            (-0.062, 0.036, -0.028, half * 0.84),
            (-0.036, top - 0.005, -0.024, half * 0.96),
            (-0.010, top, -0.014, half),
            (0.030, top - 0.001, belly, half),
        ],
        paint,
    )
    receiver(s, [(0.022, low + 0.010, belly, half), (0.050, low + 0.010, belly, half), (0.064, low + 0.004, belly + 0.004, half * 0.9)], paint)
    s.add(turned([(-half - 0.0008, 0.0068), (half + 0.0008, 0.0068)], 0.0008, sides=14).along('x').moved((0, low + 0.001, 0.046)), s.bright)
    s.node('barrels', (0, low + 0.001, 0.046))
    for x, y in places:
        barrel(s, 0.0305, muzzle, thick, thin, s.metal, s.bright, y, x, 16, 'barrels')
        s.add(turned([(0.0285, 0.0110), (0.0300, 0.0110)], 0.0005, sides=14, at=(x, y)), s.trim, 'barrels')
        s.add(turned([(0.0278, 0.0032), (0.0290, 0.0032)], 0.0003, sides=8, at=(x, y)), s.bright, 'barrels')
    if barrels == 'side':
        s.add(
            plate(
                [(0.032, BORE - 0.004), (muzzle - 0.002, BORE - 0.004), (muzzle - 0.002, BORE + thin - 0.0065), (0.032, BORE + thick - 0.0045)], -0.0042, 0.0042, 0.0006
            ),
            s.metal,
            'barrels',
        )
        s.add(ball((0, BORE + thin - 0.004, muzzle - 0.010), 0.0032, 10, 6), s.trim, 'barrels')
        rib_top = BORE + thick
    else:
        rib(s, 0.034, muzzle - 0.003, BORE + thin, s.metal, s.trim, 'barrels')
        rib_top = BORE + thin + 0.006
    s.fore_end(0.064, 0.27, low - 0.013, low + 0.020 if barrels == 'side' else low + 0.028, half * 0.96, 'barrels')
    s.node('toplever', (0, top, -0.014))
    s.add(
        plate(
            round_off(
                [(-0.052, top - 0.010), (-0.006, top - 0.002), (-0.004, top + 0.0035), (-0.014, top + 0.0045), (-0.036, top - 0.001), (-0.058, top - 0.002)], 0.002
            ),
            -0.0045,
            0.0045,
            0.0012,
        ),
        s.bright,
        'toplever',
    )
    if hammers:
        for side in (1, -1):
            s.add(
                plate(
                    round_off([(-0.040, 0.020), (-0.026, 0.020), (-0.024, 0.044), (-0.034, 0.062), (-0.050, 0.066), (-0.050, 0.060), (-0.040, 0.050)], 0.002),
                    *sorted((side * (half * 0.9 + 0.0075), side * half * 0.9)),
                    0.001,
                ),
                s.bright,
            )
    trigger(s, s.trim if paint is not s.trim else s.bright, s.metal, -0.020, -0.019, second=triggers == 2, rise=0.018)
    s.node('muzzle', (0, BORE - (0.006 if barrels == 'side' else 0), muzzle))
    s.node('ejection', (0, BORE, 0.02))
    s.node('sight', (0, rib_top + 0.012, -0.03))
    s.holds((0.010, low - 0.037, 0.150), 'barrels')  # so low that no finger stands before the target
    hand(s, 'shell_hand', (0.040, BORE + 0.040, -0.020), pitch=6, yaw=-58, roll=40)
    return rows, half


def auto_rifle(s, muzzle=0.60, thin=0.0125, end=None, magazine=0.062):
    """Loads itself: one smooth body, a box magazine."""
    rows = s.back_stock()
    half = 0.0190
    receiver(
        s,
        [
            (-0.078, 0.022, -0.030, 0.0182),
            (-0.064, 0.040, -0.028, half),
            (-0.040, BORE + 0.013, -0.024, half),
            (0.010, BORE + 0.0185, -0.018, half),
            (0.072, BORE + 0.0185, -0.012, half),
            (0.122, BORE + 0.017, -0.008, half * 0.97),
        ],
        s.metal,
        (0.011, 0.071, BORE - 0.003, BORE + 0.0125),
    )
    side_bolt(s, half, 0.011, 0.071, BORE - 0.003, BORE + 0.0125, 0.016)
    barrel(s, 0.118, muzzle, thin + 0.0035, thin, s.metal, s.bright)
    s.fore_end(0.124, 0.36, -0.006, BORE - 0.002, 0.0222)
    band(s, 0.363, thin + 0.0060, 0.010, s.trim, BORE - 0.004)
    trigger(s, s.trim, s.metal, -0.012, -0.019, rise=0.003)
    pins(s, half, [(-0.054, 0.002), (0.100, 0.010)], s.bright)
    s.node('magazine', (0, -0.016, 0.075))
    d = magazine
    s.add(plate(round_off([(0.040, -0.010), (0.108, -0.010), (0.116, -0.012 - d * 0.8), (0.052, -0.014 - d)], 0.004), -0.0135, 0.0135, 0.0016), s.metal, 'magazine')
    s.add(
        plate(round_off([(0.050, -0.0135 - d), (0.118, -0.0115 - d * 0.8), (0.119, -0.0170 - d * 0.8), (0.050, -0.0195 - d)], 0.0016), -0.0152, 0.0152, 0.0014),
        s.trim,
        'magazine',
    )
    if end:
        muzzle = end(s, muzzle, thin)
    else:
        sights(s, 0.20, muzzle - 0.022, BORE + thin + 0.001, s.metal, s.trim)
    s.node('muzzle', (0, BORE, muzzle))
    s.holds((0, -0.008, 0.24))
    hand(s, 'bolt_hand', (half + 0.022, BORE + 0.006, 0.010), pitch=10, yaw=-35, roll=-20, parent='bolt')
    hand(s, 'magazine_hand', (0, -0.020 - d, 0.08), pitch=-30, yaw=10, roll=80, parent='magazine', left=True)
    return rows, half
