"""What shoots arrows: a string that bends between its marks, limbs, and arrows with feathers."""
from guns import *


def arrow(g, tail, long, at, node, shaft, feathers, head, x=0.0, radius=0.0042):
    """Lies along z; its nock is at the tail."""
    y = at
    g.add(turned([(tail, radius), (tail + 0.010, radius), (tail + long - 0.03, radius)], 0.0006, sides=10, at=(x, y)), shaft, node)
    g.add(turned([(tail - 0.006, radius * 0.8), (tail + 0.010, radius * 1.2)], 0.0005, sides=10, at=(x, y)), head, node)
    tip = tail + long
    g.add(lathe([(tip - 0.032, radius * 1.3), (tip - 0.026, radius * 1.3), (tip - 0.024, radius * 0.9)], 10, (x, y)), head, node)
    for i in range(4):
        blade = plate([(tip - 0.026, 0.0012), (tip - 0.020, 0.0105), (tip + 0.004, 0.0008), (tip + 0.004, 0)], -0.0005, 0.0005, 0.0002)
        g.add(blade.moved((0, 0, 0), rotation('z', 90 * i + 45)).moved((x, y, 0)), head, node)
    for i in range(3):
        a = min(0.075, long * 0.2)
        vane = plate(
            [
                (tail + 0.016, radius * 0.8),
                (tail + 0.012, radius + 0.0115),
                (tail + 0.022, radius + 0.0130),
                (tail + 0.016 + a * 0.7, radius + 0.0075),
                (tail + 0.016 + a, radius * 0.8),
            ],
            -0.0006,
            0.0006,
            0,
        )
        g.add(vane.moved((0, 0, 0), rotation('z', 120 * i)).moved((x, y, 0)), feathers[0] if i == 0 else feathers[1], node)


def string(g, ends, middle, paint, radius=0.0021):
    """From limb to limb over the mark in its middle, which takes it along."""
    for name, end in ends:
        a, b = np.array(end, float), np.array(middle[1], float)
        along = lambda p, a=a, b=b: np.clip((p - a) @ (b - a) / ((b - a) @ (b - a)), 0, 1)
        g.add(bar([a, b], radius, 6, 1, up=(0, 0, 1) if abs((b - a)[2]) < 0.1 else (0, 1, 0)), paint, lambda p, f=along, n=name: {n: 1 - f(p), middle[0]: f(p)}, 0.3)


def crossbow(s, limbs, limb_paint, feathers):
    """Held and worked like a rifle; its string is drawn back to the nut."""
    rows = one_piece(s.butt, 0.40)
    rows = [(a, min(b, 0.040), c, d, e, f) for a, b, c, d, e, f in rows]
    stock(s, rows, s.wood, s.pad, s.trim)
    if s.grip:
        chequered(s, rows, (0.30, 0.405), (-48, 38), s.grip, (7, 5))
        chequered(s, rows, (0.69, 0.83), (-58, 10), s.grip, (10, 5), slant=0.05)
    rail = 0.046
    s.add(
        plate(
            round_off([(-0.070, 0.030), (0.420, 0.030), (0.420, rail), (0.020, rail), (-0.010, rail + 0.014), (-0.050, rail + 0.012), (-0.072, 0.040)], 0.004),
            -0.0135,
            0.0135,
            0.0016,
        ),
        s.metal,
    )
    s.add(box((-0.0022, rail - 0.001, 0.020), (0.0022, rail + 0.0003, 0.419), 0), HOLE)
    head = 0.415
    s.add(box((-0.034, 0.018, head - 0.022), (0.034, 0.050, head + 0.022), 0.004, 0.008), s.trim)
    stirrup = [
        (-0.026, 0.034, head + 0.020),
        (-0.034, 0.030, head + 0.060),
        (-0.018, 0.026, head + 0.090),
        (0.018, 0.026, head + 0.090),
        (0.034, 0.030, head + 0.060),
        (0.026, 0.034, head + 0.020),
    ]
    s.add(bar(stirrup, 0.0042, 8, 4, up=(0, 1, 0)), s.metal)
    tip = (limbs, 0.040, head - 0.115)
    for side in (1, -1):
        path = [
            (0.020 * side, 0.034, head + 0.006),
            (limbs * 0.45 * side, 0.035, head - 0.004),
            (limbs * 0.8 * side, 0.037, head - 0.050),
            (tip[0] * side, tip[1] - 0.002, tip[2]),
        ]
        s.add(bar(path, [(0.013, 0.0066), (0.012, 0.0056), (0.0095, 0.0044), (0.0065, 0.0034)], 10, 5, 4, up=(0, 1, 0)), limb_paint)
        s.add(
            turned([(0, 0.0165), (0.0035, 0.0150), (0.0065, 0.0150), (0.010, 0.0165)], 0.0008, sides=18)
            .along('y')
            .moved((tip[0] * side, tip[1] + 0.004, tip[2] + 0.004)),
            s.bright,
        )
        s.add(turned([(-0.001, 0.0062), (0.011, 0.0062)], 0.0008, sides=12).along('y').moved((tip[0] * side, tip[1] + 0.004, tip[2] + 0.004)), s.trim)
    s.node('string', (0, rail + 0.004, 0.012))
    string(
        s,
        [('root', (tip[0] - 0.012, tip[1], tip[2] - 0.010)), ('root', (-tip[0] + 0.012, tip[1], tip[2] - 0.010))],
        ('string', (0, rail + 0.004, 0.012)),
        plain('e8dcc0', 0.1),
    )
    s.node('arrow', (0, rail + 0.0045, 0.02))
    arrow(s, 0.018, 0.42, rail + 0.0048, 'arrow', limb_paint, feathers, s.bright)
    trigger(s, s.trim, s.metal)
    s.node('muzzle', (0, rail + 0.005, head + 0.03))
    s.node('ejection', (0.02, rail + 0.01, 0.1))
    s.holds((0, -0.012, 0.24))
    hand(s, 'string_hand', (0.040, rail + 0.022, -0.030), pitch=4, yaw=-52, roll=40, parent='string')
    hand(s, 'arrow_hand', (0.042, rail + 0.026, 0.090), pitch=6, yaw=-58, roll=40, parent='arrow')
    return rows, 0.0135


def longbow(s, high, feathers):
    """Held upright in the left hand; the right one draws the string to the cheek. The arrow lies before the eye."""
    z, x = 0.44, -0.012
    rest = 0.055
    # From the middle of the grip upwards: forward and up, then width and thickness.
    half = [
        (0, 0.0, 0.0155, 0.0215),
        (0.004, 0.055, 0.0180, 0.0215),
        (0.012, 0.10, 0.0245, 0.0160),
        (0.002, high * 0.42, 0.0230, 0.0110),
        (-0.045, high * 0.72, 0.0195, 0.0088),
        (-0.098, high * 0.92, 0.0145, 0.0070),
        (-0.088, high, 0.0085, 0.0056),
    ]
    for up in (1, -1):
        path = [(x, 0.01 + up * b, z + a) for a, b, _, _ in half]
        s.add(bar(path, [(w, t) for _, _, w, t in half], 14, 6, 3), s.wood)
        back = [(x, 0.01 + up * b, z + a + t * 0.9) for a, b, w, t in half[2:]]
        s.add(bar(back, [(w * 0.86, t * 0.35) for _, _, w, t in half[2:]], 10, 6, 3), s.metal)
        for share, paint in ((0.34, s.trim), (0.90, s.trim)):
            c = spline([(x, 0.01 + up * b, z + a, w, t) for a, b, w, t in half], 12)
            i = int(share * (len(c) - 1))
            s.add(bar([c[i - 1][:3], c[i + 1][:3]], (c[i][3] * 1.10, c[i][4] * 1.12), 12, 1, 3), paint)
    grip = [(x, 0.01 + b, z) for b in np.linspace(-0.052, 0.052, 27)]
    s.add(bar(grip, [(0.0165 + 0.0012 * (i % 2), 0.0222 + 0.0012 * (i % 2)) for i in range(27)], 14, 1, 2.6), s.pad)
    nock = (x, rest, z - 0.185)
    s.node('string', nock)
    tips = [(x, 0.01 + up * (high - 0.012), z - 0.094) for up in (1, -1)]
    string(s, [('root', t) for t in tips], ('string', nock), plain('efe4cc', 0.1))
    s.add(bar([(x, rest - 0.022, nock[2]), (x, rest + 0.022, nock[2])], 0.0030, 8, 1, up=(0, 0, 1)), s.trim, 'string')
    s.node('arrow', nock, 'string')
    beside = x - 0.021  # an arrow passes on the left
    arrow(s, nock[2], 0.72, rest, 'arrow', wood('a87a45', 'd0a368', 'e8c48c'), feathers, s.bright, beside)
    s.add(bar([(beside, rest, nock[2]), (x, rest, nock[2])], 0.0034, 6, 1, up=(0, 1, 0)), s.trim, 'string')
    s.add(box((beside - 0.008, rest - 0.0090, z - 0.010), (x, rest - 0.0052, z + 0.012), 0.001), s.pad)
    s.node('muzzle', (x, rest, nock[2] + 0.72))
    s.node('sight', (x, rest + 0.045, nock[2] + 0.03))
    s.node('ejection', (x, rest, z))
    hand(s, 'grip_l', (x, 0.006, z - 0.022), pitch=-4, yaw=8, roll=-6, left=True)
    for name, parent in (('grip_r', 'string'), ('arrow_hand', 'arrow')):  # the same place once the arrow lies there
        hand(s, name, (x + 0.020, rest, nock[2] - 0.055), pitch=2, yaw=-14, roll=-12, parent=parent)
    return half, 0
