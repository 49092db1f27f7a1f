"""Boards side by side, as floors and walls are laid, and the light of lamps painted on them."""
import numpy as np

from paint import noise, rgb
from solid import *


def boards(at, along, across, width, cuts, dice, kinds=4, edge=0.07):
    """
    A flat face that shows where along x across points. Boards run along, as wide as the next whole share of across, and each may
    end at any cut (shares of along). Their flow is a colour's number, and .5 more at their edges.
    """
    at, along, across = (np.array(v, float) for v in (at, along, across))
    count = max(1, round(np.linalg.norm(across) / width))
    columns = (0, edge, 1 - edge, 1) if edge else (0, 1)
    points, faces, flow = [], [], []
    for i in range(count):
        kind = dice.integers(kinds)
        for low, high in zip(cuts, cuts[1:]):
            if dice.random() < 0.3:
                kind = dice.integers(kinds)
            first = len(points)
            for share in (low, high):
                points += [at + along * share + across * (i + c) / count for c in columns]
                flow += [kind + (0.5 if edge and c in (0, 1) else 0) for c in columns]
            k = len(columns)
            faces += [[first + c, first + k + c, first + k + c + 1, first + c + 1] for c in range(k - 1)]
    return Piece(points, faces, flow=np.array(flow))


def planked(*colours, seam=0.55, shine=0.0):
    """Colours for boards; their seams are dark near the player and fade with the distance, where they would only flicker."""
    c = np.array([rgb(x) for x in colours])

    def paint(p, n, marks, flow):
        kind = flow.astype(int)
        dark = (flow - kind) * 2 * (1 - seam) * np.clip(1.25 - p[:, 2] / 12, 0.25, 1)
        out = c[kind % len(c)] * ((1 + 0.06 * noise(p, 3.1)) * (1 - dark))[:, None]
        return np.hstack([out, np.full((len(p), 1), 1 - shine)])

    return paint


class Lamps:
    """Places with a strength each, which a room's paints are lit by: pools of warm light, and brown dusk between them."""

    def __init__(self, *lamps, least=0.30, reach=1.7):
        self.lamps, self.least, self.reach = lamps, least, reach

    def on(self, paint):
        def lit(p, n, marks, flow=None):
            c = paint(p, n, marks) if flow is None else paint(p, n, marks, flow)
            light = np.full(len(p), self.least)
            for *place, strength in self.lamps:
                way = np.array(place) - p
                far = np.linalg.norm(way, axis=1)
                facing = np.clip((way * n).sum(1) / np.maximum(far, 0.05), 0, 1)
                light += strength * (0.25 + 0.75 * facing) / (1 + (far / self.reach) ** 2)
            # Colours are squared when they are drawn. What little light reaches is redder.
            light = np.clip(light, 0, 1.25)
            warm = np.stack([light**0.42, light**0.5, light**0.62], 1)
            c[:, :3] *= warm
            return c

        return lit
