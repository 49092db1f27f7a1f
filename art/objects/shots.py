"""What weapons shoot, and what they leave behind. `build.sh shots bullet` makes one, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from bows import *

BRASS, COPPER, GOLD, STEEL = steel('d0a04e', 0.7, 0.45), steel('c47a4a', 0.65, 0.4), steel('d9ae5c', 0.7, 0.45), steel('a9adb0', 0.6, 0.25)


def bullet():
    """A third larger than a real one, and longer; its tip lies ahead."""
    t = Thing('bullet', reach=0.01)
    nose = [(0.030 * i / 9 + 0.014, 0.0055 * (1 - (i / 9) ** 2.2)) for i in range(10)]
    t.add(lathe([(0, 0.0046, 1), (0.0016, 0.0055), (0.0072, 0.0055, 1), (0.0076, 0.0050, 1), (0.0090, 0.0050, 1), (0.0094, 0.0055), *nose], 24), COPPER)
    return t


def casing():
    """Of a rifle: necked, with a groove for the claw."""
    t = Thing('casing', reach=0.01)
    t.add(
        turned(
            [(-0.026, 0.0066), (-0.0245, 0.0066), (-0.0240, 0.0055), (-0.0225, 0.0055), (-0.0215, 0.0066), (0.012, 0.0062), (0.017, 0.0046), (0.025, 0.0045)],
            0.0004,
            sides=20,
        ),
        BRASS,
    )
    t.add(lathe([(0.0248, 0.0040), (0.0254, 0.0036)], 16), plain('2a2018'))
    return t


def hull():
    """Of a shotgun: red, with a brass foot."""
    t = Thing('hull', reach=0.01)
    t.add(turned([(-0.030, 0.0122), (-0.0275, 0.0122), (-0.0270, 0.0108), (-0.012, 0.0108)], 0.0006, sides=22), BRASS)
    t.add(turned([(-0.012, 0.0105), (0.030, 0.0105)], 0.0008, sides=22), plain('c23a2c', 0.2))
    t.add(lathe([(0.0298, 0.0088), (0.0304, 0.0084)], 18), plain('4a1410'))
    return t


def longbow_arrow():
    t = Thing('arrow', reach=0.02)
    arrow(t, -0.72, 0.72, 0, 'root', wood('a87a45', 'd0a368', 'e8c48c'), (plain('b8322a', 0.3), plain('efe3c6')), STEEL, radius=0.0055)
    return t


def bolt():
    t = Thing('bolt', reach=0.02)
    arrow(t, -0.42, 0.42, 0, 'root', plain('2f5a52', 0.35, 0.4), (GOLD, plain('2f7a6a')), STEEL, radius=0.0060)
    return t


wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for name, make in dict(bullet=bullet, casing=casing, hull=hull, arrow=longbow_arrow, bolt=bolt).items():
    if not wanted or name in wanted:
        make().save('shots/' + name)
