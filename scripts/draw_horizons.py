#!/usr/bin/env python3
"""Draws what the sky domes show behind the hills of each map, and the colours that plants take by their place.
All of it repeats without a seam. Needs python3-numpy and python3-pil. Run it after a change here."""

import random

import numpy as np
from PIL import Image, ImageColor, ImageDraw

from draw_scenery import CONTENT, noise, save, step

WIDTH, HEIGHT = 4096, 512  # twice the size of the result; a third of the way around, and 20 degrees up
PLANT_COLORS = {
    "grassColors": ["#6FA83C", "#9CCB4E", "#C4D45C"],
    "bushColors": ["#68AC48", "#90C04C", "#BCC858"],
    "flowerColors": ["#FF5A48", "#FFFFFF", "#FFD838", "#B884FF"],
}


class Horizon:
    """Drawn from far to near; heights are shares of the picture's."""

    def __init__(self, seed, air):
        self.chance = random.Random(seed)
        self.picture = Image.new("RGBA", (WIDTH, HEIGHT), ImageColor.getrgb(air) + (0,))

    def fill(self, corners, color):
        for shift in (-WIDTH, 0, WIDTH):
            ImageDraw.Draw(self.picture).polygon([(x + shift, HEIGHT * (1 - y)) for x, y in corners], color)

    def spots(self, count, lowest, highest):
        """Places and heights, the high ones first."""
        spots = [((i + self.chance.random()) * WIDTH / count, self.chance.uniform(lowest, highest)) for i in range(count)]
        return sorted(spots, key=lambda spot: -spot[1])

    def mountains(self, count, lowest, highest, lit, shade, snow=None, breadth=1.5):
        for x, top in self.spots(count, lowest, highest):
            shares = [1, 0.88, 0.76, 0.6, 0.35, 0]

            def slope(way, wander):
                reach = top * HEIGHT * breadth * way
                return [(x + reach * (1 - s) + self.chance.uniform(-wander, wander) * (s < 1), top * s) for s in shares]

            left, ridge, right = slope(-1, 26), slope(0.15, 40), slope(1, 26)
            self.fill(left + right[::-1], lit)
            self.fill(ridge + right[::-1], shade)
            for side, color in zip((left, right), snow or ()):
                between = lambda s, y: (side[2][0] * s + ridge[2][0] * (1 - s), top * y)
                self.fill(side[:3] + [between(0.7, 0.8), between(0.5, 0.7), between(0.25, 0.79)] + ridge[2::-1], color)
        return self

    def mesas(self, count, lowest, highest, lit, shade):
        for x, top in self.spots(count, lowest, highest):
            half = self.chance.choice([14, 26, 70, 120, 170])
            steps = [(half, top), (half + 12, top * 0.74), (half + 90, top * 0.58), (half + 110, top * 0.46), (half + 420, 0)]
            right = [(x + away, y) for away, y in steps]
            self.fill([(x - away, y) for away, y in steps] + right[::-1], lit)
            self.fill([(x + away * 0.45, y) for away, y in steps] + right[::-1], shade)
        return self

    def town(self, count, lowest, highest, lit, shade):
        for x, top in self.spots(count, lowest, highest):
            is_chimney = self.chance.random() < 0.3
            half, foot, top = (5, 11, top * 1.35) if is_chimney else [self.chance.uniform(18, 48)] * 2 + [top]
            self.fill([(x - foot, 0), (x - half, top), (x + half, top), (x + foot, 0)], lit)
            self.fill([(x + foot / 3, 0), (x + half / 3, top), (x + half, top), (x + foot, 0)], shade)
        return self

    def clouds(self, count, lowest, highest, lit, shade):
        arc = [(np.cos(angle), np.sin(angle)) for angle in np.linspace(0, np.pi, 20)]
        for x, top in self.spots(count, lowest, highest):
            aside = [self.chance.uniform(-1, 1) for _ in range(26)]
            balls = [(x + a * 640, top * HEIGHT * (1 - a * a) * self.chance.uniform(0.6, 1), self.chance.uniform(50, 90)) for a in aside]
            for color, sunk in ((lit, 0), (shade, 60)):
                for middle, height, radius in balls:
                    cap = [(middle + sunk / 3 + c * radius * 1.3, (height - sunk + (s - 1) * radius) / HEIGHT) for c, s in arc]
                    self.fill(cap + [(cap[-1][0], 0), (cap[0][0], 0)], color)
        return self

    def save(self, folder):
        channels = [channel.resize((WIDTH // 2, HEIGHT // 2), Image.BOX) for channel in self.picture.split()]
        Image.merge("RGBA", channels).save(CONTENT / "gathmor" / folder / "horizon.png", optimize=True)


def draw_plant_colors(colors, seed):
    """Patches of about 20 m on a whole terrain."""
    table = np.array([ImageColor.getrgb(color) for color in colors]) / 255
    return table[np.minimum(step(-2, 2, noise(128, seed, 6, 40, 0.6)) * len(table), len(table) - 1).astype(int)]


if __name__ == "__main__":
    snow = ("#FFFFFF", "#CAD8F2")
    Horizon(1, "#DDB4A8").mesas(9, 0.6, 0.86, "#DDB4A8", "#B89CAC").mesas(7, 0.5, 0.7, "#DE9C78", "#AC7C80").save("scnb_zgm_canyon")
    town = Horizon(2, "#DCE4F4").mountains(9, 0.7, 0.95, "#A8B8DC", "#8498C8", snow)
    town.mountains(11, 0.5, 0.68, "#98A8CC", "#7488B8", snow).save("scnb_zgm_chelyabinsk")
    works = Horizon(3, "#B094AC").mountains(6, 0.5, 0.72, "#C4A0AC", "#A88CAC", breadth=3)
    works.town(46, 0.28, 0.5, "#B48890", "#846C8C").save("scnb_zgm_factory")
    farm = Horizon(4, "#90B8D8").mountains(6, 0.55, 0.8, "#9CC0DC", "#7CA4D0", breadth=2.4)
    farm.mountains(9, 0.38, 0.52, "#84B8A0", "#649CA0", breadth=3.4).save("scnb_zgm_farm")
    Horizon(5, "#DCE6F2").clouds(4, 0.6, 0.9, "#E8ECF0", "#B0C0D4").clouds(5, 0.35, 0.55, "#C4D0E0", "#8CA0BC").save("scnb_zgm_port")
    drill = Horizon(6, "#B4C8E4").mountains(5, 0.66, 0.9, "#A4BCDC", "#84A0D0", snow, 2)
    drill.mountains(9, 0.45, 0.58, "#94B8A8", "#749CA4", breadth=3).save("scnt_zgm_tutorial")
    for seed, (name, colors) in enumerate(PLANT_COLORS.items()):
        save(f"gathmor/plants/{name}", draw_plant_colors(colors, 30 + seed))
