#!/usr/bin/env python3
"""Draws the pictures of the world: the tiles of particles, clouds, the grain of the ground, rock layers and waves.
All but the tiles repeat without a seam. Needs python3-numpy and python3-pil. Run it after a change here."""

from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

CONTENT = Path(__file__).resolve().parent.parent / "content"
LAYERS = {
    "redLayers": ["#B9603C", "#CF7C4A", "#A85238", "#DD9A62", "#C06A42", "#B05A3C", "#E6B582"],
    "greyLayers": ["#7B8496", "#8B94A6", "#6E7688", "#98A1B2"],
    "brownLayers": ["#B89464", "#C8A874", "#A47E56", "#D6BC8C"],
}


def save(name, channels):
    path = CONTENT / f"{name}.png"
    path.parent.mkdir(parents=True, exist_ok=True)
    Image.fromarray((np.clip(channels, 0, 1) * 255 + 0.5).astype("u1")).save(path, optimize=True)


def step(start, end, value):
    """Goes smoothly from 0 to 1."""
    t = np.clip((value - start) / (end - start), 0, 1)
    return t * t * (3 - 2 * t)


def noise(size, seed, fewest, most, falloff=1):
    """Waves that fit between `fewest` and about `most` times into the picture; it deviates from 0 by 1."""
    count = np.hypot(*np.meshgrid(*[np.fft.fftfreq(size, 1 / size)] * 2))
    count[0, 0] = 1e9
    weights = (count >= fewest) * np.exp(-((count / most) ** 2)) / count**falloff
    waves = np.fft.ifft2(np.fft.fft2(np.random.default_rng(seed).normal(size=(size, size))) * weights).real
    return waves / waves.std()


def cells(size, seed, count):
    """For each pixel a number of its cell, and how far it is from the cell's border."""
    chance = np.random.default_rng(seed)
    middles = chance.random((count, 2))
    y, x = np.mgrid[:size, :size] / size
    x, y = x + noise(size, seed, 2, 30) * 0.006, y + noise(size, seed + 1, 2, 30) * 0.006
    away = np.hypot((x[..., None] - middles[:, 0] + 0.5) % 1 - 0.5, (y[..., None] - middles[:, 1] + 0.5) % 1 - 0.5)
    nearest = np.sort(away, -1)
    return chance.random(count)[away.argmin(-1)], nearest[..., 1] - nearest[..., 0]


def draw_grain(has_cracks):
    """Around middle grey, which leaves the ground's colour as it is."""
    blots = 0.028 * (step(0.35, 0.42, noise(512, 7, 3, 40)) - 0.4)
    grain = 0.5 + 0.008 * noise(512, 6, 4, 200, 0.6) + blots - 0.07 * step(2.6, 3, noise(512, 8, 20, 90, 0))
    if has_cracks:
        plate, border = cells(512, 4, 70)
        grain += step(0.2, 1, noise(512, 5, 1, 4)) * (0.02 * (plate - 0.5) - 0.075 * step(0.004, 0.001, border))
    return grain


def draw_layers(colors):
    chance = np.random.default_rng(2)
    rows = []
    for layer in range(40):
        color = np.array(list(bytes.fromhex(colors[layer % len(colors)][1:]))) / 255
        rows += [color * chance.uniform(0.95, 1.05)] * chance.integers(5, 26)
    heights = (np.arange(256)[:, None] + noise(256, 9, 1, 7)[0][None, :] * 2.2).astype(int) % 256
    return np.array(rows)[heights] * (1 + 0.015 * noise(256, 3, 8, 90, 0.4))[..., None]


def draw_clouds(thinnest):
    """Red says where they are, green how bright."""
    thickness = noise(512, 14, 3, 80, 1.5) - thinnest
    light = 1.05 - step(0.3, 1.8, thickness) * 0.55 + (thickness - np.roll(thickness, (3, 2), (0, 1))) * 0.6
    return np.dstack([step(0, 0.4, thickness), light, thickness * 0])


def draw_puff(x, y):
    """A heap of balls, lit from the upper left."""
    balls = [(0, 0, 0.55)] + [(0.46 * np.cos(i * 0.9), 0.44 * np.sin(i * 0.9), 0.3 + 0.12 * (i * 0.61 % 1)) for i in range(7)]
    front, shade, cover = x * 0 - 1, x * 0 + 0.8, x * 0
    for ball_x, ball_y, radius in balls:
        away = np.hypot(x - ball_x, y - ball_y) / radius
        bulge = np.sqrt(np.clip(1 - away * away, 0, 1))
        is_front = (away < 1) & (bulge * radius > front)
        front = np.where(is_front, bulge * radius, front)
        shade = np.where(is_front, 0.8 - 0.13 * ((x - ball_x) / 2 + y - ball_y) / radius + 0.1 * bulge - 0.08 * y, shade)
        cover = np.maximum(cover, step(1, 0.72, away))
    return cover, shade


def draw_particle_tiles():
    y, x = (np.mgrid[:128, :128] + 0.5) / 64 - 1
    away, angle, aside = np.hypot(x, y), np.arctan2(y, x), np.abs(y)
    inside = np.clip(1 - away, 0, 1)
    rays = 0.3 + 0.68 * np.abs(np.cos(angle * 3.5)) ** 7 * (0.75 + 0.25 * np.cos(angle * 3))
    flame = np.clip((x + 1) * 3, 1e-3, 1) * (1 - x) / 2 * (1 + 0.22 * np.sin(x * 14)) + 1e-3
    tiles = [
        (inside**2.4, 1),  # glow
        draw_puff(x, y),
        (step(1, 0.35, away / rays) + inside**3 * 0.6, 1),  # star
        (step(1, 0.1, aside / (0.6 + 0.35 * x)) * step(-1, 0.4, x) * step(1, 0.85, x), 1),  # streak
        (step(0.45, 0.88, away) ** 3 * step(0.98, 0.88, away), 1),  # ring
        (step(1, 0.3, aside / flame) * step(1, 0.9, aside), 1),  # flame
        (step(1, 0.2, aside) * step(1, 0.92, np.abs(x)), 1),  # band
        (step(0.8, 0.72, np.maximum(np.abs(x + y * 0.3), aside * 1.3 + x * 0.3)), 0.85 + 0.15 * (x < y)),  # chip
    ]
    return np.hstack([np.dstack([x * 0 + shade] * 3 + [cover]) for cover, shade in tiles])


def draw_signs():
    """What rises above a robot that uses a consumable, white with a dark rim: damage, rate, speed, repair, shield, mine."""

    def star(points, outer, inner):
        turns = np.arange(2 * points) * np.pi / points
        return [(np.sin(turn) * reach, np.cos(turn) * reach) for turn, reach in zip(turns, [outer, inner] * points)]

    def box(x, y):
        return [(-x, -y), (x, -y), (x, y), (-x, y)]

    signs = [
        [star(5, 0.85, 0.38)],
        [[(x - 0.15, -0.6), (x + 0.15, -0.6), (x + 0.15, 0.3), (x, 0.7), (x - 0.15, 0.3)] for x in (-0.48, 0, 0.48)],
        [[(-0.65, y - 0.2), (0, y + 0.3), (0.65, y - 0.2), (0.65, y - 0.55), (0, y - 0.05), (-0.65, y - 0.55)] for y in (0.45, -0.15)],
        [box(0.72, 0.24), box(0.24, 0.72)],
        [[(0, 0.78), (0.62, 0.55), (0.58, -0.15), (0.35, -0.55), (0, -0.8), (-0.35, -0.55), (-0.58, -0.15), (-0.62, 0.55)]],
        [star(8, 0.82, 0.4), star(12, 0.52, 0.52)],
    ]
    sheet = Image.new("L", (len(signs) * 256, 256))
    for tile, outlines in enumerate(signs):
        for outline in outlines:
            ImageDraw.Draw(sheet).polygon([(256 * tile + 128 * (1 + x), 128 * (1 - y)) for x, y in outline], 255)
    shape, rimmed = (np.asarray(picture.reduce(2)) / 255 for picture in (sheet, sheet.filter(ImageFilter.MaxFilter(17))))
    return np.dstack([0.15 + 0.85 * shape] * 3 + [rimmed])


if __name__ == "__main__":
    save("resources/effects/particleTiles", draw_particle_tiles())
    save("gathmor/items/signs", draw_signs())
    save("gathmor/scenery/dryGrain", draw_grain(True))
    save("gathmor/scenery/softGrain", draw_grain(False))
    save("gathmor/scenery/clouds", draw_clouds(0.6))
    save("gathmor/scenery/heavyClouds", draw_clouds(-0.1))
    save("gathmor/scenery/waves", 0.5 + 0.17 * noise(256, 21, 3, 22))
    for name, colors in LAYERS.items():
        save(f"gathmor/scenery/{name}", draw_layers(colors))
