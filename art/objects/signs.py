"""Boards that tell the distance in metres. `build.sh signs 30` makes one, no numbers make all."""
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


wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for number in (30, 50, 70, 90, 110, 130):
    if not wanted or str(number) in wanted:
        sign(number).save(f'targets/sign{number}')
