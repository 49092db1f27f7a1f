"""Every weapon of the game in a few lines. blender -b --python weapons.py -- 34 1 makes two of them, no numbers make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from guns import *

WALNUT, WALNUT_GRIP = wood('5f351e', '945832', 'c0884f'), plain('5f3820', 0.12)
BEECH, BEECH_GRIP = wood('b07a45', 'd3a067', 'ecc48c'), plain('9a6a3e', 0.12)
BLUED, GREY, BRIGHT = steel('39414c'), steel('6d747b', 0.55), steel('a9adb0', 0.6, 0.25)
BRASS = steel('c9963c', 0.6, 0.4)


def old_faithful():
    s = Gun('34', WALNUT, BLUED, BRIGHT, BRASS, grip=WALNUT_GRIP)
    bolt_rifle(s)
    s.glass()
    return s


def ranger():
    s = Gun('1', BEECH, BLUED, BRIGHT, BRIGHT, grip=BEECH_GRIP)
    bolt_rifle(s, muzzle=0.56, thick=0.0155, thin=0.0105, fore=0.34, magazine=False)
    s.glass(tube_=0.0135, bell=0.0225, eye=0.019, back=-0.105, front=0.165)
    return s


MADE = {34: old_faithful, 1: ranger}

wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for number, make in MADE.items():
    if not wanted or str(number) in wanted:
        made = make()
        made.save('weapons/' + made.name)
