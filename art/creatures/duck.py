from bird import *


def duck():
    s = bird(
        'duck',
        tris=1400,
        voxel=0.0065,
        span=0.56,
        chord=0.17,
        legs=(0.02, 0.15, 0.055),
        wing_at=(0.095, 0.235),
        quill=('6a5a4c', '3a322c'),
        covert='8c7d6e',
        foot='e07a28',
        body=[
            (-0.285, 0.245, 0.015, 0.022),
            (-0.205, 0.220, 0.052, 0.058),
            (-0.060, 0.195, 0.090, 0.095),
            (0.065, 0.200, 0.098, 0.098),
            (0.150, 0.225, 0.075, 0.075),
        ],
        neck=[(0.120, 0.250, 0.058, 0.055), (0.170, 0.310, 0.040, 0.038), (0.185, 0.365, 0.036, 0.035)],
        head=[(0.185, 0.395, 0.046, 0.042), (0.225, 0.402, 0.047, 0.041), (0.262, 0.388, 0.030, 0.029)],
        coat=dict(top='8b7a69', side='cfc4b4', belly='f0e8da'),
    )
    bill = [V(0.268, 0.388), V(0.305, 0.378), V(0.348, 0.374)]
    s.horn('head', bill, [0.022, 0.0145, 0.0110], 'eac23a', sides=7, mirror=False, normal=(1, 0, 0), flat=1.55, n=2, smooth=True)
    s.dab('14603c', 0.215, 0.385, 0.085, soft=0.15)
    s.dab('f8f4ea', 0.165, 0.312, 0.020, soft=0.2, stretch=(2.4, 0.7))
    s.dab('6e3a26', 0.165, 0.235, 0.072, soft=0.3)
    s.dab('201c1d', -0.235, 0.235, 0.055, soft=0.3)
    s.dab('f8f4ea', -0.300, 0.235, 0.045, soft=0.3)
    # The blue patch on the wing, edged with white.
    for name, colour, out in (('wing2', '3a5fc0', 0.0), ('wing2', 'f4f0e6', 0.020)):
        h, t, _ = s.bones[name + '.L']
        a, b = h + (t - h) * 0.10, h + (t - h) * 0.92
        back = V(-0.062 - out, 0.014 - out * 0.2)
        s.horn(name, [a + back, b + back], [0.019 - out * 0.5, 0.016 - out * 0.45], colour, sides=4, n=1, flat=0.22, normal=(0, 0, 1))
    s.horn('tail', [V(-0.275, 0.262), V(-0.290, 0.295), V(-0.262, 0.312)], [0.012, 0.009, 0.002], '201c1d', mirror=False, n=2)  # the drake's curl
    s.eye(0.238, 0.412, 0.0085)
    s.build()
    s.reshape(body=1.15)
    flight(s, beat=0.26)
    return s


if __name__ == '__main__':
    reset()
    duck().export('duck')
