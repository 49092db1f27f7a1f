"""How an animal on four legs gallops: the ground carries it only while feet press on it; in between it flies, and falls."""
from shape import *

# 'down': when each foot lands, in shares of a stride, the hind ones first. Of fore and hind legs: 'sweep', how long their way on the ground
# is, in lengths of its legs, 'fold', how far they bend on their way forward, and 'lift', how high. 'tiptoe': how steep a foot leaves the ground,
# 'flop': how much it hangs in the air, 'pull': how far it swings past both ends of its way, 'ahead': how far that lies ahead of the joint,
# 'rump': how much higher the hips are than at rest.
GAITS = dict(
    # gathers its legs under it once in a stride
    hoofed=dict(down=(0, 0.15, 0.38, 0.54), sweep=(1.0, 1.0), fold=(100, 62), tiptoe=42, steep=0.7, flop=40, lift=(0.28, 0.24), pull=0.2, ahead=(-0.04, 0.05)),
    # also flies stretched out
    leaping=dict(down=(0, 0.08, 0.45, 0.56), sweep=(1.12, 1.12), fold=(95, 70), tiptoe=50, steep=0.4, flop=40, lift=(0.34, 0.32), pull=0.25, ahead=(-0.04, 0.05)),
    # both hind feet at once; it flies with them stretched out far behind
    bounding=dict(down=(0, 0.02, 0.47, 0.57), sweep=(1.1, 2.0), fold=(95, 20), tiptoe=60, steep=0.35, flop=0, lift=(0.28, 0.15), pull=0.3, ahead=(-0.04, -0.4), rump=0.25),
    # long on the ground, low over it
    heavy=dict(down=(0, 0.14, 0.36, 0.52), sweep=(1.05, 1.05), fold=(80, 50), tiptoe=36, steep=0.5, flop=30, lift=(0.26, 0.20), pull=0.2, ahead=(-0.04, 0.05)),
)


def around(v, degrees):
    a = math.radians(degrees)
    return np.array([v[0] * math.cos(a) - v[1] * math.sin(a), v[0] * math.sin(a) + v[1] * math.cos(a)])


def carried(down, stands, seconds):
    """How high one end of the trunk is over a stride, when only its own feet hold it up against its weight."""
    t = np.arange(120) / 120
    push = sum(np.where((t - d) % 1 < stands, np.sin(math.pi * ((t - d) % 1) / stands), 0) for d in down)
    wave = np.fft.rfft(push / push.mean() - 1)
    turns = 2 * math.pi * np.arange(len(wave))
    wave[1:] /= -turns[1:] ** 2
    wave[0] = 0
    high = np.fft.irfft(wave) * 9.81 * seconds**2
    return lambda at: float(np.interp(at % 1, np.append(t, 1), np.append(high, high[0])))


class Gallop:
    def __init__(g, s, seconds, speed, gait, flex, spring=0.7, crouch=0.05):
        g.s, g.flex, g.seconds = s, flex, seconds
        how = GAITS[gait]
        g.down = dict(zip((('hind', '.L'), ('hind', '.R'), ('fore', '.R'), ('fore', '.L')), how['down']))
        g.sweep, g.how = {leg: share * s.leg for leg, share in zip(('fore', 'hind'), how['sweep'])}, how
        g.speed = speed
        g.stands = {leg: way / (g.speed * seconds) for leg, way in g.sweep.items()}
        ends = {leg: carried([d for (l, _), d in g.down.items() if l == leg], g.stands[leg], seconds) for leg in ('hind', 'fore')}
        g.high = lambda leg, t: getattr(s, leg)[0][1] + (how.get('rump', 0) * (leg == 'hind') - crouch) * s.leg + spring * ends[leg](t)

    def trunk(g, t, p):
        """The back bends and stretches; hips and shoulders are as high as their feet throw them."""
        bend = math.cos(2 * math.pi * (t + 0.05))  # gathered at 1, stretched out below 0, where a back bends less
        bend *= 1 if bend > 0 else 0.45
        p['hips'] = turn(pitch=0.8 * g.flex * bend)
        p['chest'] = turn(pitch=-g.flex * 0.55 * bend)
        long, tilt, up = g.s.fore[0][0] - g.s.hind[0][0], 0, 0
        for _ in range(3):
            p['body'], p['move'] = turn(pitch=tilt), np.array([0, 0, up])
            at = g.s.fk(p)[1]
            fore, hind = g.high('fore', t) - at['fore1.L'][2], g.high('hind', t) - at['hind1.L'][2]
            tilt += math.degrees(math.atan2(fore - hind, long))
            up += (fore + hind) / 2
        return tilt - g.flex * 0.55 * bend

    def stance(g, leg, k):
        """Heel and turn of the foot, from where it comes down (0) to where it leaves the ground on its toes (1); its tip stays in place."""
        J = getattr(g.s, leg)
        toe = -g.how['tiptoe'] * float(sm(0.4, 1, k))
        tip = J[4][:2] + [g.sweep[leg] * (0.5 - k), 0.8 * J[4][3] * math.sin(math.radians(-toe))]
        return tip - around(J[4][:2] - J[3][:2], toe), toe

    def swing(g, leg, k):
        """It leaves the ground and meets it at the ground's own speed, or it would slide; between that it comes forward folded."""
        (off, tiptoe), (on, _) = g.stance(leg, 1), g.stance(leg, 0)
        over, ground = g.how['pull'] * g.sweep[leg], g.sweep[leg] * (1 - g.stands[leg]) / g.stands[leg]
        past = lambda k: np.array([over * (1 - math.exp(-ground * k / over)), 0])
        heel = off - past(k) + (on + past(1 - k) - off + past(k)) * k * k * (3 - 2 * k)
        heel[1] += g.how['lift'][leg == 'hind'] * g.s.leg * math.sin(math.pi * k**0.9) ** g.how['steep']
        return heel, tiptoe * (1 - float(sm(0, 0.65, k))) - g.how['flop'] * math.sin(math.pi * min(1, k / 0.85) ** 0.7) ** 1.5

    def legs(g, t, p):
        s, place = g.s, g.s.fk(p)[1]
        for (leg, sd), down in g.down.items():
            hind, J, k = leg == 'hind', getattr(s, leg), (t - down) % 1
            fold = 0
            stands = g.stands[leg]
            if k < stands:
                heel, toe = g.stance(leg, k / stands)
            else:
                k = (k - stands) / (1 - stands)
                heel, toe = g.swing(leg, k)
                fold = g.how['fold'][hind] * math.sin(math.pi * min(1, k / 0.82) ** 0.85) ** 1.3
            hip = np.array([-place[f'{leg}1{sd}'][1], place[f'{leg}1{sd}'][2]])
            heel[0] += hip[0] - J[0][0] + (J[0][0] - J[4][0]) * 0.5 + g.how['ahead'][leg == 'hind'] * s.leg
            cannon = J[3][:2] - J[2][:2]
            low = math.degrees(math.atan2(heel[0] - hip[0], s.leg)) * (0.9 if hind else 0.8) - fold
            # A leg that is too short stretches: its lower bone turns towards the hip.
            straight = math.degrees(math.atan2(*(heel - hip)[::-1]) - math.atan2(*cannon[::-1]))
            room = 0.985 * sum(np.linalg.norm(J[i + 1][:2] - J[i][:2]) for i in (0, 1))
            short = lambda share: np.linalg.norm(heel - around(cannon, low + (straight - low) * share) - hip) > room
            if short(0):
                a, b = 0, 1
                for _ in range(12):
                    a, b = ((a + b) / 2, b) if short((a + b) / 2) else (a, (a + b) / 2)
                low += (straight - low) * b
            s.reach(p, [f'{leg}{i}{sd}' for i in (1, 2, 3, 4)], heel, low, toe, 1 if hind else -1)
        return p
