#!/usr/bin/env python3
"""Draws the bank's pictures: heaps of coins, VIP shields, kits, the fuel can. It also writes their list of sprites."""

import math

from draw_interface import box, circle, color, cut_box, painted, ring, save_sprites

WIDTH, HEIGHT, COLUMNS = 160, 128, 5
# Each from light to dark.
GOLD = [color(text) for text in ("#FFF0B8", "#FFC94D", "#E0962A", "#9A5A14")]
SILVER = [color(text) for text in ("#FFFFFF", "#D5DEE7", "#9DB0C2", "#5B7087")]
BRONZE = [color(text) for text in ("#FFD9B0", "#DE9A5C", "#AE6A34", "#6E3E1C")]
STEEL = [color(text) for text in ("#8FA9C0", "#5B7891", "#3A5064", "#1B2733")]
RED = [color(text) for text in ("#FF9A7A", "#E5533A", "#B0321F", "#6E1C12")]


def oval(x, y, width, height):
    return [(x + a * width, y + b * height) for a, b in circle(0, 0, 1, 32)]


def placed(points, x, y, scale=1):
    return [(x + a * scale, y + b * scale) for a, b in points]


def stand(picture, glow):
    """Light behind a thing and its shadow below."""
    for radius in range(62, 10, -4):
        picture.polygon(circle(80, 64, radius), glow[:3] + [0.022])
    picture.polygon(oval(80, 111, 66, 13), color("#000000", 0.28))


def sparkle(picture, x, y, size):
    points = [(math.cos(math.tau * i / 8) * (0.2 if i % 2 else 1), math.sin(math.tau * i / 8) * (0.2 if i % 2 else 1))
              for i in range(8)]
    picture.polygon(placed(points, x, y, size), color("#FFFFFF", 0.95))


def stack(picture, metal, x, y, coins):
    for coin in range(coins):
        middle, top = x + (coin * 7 % 3 - 1) * 0.9, y - coin * 6
        picture.polygon(oval(middle, top + 0.8, 17, 6.5), metal[3])
        picture.polygon(oval(middle, top - 0.5, 17, 6.5), metal[2])
        picture.polygon(box(middle - 17, top - 4.5, 34, 4), metal[2])
        picture.polygon(oval(middle, top - 4.5, 17, 6.5), metal[0], metal[1])
    picture.polygon(ring(oval(middle, top - 4.5, 12.5, 4.5), oval(middle, top - 4.5, 11, 3.6)), metal[2])


def coin(picture, metal, x, y, radius):
    picture.polygon(circle(x + radius * 0.12, y, radius), metal[3])
    picture.polygon(circle(x, y, radius), metal[0], metal[2])
    picture.polygon(circle(x, y, radius * 0.78), metal[2], metal[1])
    picture.polygon(placed([(0, -0.55), (0.45, 0), (0, 0.55), (-0.45, 0)], x, y, radius), metal[0], metal[1])


def crate(picture, metal):
    picture.polygon([(34, 52), (40, 16), (120, 16), (126, 52)], STEEL[2], STEEL[3])
    picture.polygon([(42, 50), (46, 23), (114, 23), (118, 50)], STEEL[3])
    for x, y, coins in ((80, 56, 5), (52, 62, 3), (108, 62, 4), (78, 68, 3)):
        stack(picture, metal, x, y, coins)
    picture.polygon(cut_box(30, 64, 100, 50, 6), STEEL[1], STEEL[2])
    picture.polygon(box(27, 61, 106, 9), STEEL[0], STEEL[1])
    for x in (42, 110):
        picture.polygon(box(x, 61, 8, 53), metal[1], metal[3])
    coin(picture, metal, 80, 90, 12)


def heap(metal, size):
    stacks = [[], [(68, 110, 3)], [(84, 104, 6), (56, 111, 3)], [(78, 100, 10), (108, 106, 6), (50, 109, 5)],
              [(64, 97, 12), (98, 97, 10), (34, 106, 6), (126, 106, 5), (66, 113, 4)],
              [(24, 112, 5), (138, 112, 3)]][size]

    def draw(picture):
        stand(picture, metal[1])
        if size == 5:
            crate(picture, metal)
        for x, y, coins in stacks:
            stack(picture, metal, x, y, coins)
        if size < 5:
            coin(picture, metal, *((100, 100, 17) if size else (80, 88, 28)))
        for x, y, radius in ((112, 72, 6), (44, 58, 7), (124, 36, 8), (30, 30, 5))[:size]:
            sparkle(picture, x, y, radius)
    return draw


def crown(picture, metal, x, y, scale):
    points = [(-10, -5), (-5, 0), (0, -8), (5, 0), (10, -5), (8, 5), (-8, 5)]
    picture.polygon(placed(points, x, y, scale), metal[0], metal[2])
    picture.polygon(placed(box(-8, 6, 16, 2.6), x, y, scale), metal[1], metal[2])
    for a, b in points[:5:2]:
        picture.polygon(circle(x + a * scale, y + b * scale, 1.7 * scale), metal[0])


def shield(metal, feathers, field=STEEL):
    outline = [(0, -50), (36, -40), (36, 10), (24, 34), (0, 52), (-24, 34), (-36, 10), (-36, -40)]

    def draw(picture):
        stand(picture, metal[1])
        for side in (-1, 1):
            for i in range(feathers):
                wing = [(30, -24), (76 - i * 9, -40 + i * 3), (68 - i * 9, -24 + i * 2), (30, -11)]
                picture.polygon([(80 + side * a, 62 + b + i * 16) for a, b in wing], metal[1], metal[3])
        picture.polygon(placed(outline, 80, 62), metal[0], metal[2])
        picture.polygon(placed(outline, 80, 62, 0.86), field[2], field[3])
        crown(picture, metal, 80, 52, 2.1)
        picture.polygon(placed([(-14, 0), (0, 8), (14, 0), (14, 6), (0, 14), (-14, 6)], 80, 78), metal[1], metal[2])
        sparkle(picture, 112, 22, 7)
    return draw


OLIVE = [color(text) for text in ("#B5C47A", "#7F9650", "#4E6234")]


def robot(picture, armor=OLIVE):
    stand(picture, color("#6FC3FF"))
    parts = [([(8, 60), (24, 58), (34, 82), (20, 86)], STEEL[1:3]), ([(20, 80), (36, 78), (33, 108), (21, 108)], armor[1:]),
             ([(16, 107), (38, 107), (44, 117), (12, 117)], STEEL[:3:2]), (circle(28, 82, 6), STEEL[:3:2]),
             (box(0, 54, 14, 14), STEEL[2:]), (box(24, 30, 16, 10), STEEL[2:]),
             ([(0, 14), (18, 14), (29, 28), (24, 50), (10, 60), (0, 60)], armor[::2]),
             ([(0, 26), (16, 26), (19, 31), (12, 38), (0, 38)], [color("#C8F0FF"), color("#2E9BE0")]),
             (box(0, 46, 9, 3), STEEL[3:] * 2), (cut_box(36, 18, 26, 36, 6), armor[::2]), (box(36, 25, 26, 3), GOLD[1:3]),
             (circle(49, 41, 8.5), STEEL[:3:2]), (circle(49, 41, 5), STEEL[3:] * 2)]
    for points, (top, bottom) in parts:
        for side in (-1, 1):
            picture.polygon([(80 + side * (a - 0.25), b) for a, b in points], top, bottom)


def fuel_can(picture):
    stand(picture, RED[1])
    picture.polygon([(44, 30), (38, 22), (52, 11), (58, 19)], SILVER[1], SILVER[3])
    picture.polygon(ring(cut_box(70, 10, 48, 26, 7), box(79, 17, 32, 10)), RED[1], RED[2])
    picture.polygon([(42, 36), (62, 20), (72, 30), (118, 30), (118, 109), (112, 115), (48, 115), (42, 109)], *RED[1:3])
    picture.polygon(ring(cut_box(50, 44, 60, 63, 7), cut_box(53, 47, 54, 57, 6)), RED[3], RED[0])
    picture.polygon([(80, 54), (91, 76), (69, 76)], GOLD[0])
    picture.polygon(circle(80, 82, 12.6), GOLD[0], GOLD[1])


def gift(picture):
    stand(picture, GOLD[1])
    for side in (-1, 1):
        picture.polygon([(80, 44), (80 + side * 16, 18), (80 + side * 32, 30), (80 + side * 24, 44)], *GOLD[1:3])
    picture.polygon(box(44, 58, 72, 57), RED[2], RED[1])
    picture.polygon(box(38, 44, 84, 17), RED[0], RED[1])
    picture.polygon(box(72, 44, 16, 71), GOLD[0], GOLD[2])


def plus(picture):
    picture.polygon(box(10, 3, 4, 18), color("#FFFFFF"))
    picture.polygon(box(3, 10, 18, 4), color("#FFFFFF"))


PICTURES = {
    **{f"{name}_{size}": heap(metal, size) for name, metal in (("gold", GOLD), ("silver", SILVER)) for size in range(6)},
    "vip_3": shield(BRONZE, 1), "vip_7": shield(SILVER, 2), "vip_30": shield(GOLD, 3), "vip_kit": shield(GOLD, 3, RED),
    "vehicle_kit": robot, "fuel": fuel_can, "offers": gift,
}
ICONS = {"crown": lambda picture: crown(picture, GOLD, 12, 12, 1), "plus": plus}


def main():
    places = [(name, painted(draw, WIDTH, HEIGHT), 1 + i % COLUMNS * (WIDTH + 2), 1 + i // COLUMNS * (HEIGHT + 2))
              for i, (name, draw) in enumerate(PICTURES.items())]
    x, y = places[-1][2] + WIDTH + 2, places[-1][3]
    places += [(name, painted(draw, 24, 24), x + i * 26, y) for i, (name, draw) in enumerate(ICONS.items())]
    save_sprites("ui", "bankPictures", "bankPictureSheet", "What the bank sells. Written by scripts/draw_bank.py.",
                 (COLUMNS * (WIDTH + 2), y + HEIGHT + 1), places)


if __name__ == "__main__":
    main()
