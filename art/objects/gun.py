"""Parts that guns are put together from. The bore lies at y .052; the right hand holds the wrist of the stock, just behind the origin."""
from model import *
from paint import *
from solid import *

BORE = 0.052
HOLE = plain('0c0b0d')


def without(piece, test):
    """The piece without the faces whose middle is in a place."""
    keep = [i for i, f in enumerate(piece.faces) if not test(*piece.points[f].mean(0))]
    return Piece(piece.points, [piece.faces[i] for i in keep], [piece.marks[i] for i in keep], piece.crease)


def hand(g, name, palm, pitch=0, yaw=0, roll=0, parent='root', left=False):
    """Marks where a wrist goes, given the place that the palm touches. Unturned, the hand points ahead with its thumb up."""
    turn = rotation('y', yaw) @ rotation('x', pitch) @ rotation('z', roll)
    g.node(name, np.array(palm) - turn @ [0.0235 if left else -0.0235, 0, 0.072], parent, turn)


# ---- barrels


def barrel(g, start, end, thick, thin, paint, crown, at=BORE, x=0.0, sides=18, node='root', flutes=0):
    """Thick over the chamber, then slim; the muzzle is open."""
    way = [(start, thick), (start + 0.05, thick), (start + 0.11, thick * 0.5 + thin * 0.5), (end, thin)]
    g.add(turned(way, 0.001, sides=sides, at=(x, at), open_ends=True, crease=30 if sides < 12 else 42), paint, node)
    g.add(lathe([(end, thin), (end + 0.0015, thin - 0.0015, 1), (end + 0.0016, thin * 0.62), (end - 0.012, thin * 0.55)], sides, (x, at), open_ends=True), crown, node)
    g.add(lathe([(end - 0.012, thin * 0.55), (end - 0.0119, 0.0001)], 12, (x, at), open_ends=True), HOLE, node, 0)
    for i in range(flutes):
        a = 2 * math.pi * (i + 0.5) / flutes
        r0, r1 = thick * 0.5 + thin * 0.5, thin
        out = np.array([math.cos(a), math.sin(a)])
        path = [(x + out[0] * r, at + out[1] * r, z) for z, r in ((start + 0.13, r0 * 0.97), (end - 0.05, r1 * 0.985))]
        g.add(bar(path, 0.0021, 6, 1), HOLE, node, 0.4)


def band(g, z, radius, width, paint, at=BORE, x=0.0, node='root', sides=18):
    g.add(turned([(z - width / 2, radius), (z + width / 2, radius)], 0.0009, sides=sides, at=(x, at)), paint, node)


def brake(g, z, radius, long, paint, slots=3, at=BORE):
    """A muzzle brake: a fat sleeve with slots on both sides. Gives the new muzzle."""
    g.add(
        turned(
            [
                (z - 0.004, radius * 0.8),
                (z + 0.004, radius),
                (z + long - 0.003, radius),
                (z + long, radius * 0.8),
                (z + long, radius * 0.45),
                (z + long - 0.012, radius * 0.4),
            ],
            0.001,
            sides=18,
            at=(0, at),
            open_ends=True,
        ),
        paint,
    )
    g.add(lathe([(z + long - 0.012, radius * 0.45), (z + long - 0.0119, 0.0001)], 12, (0, at), open_ends=True), HOLE, shadow=0)
    pitch = (long - 0.014) / slots
    for i in range(slots):
        c = z + 0.008 + pitch * (i + 0.5)
        g.both(box((radius - 0.0035, at - radius * 0.5, c - pitch * 0.28), (radius + 0.0004, at + radius * 0.5, c + pitch * 0.28), 0.0002, 0.0012), HOLE)
    return z + long


def silencer(g, z, radius, long, paint, trim, at=BORE):
    rows = [
        (z - 0.012, radius * 0.62),
        (z + 0.004, radius),
        (z + long - 0.004, radius),
        (z + long, radius * 0.88),
        (z + long, radius * 0.4),
        (z + long - 0.01, radius * 0.35),
    ]
    g.add(turned(rows, 0.0012, sides=20, at=(0, at), open_ends=True), paint)
    g.add(lathe([(z + long - 0.01, radius * 0.4), (z + long - 0.0099, 0.0001)], 12, (0, at), open_ends=True), HOLE, shadow=0)
    for c in (0.16, 0.84):
        band(g, z + long * c, radius + 0.0007, 0.004, trim, at)
    return z + long


def sights(g, back, front, top, paint, bead, node='root', x=0.0):
    """Open sights for those who shoot without glass: a notch and a bead."""
    g.add(box((x - 0.0065, top - 0.002, back - 0.004), (x + 0.0065, top + 0.004, back + 0.004), 0.0008), paint, node)
    g.both(box((x + 0.0018, top + 0.003, back - 0.0012), (x + 0.0065, top + 0.0095, back + 0.0012), 0.0005), paint, node)
    g.add(
        plate(
            round_off([(front - 0.012, top - 0.003), (front + 0.010, top - 0.003), (front + 0.004, top + 0.0075), (front, top + 0.0075)], 0.001),
            x - 0.0013,
            x + 0.0013,
            0.0004,
        ),
        paint,
        node,
    )
    g.add(ball((x, top + 0.0085, front + 0.0005), 0.0026, 10, 6), bead, node)


# ---- glass

# The eyepiece fills the picture while the weapon comes up.
NEAR = 40


def lens(g, z, radius, at, forward, tint, sides=20):
    """A bulging lens that looks along z."""
    s = 1 if forward else -1
    rows = [(z + s * 0.0028 * (1 - k * k), max(radius * k, 0.0001)) for k in (1, 0.8, 0.6, 0.4, 0.2, 0)]
    g.add(lathe(rows if forward else rows[::-1], sides, (0, at), open_ends=True, crease=80), glass(*tint, (0, at), radius), shadow=0.2)


def scope(
    g,
    at,
    back,
    front,
    paint,
    trim,
    mount,
    screws,
    tube_=0.0155,
    bell=0.029,
    eye=0.0225,
    mounts=(-0.01, 0.085),
    base=0.068,
    turret=0.0135,
    tint=('2a1f5c', '5fb4e0'),
    rubber=plain('2c2624', 0.05, 0.16),
    shade=0.0,
):
    """A telescopic sight from its eyepiece to its front lens, with the rings that hold it. Shade lengthens it against the sun."""
    e, b = back, front
    g.add(turned([(e, eye * 0.86), (e, eye), (e + 0.018, eye), (e + 0.020, eye * 0.95)], 0.0009, sides=NEAR, at=(0, at), open_ends=True), paint)
    rows = [
        (e + 0.020, eye * 0.95), (e + 0.042, eye * 0.95), (e + 0.062, tube_),
        (b - 0.085, tube_), (b - 0.048, bell), (b + shade - 0.004, bell), (b + shade, bell * 0.97), (b + shade, bell * 0.88),
    ]  # fmt: skip
    g.add(turned(rows, 0.0009, sides=22, at=(0, at), open_ends=True), paint)
    g.add(lathe([(b + shade, bell * 0.88), (b + shade - 0.003, bell * 0.80)], 22, (0, at), open_ends=True), HOLE)
    g.add(lathe([(e + 0.002, eye * 0.78), (e, eye * 0.86)], NEAR, (0, at), open_ends=True), HOLE)
    lens(g, b + shade - 0.003, bell * 0.81, at, True, tint)
    # None in the eyepiece: it stands right before the player, who looks through it.
    band(g, b - 0.010, bell + 0.0007, 0.004, trim, at)
    band(g, e + 0.010, eye + 0.0007, 0.0035, trim, at, sides=NEAR)
    g.add(
        lathe([(e + 0.024, eye * 0.95), (e + 0.025, eye + 0.0012), (e + 0.038, eye + 0.0012), (e + 0.039, eye * 0.95)], at=(0, at), bumps=30, depth=0.0006, crease=70),
        rubber,
    )
    middle = (mounts[0] + mounts[1]) / 2
    g.add(ball((0, at, middle), tube_ * 1.22, 14, 7, (1, 1, 1.25)), paint)
    knob = turned([(tube_ * 0.8, turret * 0.8), (tube_ + 0.004, turret * 0.8), (tube_ + 0.004, turret), (tube_ + 0.016, turret)], 0.0009, sides=16)
    grip = lathe([(tube_ + 0.006, turret), (tube_ + 0.0065, turret + 0.001), (tube_ + 0.0135, turret + 0.001), (tube_ + 0.014, turret)], bumps=13, depth=0.001)
    cap = turned([(tube_ + 0.0155, turret * 0.55), (tube_ + 0.0168, turret * 0.55)], 0.0005, sides=12)
    for axis in 'yx':
        for piece, coat in ((knob, paint), (grip, paint), (cap, trim)):
            g.add(piece.along(axis).moved((0, at, middle)), coat)
    for z in mounts:
        g.add(turned([(z - 0.0095, tube_ + 0.0034), (z + 0.0095, tube_ + 0.0034)], 0.0012, sides=18, at=(0, at)), mount)
        g.add(box((-0.0095, base - 0.004, z - 0.009), (0.0095, at - tube_, z + 0.009), 0.0014), mount)
        for side in (1, -1):
            g.add(box((side * (tube_ - 0.001), at - 0.0045, z - 0.0078), (side * (tube_ + 0.0078), at + 0.0045, z + 0.0078), 0.001), mount)
            head, slot = screw((side * (tube_ + 0.0076), at, z), side, 0.0034)
            g.add(head, screws), g.add(slot, HOLE)
    g.node('sight', (0, at, back))


# ---- what the hands work


def trigger(g, paint, guard, z=0.0, y=-0.012, long=0.056, deep=0.038, second=False, rise=0.0):
    """A curved trigger in its guard; y is the belly of the stock, which may rise towards the front."""
    for i, c in enumerate((z, z + 0.016) if second else (z,)):
        name = g.node('trigger' + '2' * i, (0, y + 0.004, c))
        blade = [(c, y + 0.006, 0.0036), (c - 0.002, y - 0.008, 0.0034), (c + 0.001, y - 0.018, 0.0030), (c + 0.007, y - 0.027, 0.0022)]
        g.add(bar([(0, b, a) for a, b, _ in blade], [(r, r * 0.8) for *_, r in blade], 8, 3), paint, name)
    f, b = z + long * (0.75 if second else 0.55), z - long * 0.50
    path = [
        (f + 0.008, 0.004 + rise),
        (f + 0.003, -deep * 0.5 + rise * 0.4),
        (f - 0.014, -deep * 0.95),
        (z - 0.006, -deep),
        (b + 0.006, -deep * 0.82),
        (b - 0.004, -deep * 0.35),
        (b - 0.014, 0.006),
    ]
    g.add(bar([(0, y + h, w) for w, h in path], (0.0062, 0.0026), 8, 4, 4), guard)


def swivel(g, z, y, paint):
    """Where a sling is fastened."""
    g.add(ball((0, y, z), 0.0045, 8, 5), paint)
    w = [(-0.009, 0, 0), (-0.009, -0.012, 0), (0, -0.015, 0), (0.009, -0.012, 0), (0.009, 0, 0)]
    g.add(bar([(a, y - 0.004 + b, z) for a, b, _ in w], 0.0018, 6, 3, up=(0, 0, 1)), paint)


# ---- wood


def stock(g, rows, paint, butt, line, sides=26, n=4, node='root'):
    """A stock with its butt plate: rows as in loft, from the butt to the fore end."""
    g.add(loft(rows, sides, n), paint, node)
    first = np.array(rows[0], float)
    back = first[:4] - [0.0025, 0, 0.0025, 0]
    slice_ = lambda shift, grow: oval(back[0:2] - [shift, -grow * 0.7], back[2:4] - [shift, grow * 0.7], first[4] + grow, first[5], sides)
    g.add(tube([slice_(0.0045, 0.0005), slice_(-0.0027, 0.0005)]), line, node)
    g.add(tube([slice_(0.0205, -0.006), slice_(0.0190, -0.0015), slice_(0.0145, 0.0009), slice_(0.0045, 0.0009)], crease=50), butt, node)


def surface(rows, along, angles, slant=0.0):
    """Points and normals on a stock: shares of its rows and degrees from the right, up."""
    r = spline(rows, 16)
    grid = np.zeros((len(along), len(angles), 3))
    c, s = np.cos(np.radians(angles)), np.sin(np.radians(angles))
    for i, share in enumerate(along):
        for j in range(len(angles)):
            t = np.clip(share + slant * (j / max(len(angles) - 1, 1) - 0.5), 0, 1) * (len(r) - 1.001)
            q = r[int(t)] + (r[int(t) + 1] - r[int(t)]) * (t % 1)
            mid, up = (q[0:2] + q[2:4]) / 2, (q[0:2] - q[2:4]) / 2
            x, y = np.sign(c[j]) * np.abs(c[j]) ** (2 / q[5]), np.sign(s[j]) * np.abs(s[j]) ** (2 / q[5])
            grid[i, j] = x * q[4], mid[1] + up[1] * y, mid[0] + up[0] * y
    n = np.cross(np.gradient(grid, axis=1), np.gradient(grid, axis=0))
    return grid, n / np.linalg.norm(n, axis=2, keepdims=True)


def chequered(g, rows, span, around, paint, size=(12, 6), lift=0.0009, slant=0.03, node='root'):
    """Panels of small diamonds on both sides of a stock, where fingers hold it."""
    m, k = size[0] * 2, size[1] * 2
    grid, normal = surface(rows, np.linspace(*span, m + 1), np.linspace(*around, k + 1), slant)
    points, faces = [], []
    for i in range(m + 1):
        for j in range(k + 1):
            edge = i in (0, m) or j in (0, k)
            points.append(grid[i, j] + normal[i, j] * lift * (1.9 if (i + j) % 2 and not edge else 0.55))
    for i in range(m):
        for j in range(k):
            a = i * (k + 1) + j
            b, c, d = a + 1, a + k + 2, a + k + 1
            # Cut each square so that its ridge runs from high to high.
            faces += [[a, b, d], [b, c, d]] if (i + j) % 2 == 0 else [[a, b, c], [a, c, d]]
    g.both(Piece(points, faces, None, 20), paint, node)


def sleeve(g, rows, span, heights, paint, node='root'):
    """Something that lies tightly round a stock, as thick as these heights from its back to its front."""
    places, out = surface(rows, np.linspace(*span, len(heights)), np.linspace(0, 360, 25)[:-1])
    rings = places + out * np.array(heights)[:, None, None]
    made = tube(list(rings), [BEVEL] + [0] * (len(heights) - 3) + [BEVEL], True, 35)
    made.flow = np.tile(np.arange(24), len(heights))
    g.add(made, paint, node)


def wrap(g, rows, span, paint, turns=8, thick=0.0034):
    """Cord or leather wound round a stock."""
    sleeve(g, rows, span, [0] + [thick * 0.5, thick, thick] * turns + [0], paint)


# ---- bodies


def receiver(g, rows, paint, port=None, node='root', sides=28):
    """The body behind the barrel, its edges rounded; port is (z, z, y, y) of an opening on the right."""
    body = loft([(z, high, z, low, half, 4.6) for z, high, low, half in rows], sides, 1, 0.0025, 52)
    body.flow = None
    for i, f in enumerate(body.faces):
        a, b, c = body.points[f[:3]]
        n = np.abs(np.cross(b - a, c - a))
        body.marks[i] = BEVEL if min(n[0], n[1]) > 0.36 * np.linalg.norm(n) else 0
    if port:
        a, b, low, high = port
        half = max(r[3] for r in rows)
        body = without(body, lambda x, y, z: x > half * 0.7 and a < z < b and low < y < high)
        # Dark on all sides: from behind one looks along the gun and into it, and would see the hand below it.
        deep, out = half * 0.3, half * 0.84
        g.add(box((deep, low - 0.004, a - 0.004), (half * 0.55, high + 0.004, b + 0.004), 0), HOLE)
        for z in (a - 0.004, b):
            g.add(box((deep, low - 0.006, z), (out, high - 0.001, z + 0.004), 0), HOLE)
        g.add(box((deep, low - 0.006, a), (out, low - 0.004, b), 0), HOLE)
        g.add(box((deep, high - 0.001, a), (half * 0.7, high + 0.001, b), 0), HOLE)
    g.add(body, paint, node)


def pins(g, half, places, paint):
    """Round heads on both sides of a body."""
    for z, y in places:
        g.add(turned([(-half - 0.0007, 0.0036), (half + 0.0007, 0.0036)], 0.0006, sides=12).along('x').moved((0, y, z)), paint)


def rib(g, start, end, top, paint, bead, node='root', width=0.0042, x=0.0, step=0.05):
    """A flat rail along a shotgun's barrel on little posts, with its bead."""
    g.add(box((x - width, top + 0.0035, start), (x + width, top + 0.0060, end), 0.0006), paint, node)
    for z in np.arange(start + 0.01, end, step):
        g.add(box((x - width * 0.55, top - 0.002, z - 0.005), (x + width * 0.55, top + 0.004, z + 0.005), 0), paint, node)
    g.add(ball((x, top + 0.0085, end - 0.008), 0.0032, 10, 6), bead, node)


def engrave(g, x, start, end, y, high, paint, node='root'):
    """A frame on both sides with a vine in it, whose curls turn up and down."""
    line = lambda path, r: g.both(bar([(x, b, a) for a, b in path], (0.0005, r), 5, 1, up=(1, 0, 0)), paint, node, 0.4)
    w = high / 2
    frame = round_off([(start, y - w), (end, y - w), (end, y + w), (start, y + w)], w * 0.5, 3)
    line([*frame, frame[0]], 0.0007)
    count = max(1, round((end - start - 0.004) / (high * 0.78)))
    step = (end - start - 0.006) / count
    for i in range(count):
        up = 1 if i % 2 else -1
        t = np.linspace(0, 3.3 * math.pi, 20)
        r = step / 2 * np.where(t < math.pi, 1, np.exp(-(t - math.pi) * 0.24))
        line([(start + 0.003 + step * (i + 0.5) - rr * math.cos(a), y + up * rr * math.sin(a) * 0.92) for a, rr in zip(t, r)], 0.0008)


def belt(g, rows, span, paint, shells, heads, count=5, radius=0.0058):
    """A leather cuff round the butt, with loops full of cartridges on its right side."""
    sleeve(g, rows, span, [0, 0.0024, 0.0018, 0.0018, 0.0018, 0.0018, 0.0024, 0], paint)
    margin = (span[1] - span[0]) * 0.17
    places, out = surface(rows, np.linspace(span[0] + margin, span[1] - margin, count), [-20, 0, 28])
    for p, n in zip(places, out):
        up = p[2] - p[0]
        up /= np.linalg.norm(up)
        a = np.cross(up, n[1])
        a /= np.linalg.norm(a)
        turn, at = np.stack([a, np.cross(up, a), up], 1), p[1] + n[1] * (radius + 0.0015)
        g.add(turned([(-0.026, radius * 0.9), (0.012, radius * 0.9), (0.024, radius * 0.55), (0.030, 0.001)], 0.0008, sides=10).moved(at, turn), shells)
        g.add(turned([(-0.028, radius), (-0.024, radius)], 0.0005, sides=10).moved(at, turn), heads)
        g.add(turned([(-0.012, radius * 1.12), (0.004, radius * 1.12)], 0.0006, sides=10).moved(at, turn), paint)
