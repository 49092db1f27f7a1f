from bird import *


def pheasant():
    s = bird(
        'pheasant',
        tris=1400,
        voxel=0.0065,
        span=0.46,
        chord=0.20,
        legs=(0.02, 0.19, 0.050),
        wing_at=(0.090, 0.285),
        quill=('8a6238', '5a3c24'),
        covert='a8703a',
        foot='8a7a66',
        body=[
            (-0.250, 0.290, 0.020, 0.024),
            (-0.185, 0.268, 0.056, 0.056),
            (-0.050, 0.240, 0.092, 0.086),
            (0.070, 0.248, 0.095, 0.086),
            (0.145, 0.280, 0.070, 0.066),
        ],
        neck=[(0.115, 0.305, 0.056, 0.050), (0.165, 0.375, 0.036, 0.034), (0.185, 0.430, 0.030, 0.029)],
        head=[(0.188, 0.462, 0.036, 0.032), (0.218, 0.468, 0.036, 0.031), (0.245, 0.458, 0.022, 0.020)],
        coat=dict(top='a5582a', side='c47a36', belly='8a4424'),
    )
    s.horn('head', [V(0.246, 0.459), V(0.272, 0.452), V(0.288, 0.440)], [0.0140, 0.0095, 0.0015], 'e8ddc0', mirror=False, n=2)
    s.dab('123f3a', 0.195, 0.425, 0.068, soft=0.2)
    s.dab('c0281e', 0.222, 0.466, 0.021, soft=0.25, x=0.028)
    s.dab('f8f4ea', 0.158, 0.352, 0.020, soft=0.2, stretch=(2.0, 0.6))
    s.dab('7a3222', 0.165, 0.285, 0.070, soft=0.5)
    s.dab('6a7a6a', -0.19, 0.31, 0.070, soft=0.6, amount=0.8)
    s.freckle('2b1c16', -0.03, 0.250, 0.085, 44, 0.0085, stretch=(1.7, 1))
    s.horn('head', [V(0.185, 0.490, 0.018), V(0.162, 0.512, 0.026)], [0.010, 0.001], '123f3a', n=1)
    # Tail feathers longer than the bird.
    for i, (long, rise, x) in enumerate(((0.52, 0.10, 0.008), (0.40, 0.05, 0.022), (0.27, 0.02, 0.034))):
        path = [V(-0.20, 0.285, x), V(-0.24 - long * 0.5, 0.300 + rise * 0.8, x * 1.6), V(-0.24 - long, 0.285 + rise, x * 1.2)]
        s.horn('tail', path, [0.020, 0.017, 0.002], 'b5763c', tip='6a4326', sides=4, n=3, flat=0.16, normal=(0, 0, 1))
        for k in np.linspace(0.15, 0.85, 6 - i):
            a = path[0] + (path[1] - path[0]) * k * 2 if k < 0.5 else path[1] + (path[2] - path[1]) * (k * 2 - 1)
            s.horn('tail', [a + V(0.006, 0.0035), a + V(-0.006, 0.0035)], [0.0165 - 0.006 * k] * 2, '2e1d15', sides=4, n=1, flat=0.12, normal=(0, 0, 1))
    s.eye(0.224, 0.474, 0.0068, iris='e8a838')
    s.build()
    s.reshape(body=1.2)
    flight(s, beat=0.22)
    return s


if __name__ == '__main__':
    reset()
    pheasant().export('pheasant')
