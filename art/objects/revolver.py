"""A gun for one hand: six shots in a drum."""
from guns import *


def revolver(s, muzzle=0.20, thin=0.0115):
    line, drum = 0.050, (-0.010, 0.036)
    barrel(s, 0.040, muzzle, thin + 0.0015, thin, s.metal, s.bright, line, sides=8)
    s.add(box((-0.0055, line - 0.026, 0.040), (0.0055, line - 0.008, muzzle - 0.012), 0.0012), s.metal)
    rib(s, 0.040, muzzle - 0.002, line + thin - 0.002, s.metal, s.trim)
    frame = [
        (-0.046, 0.012),
        (-0.046, 0.050),
        (-0.034, 0.068),
        (0.046, 0.070),
        (0.046, 0.060),
        (-0.014, 0.060),
        (-0.014, 0.020),
        (0.046, 0.020),
        (0.046, 0.008),
        (0.012, 0.000),
        (-0.030, -0.004),
    ]
    s.add(plate(round_off(frame, 0.0025, 2), -0.0095, 0.0095, 0.0016), s.metal)
    s.node('drum', (0, 0.0395, drum[0]))
    s.add(turned([(drum[0], 0.0200), (drum[1], 0.0200)], 0.0016, sides=24, at=(0, 0.0395)), s.bright, 'drum')
    for i in range(6):
        a = math.pi * i / 3
        x, y = math.cos(a), math.sin(a)
        s.add(turned([(drum[0] - 0.0012, 0.0062), (drum[0] + 0.001, 0.0062)], 0.0004, sides=10, at=(x * 0.0128, 0.0395 + y * 0.0128)), s.trim, 'drum')
        s.add(lathe([(drum[1] - 0.0008, 0.0050), (drum[1] + 0.0004, 0.0050)], 10, (x * 0.0128, 0.0395 + y * 0.0128)), HOLE, 'drum', 0)
        b = a + math.pi / 6
        s.add(bar([(math.cos(b) * 0.0204, 0.0395 + math.sin(b) * 0.0204, z) for z in (drum[0] + 0.016, drum[1] + 0.0005)], (0.0030, 0.0014), 6, 1), s.metal, 'drum', 0.4)
    rows = [
        (-0.090, -0.088, -0.052, -0.104, 0.0165, 2.4),
        (-0.074, -0.062, -0.036, -0.078, 0.0180, 2.3),
        (-0.058, -0.026, -0.020, -0.040, 0.0162, 2.2),
        (-0.050, 0.006, -0.010, -0.008, 0.0142, 2.4),
        (-0.047, 0.024, -0.012, 0.016, 0.0118, 2.6),
    ]
    s.add(loft(rows, 22, 4, 0.004), s.wood)
    if s.grip:
        chequered(s, rows, (0.22, 0.72), (-48, 48), s.grip, (8, 5), slant=0)
    s.node('hammer', (0, 0.046, -0.040))
    s.add(
        plate(
            round_off([(-0.050, 0.036), (-0.036, 0.040), (-0.036, 0.060), (-0.046, 0.068), (-0.066, 0.074), (-0.066, 0.068), (-0.052, 0.058)], 0.002),
            -0.0038,
            0.0038,
            0.0008,
        ),
        s.bright,
        'hammer',
    )
    trigger(s, s.trim, s.metal, 0.004, 0.000, 0.050, 0.034)
    s.node('muzzle', (0, line, muzzle)), s.node('ejection', (0.0200, 0.045, 0.012)), s.node('sight', (0, line + thin + 0.014, -0.05))
    hand(s, 'grip_r', (0.012, -0.048, -0.066), pitch=-18, yaw=-12, roll=-4)
    hand(s, 'grip_l', (-0.024, -0.062, -0.034), pitch=-20, yaw=20, roll=14, left=True)
    return rows, 0.0095
