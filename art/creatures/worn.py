"""What cloth and leather look like on anybody, alive or dead."""
from kit import *


def clouds(p, size, seed=0):
    """Smooth noise in space, from -1 to 1; a size may differ along x, y and z."""
    q = p / size
    i = np.floor(q)
    t = q - i
    t, out = t * t * (3 - 2 * t), 0
    for c in np.ndindex(2, 2, 2):
        out = out + coat.hash1((i + c) @ [1, 57, 113] + seed) * np.prod(np.where(c, t, 1 - t), 1)
    return 2 * out - 1


def creases(p, seed):
    """Where cloth hangs in folds: bands that run slantwise round the body."""
    slant = p + np.stack([0 * p[:, 0], 0 * p[:, 0], 0.25 * p[:, 0] + 0.12 * p[:, 1]], 1)
    fold = clouds(slant, np.array([0.22, 0.22, 0.035]), seed)
    return 0.20 * fold - 0.16 * np.exp(-((fold / 0.10) ** 2))


def boots(s, colour, tall=0.30, sole='2c211b', wide=1.0):
    s.layer, L = 'boots', s.J['leg']
    s.coats['boots'] = dict(top=colour, side=colour, belly=colour)
    at = lambda u: L[2] + (L[1] - L[2]) * (u - L[2][2]) / (L[1][2] - L[2][2])
    row = lambda p, r: (-p[1], p[2], p[0], r, r)
    s.soft('shaft', [row(at(tall), (0.064 if tall > 0.2 else 0.052) * wide + 0.011), row(at(tall * 0.55 + 0.05), 0.056 * wide + 0.006), row(at(0.085), 0.046 * wide)], ['leg2', 'leg3'], 0.03, side=True)
    s.soft('foot', [(-0.045, 0.040, 0.121, 0.046 * wide, 0.038 * wide), (0.03, 0.046, 0.125, 0.050 * wide, 0.042 * wide), (0.095, 0.032, 0.130, 0.038 * wide, 0.048 * wide), (0.150, 0.026, 0.133, 0.030 * wide, 0.038 * wide)], ['leg3', 'leg4'], 0.03, side=True)
    rim = at(tall)[2]
    s.cuts['boots'] = lambda q: np.maximum(-q[:, 2], q[:, 2] - rim)
    dark = hexc(sole)
    s.painted['boots'] = [lambda c, v: c + (dark - c) * (1 - sm(0.016, 0.021, v[:, 2] + 0.0 * v[:, 0]))[:, None]]
    s.grains['boots'] = lambda p: 1 + 0.10 * clouds(p, 0.03, 3) + 0.05 * clouds(p, 0.007, 5) + 0.5 * creases(p, 21)
