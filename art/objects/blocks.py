"""
Blocks to build towers of: all are half as high and as deep as they are long, so that one can take another's place. `build.sh blocks ice`
makes one, no names make all.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

LONG, HIGH, DEEP = 0.60, 0.30, 0.30


def chunks(size, cuts, jitter, seed):
    """A box broken into so many parts along each side: what lay together still fits together."""
    dice = np.random.default_rng(seed)
    (w, h, d), (nx, ny, nz) = size, cuts
    grid = np.zeros((nx + 1, ny + 1, nz + 1, 3))
    for i in range(nx + 1):
        for j in range(ny + 1):
            for k in range(nz + 1):
                share = np.array([i / nx, j / ny, k / nz])
                inner = np.array([0 < i < nx, 0 < j < ny, 0 < k < nz])
                share = share + inner * dice.uniform(-1, 1, 3) * np.array(jitter) / np.array(cuts)
                grid[i, j, k] = (share - [0.5, 0, 0.5]) * [w, h, d]
    sides = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
    for i in range(nx):
        for j in range(ny):
            for k in range(nz):
                p = np.array([grid[i + a, j + b, k + c] for a in (0, 1) for b in (0, 1) for c in (0, 1)])
                faces = []
                for side in sides:
                    q = p[list(side)]
                    out = np.cross(q, np.roll(q, -1, 0)).sum(0) @ (q.mean(0) - p.mean(0)) > 0
                    faces.append(list(side) if out else list(side)[::-1])
                yield Piece(p, faces, crease=20)


def outside(size, skin, core):
    """The skin where a part has been the outside of a whole, else what is within."""
    half = np.array(size) / 2

    def paint(p, n, marks, flow=None):
        q = np.abs(p - [0, half[1], 0])
        out = ((np.abs(q - half) < 1e-4) & (np.abs(n) > 0.8)).any(1)[:, None]
        return np.where(out, skin(p, n, marks), core(p, n, marks))

    return paint


def block(name, size, whole, skin, core, cuts, jitter, seed=1):
    t = Thing(name, reach=0.25)
    t.node('whole', (0, 0, 0))
    for piece, paint, *shadow in whole:
        t.add(piece, paint, 'whole', *shadow)
    for i, piece in enumerate(chunks(size, cuts, jitter, seed)):
        t.add(piece, outside(size, skin, core), t.node(f'piece{i + 1}', piece.points.mean(0)), 0.25)
    return t


def sized(a, b, bevel=0.004):
    """A box with plain bevels: there may be a hundred of them in sight."""
    (x0, y0, z0), (x1, y1, z1) = a, b
    return plate([(z0, y0), (z1, y0), (z1, y1), (z0, y1)], x0, x1, bevel, crease=30)


def brick():
    """Two courses in mortar."""
    reds = [plain(c, 0.04, 0.1, mottle=0.12) for c in ('b4553a', 'a2472f', 'c2653f', '96402c')]
    mortar = plain('cfc4ae', 0.02, mottle=0.1)
    w, h, d, gap = LONG / 2, HIGH / 2, DEEP / 2, 0.006
    whole = [(sized((-w + gap, gap, -d + gap), (w - gap, HIGH - gap, d - gap), 0.001), mortar)]
    rows = [[(-w, 0), (0, w)], [(-w, -w / 2), (-w / 2, w / 2), (w / 2, w)]]
    i = 0
    for row, ends in enumerate(rows):
        for a, b in ends:
            a, b = a + (gap if a > -w else 0), b - (gap if b < w else 0)
            whole.append((sized((a, row * h + (gap if row else 0), -d), (b, row * h + h - (0 if row else gap), d), 0.005), reds[i % 4]))
            i += 1
    return block('brick', (LONG, HIGH, DEEP), whole, reds[0], plain('bf6a4c', 0.03, mottle=0.2), (4, 2, 1), (0.22, 0.2, 0), 3)


def timber():
    """A squared log with iron straps."""
    bark, core, iron = wood('8a5a34', 'b07c4a', 'd29e66'), wood('c99a62', 'dfb880', 'f0d3a2'), steel('4a4f55', 0.4)
    w, d = LONG / 2, DEEP / 2
    whole = [(sized((-w, 0, -d), (w, HIGH, d), 0.010), bark)]
    for x in (-0.2, 0.2):
        whole.append((sized((x - 0.022, -0.0015, -d - 0.0015), (x + 0.022, HIGH + 0.0015, d + 0.0015), 0.009), iron, 0.4))
    return block('timber', (LONG, HIGH, DEEP), whole, bark, core, (2, 3, 2), (0.42, 0.15, 0.15), 5)


def beam():
    """Twice as long as the others, and flat: lies across them."""
    bark, core = wood('a9744a', 'c99463', 'e2b684'), wood('d6a872', 'e8c592', 'f4dab0')
    size = (LONG * 2, 0.12, DEEP)
    w, h, d = size[0] / 2, size[1], size[2] / 2
    whole = [(sized((-w, 0, -d), (w, h, -0.002), 0.006), bark), (sized((-w, 0, 0.002), (w, h, d), 0.006), bark)]
    for x in (-w + 0.07, w - 0.07):
        for z in (-d / 2, d / 2):
            whole.append((sized((x - 0.014, h - 0.002, z - 0.014), (x + 0.014, h + 0.004, z + 0.014), 0.003), steel('4a4f55', 0.4), 0.3))
    return block('beam', size, whole, bark, core, (3, 1, 3), (0.45, 0, 0.12), 8)


def ice():
    """Clear at the edges, white within."""

    def clear(p, n, marks, flow=None):
        rim = np.clip(np.abs(p[:, 0]) / (LONG / 2), 0, 1)[:, None] ** 3
        c = rgb('9fd8ee') + (rgb('e6f8ff') - rgb('9fd8ee')) * np.maximum(rim * 0.5, (np.array(marks) > 0)[:, None] * 1.0)
        return np.hstack([c * (1 + 0.10 * n[:, 1])[:, None], np.full((len(p), 1), 0.25)])

    w, d = LONG / 2, DEEP / 2
    whole = [(sized((-w, 0, -d), (w, HIGH, d), 0.016), clear, 0.5)]
    white = plain('f2fbff', 0.6)
    for path in ([(-0.22, 0.05), (-0.10, 0.14), (-0.13, 0.25)], [(0.05, 0.04), (0.12, 0.12), (0.08, 0.18), (0.2, 0.25)], [(-0.10, 0.14), (0.0, 0.17)]):
        for z in (d, -d):
            whole.append((bar([(x, y, z) for x, y in path], 0.0022, 4, 1), white, 0))
    return block('ice', (LONG, HIGH, DEEP), whole, clear, plain('d4f0fb', 0.5), (4, 2, 2), (0.3, 0.25, 0.25), 9)


def oil():
    """A canister that says what is in it."""
    red, dark, yellow = plain('c9372b', 0.4, 0.3, mottle=0.08), plain('2b2a2e', 0.2), plain('f2c230', 0.3)
    w, d = LONG / 2, DEEP / 2
    whole = [(sized((-w, 0, -d), (w, HIGH, d), 0.022), red)]
    for x in (-0.235, 0.235):
        whole.append((sized((x - 0.016, -0.001, -d - 0.001), (x + 0.016, HIGH + 0.001, d + 0.001), 0.022), dark, 0.4))
    drop = round_off([(0, 0.245), (0.055, 0.145), (0.045, 0.085), (0, 0.065), (-0.045, 0.085), (-0.055, 0.145)], 0.02, 2)
    whole.append((plate(drop, -d - 0.003, d + 0.003, 0.001).moved((0, 0, 0), rotation('y', 90)), yellow, 0.3))
    return block('oil', (LONG, HIGH, DEEP), whole, red, plain('5a2620', 0.2), (3, 1, 2), (0.3, 0, 0.3), 4)


def pallet():
    """What towers stand on: level, however the ground lies."""
    t = Thing('pallet', reach=0.2)
    pine, oak = wood('a9744a', 'c99463', 'e2b684'), wood('6a4328', '8f6140', 'b08258')
    for z in (-0.34, 0, 0.34):
        t.add(sized((-1.05, -0.30, z - 0.07), (1.05, 0.16, z + 0.07), 0.006), oak)
    for i in range(9):
        x = -1.05 + i * 0.2333
        t.add(sized((x, 0.16, -0.42), (x + 0.222, 0.20, 0.42), 0.005), pine)
    return t


def woodpile():
    """Logs that only lie there as long as nobody touches them."""
    t = Thing('woodpile', reach=0.2)
    dice, r, i = np.random.default_rng(4), 0.115, 0

    def paint(p, n, marks, flow=None):
        end = (np.abs(n[:, 2]) > 0.7)[:, None]
        bark = rgb('3f2b1c') + (rgb('5f4430') - rgb('3f2b1c')) * (0.5 + 0.5 * np.sin(np.arctan2(p[:, 1] % 0.2 - 0.1, p[:, 0] % 0.23 - 0.115) * 9))[:, None]
        return np.hstack([np.where(end, rgb('f0cd96'), bark), np.ones((len(p), 1))])

    for row in range(4):
        for k in range(4 - row):
            i += 1
            at, long, thick = (2 * r * (k - (3 - row) / 2), r + row * r * 1.74, 0), dice.uniform(0.42, 0.5), r * 0.995
            log = turned([(-long, thick), (long, thick)], 0.008, sides=12).moved(at)
            t.add(log, paint, t.node(f'piece{i}', at), 0.6)
    return t


MADE = dict(woodpile=woodpile, brick=brick, timber=timber, beam=beam, ice=ice, oil=oil, pallet=pallet)

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for name, make in MADE.items():
        if not wanted or name in wanted:
            made = make()
            if name != 'pallet':  # what has parts needs a mark
                made.node('modelCenter', (0, HIGH / 2, 0))
            made.save('targets/' + name)
