"""The cast: `people.py performer` makes one of them; without a name, all."""
import sys

from gestures import gestures
from person import *


def stripes(colour, wide):
    """Down each leg."""
    dark = hexc(colour)

    def paint(c, v):
        u = v[:, 2]
        hip = sm(0.72, 0.95, u)
        side = np.arctan2(np.abs(v[:, 0]) - 0.105 * (1 - hip), -v[:, 1])
        k = sm(-0.10, 0.10, np.sin(side * wide))
        return c + (dark - c) * k[:, None]

    return paint


def band(colour, low, high, least=-9.0, soft=0.0012):
    """A belt or hem between two heights, in front of 'least' only."""
    dark = hexc(colour)
    return lambda c, v: c + (dark - c) * (sm(low - soft, low + soft, v[:, 2]) * sm(high + soft, high - soft, v[:, 2]) * (-v[:, 1] > least))[:, None]


def cloth(rough=0.05, fold=0.7, seed=3):
    return lambda p: 1 + fold * creases(p, seed) + rough * clouds(p, 0.006, 4) + 0.07 * clouds(p, 0.05, 8)


def performer():
    """Stands at the fair with an apple on her head."""
    s = Person('performer', woman=True, skin='e0a080', hair='8a3a1e', iris='4a8a5c', lips='b8323a', brow='5e2a18')
    s.trunk('top', 'f0e4cc', 0.004)
    s.sleeves(0.0, to=0.35, puff=0.012)
    s.cuts['top'] = lambda q: 0.99 - q[:, 2]
    s.collar('top')
    s.bare_arms(0.3)
    s.grains['top'] = cloth()
    s.trunk('vest', 'e0ac3c', 0.011)
    worn_over(s, 'vest', 0.007, lambda x, f, u: np.maximum(np.maximum(0.955 + 0.25 * x * (f > 0) - u, u - 1.275 - 0.5 * (x - 0.05).clip(0)), x - 0.150))
    red = hexc('b3272d')

    def trim(c, v):
        x, f, u = np.abs(v[:, 0]), -v[:, 1], v[:, 2]
        gold = (u > 1.264 + 0.5 * (x - 0.05).clip(0)) | (u < 0.966 + 0.25 * x * (f > 0)) | ((f > 0) & (np.abs(x - 0.028) < 0.004)) | ((f > 0) & (x < 0.028) & (np.abs(np.sin(u * 105)) > 0.94))
        return np.where(gold[:, None], c, c * red / hexc('e0ac3c'))

    s.inked['vest'] = [trim]
    s.grains['vest'] = cloth(0.04, 0.5, 5)
    s.trousers('f0e4cc', 0.008)
    s.cuts['legs'] = lambda q: 0.36 - q[:, 2]
    s.inked['legs'] = [stripes('2f4a78', 8)]
    s.grains['legs'] = cloth(0.04, 0.8, 9)
    s.boots('7a4526', tall=0.42, wide=1.12)
    s.cap(lambda x: 1.714 - 0.020 * (x / 0.06) ** 2, 0.015, back=1.585)
    s.layer = 'locks'
    s.soft('tail', [(-0.088, 1.715, 0, 0.030, 0.030), (-0.130, 1.715, 0, 0.034, 0.036), (-0.165, 1.64, 0, 0.036, 0.042), (-0.160, 1.54, 0, 0.028, 0.034), (-0.140, 1.44, 0, 0.010, 0.012)], ['locks'], 0.02)
    s.layer = 'skin'
    s.horn('head', [V(-0.100, 1.690, 0), V(-0.112, 1.735, 0)], [0.036, 0.036], 'e0ac3c', sides=8, n=1, mirror=False, smooth=True, normal=(1, 0, 0))
    return s.finish()


def buttons(colour='3a2a20', low=1.0, high=1.4, gap=0.07, line=0.0016):
    """A row down the middle, and the edge that they close."""
    dark = hexc(colour)

    def paint(c, v):
        x, f, u = v[:, 0], -v[:, 1], v[:, 2]
        dot = np.hypot(x, (u - low + gap / 2) % gap - gap / 2) < 0.0065
        edge = (np.abs(np.abs(x) - 0.014) < line) & (u > low) & (u < high)
        return c + (dark - c) * ((f > 0) * (dot * (u > low) * (u < high) * 0.95 + edge * 0.35))[:, None]

    return paint


def belt(colour='3a2418', at=0.965, wide=0.020):
    return band(colour, at - wide, at + wide)


def worn_over(s, layer, loose, outline, under='top'):
    """Lies on another layer within an outline (below 0), and dives under it elsewhere: a cut through the body would be seen in the picture."""

    def cut(q):
        edge = outline(np.abs(q[:, 0]), -q[:, 1], q[:, 2])
        return (s.field(q, under) - np.where(edge < 0, loose + 0.004, np.maximum(-0.014, -3 * edge - 0.001))) * 0.85

    s.cuts[layer] = cut


def waistcoat(s, colour, low=0.95, neck=1.22, loose=0.012):
    s.trunk('vest', colour, loose)
    s.soft('collar', [(-0.020, 1.38, 0, 0.074 + loose, 0.080 + loose), (-0.016, 1.44, 0, 0.066 + loose, 0.070 + loose)], ['chest'], 0.03)

    def inside(x, f, u):
        front = np.where(f > 0, (u - neck) * 0.42 - x, -1)  # opens upwards in a V
        return np.maximum(np.maximum(low - 0.12 * np.clip(0.10 - x, 0, 1) * (f > 0) - u, front), np.maximum(x - 0.150 - 0.10 * np.clip(1.28 - u, 0, 1), u - 1.43))

    worn_over(s, 'vest', loose, inside)
    s.grains['vest'] = cloth(0.05, 0.5, 5)


def shirt(s, colour, rolled=False, collar=1.462, loose=0.0, seed=3):
    s.trunk('top', colour, loose)
    s.sleeves(loose, to=0.72 if rolled else 1.0)
    if rolled:
        s.bare_arms(0.6)
        s.layer = 'top'
    s.cuts['top'] = lambda q: 0.955 - q[:, 2]
    s.collar('top', collar)
    s.grains['top'] = cloth(0.05, 0.7, seed)


def breeches(s, colour, tall, loose=0.004):
    s.trousers(colour, loose)
    s.cuts['legs'] = lambda q: tall - 0.06 - q[:, 2]
    s.grains['legs'] = cloth(0.05, 0.9, 9)
    s.inked['legs'] = [belt()]


def pistol(s, hand=True):
    """In the right hand, and a holster on the hip."""
    s.layer = 'skin'
    s.horn('leg1.R', [V(0.0, 0.90, -0.178), V(0.012, 0.80, -0.182), V(0.02, 0.74, -0.180)], [0.034, 0.030, 0.020], '4a2f1e', sides=6, n=1, mirror=False, flat=0.45, smooth=True, normal=(1, 0, 0))


def robber():
    """Lean, with his kerchief up."""
    s = Person('robber', skin='d09a72', hair='3a2a20', iris='5a6a4a', jaw=0.95, girth=0.94)
    shirt(s, 'cfc4ac')
    s.inked['top'] = [lambda c, v: c * np.where((np.sin(v[:, 2] * 210) > 0.35)[:, None], [0.36, 0.40, 0.52], 1.0)]
    waistcoat(s, '5d4a38')
    s.inked['vest'] = [buttons('2a1e16', 0.96, 1.22)]
    breeches(s, '4a4e5a', 0.30)
    s.boots('4a2f20', tall=0.30)
    s.cap(lambda x: 1.715, 0.012, back=1.555)
    s.scarf('b4302c')
    s.layer = 'skin'
    s.hat('6a4a30', band='2e2018')
    pistol(s)
    return s.finish()


def robber_big():
    """Stout, bearded, sleeves rolled up."""
    s = Person('robber_big', skin='d3966e', hair='2a211d', iris='4a3626', jaw=1.22, girth=1.42)
    shirt(s, 'd8cbb0', rolled=True)
    waistcoat(s, '7a2f2a', loose=0.014)
    s.inked['vest'] = [buttons('2a1814', 0.96, 1.22)]
    breeches(s, '3e3a36', 0.26)
    s.boots('2f241e', tall=0.26, wide=1.08)
    s.cap(lambda x: 1.712, 0.013, back=1.56)
    s.beard('2a211d', 0.030)
    s.layer = 'skin'
    s.hat('2f2b2c', crown=0.098, brim=0.132, roll=0.014, dip=0.002, band='6a1f1c', round_=True)
    pistol(s)
    return s.finish()


def robber_lady():
    """Slight and quick, with a mask."""
    s = Person('robber_lady', woman=True, skin='e0a684', hair='1f1a1e', iris='6a4a9a', lips='a8323c', brow='1f1a1e')
    shirt(s, '40465e')
    s.trunk('coat', '2d3348', 0.010)
    s.sleeves(0.008, to=1.0)
    worn_over(s, 'coat', 0.012, lambda x, f, u: np.maximum(0.90 - u, np.where(f > 0, (u - 1.10) * 0.36 - x, u - 1.43)))
    s.grains['coat'] = cloth(0.05, 0.7, 13)
    breeches(s, '5a5560', 0.42)
    s.boots('3a2a2a', tall=0.42)
    s.cap(lambda x: 1.715 - 0.02 * (x / 0.06) ** 2, 0.016, back=1.545)
    s.layer = 'locks'
    s.soft('tail', [(-0.080, 1.60, 0, 0.030, 0.040), (-0.105, 1.55, 0, 0.030, 0.036), (-0.110, 1.46, 0, 0.027, 0.030), (-0.100, 1.36, 0, 0.020, 0.022), (-0.098, 1.30, 0, 0.008, 0.009)], ['locks'], 0.02)
    shape = lambda x, u: np.minimum(1 - np.hypot((x - 0.030) / 0.038, (u - 1.6465) / 0.0225), np.hypot((x - 0.0335) / 0.0225, (u - 1.6435) / 0.0125) - 1)
    mask = lambda x, f, u: np.where((f > 0) & (shape(x, u) > 0), 0.0045, 0.15 * np.minimum(shape(x, u), 0) - 0.002)
    s.over('scarf', '17161c', [[(0.030, 1.63, 0, 0.095, 0.085), (0.030, 1.66, 0, 0.095, 0.085)]], mask)
    s.layer = 'skin'
    s.hat('7a1f2a', crown=0.088, brim=0.170, roll=0.030, dip=0.020, band='1f1a1e')
    pistol(s)
    return s.finish()


def guide():
    """Knows this country, and likes to talk about it."""
    s = Person('guide', skin='cf9168', hair='b9b2a6', iris='4a6f96', brow='a39c90', jaw=1.08, girth=1.08)
    shirt(s, 'c9b384', rolled=True)
    waistcoat(s, '4f6a3a')
    s.inked['vest'] = [lambda c, v: c * (1 - 0.35 * ((np.abs(v[:, 2] - 1.075) < 0.0025) | (np.abs(v[:, 2] - 1.045) < 0.0015)) * (-v[:, 1] > 0) * (np.abs(np.abs(v[:, 0]) - 0.085) < 0.038))[:, None]]
    s.kerchief('b4382e')
    breeches(s, '7a6a4c', 0.27)
    s.boots('6a4428', tall=0.27)
    s.cap(lambda x: 1.715, 0.013, back=1.565)
    s.beard('c4bdb0', 0.024, 0.8)
    s.layer = 'skin'
    s.hat('8a6a42', crown=0.104, brim=0.178, roll=0.012, dip=0.012, band='3a2a1c')
    return s.finish()


def moves():
    """A plain body, which carries the clips of all."""
    s = Person('moves', tris=dict(skin=500, top=300, legs=300, boots=200), plain=True)
    s.trunk('top', '8a8f96')
    s.sleeves()
    s.trousers('6a6f78')
    s.boots('4a4a4a', tall=0.2)
    return gestures(s.finish())


CAST = dict(moves=moves, performer=performer, guide=guide, robber=robber, robber_big=robber_big, robber_lady=robber_lady)

if __name__ == '__main__':
    for name in sys.argv[sys.argv.index('--') + 1 :] or CAST if '--' in sys.argv else CAST:
        reset()
        s = CAST[name]()
        s.moves_like = None if s.clips else 'people/moves'
        s.export(name, 30)
