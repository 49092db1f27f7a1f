"""Paints: functions of places, normals and bevel marks that give colours. Alpha 1 is dull, less is polished."""
import numpy as np


def rgb(text):
    return np.array([int(text[i : i + 2], 16) / 255 for i in (0, 2, 4)])


def noise(p, scale):
    """Soft clouds of light and dark, between -1 and 1."""
    a, b, c = (p * scale).T
    return (np.sin(a * 1.7 + b * 2.3 + 1) * np.sin(b * 1.1 + c * 2.9 + 4) + np.sin(c * 3.7 + a * 2.1 + 2) * np.sin(b * 4.3 + 0.7)) / 2


def plain(colour, shine=0.0, edge=0.3, mottle=0.05, up=0.10):
    """One colour, alive: lighter above and on its edges."""
    base = rgb(colour)

    def paint(p, n, marks, flow=None):
        c = base * (1 + mottle * noise(p, 45) + up * n[:, 1])[:, None]
        c = c + (1 - c) * (marks == 1)[:, None] * edge
        return np.hstack([c, np.full((len(p), 1), 1 - shine)])

    return paint


def steel(colour='3b424b', shine=0.55, edge=0.34):
    return plain(colour, shine, edge, 0.07, 0.16)


def wood(dark, middle, light, shine=0.22, seed=1):
    """Grain: streaks that follow the lines of a stock, some broad, some fine, fading in and out."""
    d, m, l = rgb(dark), rgb(middle), rgb(light)
    streaks = np.random.default_rng(seed).uniform(0, 1, (2, 64))

    def paint(p, n, marks, flow=None):
        x, y, z = p.T
        line = flow if flow is not None else np.round((y + np.abs(x) * 0.4) * 260).astype(int) % 64
        a, b = streaks[0][line], streaks[1][line]
        t = 0.5 + 0.62 * (a - 0.5) + 0.30 * np.sin(z * (9 + 8 * b) + a * 20) + 0.14 * noise(p, 22)
        t = np.clip(t, 0, 1)
        c = np.where((t < 0.5)[:, None], d + (m - d) * (t * 2)[:, None], m + (l - m) * (t * 2 - 1)[:, None])
        c = c * (1 + 0.10 * n[:, 1])[:, None]
        c = c + (1 - c) * (marks == 1)[:, None] * 0.18
        return np.hstack([c, np.full((len(p), 1), 1 - shine)])

    return paint


def layers(*colours, shine=0.25):
    """Wood glued from dyed sheets, each four lines of a stock wide."""
    c = np.array([rgb(x) for x in colours])

    def paint(p, n, marks, flow=None):
        line = flow if flow is not None else (p[:, 1] * 300).astype(int)
        out = c[line // 2 % len(c)] * (1 + 0.07 * np.sin(p[:, 2] * 40 + line * 2.4) + 0.10 * n[:, 1])[:, None]
        return np.hstack([out + (1 - out) * (marks == 1)[:, None] * 0.2, np.full((len(p), 1), 1 - shine)])

    return paint


def patches(*colours, size=1.0, shine=0.05):
    """Camouflage: one colour over another in soft-edged islands."""
    c = [rgb(x) for x in colours]

    def paint(p, n, marks, flow=None):
        out = np.tile(c[0], (len(p), 1))
        for i, colour in enumerate(c[1:]):
            m = np.clip((noise(p * [1.3, 1, 0.6] + i * 0.37, 38 / size) - 0.05) * 9, 0, 1)[:, None]
            out = out + (colour - out) * m
        out = out * (1 + 0.10 * n[:, 1])[:, None]
        return np.hstack([out + (1 - out) * (marks == 1)[:, None] * 0.18, np.full((len(p), 1), 1 - shine)])

    return paint


def glass(inner='2a1f5c', rim='5fb4e0', centre=(0, 0), radius=0.02):
    """A coated lens: deep in the middle, bright towards the upper rim."""
    a, b = rgb(inner), rgb(rim)

    def paint(p, n, marks, flow=None):
        dx, dy = (p[:, 0] - centre[0]) / radius, (p[:, 1] - centre[1]) / radius
        t = np.clip(0.5 + 0.55 * dy - 0.25 * dx, 0, 1) ** 1.5
        c = a + (b - a) * t[:, None]
        return np.hstack([c, np.full((len(p), 1), 0.05)])

    return paint
