"""What stands where one shoots: boards that tell the distance in metres, and a flag. `build.sh signs 30 windflag` makes these, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import *
from paint import *
from solid import *

BOARD, POST, CREAM = plain('2f4a3c', 0.1), wood('6a4328', '8f6140', 'b08258'), plain('fff6dc', 0)
HIGH, WIDE, STROKE = 0.52, 0.30, 0.085

# Strokes of each figure, as corners of a field two squares high.
FIGURES = {
    '0': '00 10 12 02 00', '1': '10 12', '3': '00 10 12 02;01 11', '5': '12 02 01 11 10 00', '7': '02 12 10', '9': '00 10 12 02 01 11',
}  # fmt: skip


def figure(t, digit, left, bottom, front):
    for line in FIGURES[digit].split(';'):
        corners = [(left + int(c[0]) * WIDE, bottom + int(c[1]) * HIGH / 2) for c in line.split()]
        for (x0, y0), (x1, y1) in zip(corners, corners[1:]):
            h = STROKE / 2
            t.add(box((min(x0, x1) - h, min(y0, y1) - h, front - 0.018), (max(x0, x1) + h, max(y0, y1) + h, front + 0.01), 0.004, 0.012), CREAM, shadow=0.3)


def sign(number):
    t = Thing(f'sign{number}', reach=0.3)
    t.add(turned([(-0.3, 0.075), (2.15, 0.065), (2.19, 0.03)], 0.01, sides=12).along('y'), POST)
    half = 0.62 if number < 100 else 0.78
    for i, tilt in enumerate((0.006, -0.004, 0.005)):
        t.add(box((-half - tilt, 1.26 + i * 0.27, -0.115 - tilt), (half + tilt * 2, 1.52 + i * 0.27, -0.065), 0.006, 0.02), BOARD)
    digits, gap = str(number), 0.13
    spans = [0 if d == '1' else WIDE for d in digits]
    x = -(sum(spans) + gap * (len(digits) - 1) + STROKE * (len(digits) - 1)) / 2
    for digit, span in zip(digits, spans):
        figure(t, digit, x - (WIDE if digit == '1' else 0), 1.40, -0.115)
        x += span + gap + STROKE
    return t


# The flag is tied to its pole along one edge; the bones run along the other, from the knot at the top.
KNOT, FLY, BONES = 3.30, 1.75, 7


def flag():
    t = Thing('windflag', reach=0.3)
    t.add(turned([(-0.4, 0.046), (3.38, 0.032)], 0.004, sides=10).along('y'), plain('f2ead6', 0.15))
    t.add(ball((0, 3.42, 0), 0.055, 12, 7), plain('d8a53a', 0.45))
    for y in (KNOT - 0.02, KNOT - 0.60):
        t.add(turned([(y - 0.014, 0.042), (y + 0.014, 0.042)], 0.003, sides=10).along('y'), plain('6b4630', 0.1))
    ends = np.linspace(0.03, FLY, BONES + 1)
    for i, x in enumerate(ends[:-1]):
        t.node(f'cloth{i + 1}', (x, KNOT, 0), f'cloth{i}' if i else 'root')

    def shares(p):
        """The edge at the pole stays there; each strip bends between its bone and the next."""
        at = np.interp(p[:, 0], ends, np.arange(BONES + 1))
        out = {'root': np.clip(1 - at, 0, 1) * np.clip((KNOT - p[:, 1]) / 0.1, 0, 1)}
        for i in range(BONES):
            out[f'cloth{i + 1}'] = np.clip(1 - np.abs(at - i - 0.5), 0, 1) * (1 - out['root'])
        out['cloth1'] = out['cloth1'] + np.clip(0.5 - at, 0, 1) * (1 - out['root'])
        out[f'cloth{BONES}'] = out[f'cloth{BONES}'] + np.clip(at - BONES + 0.5, 0, 1) * (1 - out['root'])
        return out

    columns, rows = 22, 2
    for half, colour in ((0, 'd5402f'), (1, 'fff8e6')):
        for side in (1, -1):
            points = []
            for x in np.linspace(0.03, FLY, columns):
                high = float(np.interp(x, (0, FLY), (0.60, 0.34)))
                points += [(x, KNOT - high * (half + k / rows) / 2, -0.004 * side) for k in range(rows + 1)]
            faces = [[c * (rows + 1) + k, (c + 1) * (rows + 1) + k, (c + 1) * (rows + 1) + k + 1, c * (rows + 1) + k + 1] for c in range(columns - 1) for k in range(rows)]
            t.add(Piece(points, faces if side > 0 else [f[::-1] for f in faces], None, 180), plain(colour, 0, mottle=0.03), shares, 0)
    return t


wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for number in (30, 50, 70, 90, 110, 130):
    if not wanted or str(number) in wanted:
        sign(number).save(f'targets/sign{number}')
if not wanted or 'windflag' in wanted:
    flag().save('targets/windflag')
