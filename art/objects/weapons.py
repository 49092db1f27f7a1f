"""Every weapon of the game in a few words. `build.sh weapons 34 1` makes two of them, no numbers make all."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from bows import *
from grenade import grenade
from machine import machine_gun
from revolver import revolver

WALNUT, OLD_WALNUT = wood('5f351e', '945832', 'c0884f'), wood('4a2a1a', '7a4a2c', 'a8754a', 0.12, 5)
BEECH, MAPLE = wood('b07a45', 'd3a067', 'ecc48c', seed=2), wood('a8682c', 'd8994c', 'f3c987', 0.35, 3)
CHERRY, ROSE = wood('571d15', '8e3826', 'bf6440', 0.3, 4), wood('3a1712', '6d2c20', '9c4a30', 0.4, 6)
EBONY, ASH = wood('1d181b', '362c2e', '5c4a44', 0.4, 7), wood('6f6658', '9b9080', 'c6baa4', 0.12, 8)
BLUED, GREY, BRIGHT, BLACK = steel('39414c'), steel('7b838a'), steel('a9adb0', 0.6, 0.25), steel('25272c', 0.4)
BRASS, GOLD, COPPER = steel('a87c42', 0.6, 0.3), steel('b98338', 0.7, 0.35), steel('b0705a', 0.6, 0.35)
RED, ORANGE, SKY = plain('b8322a', 0.3), plain('e0762a', 0.2), plain('4fa3d8', 0.3)
LEATHER, DARK_LEATHER = plain('8a5330', 0.12), plain('4c2f20', 0.12)

diamonds = lambda colour: plain(colour, 0.12)


def with_brake(radius=0.0185, long=0.05):
    return lambda s, z, thin: brake(s, z, radius, long, s.trim)


def with_silencer(radius=0.0225, long=0.19):
    return lambda s, z, thin: silencer(s, z, radius, long, s.dark, s.trim)


SMALL_GLASS = dict(tube_=0.0135, bell=0.0225, eye=0.019, back=-0.105, front=0.165)
LONG_GLASS = dict(front=0.235, bell=0.031, shade=0.028)
OLD_GLASS = dict(at=0.104, back=-0.085, front=0.275, tube_=0.0118, bell=0.0165, eye=0.0165, turret=0.0085, mounts=(-0.045, 0.205), base=0.064, tint=('4a2a10', 'e8b060'))

# fmt: off
# kind, then what Gun takes, then words for the kind ("parts"), the scope ("glass") and what hangs on it.
WEAPONS = {
    # range rifles
    1: dict(kind=bolt_rifle, wood=BEECH, metal=BLUED, trim=BRIGHT, grip=diamonds('9a6a3e'), parts=dict(muzzle=0.56, thick=0.0155, thin=0.0105, fore=0.34, magazine=False), glass=SMALL_GLASS),
    11: dict(kind=bolt_rifle, wood=plain('566b3c', 0.1), metal=GREY, trim=ORANGE, grip=diamonds('33431f'), parts=dict(muzzle=0.58, thin=0.0115, fore=0.36), glass=SMALL_GLASS),
    7: dict(kind=bolt_rifle, wood=layers('8c5a34', '3e6a72', 'b98a56'), metal=GREY, trim=COPPER, butt='high', parts=dict(muzzle=0.70, thick=0.0195, thin=0.0150, flutes=6), glass=LONG_GLASS),
    16: dict(kind=bolt_rifle, wood=CHERRY, metal=BRIGHT, trim=BLACK, grip=diamonds('4a1a12'), butt='high', parts=dict(muzzle=0.62, thin=0.0140, fore=0.42, end=with_brake()), glass={}),
    17: dict(kind=auto_rifle, wood=MAPLE, metal=BLACK, trim=BRASS, grip=diamonds('a36a30'), parts=dict(muzzle=0.60), glass={}, scrolls=BRASS),
    22: dict(kind=bolt_rifle, wood=patches('e9eef1', 'b5c6d4', '8aa3b8'), metal=steel('6f8396'), trim=SKY, butt='high', parts=dict(muzzle=0.66, thick=0.0195, thin=0.0145, end=with_brake(0.0200, 0.06)), glass=dict(LONG_GLASS, tint=('123a5c', '8fe0ff'))),
    21: dict(kind=auto_rifle, wood=plain('3f5a3a', 0.08), metal=plain('2c332c', 0.3, 0.3), trim=plain('a8b06a', 0.2), grip=diamonds('273a26'), butt='high', parts=dict(muzzle=0.46, end=with_silencer(), magazine=0.075), glass=dict(tint=('1c4a2a', 'a8e060'))),
    33: dict(kind=bolt_rifle, wood=EBONY, metal=BLACK, trim=GOLD, grip=diamonds('8a6420'), butt='high', parts=dict(muzzle=0.68, thick=0.0200, thin=0.0150, flutes=6, end=with_brake(0.0205, 0.062)), glass=dict(LONG_GLASS, tint=('5c1c3a', 'ffb060'))),
    # hunting rifles
    34: dict(kind=bolt_rifle, wood=WALNUT, metal=BLUED, trim=BRASS, grip=diamonds('5f3820'), glass={}),
    14: dict(kind=lever_rifle, wood=OLD_WALNUT, metal=BLUED, trim=BRASS, butt='straight', glass=OLD_GLASS, cuff=LEATHER, scrolls=plain('6b4a22', 0.4)),
    31: dict(kind=bolt_rifle, wood=ASH, metal=GREY, trim=LEATHER, parts=dict(muzzle=0.60, fore=0.54, magazine=False, ring=False), glass=dict(SMALL_GLASS, trim=BRASS), wraps=[(0.60, 0.70, 9, LEATHER), (0.26, 0.32, 6, LEATHER)]),
    32: dict(kind=bolt_rifle, wood=ROSE, metal=BLACK, trim=BRIGHT, grip=diamonds('2c120d'), parts=dict(muzzle=0.60, thick=0.0225, thin=0.0185, end=with_brake(0.0240, 0.055)), glass=dict(bell=0.031), cuff=DARK_LEATHER),
    30: dict(kind=crossbow, wood=ROSE, metal=BLACK, trim=GOLD, grip=diamonds('2c120d'), parts=dict(limbs=0.27, limb_paint=plain('2f5a52', 0.35, 0.4), feathers=(GOLD, plain('2f7a6a'))), glass=dict(SMALL_GLASS, at=0.112, base=0.060)),
    39: dict(kind=longbow, wood=wood('5a1f16', '94402a', 'cf7a4a', 0.4, 9), metal=MAPLE, trim=GOLD, pad=LEATHER, parts=dict(high=0.62, feathers=(RED, plain('efe3c6')))),
    # range shotguns
    23: dict(kind=shotgun, wood=WALNUT, metal=BLUED, trim=BRASS, grip=diamonds('5f3820')),
    2: dict(kind=break_gun, wood=MAPLE, metal=BLUED, trim=BRIGHT, grip=diamonds('a36a30'), parts=dict(barrels='over'), scrolls=BLUED),
    25: dict(kind=break_gun, wood=OLD_WALNUT, metal=BLUED, trim=GREY, butt='straight', grip=diamonds('47291a'), parts=dict(barrels='side', hammers=True)),
    24: dict(kind=shotgun, wood=plain('2b2c31', 0.15, 0.25), metal=BLACK, trim=plain('f2c230', 0.3), grip=diamonds('d0a020'), parts=dict(pump=False, tube_=0.50, fore=(0.09, 0.34))),
    29: dict(kind=shotgun, wood=ROSE, metal=BRASS, trim=BLUED, parts=dict(muzzle=0.54, thin=0.0165, tube_=0.48, ribbed=False), cuff=DARK_LEATHER),
    36: dict(kind=shotgun, wood=plain('3c5670', 0.12), metal=GREY, trim=SKY, grip=diamonds('263a4e'), butt='high', parts=dict(pump=False, muzzle=0.64, tube_=0.52, fore=(0.09, 0.36)), scrolls=SKY),
    26: dict(kind=shotgun, wood=patches('eef2f4', 'a8c4d8', '6f93b0'), metal=steel('8fa4b4'), trim=GOLD, butt='high', parts=dict(pump=False, muzzle=0.62, thin=0.0155, tube_=0.58, fore=(0.09, 0.38)), scrolls=GOLD),
    # hunting shotguns
    27: dict(kind=break_gun, wood=ASH, metal=GREY, trim=BLUED, parts=dict(barrels='single', triggers=1), wraps=[(0.40, 0.56, 9, LEATHER)]),
    28: dict(kind=shotgun, wood=EBONY, metal=BLUED, trim=plain('efe3c6', 0.3), parts=dict(muzzle=0.48, thin=0.0155, tube_=0.44, ribbed=False), cuff=LEATHER),
    37: dict(kind=break_gun, wood=CHERRY, metal=BLUED, trim=GREY, grip=diamonds('4a1a12'), parts=dict(barrels='over', muzzle=0.64), scrolls=GOLD, cuff=DARK_LEATHER),
    38: dict(kind=break_gun, wood=EBONY, metal=BLACK, trim=GOLD, grip=diamonds('8a6420'), butt='straight', parts=dict(barrels='side', muzzle=0.62), scrolls=BLACK),
    # machine guns of the practice range
    35: dict(kind=machine_gun, wood=WALNUT, metal=BLUED, trim=BRASS, grip=diamonds('5f3820')),
    40: dict(kind=machine_gun, wood=BEECH, metal=plain('4d5b3a', 0.25, 0.3), trim=BRIGHT, grip=diamonds('9a6a3e'), parts=dict(feed='pan', muzzle=0.62, sleeve_=0.0275)),
    41: dict(kind=machine_gun, wood=plain('7a3a2a', 0.12), metal=GREY, trim=BLACK, butt='high', parts=dict(feed='belt', muzzle=0.66)),
    42: dict(kind=machine_gun, wood=ROSE, metal=BLACK, trim=BRASS, grip=diamonds('2c120d'), parts=dict(feed='spin', muzzle=0.60, body='trim')),
    43: dict(kind=machine_gun, wood=EBONY, metal=steel('8fa4b4'), trim=GOLD, butt='high', parts=dict(feed='spin', muzzle=0.68), scrolls=GOLD),
    # for one battle
    50: dict(kind=revolver, wood=WALNUT, metal=BLUED, trim=BRASS, grip=diamonds('5f3820')),
    51: dict(kind=grenade, wood=plain('5d6b38', 0.15, 0.08), metal=BLUED, trim=steel('6d7a48', 0.4)),
}
# fmt: on


def make(number, kind, wood, metal, trim, bright=BRIGHT, butt='pistol', pad=None, grip=None, parts={}, glass=None, scrolls=None, cuff=None, wraps=()):
    gun = Gun(str(number), wood, metal, bright, trim, butt, pad, grip)
    made = kind(gun, **parts)
    rows, half = made if isinstance(made, tuple) else (made, None)
    if glass is not None:
        gun.glass(**glass)
    if scrolls:
        start, end, y, high = (-0.048, 0.020, 0.018, 0.026) if kind is break_gun else (-0.036, 0.062, 0.021, 0.026)
        engrave(gun, half + 0.0002, start, end, y, high, scrolls)
    if cuff:
        belt(
            gun,
            rows,
            (0.10, 0.30) if len(rows) < 9 else (0.055, 0.165),
            cuff,
            plain('b8322a', 0.25) if kind in (shotgun, break_gun) else BRASS,
            BRASS,
            4,
            0.0085 if kind in (shotgun, break_gun) else 0.0062,
        )
    for start, end, turns, paint in wraps:
        wrap(gun, rows, (start, end), paint, turns)
    return gun


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for number, words in WEAPONS.items():
        if not wanted or str(number) in wanted:
            make(number, **words).save(f'weapons/{number}')
