#!/usr/bin/env python3
"""Draws the wood, the paper and the broken glass of the interface: content/sprites/surfaces.svg. Run it from anywhere; the same seed gives the same wood."""
import math
import pathlib
import random

OUT = pathlib.Path(__file__).resolve().parents[2] / "content/sprites/surfaces.svg"
dice = random.Random(11)


def n(value):
    return f"{value:.1f}".rstrip("0").rstrip(".")


def grain(width, top, bottom, lines, knots=()):
    """Long lines along a board, pushed aside by its knots."""
    made = []
    for i in range(lines):
        y = top + (bottom - top) * (i + dice.random() * .7) / lines
        phase, sway = dice.random() * 6.3, 1 + dice.random() * 1.6
        points = []
        for step in range(0, 33):
            x = width * step / 32
            at = y + math.sin(x / width * 7 + phase) * sway
            for kx, ky, r in knots:
                pull = math.exp(-((x - kx) / (r * 2.4)) ** 2) * r * 1.3
                away = at - ky
                at += math.copysign(pull * math.exp(-abs(away) / (r * 1.6)), away or 1)
            points.append((x, at))
        d = f"M{n(points[0][0])} {n(points[0][1])}" + "".join(f" L{n(x)} {n(v)}" for x, v in points[1:])
        light = dice.random() < .35
        made.append(f'<path d="{d}" stroke="{"#E7B07A" if light else "#3A1C0A"}" stroke-opacity="{n(.1 + dice.random() * .2)}" stroke-width="{n(.7 + dice.random() * 1.6)}"/>')
    for kx, ky, r in knots:
        made.append(f'<ellipse cx="{n(kx)}" cy="{n(ky)}" rx="{n(r * 1.5)}" ry="{n(r * .8)}" fill="#4A2410" fill-opacity=".45" stroke="#2B160A" stroke-opacity=".35" stroke-width="1.2"/>')
        made.append(f'<ellipse cx="{n(kx)}" cy="{n(ky)}" rx="{n(r * .7)}" ry="{n(r * .35)}" fill="#2B160A" fill-opacity=".5"/>')
    return f'<g fill="none" stroke-linecap="round">{"".join(made)}</g>'


def board(name, height, pad, slices, under, boards):
    """A full-width plank of several boards. Its ends keep their shape, the middle stretches in wide windows."""
    body = []
    for top, bottom in boards:
        knots = [(dice.uniform(60, 290), dice.uniform(top + 10, bottom - 10), dice.uniform(3.5, 6)), (dice.uniform(350, 580), dice.uniform(top + 10, bottom - 10), dice.uniform(3.5, 6))]
        body.append(grain(640, top + 3, bottom - 3, int((bottom - top) / 4.2), knots))
    seams = "".join(f'<path d="M0 {n(b)} H640" stroke="#2B160A" stroke-opacity=".55" stroke-width="2.5"/><path d="M0 {n(b + 2.4)} H640" stroke="#F0BE86" stroke-opacity=".3" stroke-width="1.6"/>' for _, b in boards[:-1])
    return f'<symbol id="{name}" viewBox="0 0 640 {height}" data-slice="{slices}" data-pad="{pad}" data-finish="drop">{under}{"".join(body)}{seams}</symbol>'


def paper():
    """Fibres, specks and a few old stains, to be laid over cream."""
    made = ['<radialGradient id="stain"><stop offset=".55" stop-color="#B07A3C" stop-opacity="0"/><stop offset=".85" stop-color="#B07A3C" stop-opacity=".13"/><stop offset="1" stop-color="#B07A3C" stop-opacity="0"/></radialGradient>',
            '<radialGradient id="edge" cx=".5" cy=".5" r=".72"><stop offset=".62" stop-color="#B5803F" stop-opacity="0"/><stop offset="1" stop-color="#B5803F" stop-opacity=".34"/></radialGradient>',
            '<clipPath id="sheet"><rect width="256" height="320" rx="9"/></clipPath><g clip-path="url(#sheet)"><rect width="256" height="320" fill="url(#edge)"/>']
    for _ in range(5):
        r = dice.uniform(22, 60)
        made.append(f'<ellipse cx="{n(dice.uniform(0, 256))}" cy="{n(dice.uniform(0, 320))}" rx="{n(r)}" ry="{n(r * dice.uniform(.7, 1))}" fill="url(#stain)"/>')
    for _ in range(260):
        x, y, a, size = dice.uniform(0, 256), dice.uniform(0, 320), dice.uniform(-.5, .5), dice.uniform(3, 13)
        dx, dy = math.cos(a) * size, math.sin(a) * size
        color = "#FFFFFF" if dice.random() < .5 else "#A8743A"
        made.append(f'<path d="M{n(x)} {n(y)} q{n(dx / 2)} {n(dy / 2 + dice.uniform(-1.5, 1.5))} {n(dx)} {n(dy)}" stroke="{color}" stroke-opacity="{n(dice.uniform(.08, .3))}" stroke-width=".7" fill="none"/>')
    for _ in range(90):
        made.append(f'<circle cx="{n(dice.uniform(0, 256))}" cy="{n(dice.uniform(0, 320))}" r="{n(dice.uniform(.3, .8))}" fill="#8A5A28" fill-opacity="{n(dice.uniform(.1, .35))}"/>')
    return f'<symbol id="paper" viewBox="0 0 256 320" data-finish="soft">{"".join(made)}</g></symbol>'


def cracks():
    """Glass struck in the middle: rays to its edges, webs between them, slivers where it was hit."""
    width, height, x, y, count = 320, 568, 168, 250, 13
    line = lambda points: "M" + "L".join(f"{px:.0f} {py:.0f}" for px, py in points)
    rays = []
    for i in range(count):
        angle, far = math.tau * (i + dice.uniform(-.3, .3)) / count, 4
        ray = [(x + far * math.cos(angle), y + far * math.sin(angle))]
        while -10 < ray[-1][0] < width + 10 and -10 < ray[-1][1] < height + 10:
            far += dice.uniform(22, 46) * (1 + far / 260)
            angle += dice.uniform(-.13, .13)
            ray.append((x + far * math.cos(angle), y + far * math.sin(angle)))
        rays.append(ray)
    fine, slivers = [], []
    for i, ray in enumerate(rays):
        other = rays[(i + 1) % count]
        for k, chance in enumerate((.95, .8, .55, .35), 1):
            if k < min(len(ray), len(other)) and dice.random() < chance:
                middle = [(a + b) / 2 + dice.uniform(-4, 4) for a, b in zip(ray[k], other[k])]
                fine.append(line([ray[k], middle, other[k]]))
        if i % 2:
            slivers.append(line([ray[0], ray[1], other[1]]) + "Z")
        px, py = ray[len(ray) // 2]
        angle, size = math.atan2(py - y, px - x) + dice.choice((-1, 1)) * dice.uniform(.4, .7), dice.uniform(25, 60)
        fine.append(line([(px, py), (px + size * math.cos(angle), py + size * math.sin(angle))]))
    thick, thin = "".join(map(line, rays)), "".join(fine)
    return (f'<symbol id="cracks" viewBox="0 0 {width} {height}"><g fill="none" stroke-linejoin="round"><path d="{thick}{thin}" stroke="#0B1014" stroke-opacity=".55" stroke-width="3" transform="translate(1.2 1.6)"/>'
            f'<path d="{thick}" stroke="#F4FBFF" stroke-opacity=".95" stroke-width="1.6"/><path d="{thin}" stroke="#E6F4FF" stroke-opacity=".75"/></g><path d="{"".join(slivers)}" fill="#FFF" fill-opacity=".28"/></symbol>')


top = '<rect width="640" height="110" fill="@ink"/><rect width="640" height="105" fill="url(#oak)"/>'
top_edge = '<rect y="84" width="640" height="4" fill="#000" fill-opacity=".28"/><rect y="88" width="640" height="4" fill="@gold"/><rect y="88" width="640" height="1.4" fill="#FFF3B0"/><rect y="92" width="640" height="13" fill="#43220E"/>'
low = '<rect width="640" height="150" fill="@ink"/><rect y="5" width="640" height="150" fill="url(#oak)"/>'
low_edge = '<rect y="5" width="640" height="8" fill="#43220E"/><rect y="13" width="640" height="4" fill="@gold"/><rect y="13" width="640" height="1.4" fill="#FFF3B0"/><rect y="17" width="640" height="5" fill="#000" fill-opacity=".28"/>'

plank = board("plank", 110, 14, "300 30 300 40", top, [(0, 44), (44, 86)]).replace("</symbol>", top_edge + "</symbol>")
shelf = board("shelf", 150, 14, "300 60 300 40", low, [(20, 84), (84, 150)]).replace("</symbol>", low_edge + "</symbol>")

OUT.write_text(f"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 320">
<!-- Made by art/ui/surfaces.py. -->
<defs><linearGradient id="oak" x2="0" y2="1"><stop stop-color="#B97A42"/><stop offset=".3" stop-color="#98592B"/><stop offset="1" stop-color="#6E3C1A"/></linearGradient></defs>
{plank}
{shelf}
{paper()}
{cracks()}
</svg>
""")
print(OUT, OUT.stat().st_size // 1024, "KB")
