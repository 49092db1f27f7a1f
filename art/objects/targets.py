"""Things to shoot at. blender -b --python targets.py -- ring makes one, no names make all."""
import math
import os
import sys

import numpy as np

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from model import Thing
from paint import plain, rgb, steel, wood
from solid import bar, box, rotation, turned

PINE, OAK = wood('a9744a', 'c99463', 'e2b684'), wood('6a4328', '8f6140', 'b08258')
IRON, ROPE = steel('4a4f55', 0.4), plain('b89a62', mottle=0.2)
GOLD, RED, BLUE, BLACK, WHITE = (plain(c, 0.08, mottle=0.04) for c in ('f4c430', 'd93a32', '3f86c9', '33363c', 'eeeae0'))


def straw(p, n, marks, flow=None):
    """Coils of bound straw, seen from the front and the back as well as from the side."""
    r = np.hypot(p[:, 0], p[:, 1] - np.round(p[:, 1].mean(), 2))
    coil = 0.5 + 0.5 * np.sin(r * 190) * (np.abs(n[:, 2]) > 0.5)
    a = np.arctan2(p[:, 1], p[:, 0])
    c = rgb('c99f4f') + (rgb('f0cf85') - rgb('c99f4f')) * (coil * 0.6 + 0.4 * (np.sin(a * 60) > 0))[:, None]
    return np.hstack([c * (1 + 0.1 * n[:, 1])[:, None], np.ones((len(p), 1))])


def disc(thing, height, radii, paints, front, node='root', thick=0.006):
    """Rings of colour from the outside in, each a little before the last."""
    for i, (r, paint) in enumerate(zip(radii, paints)):
        thing.add(turned([(front, r), (front + thick * (i + 1), r)], 0.002, sides=48).moved((0, height, 0)), paint, node, shadow=0.35)


def swing(node, degrees, beats, fade):
    """Struck from the front it goes back and comes to rest."""
    return lambda t: {node: (None, rotation('x', -degrees * math.sin(t * beats * 2 * math.pi) * math.exp(-t * fade) * (1 - t)))}


def ring():
    """A round straw butt on a tripod: the range's own."""
    t = Thing('ring', reach=0.25)
    middle, radius = 1.22, 0.6
    t.node('Board', (0, middle, 0))
    t.add(turned([(-0.07, radius * 0.94), (-0.05, radius), (0.03, radius), (0.05, radius * 0.96)], 0.015, sides=40).moved((0, middle, 0)), straw, 'Board')
    disc(t, middle, [0.55, 0.44, 0.33, 0.22, 0.11], [WHITE, BLACK, BLUE, RED, GOLD], 0.045, 'Board')
    for x in (-1, 1):
        t.add(bar([(x * 0.16, 2.0, -0.16), (x * 0.52, 0, 0.05)], 0.032, round_=5, n=1), PINE)
        t.add(box((x * 0.40 - 0.05, 0.60, 0.0), (x * 0.40 + 0.05, 0.66, 0.16), 0.006), OAK)
    t.add(bar([(0, 2.02, -0.18), (0, 0, -0.85)], 0.032, round_=5, n=1), PINE)
    t.add(box((-0.48, 0.55, -0.05), (0.48, 0.62, 0.01), 0.008), OAK)
    t.add(bar([(-0.2, 1.93, -0.16), (0.2, 1.93, -0.16)], 0.045, sides=10, n=1, up=(0, 1, 0)), ROPE)
    t.clip('hit', 0.6, swing('Board', 5, 3, 3))
    return t


def gong():
    """A steel plate that hangs from a frame and rings when it is struck."""
    t = Thing('gong', reach=0.25)
    top, middle = 1.9, 1.15
    t.node('Board', (0, top - 0.06, 0))
    for x in (-1, 1):
        t.add(bar([(x * 0.62, top + 0.08, 0), (x * 0.70, 0, 0.34)], 0.034, round_=5, n=1), OAK)
        t.add(bar([(x * 0.62, top + 0.08, 0), (x * 0.70, 0, -0.34)], 0.034, round_=5, n=1), OAK)
        t.add(bar([(x * 0.26, top - 0.05, 0), (x * 0.26, middle + 0.24, 0)], 0.011, sides=6, n=1), IRON, 'Board')
        t.add(turned([(-0.02, 0.03), (0.02, 0.03)], 0.006, sides=12).moved((x * 0.26, middle + 0.24, 0)), IRON, 'Board')
    t.add(bar([(-0.78, top, 0), (0.78, top, 0)], 0.042, round_=5, n=1, up=(0, 1, 0)), PINE)
    t.add(turned([(-0.016, 0.40), (0.016, 0.40)], 0.006, sides=40).moved((0, middle, 0)), WHITE, 'Board', shadow=0.5)
    disc(t, middle, [0.29, 0.16], [RED, GOLD], 0.012, 'Board')
    t.clip('hit', 3, swing('Board', 32, 4, 3))
    return t


MADE = {'ring': ring, 'gong': gong}

wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for name, make in MADE.items():
    if not wanted or name in wanted:
        make().save('targets/' + name)
