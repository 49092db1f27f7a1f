"""What animals and carts pass behind. `build.sh covers hay` makes one, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

OAK, PINE, IRON = wood('5c3d26', '84603c', 'a8804f'), wood('a06c3c', 'c08c54', 'd8ab72', 0.12), plain('3f3a38', 0.3)


def straw(p, n, marks, flow=None):
    """Stalks lie along the bale and show their ends at its sides."""
    lines = np.sin(p[:, 1] * 130 + 3 * noise(p, 6)) * 0.5 + np.sin(p[:, 1] * 71 + p[:, 2] * 17 + 1) * 0.5
    ends = (np.abs(n[:, 0]) > 0.7) * noise(p, 60) * 1.2
    t = np.clip(0.55 + 0.28 * lines + 0.25 * ends, 0, 1)[:, None]
    c = (rgb('a8782e') + (rgb('f0cf80') - rgb('a8782e')) * t) * (1 + 0.12 * n[:, 1])[:, None]
    return np.hstack([c + (1 - c) * (marks == 1)[:, None] * 0.12, np.ones((len(p), 1))])


def hay():
    """Bales, piled for the winter: nobody sees over them, except at the end that was begun."""
    t = Thing('hay', reach=0.6)
    dice = np.random.default_rng(4)
    wide, high, deep = 1.02, 0.48, 0.62
    cord = plain('8a4a34', 0)
    for floor, places in enumerate(((-2.1, -1.05, 0, 1.05, 2.1), (-1.6, -0.55, 0.5, 1.55), (-1.15, -0.1, 0.95), (-0.6, 0.45))):
        for x in places:
            bale = box((-wide / 2, 0, -deep / 2), (wide / 2, high, deep / 2), 0.045, 0.06)
            ties = [box((k - 0.008, -0.004, -deep / 2 - 0.006), (k + 0.008, high + 0.006, deep / 2 + 0.006), 0.003, 0.05) for k in (-0.24, 0.24)]
            by, turn = (x + dice.uniform(-0.02, 0.02), floor * (high - 0.01), dice.uniform(-0.05, 0.05)), rotation('y', dice.uniform(-4, 4))
            t.add(bale.moved(by, turn), straw)
            t.add([tie.moved(by, turn) for tie in ties], cord, 'root', 0.4)
    return t


def crates():
    """Goods that wait to be fetched, one over the other."""
    t = Thing('crates', reach=0.5)

    def crate(at, size, turn, dark):
        w, h, d = size
        body, trim = (OAK, PINE) if dark else (PINE, OAK)
        made = [(box((-w / 2 + 0.02, 0.02, -d / 2 + 0.02), (w / 2 - 0.02, h - 0.02, d / 2 - 0.02), 0.006), IRON)]
        for side, (a, b) in ((0, (w, d)), (90, (d, w)), (180, (w, d)), (270, (d, w))):
            rows = max(3, round(h / 0.16))
            for i in range(rows):
                y = 0.01 + i * (h - 0.02) / rows
                made.append((box((-a / 2 + 0.012, y, b / 2 - 0.03), (a / 2 - 0.012, y + (h - 0.02) / rows - 0.012, b / 2 - 0.004), 0, 0.004).moved((0, 0, 0), rotation('y', side)), body))
            for x in (-a / 2 + 0.05, a / 2 - 0.05):
                made.append((box((x - 0.045, 0, b / 2 - 0.008), (x + 0.045, h, b / 2 + 0.018), 0, 0.008).moved((0, 0, 0), rotation('y', side)), trim))
        planks = max(3, round(w / 0.2))
        for i in range(planks):
            made.append((box((-w / 2 + i * w / planks + 0.004, h - 0.014, -d / 2), (-w / 2 + (i + 1) * w / planks - 0.004, h + 0.016, d / 2), 0, 0.006), body))
        for piece, paint in made:
            t.add(piece.moved(at, rotation('y', turn)), paint)

    crate((-1.15, 0, 0), (1.1, 1.05, 0.9), 3, False)
    crate((0.02, 0, 0.05), (1.0, 1.05, 0.95), -4, True)
    crate((1.12, 0, -0.02), (0.95, 0.75, 0.85), 6, False)
    crate((-0.62, 1.07, 0.02), (1.0, 0.62, 0.8), -7, False)
    crate((1.08, 0.77, 0), (0.72, 0.56, 0.7), 14, True)
    return t


def wall():
    """Fieldstones without mortar, as high as a deer's back."""
    t = Thing('wall', reach=0.5)
    dice = np.random.default_rng(11)
    greys = [plain(c, 0, 0.10, 0.16, 0.16) for c in ('8d8778', 'a39a86', '7a776e', 'b0a48c')]
    half, floors, y = 2.6, 6, -0.12
    for floor in range(floors):
        high, deep = (0.26, 0.24, 0.22, 0.21, 0.20, 0.13)[floor], 0.62 - floor * 0.05
        x = -half - dice.uniform(0, 0.15) + 0.04 * floor
        while x < half - 0.04 * floor:
            wide = dice.uniform(0.28, 0.62) if floor < floors - 1 else dice.uniform(0.4, 0.6)
            stone = box((-wide / 2 + 0.006, 0.004, -deep / 2 - dice.uniform(0, 0.04)), (wide / 2 - 0.006, high - 0.004 + dice.uniform(-0.012, 0.014), deep / 2 + dice.uniform(0, 0.04)), 0.035, 0.05)
            t.add(stone.moved((x + wide / 2, y, 0), rotation('z', dice.uniform(-2.5, 2.5))), greys[dice.integers(4)])
            x += wide
        y += high
    return t


MADE = dict(hay=hay, crates=crates, wall=wall)

wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for name, make in MADE.items():
    if not wanted or name in wanted:
        make().save('covers/' + name)
