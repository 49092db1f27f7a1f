"""Machine guns for the practice range: one body, and by kind a drum, a pan, a belt from its box, or barrels that turn."""
from guns import *

ROUND = steel('c89a4a', 0.6, 0.35)


def cartridge(s, at, turn=None, node='root', long=0.030, radius=0.0050):
    """A brass case with its copper tip."""
    s.add(turned([(-long * 0.5, radius), (long * 0.22, radius), (long * 0.32, radius * 0.7)], 0.0006, sides=10).moved(at, turn), ROUND, node)
    s.add(turned([(long * 0.30, radius * 0.62), (long * 0.44, radius * 0.5), (long * 0.60, 0.0004)], 0.0004, sides=8).moved(at, turn), steel('b0583a', 0.5), node)


def hole(s, radius, angle, z, paint, wide=0.0066, long=0.0100):
    """Stamped into a sleeve: a lip round it, and within it the wall that one sees from behind the gun."""

    def ring(size, height, shift=0.0):
        t = 2 * math.pi * np.arange(16) / 16
        a, r = angle + np.cos(t) * wide * size / radius, radius + height
        return np.stack([np.cos(a) * r, BORE + np.sin(a) * r, z + shift + np.sin(t) * long * size], 1)

    s.add(tube([ring(1.18, -0.0004), ring(1.08, 0.0007), ring(0.98, 0.0005)], [BEVEL, BEVEL], True, 60), paint, shadow=0.3)
    s.add(tube([ring(0.98, 0.0005), ring(0.80, 0.0004, -0.0016)], None, True, 60), plain('4a4f59', 0.2), shadow=0.3)
    s.add(tube([ring(0.80, 0.0004, -0.0016), ring(0.01, 0.0004, -0.0016)], None, True, 60), HOLE, shadow=0)


def jacket(s, start, end, radius, paint, holes=5, around=6):
    """A sleeve full of holes that keeps the hands off the hot barrel."""
    s.add(turned([(start, radius), (end, radius)], 0.0014, sides=24, at=(0, BORE)), paint)
    pitch = (end - start) / holes
    for i in range(holes):
        for k in range(around):
            hole(s, radius, 2 * math.pi * (k + (i % 2) / 2) / around, start + pitch * (i + 0.5), paint)


def drum(s, z, y, radius, thick):
    """Round, under the body, wound up by the key on its front."""
    s.node('magazine', (0, y + radius * 0.6, z))
    s.add(turned([(z - thick / 2, radius), (z + thick / 2, radius)], 0.004, sides=32, at=(0, y)), s.metal, 'magazine')
    for front in (-1, 1):
        face = z + front * thick / 2
        s.add(turned([(face - 0.001, radius * 0.86), (face + 0.001, radius * 0.86)], 0.0008, sides=32, at=(0, y)), s.trim, 'magazine')
        s.add(turned([(face - 0.0025, radius * 0.80), (face + 0.0025, radius * 0.80)], 0.0008, sides=32, at=(0, y)), s.metal, 'magazine')
    s.add(turned([(z - thick / 2 - 0.008, radius * 0.2), (z + thick / 2 + 0.008, radius * 0.2)], 0.001, sides=14, at=(0, y)), s.trim, 'magazine')
    s.add(box((-0.004, y - radius * 0.42, z + thick / 2 + 0.003), (0.004, y + radius * 0.42, z + thick / 2 + 0.007), 0.001), s.bright, 'magazine')
    s.add(box((-0.016, y + radius * 0.7, z - thick * 0.42), (0.016, 0.004, z + thick * 0.42), 0.002), s.metal, 'magazine')


def pan(s, z, radius, thick):
    """Lies flat on the body, its cartridges in a ring."""
    y = BORE + 0.024
    s.node('magazine', (0, y, z))
    s.add(turned([(0, radius), (thick * 0.55, radius), (thick, radius * 0.72)], 0.002, sides=34).along('y').moved((0, y, z)), s.metal, 'magazine')
    s.add(turned([(thick, radius * 0.30), (thick + 0.007, radius * 0.26)], 0.001, sides=18).along('y').moved((0, y, z)), s.trim, 'magazine')
    for k in range(18):
        a = 2 * math.pi * k / 18
        c, d = math.cos(a), math.sin(a)
        rib_ = [(c * radius * 0.34, y + thick + 0.0004, z + d * radius * 0.34), (c * radius * 0.72, y + thick + 0.0002, z + d * radius * 0.72)]
        s.add(bar(rib_, 0.0016, 6, 1), s.trim, 'magazine', 0.5)
    return y + thick


def belt_box(s, z, low=-0.118):
    """A tin box on the left; the belt climbs from it into the body."""
    s.node('magazine', (-0.020, -0.016, z))
    x0, x1 = -0.074, -0.014
    s.add(box((x0, low, z - 0.048), (x1, low + 0.082, z + 0.048), 0.003), s.wood, 'magazine')
    s.add(box((x0 - 0.002, low + 0.072, z - 0.050), (x1 + 0.002, low + 0.084, z + 0.050), 0.002), s.trim, 'magazine')
    s.add(box((x0 - 0.0035, low + 0.026, z - 0.010), (x0 + 0.001, low + 0.058, z + 0.010), 0.001), s.bright, 'magazine')
    way = [(-0.048, low + 0.086), (-0.053, low + 0.105), (-0.052, low + 0.124), (-0.046, low + 0.142), (-0.036, low + 0.156), (-0.024, low + 0.166)]
    for x, y in way:
        cartridge(s, (x, y, z - 0.006), node='magazine', long=0.046, radius=0.0062)
        s.add(turned([(z - 0.013, 0.0070), (z - 0.006, 0.0070)], 0.0005, sides=10, at=(x, y)), s.metal, 'magazine')


def front_grip(s, z, y, paint):
    s.add(loft([(z + 0.012, y, z - 0.012, y, 0.0150, 2.4), (z + 0.016, y - 0.05, z - 0.013, y - 0.05, 0.0165, 2.2), (z + 0.012, y - 0.098, z - 0.012, y - 0.098, 0.0150, 2.2)], 18, 4), paint)


def legs(s, z, radius):
    """Folded back under the barrel."""
    band(s, z, radius + 0.002, 0.014, s.metal)
    for x in (1, -1):
        s.add(bar([(x * 0.014, BORE - radius, z), (x * 0.020, BORE - radius - 0.010, z - 0.09), (x * 0.022, BORE - radius - 0.012, z - 0.19)], 0.0042, 8, 3), s.bright)
        s.add(ball((x * 0.022, BORE - radius - 0.012, z - 0.195), 0.0075, 10, 6), s.trim)


def machine_gun(s, feed='drum', muzzle=0.56, thin=0.0118, sleeve_=0.0215, body='metal', top='metal'):
    rows = s.back_stock()
    half, paint = 0.0215, getattr(s, body)
    long = 0.150
    receiver(
        s,
        [
            (-0.078, 0.022, -0.030, 0.0182),
            (-0.064, 0.042, -0.028, half),
            (-0.040, BORE + 0.018, -0.024, half),
            (0.010, BORE + 0.0215, -0.018, half),
            (0.090, BORE + 0.0215, -0.014, half),
            (long, BORE + 0.019, -0.008, half * 0.97),
        ],
        paint,
        (0.030, 0.092, BORE - 0.005, BORE + 0.0125),
    )
    side_bolt(s, half, 0.030, 0.092, BORE - 0.005, BORE + 0.0125, 0.018)
    pins(s, half, [(-0.052, 0.002), (0.118, 0.010)], s.bright)
    trigger(s, s.trim, s.metal, -0.012, -0.019, rise=0.003)
    sight = BORE + 0.045
    s.add(box((-0.010, BORE + 0.018, -0.030), (0.010, BORE + 0.030, -0.018), 0.001), s.metal)
    if feed == 'spin':
        # Six barrels in a ring, driven by whatever is in the round housing behind them.
        s.node('barrels', (0, BORE, long))
        s.add(turned([(long - 0.010, 0.030), (long + 0.040, 0.036), (long + 0.052, 0.036)], 0.0014, sides=26, at=(0, BORE)), s.trim)
        for k in range(6):
            a = 2 * math.pi * k / 6
            barrel(s, long + 0.045, muzzle, 0.0092, 0.0078, s.metal, s.bright, BORE + 0.0215 * math.sin(a), 0.0215 * math.cos(a), 12, 'barrels')
        for z in (long + 0.13, muzzle - 0.13, muzzle - 0.022):
            s.add(turned([(z, 0.0325), (z + 0.010, 0.0325)], 0.0012, sides=24, at=(0, BORE)), s.trim, 'barrels')
        s.fore_end(long - 0.006, long + 0.060, -0.022, 0.014, 0.0200)
        reach = 0.0325
    else:
        barrel(s, long - 0.004, muzzle, thin + 0.0035, thin, s.metal, s.bright)
        jacket(s, long + 0.004, muzzle - 0.085, sleeve_, s.metal if top == 'metal' else s.trim)
        s.add(turned([(muzzle - 0.030, thin + 0.0060), (muzzle - 0.002, thin + 0.0090)], 0.001, sides=18, at=(0, BORE), open_ends=True), s.trim)
        reach = sleeve_
    if feed == 'drum':
        drum(s, 0.085, -0.060, 0.058, 0.046)
    elif feed == 'pan':
        sight = pan(s, 0.060, 0.074, 0.026) + 0.012
        legs(s, muzzle - 0.12, sleeve_)
    elif feed == 'belt':
        belt_box(s, 0.070)
        legs(s, muzzle - 0.11, sleeve_)
        s.add(box((-0.016, BORE + 0.019, 0.000), (0.016, BORE + 0.031, 0.120), 0.003), s.trim)
    else:
        drum(s, 0.070, -0.066, 0.064, 0.060)
    grip_z, grip_y = (0.245, BORE - reach + 0.002)
    front_grip(s, grip_z, grip_y, s.wood)
    s.add(ball((0, BORE + reach + 0.004, muzzle - 0.10 if feed != 'spin' else muzzle - 0.016), 0.0042, 10, 6), s.trim)
    s.node('muzzle', (0, BORE, muzzle))
    s.node('sight', (0, sight, -0.03))
    hand(s, 'grip_r', (0.019, -0.030, -0.102), pitch=4, yaw=-12, roll=-10)
    hand(s, 'grip_l', (-0.012, grip_y - 0.050, grip_z), pitch=-10, yaw=20, roll=10, left=True)
    hand(s, 'bolt_hand', (half + 0.070, BORE + 0.004, 0.020), pitch=8, yaw=-22, roll=-10, parent='bolt')
    hand(s, 'magazine_hand', (-0.02, -0.100, 0.08), pitch=-30, yaw=10, roll=80, parent='magazine', left=True)
    return rows, half
