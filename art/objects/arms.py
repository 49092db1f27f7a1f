"""The player's arms: a field jacket, half-finger gloves. At rest both hands point ahead, thumbs up; clips close the fingers round things.

Bones lie along z: arm1 from the shoulder, arm2 from the elbow, arm3 from the wrist, then three for each finger."""
import os
import sys

import bpy

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path += [HERE, os.path.join(HERE, '../creatures')]
from coat import encode, grain
from gun import *
from shape import sm, surface_nets

SHOULDER, ELBOW, WRIST = np.array([0.20, -0.27, -0.02]), 0.33, 0.29

# Hands are a little larger than life, as the guns are thicker.
SIZE = 1.12

# Of a right hand whose wrist is the origin: where a finger begins, its three lengths, its thickness, and how it spreads.
FINGERS = dict(
    index=((0.001, 0.0300, 0.086), (0.041, 0.027, 0.022), 0.0101, 4),
    middle=((0.002, 0.0100, 0.091), (0.045, 0.030, 0.023), 0.0104, 1),
    ring=((0.001, -0.0105, 0.088), (0.041, 0.028, 0.022), 0.0098, -2),
    little=((-0.002, -0.0295, 0.080), (0.033, 0.022, 0.020), 0.0086, -6),
)
THUMB = [(-0.012, 0.022, 0.022), (-0.022, 0.046, 0.050), (-0.026, 0.062, 0.082), (-0.026, 0.069, 0.108)]


def joints(name):
    """The places of a finger's bones, its tip last."""
    if name == 'thumb':
        return [np.array(p) for p in THUMB]
    start, lengths, _, spread = FINGERS[name]
    way = rotation('x', -spread) @ [0, 0, 1]
    return [np.array(start) + way * d for d in np.cumsum((0, *lengths))]


def capsule(p, a, b, ra, rb, squash=(1, 1, 1)):
    """Distance to a round bar that gets thinner."""
    a, b, k = np.array(a, float), np.array(b, float), np.array(squash)
    ab = b - a
    t = np.clip((p - a) @ ab / (ab @ ab), 0, 1)
    return np.linalg.norm((p - a - t[:, None] * ab) / k, axis=1) - (ra + t * (rb - ra))


def melt(a, b, k):
    return np.minimum(a, b) - np.maximum(k - np.abs(a - b), 0) ** 2 / k / 4


def flesh(p):
    """Distance to the skin of the hand."""
    palm = capsule(p, (0.001, 0.012, 0.030), (0.001, 0.020, 0.082), 0.0190, 0.0180, (0.95, 1.15, 1))
    palm = melt(palm, capsule(p, (0.001, -0.010, 0.028), (0.000, -0.020, 0.076), 0.0195, 0.0165, (0.95, 1.15, 1)), 0.022)
    palm = melt(palm, capsule(p, (0, 0, -0.05), (0, 0, 0.030), 0.0250, 0.0235, (0.85, 1.1, 1)), 0.030)
    palm = melt(palm, capsule(p, THUMB[0], THUMB[1], 0.0185, 0.0150), 0.022)  # the ball of the thumb
    thumb = melt(capsule(p, THUMB[1], THUMB[2], 0.0138, 0.0112), capsule(p, THUMB[2], THUMB[3], 0.0118, 0.0092), 0.004)
    hand = melt(palm, thumb, 0.014)
    for name, (_, _, r, _) in FINGERS.items():
        j = joints(name)
        finger = melt(capsule(p, j[0] - [0, 0, 0.012], j[1], r * 1.16, r * 0.98), capsule(p, j[1], j[2], r * 0.98, r * 0.88), 0.005)
        finger = melt(finger, capsule(p, j[2], j[3] - [0, 0, r * 0.8], r * 0.90, r * 0.72), 0.004)
        for joint, wide in ((j[1], 1.04), (j[2], 0.95)):  # bones show where it bends
            finger = melt(finger, capsule(p, joint - [0, 0, 0.001], joint + [0.0012, 0, 0.001], r * wide, r * wide), 0.006)
        knuckle = capsule(p, j[0] + [0.010, 0, -0.004], j[0] + [0.0105, 0, -0.002], r * 0.62, r * 0.6)
        hand = melt(hand, melt(finger, knuckle, 0.012), 0.0055)
    return hand


def skin(step=0.0034, triangles=2100):
    """The field as a mesh, with as few triangles as it bears."""
    low, high = np.array([-0.060, -0.060, -0.045]), np.array([0.042, 0.098, 0.205])
    axes = [np.arange(a, b, step) for a, b in zip(low, high)]
    grid = np.stack(np.meshgrid(*axes, indexing='ij'), -1)
    points, quads = surface_nets(flesh(grid.reshape(-1, 3)).reshape(grid.shape[:3]), low, step)
    mesh = bpy.data.meshes.new('hand')
    mesh.from_pydata(points.tolist(), [], quads.tolist())
    thing = bpy.data.objects.new('hand', mesh)
    bpy.context.collection.objects.link(thing)
    thing.modifiers.new('fewer', 'DECIMATE').ratio = triangles / (2 * len(quads))
    made = thing.evaluated_get(bpy.context.evaluated_depsgraph_get()).to_mesh()
    return Piece([v.co[:] for v in made.vertices], [list(f.vertices) for f in made.polygons], None, 180)


def finger_shares(p):
    """Which bones carry a place of the hand."""
    bones, ends = ['arm3'], [((0, 0, -0.04), (0, 0, 0.072), 0.030)]
    for name in (*FINGERS, 'thumb'):
        j = joints(name)
        for i in range(3):
            bones.append(f'{name}{i + 1}')
            ends.append((j[i] + (j[i + 1] - j[i]) * (0.12 if i == 0 else 0), j[i + 1], 0.010))
    far = np.array([capsule(p, a, b, r, r) for a, b, r in ends]).T
    share = np.exp(-(far - far.min(1, keepdims=True)) / 0.0028)
    share /= share.sum(1, keepdims=True)
    return {b: share[:, i] for i, b in enumerate(bones)}


SKIN = rgb('b37d5e')
GLOVE, PALM = rgb('33231a'), rgb('54392a')

# The grain's picture: canvas above, rolled off the sleeve from its upper seam; leather and skin below, seen from the back of the hand.
SLEEVE, HAND, PIXELS = (-0.63, -0.01), (-0.05, 0.22), 512


def in_grain(p):
    """Where places on the arms find their grain."""
    q = p * np.where(p[:, :1] < 0, [-1, 1, 1], 1) - (SHOULDER + [0, 0, ELBOW + WRIST])
    round_ = np.abs(np.arctan2(q[:, 0], q[:, 1])) / math.pi
    cloth = np.stack([(q[:, 2] - SLEEVE[0]) / (SLEEVE[1] - SLEEVE[0]), 0.02 + 0.46 * round_], 1)
    leather = np.stack([(q[:, 2] - HAND[0]) / (HAND[1] - HAND[0]), 0.75 + q[:, 1] / 0.24 * 0.46], 1)
    return np.clip(np.where((q[:, 2] < -0.0240)[:, None], cloth, leather), 0.002, 0.998)


def weave():
    """Waxed canvas with creases and a double seam; leather with pores and three stitched ribs, creased skin on the fingers."""
    y, x = np.mgrid[0:PIXELS, 0:PIXELS].astype(float)
    out = np.full((PIXELS, PIXELS), 0.5)
    half = PIXELS // 2
    z, a = SLEEVE[0] + (SLEEVE[1] - SLEEVE[0]) * x[:half] / PIXELS, (y[:half] / PIXELS - 0.02) / 0.46
    light = 1 + 0.055 * np.sin((x[:half] + y[:half]) * 2.1) + 0.05 * grain(x[:half] * 0.9 + 31 * np.floor(y[:half] / 2), 3) + 0.07 * grain(z * 34 + 2 * grain(a * 5, 2), 5)
    for middle, slant, wide in ((-0.075, 0.035, 0.007), (-0.115, -0.030, 0.009), (-0.160, 0.040, 0.008), (-0.215, -0.045, 0.011), (-0.265, 0.05, 0.010), (-0.300, -0.04, 0.012), (-0.345, 0.03, 0.012)):
        d = (z - middle - slant * (a - 0.5) - 0.006 * grain(a * 6, middle * 99)) / wide
        light += (0.12 * np.exp(-((d - 1.1) ** 2)) - 0.24 * np.exp(-(d**2))) * (0.35 + 0.65 * sm(-0.5, 0.6, grain(a * 3 + 2, middle * 57)))
    seam = np.abs(a - 0.36)
    light -= 0.30 * np.exp(-((seam / 0.006) ** 2))
    light += 0.42 * (np.abs(seam - 0.030) < 0.008) * (np.sin(x[:half] * 0.9) > -0.2)
    out[:half] *= light
    z, w = HAND[0] + (HAND[1] - HAND[0]) * x[half:] / PIXELS, (y[half:] / PIXELS - 0.75) / 0.46 * 0.24
    pores = grain(x[half:] * 0.22 + 1.5 * grain(y[half:] * 0.13, 4), 6) * grain(y[half:] * 0.25 + 1.5 * grain(x[half:] * 0.11, 7), 9)
    light = 1 + 0.13 * pores * (1 - 0.75 * sm(0.10, 0.125, z)) + 0.05 * grain(z * 60 + grain(w * 70, 1), 8)
    back = (z > 0.012) & (z < 0.082)
    for rib in (0.021, 0.000, -0.021):
        d = np.abs(w - rib * (0.75 + 4 * np.clip(z, 0, 0.09)))
        light += back * (0.34 * np.exp(-((d / 0.0011) ** 2)) * (np.sin(x[half:] * 1.05) > -0.1) - 0.28 * np.exp(-(((d - 0.0030) / 0.0012) ** 2)))
    for crease in (0.1285, 0.1325, 0.1370, 0.1640, 0.1675):  # where fingers bend
        light -= 0.11 * np.exp(-(((z - crease - 0.0015 * np.sin(w * 210)) / 0.0008) ** 2))
    out[half:] *= light
    return encode(np.repeat(out[..., None], 3, 2), 80)


def glove(p, n, marks, flow=None):
    """Leather up to the middle joints, then skin; red on the knuckles, the palm worn lighter."""
    bare = np.full(len(p), -1.0)
    for name in (*FINGERS, 'thumb'):
        j = joints(name)
        cut = j[1] + (j[2] - j[1]) * (0.05 if name != 'thumb' else 0.35)
        way = (j[2] - j[1]) / np.linalg.norm(j[2] - j[1])
        near = capsule(p, j[0], j[3], *((0.024, 0.021) if name == 'thumb' else (0.016, 0.014))) < 0
        bare = np.maximum(bare, np.where(near, (p - cut) @ way, -1))
    inside = np.clip(-n[:, 0] * 1.6 - 0.2, 0, 1)[:, None]
    leather = GLOVE + (PALM - GLOVE) * inside * 0.8
    leather = leather * (1 + 0.08 * noise(p, 60) + 0.08 * n[:, 1])[:, None]
    flesh_ = SKIN * (1 + 0.05 * noise(p, 70))[:, None] * np.array([1, 0.97, 0.95])
    c = np.where((bare > 0)[:, None], flesh_, leather)
    return np.hstack([c, np.where(bare > 0, 0.82, 0.78)[:, None]])


def build():
    s = Thing('arms', reach=0.05)
    for side, m in (('.R', 1), ('.L', -1)):
        flip = np.array([m, 1, 1])
        wrist = (SHOULDER + [0, 0, ELBOW + WRIST]) * flip
        s.node('arm1' + side, SHOULDER * flip)
        s.node('arm2' + side, (SHOULDER + [0, 0, ELBOW]) * flip, 'arm1' + side)
        s.node('arm3' + side, wrist, 'arm2' + side)
        for name in (*FINGERS, 'thumb'):
            j = joints(name)
            for i in range(3):
                s.node(f'{name}{i + 1}{side}', wrist + j[i] * SIZE * flip, f'{name}{i}{side}' if i else 'arm3' + side)

    def place(piece, paint, share, shadow=1.0, size=1.0):
        """On both arms: made for the right wrist as the origin."""
        for side, m in (('.R', 1), ('.L', -1)):
            flip = np.array([m, 1, 1])
            wrist = (SHOULDER + [0, 0, ELBOW + WRIST]) * flip
            own = piece if m > 0 else piece.mirrored()
            s.add(
                own.moved(wrist, scale=size),
                lambda p, n, k, flow=None, w=wrist, f=flip: paint((p - w) * f / size, n * f, k, flow),
                lambda p, w=wrist, f=flip, d=side: {b + d: x for b, x in share((p - w) * f / size).items()},
                shadow,
            )

    s.grain = weave(), in_grain
    on = lambda bone: lambda p: {bone: np.ones(len(p))}
    place(skin(), glove, finger_shares, size=SIZE)
    # Seams where the leather ends, a strap round the wrist.
    for name in (*FINGERS, 'thumb'):
        j = joints(name)
        r = 0.0154 if name == 'thumb' else FINGERS[name][2] * 1.05
        way = (j[2] - j[1]) / np.linalg.norm(j[2] - j[1])
        at = j[1] + (j[2] - j[1]) * (0.05 if name != 'thumb' else 0.35)
        ring = turned([(-0.0028, r), (-0.0018, r + 0.0011), (0.0018, r + 0.0011), (0.0026, r - 0.0003)], 0.0004, sides=12)
        a = np.cross([0, 1, 0], way)
        a /= np.linalg.norm(a)
        place(ring.moved(at, np.stack([a, np.cross(way, a), way], 1)), plain('6b4630', 0.2), on(name + '2'), size=SIZE)
        # Nails, on the back of each tip.
        way = (j[3] - j[2]) / np.linalg.norm(j[3] - j[2])
        out = np.array([1.0, 0, 0]) if name != 'thumb' else np.array([0.55, 0.83, -0.2])
        out = out - way * (out @ way)
        out /= np.linalg.norm(out)
        r = 0.0100 if name == 'thumb' else FINGERS[name][2] * 0.80
        nail = ball((0, 0, 0), 1.0, 8, 4, (r * 0.78, r * 0.40, r * 1.05))
        place(nail.moved(j[3] - way * r * 1.40 + out * r * 0.66, np.stack([np.cross(out, way), out, way], 1)), plain('cf9c80', 0.22), on(name + '3'), size=SIZE)
    strap = tube([oval((z, h + 0.0295), (z, -h - 0.0285), 0.0232 + h, 2.3, 18) for z, h in ((-0.006, 0), (-0.005, 0.0018), (0.011, 0.0018), (0.012, 0))], crease=50)
    place(strap, plain('241710', 0.15), on('arm3'), size=SIZE)
    place(box((0.0235, -0.008, -0.006), (0.0285, 0.010, 0.012), 0.0012), plain('c9963c', 0.6), on('arm3'), size=SIZE)

    # The sleeve: a jacket with folds, its cuff turned up.
    def sleeve_shares(p):
        t = sm(-WRIST - 0.07, -WRIST + 0.07, p[:, 2])
        return {'arm1': 1 - t, 'arm2': t}

    def cloth(p, n, k, flow=None):
        c = rgb('505238') * (1 + 0.07 * noise(p, 26) + 0.10 * n[:, 1])[:, None]
        return np.hstack([c, np.full((len(p), 1), 0.97)])

    rings = []
    for z in np.concatenate([np.linspace(-ELBOW - WRIST, -WRIST - 0.09, 5), np.linspace(-WRIST - 0.06, -0.040, 17)]):
        r = np.interp(z, [-0.62, -0.36, -0.27, -0.15, -0.04], [0.070, 0.062, 0.060, 0.054, 0.0455])
        a = 2 * math.pi * (np.arange(20) + 0.5) / 20
        fold = 1 + 0.030 * np.sin(z * 62 + 1.6 * np.sin(a + 1) + 0.7 * np.sin(2 * a)) + 0.015 * np.sin(z * 110 + 2 * a)
        rings.append(np.stack([np.cos(a) * r * 0.94 * fold, np.sin(a) * r * fold, np.full(20, z)], 1))
    place(tube(rings, open_ends=True, crease=80), cloth, sleeve_shares)
    cuff = lathe(
        [(-0.052, 0.0440), (-0.052, 0.0485, 1), (-0.0505, 0.0500), (-0.026, 0.0490, 1), (-0.0245, 0.0475), (-0.0245, 0.0410), (-0.050, 0.0390)],
        20,
        open_ends=True,
        crease=50,
    )
    place(cuff, plain('5d4130', 0.0, 0.15), on('arm2'))
    place(lathe([(-0.046, 0.0497), (-0.0455, 0.0506), (-0.0425, 0.0505), (-0.042, 0.0496)], 20, open_ends=True), plain('c77a3a', 0.03), on('arm2'))
    def shirt_shares(p):
        t = sm(-0.050, -0.010, p[:, 2]) * 0.7  # its end goes along with a bent wrist
        return {'arm2': 1 - t, 'arm3': t}

    # A shirt below it.
    place(lathe([(-0.050, 0.0375), (-0.023, 0.0362), (-0.0215, 0.0347), (-0.0215, 0.0300)], 18, open_ends=True, crease=60), plain('94402f', 0.03, 0.2), shirt_shares)

    def grip(**curls):
        """Turns of finger bones in degrees: three joints, then how the finger goes sideways. A name with _l is for the left hand alone."""

        def pose(t):
            out = {}
            for side, m in (('.R', 1), ('.L', -1)):
                for name in (*FINGERS, 'thumb'):
                    a, b, c, *aside = curls.get(name + '_l', curls[name]) if m < 0 else curls[name]
                    if name == 'thumb':
                        first = rotation('z', m * aside[0]) @ rotation('x', aside[1])
                        out[f'thumb1{side}'] = (None, first @ rotation('y', -m * a))
                        out[f'thumb2{side}'], out[f'thumb3{side}'] = (None, rotation('x', b)), (None, rotation('x', c))
                        continue
                    out[f'{name}1{side}'] = (None, rotation('x', -(aside or [0])[0]) @ rotation('y', -m * a))
                    out[f'{name}2{side}'], out[f'{name}3{side}'] = (None, rotation('y', -m * b)), (None, rotation('y', -m * c))
            return out

        return pose

    closed = dict(middle=(62, 58, 30), ring=(66, 60, 30), little=(68, 58, 30))
    cradle = dict(index_l=(42, 48, 34), middle_l=(44, 50, 36), ring_l=(48, 50, 34), little_l=(52, 46, 30), thumb_l=(16, 12, 10, 0, 0))
    s.clip('grip', 0.1, grip(index=(15, 30, 22, -13), thumb=(40, 16, 16, 0, 8), **closed, **cradle))
    hooked = dict(index=(24, 76, 38, -3), middle=(26, 78, 40), ring=(30, 78, 40), little=(66, 74, 40), thumb=(34, 30, 34, 8, 10))
    s.clip('draw', 0.1, grip(**hooked, **cradle | dict(index_l=(52, 62, 36), middle_l=(56, 62, 38), ring_l=(60, 62, 38), little_l=(64, 60, 36), thumb_l=(30, 22, 24, 0, 0))))
    s.clip('open', 0.1, grip(index=(14, 16, 10), middle=(18, 18, 12), ring=(22, 20, 12), little=(26, 20, 12), thumb=(8, 6, 6, 0, 0)))
    return s


if __name__ == '__main__':
    build().save('weapons/arms')
