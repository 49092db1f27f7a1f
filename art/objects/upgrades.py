"""What is put onto weapons: what upgrades add, and the glass of every scope, made about the mark that it sits on. `build.sh upgrades brake` makes one, no names make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from gun import *

BLACK, BRASS, ORANGE = steel('25272c', 0.4), steel('a87c42', 0.6, 0.3), plain('e0762a', 0.2)


def muzzle_brake():
    t = Thing('brake', reach=0.03)
    brake(t, 0, 0.0205, 0.062, BLACK, 4, at=0)
    band(t, 0.001, 0.0212, 0.004, BRASS, at=0)
    return t


def muzzle_silencer():
    """Reaches back over the brake that a good rifle has anyway."""
    t = Thing('silencer', reach=0.04)
    silencer(t, -0.058, 0.0255, 0.215, BLACK, BRASS, at=0)
    return t


def dial():
    """A tall knob for the distance, over the small one that every scope has on top."""
    t = Thing('dial', reach=0.03)
    t.add(turned([(-0.0095, 0.0152), (0.001, 0.0152), (0.001, 0.0172), (0.018, 0.0172), (0.018, 0.0140), (0.0205, 0.0140)], 0.0009, sides=24).along('y'), BLACK)
    t.add(lathe([(0.0030, 0.0172), (0.0036, 0.0184), (0.0110, 0.0184), (0.0116, 0.0172)], bumps=15, depth=0.0011).along('y'), BLACK)
    t.add(turned([(0.0130, 0.0177), (0.0160, 0.0177)], 0.0004, sides=24).along('y'), ORANGE)
    t.add(turned([(0.0200, 0.0095), (0.0216, 0.0095)], 0.0005, sides=18).along('y'), BRASS)
    return t


def laser():
    """Clamped under the barrel; its beam leaves at its front."""
    t = Thing('laser', reach=0.03)
    t.add(box((-0.011, -0.030, -0.030), (0.011, -0.010, 0.030), 0.003), BLACK)
    t.add(turned([(0.028, 0.0078), (0.040, 0.0078), (0.040, 0.0050)], 0.001, sides=16).moved((0, -0.020, 0)), BRASS)
    t.add(turned([(0.036, 0.0050), (0.0372, 0.0050)], 0.0002, sides=12).moved((0, -0.020, 0)), plain('ff4030', 0.6))
    t.add(box((-0.013, -0.012, -0.012), (0.013, 0.004, 0.012), 0.002), ORANGE)
    return t


def eyepiece():
    """The glass at a scope's end, with the field in it. Wide enough for most scopes, whose rims cover what is too much."""
    t = Thing('eyepiece', reach=0.03)
    t.add(lathe([(0.003, 0.0001), (0.00301, 0.0182)], 40, (0, 0), open_ends=True), plain('20242c', 0.05))
    return t


wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
for name, make in dict(brake=muzzle_brake, silencer=muzzle_silencer, dial=dial, laser=laser, eyepiece=eyepiece).items():
    if not wanted or name in wanted:
        make().save('weapons/upgrades/' + name)
