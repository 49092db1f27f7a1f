"""What the dead of the old plague pit have grown together to: it throws gravestones."""
from zombie import *


def brute():
    s = biped('brute', coat=dict(top='6d7466', side='7d7d6c', belly='8f8a74'), shirt='7b7a68', trousers='3a3128', bulk=1.30, hem=(0.42, 1.6), head=1.0)
    s.coats['shirt'] = dict(top='656c5e', side='7a7a69', belly='948d76')
    s.coats['jaw'] = {}
    s.grains.update(skin=dead_skin, jaw=dead_skin, shirt=dead_skin, trousers=sackcloth)
    s.detail.append((0.06, 1.64, 0.12))
    # No shirt: the skin of the trunk, down to under the belt.
    s.cuts['shirt'] = lambda q: 0.90 - q[:, 2]
    s.layer = 'shirt'
    s.lump(0.115, 1.06, 0.0, (0.100, 0.150, 0.150), k=0.06)  # a swollen belly
    s.lump(-0.110, 1.36, 0.060, (0.085, 0.110, 0.120), k=0.05)  # the hump
    s.lump(0.090, 1.30, 0.085, (0.050, 0.065, 0.080), k=0.03)
    s.lump(-0.01, 1.40, 0.165, (0.085, 0.075, 0.085), k=0.04)
    s.dab('4a342c', 0.20, 1.04, 0.09, soft=0.8, amount=0.7)
    s.dab('80855a', 0.19, 1.12, 0.09, soft=0.8, amount=0.8)
    s.dab('4a3230', -0.16, 1.36, 0.10, soft=0.7, amount=0.8)
    s.freckle('4a2a26', 0.10, 1.15, 0.20, 16, 0.012)
    s.layer = 'skin'
    A = s.J['arm']
    p = A[1] * 0.55 + A[2] * 0.45
    s.lump(-p[1], p[2], p[0], (0.060, 0.115, 0.060), roll=-30, k=0.05)
    s.dent(0.076, 1.596, 0.070, (0.026, 0.022, 0.014), k=0.018)
    s.dent(0.112, 1.662, 0.038, (0.018, 0.016, 0.018), k=0.014)
    s.eye(0.098, 1.660, 0.016, colour='5a5640', iris='f0d878', lid='2c1c18', open_=(30, 22), look=(0.6, 0.0))
    s.dab('2e2a22', 0.09, 1.660, 0.042, x=0.042, soft=0.7, amount=0.9)
    s.dab('2c2420', 0.110, 1.578, 0.030, soft=0.5, amount=0.9)
    fingers(s, '6a6c5c', '201c18')
    toes(s, '6a6c5c', '201c18')
    ears(s, 0.006, 1.648, 0.070, '7d7d6c', torn=(3, 4))
    s.layer = 'jaw'
    s.dab('2c2420', 0.10, 1.585, 0.032, soft=0.5, amount=0.9)
    s.layer = 'trousers'
    s.dab('241e1a', 0, 0.4, 0.18, soft=0.9, stretch=(3, 1))
    s.layer = 'skin'
    for x in (0.010, 0.030):
        s.horn('jaw', [V(0.110 - x * 0.4, 1.550, x), V(0.122 - x * 0.4, 1.610, x * 1.1)], [0.011, 0.002], 'cfc39a', sides=5, n=1)
    # Bones of others stand out of its back.
    for f, u, x, reach in ((-0.13, 1.40, 0.03, 0.17), (-0.15, 1.30, 0.09, 0.15), (-0.11, 1.45, 0.11, 0.13), (-0.14, 1.20, 0.05, 0.10)):
        s.horn('chest', [V(f + 0.05, u, x), V(f - reach * 0.5, u + reach * 0.45, x * 1.2), V(f - reach * 0.75, u + reach * 1.0, x * 1.35)], [0.020, 0.014, 0.003], 'c9bd96', sides=5)
    s.build()
    s.reshape(arm1=1.16, arm2=1.22, arm3=1.5, head=0.80, neck=1.2, leg1=1.06, leg2=1.12)
    s.J['leg'] = [s.bones[f'leg{i}.L'][0] for i in (1, 2, 3, 4)] + [s.bones['leg4.L'][1]]
    shamble(s, T=1.9, hunch=26, falls='heavy', bulk=1.3)
    return s


if __name__ == '__main__':
    reset()
    brute().export('brute')
