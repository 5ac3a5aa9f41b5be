#!/usr/bin/env python3
"""Draws what rewards and offers show: the wheel, rays, packs, the signs of their buttons, the promoted games."""

import math

from draw_bank import BRONZE, GOLD, RED, SILVER, STEEL, coin, crate, gift, heap, robot, shield, sparkle, stack, stand
from draw_interface import Picture, box, circle, color, cut_box, painted, ring, save_sprites

FOLDER = "../gathmor/hangar/rewards/"
WHITE = color("#FFFFFF")


def polar(x, y, radius, degrees):
    """0 is up, and it goes clockwise."""
    return x + radius * math.sin(math.radians(degrees)), y - radius * math.cos(math.radians(degrees))


def fan(x, y, radius, first, last):
    return [(x, y)] + [polar(x, y, radius, first + (last - first) * i / 12) for i in range(13)]


def sector(picture):
    """White, with its tip at the lower edge."""
    picture.polygon(fan(105, 208, 207, -29.6, 29.6), WHITE, color("#707070"))


def rim(picture):
    picture.polygon(ring(circle(224, 224, 223, 96), circle(224, 224, 203, 96)), GOLD[1], GOLD[3])
    picture.polygon(ring(circle(224, 224, 218, 96), circle(224, 224, 208, 96)), STEEL[3])
    for i in range(24):
        picture.polygon(circle(*polar(224, 224, 213, i * 15), 3.6, 12), GOLD[0] if i % 2 else GOLD[2])
    picture.polygon(circle(224, 224, 44), STEEL[3])
    coin(picture, GOLD, 224, 224, 34)


def pointer(picture):
    picture.polygon([(2, 2), (46, 2), (24, 47)], GOLD[0], GOLD[2])
    picture.polygon([(9, 6), (39, 6), (24, 38)], RED[0], RED[2])


def rays(picture):
    for radius in range(64, 8, -3):
        for i in range(12):
            picture.polygon([(64, 64), polar(64, 64, radius, i * 30 - 8), polar(64, 64, radius, i * 30 + 8)], color("#FFFFFF", 0.04))


def tasks(picture):
    picture.polygon(cut_box(8, 3, 32, 42, 4), SILVER[0], SILVER[2])
    for y in (13, 24, 35):
        picture.polygon([(12, y), (14, y - 2), (16, y), (20, y - 5), (22, y - 3), (16, y + 4)], color("#3E9B4F"))
        picture.polygon(box(24, y - 1, 12, 3), STEEL[2])


def wheel(picture):
    picture.polygon(circle(24, 24, 22), GOLD[1], GOLD[2])
    for i in range(6):
        picture.polygon(fan(24, 24, 18, i * 60 - 30, i * 60 + 30), RED[1] if i % 2 else SILVER[0])
    picture.polygon(circle(24, 24, 5), STEEL[3])


def sale(picture):
    picture.polygon([polar(24, 24, 19 if i % 2 else 23, i * 15) for i in range(24)], RED[0], RED[2])
    picture.polygon([(29, 13), (32, 15), (19, 35), (16, 33)], WHITE)
    for x, y in ((18, 18), (30, 30)):
        picture.polygon(ring(circle(x, y, 4.6), circle(x, y, 2)), WHITE)


def games(picture):
    for x in (13, 35):
        picture.polygon(circle(x, 26, 11), SILVER[1], SILVER[2])
    picture.polygon(box(13, 15, 22, 17), SILVER[1], SILVER[2])
    for part in (box(8, 23, 12, 4), box(12, 19, 4, 12)):
        picture.polygon(part, STEEL[3])
    picture.polygon(circle(33, 28, 2.6), RED[1])
    picture.polygon(circle(38, 23, 2.6), GOLD[2])


def tank(picture, unit=1):
    def draw(points, *colors):
        picture.polygon([(x * unit, y * unit) for x, y in points], *colors)
    draw(box(28, 16, 19, 2.4), STEEL[0], STEEL[2])
    draw([(12, 23), (15, 13), (28, 13), (33, 23)], color("#A4BC6C"), color("#647C3C"))
    draw([(2, 30), (6, 23), (38, 23), (45, 30)], color("#8CA458"), color("#4C602C"))
    draw([(2, 30), (45, 30), (40, 38), (7, 38)], STEEL[3])
    for x in range(10, 40, 7):
        draw(circle(x - 0.5, 34, 2.8), STEEL[0], STEEL[2])


def ship(picture, unit):
    def draw(points, *colors):
        picture.polygon([(x * unit, y * unit) for x, y in points], *colors)
    for x in (21, 27):
        draw([(x - 2, 34), (x + 2, 34), (x, 46)], color("#9AE8FF"), color("#2C7CC8", 0.2))
    draw([(24, 16), (43, 33), (42, 37), (24, 31), (6, 37), (5, 33)], STEEL[0], STEEL[2])
    draw([(24, 4), (28, 18), (30, 35), (18, 35), (20, 18)], SILVER[0], SILVER[2])
    draw([(24, 12), (26, 20), (22, 20)], color("#2C7CC8"))


def pack(metal):
    def draw(picture):
        stand(picture, metal[1])
        crate(picture, metal)
        for x, other in ((22, SILVER), (138, GOLD)):
            stack(picture, other, x, 114, 4)
        sparkle(picture, 126, 26, 9)
    return draw


def paladin(picture):
    robot(picture, [color(text) for text in ("#FFFFFF", "#C4D2E4", "#6E86AE")])


def promo(name, sky, ground, vehicle):
    picture = Picture(216, 216)
    picture.polygon(box(0, 0, 216, 216), *map(color, sky))
    if ground:
        picture.polygon([(0, 150), (70, 128), (150, 146), (216, 120), (216, 216), (0, 216)], *map(color, ground))
    else:
        for i in range(1, 24):
            sparkle(picture, i * 83 % 216, i * i * 31 % 216, 2 + i % 3)
    vehicle(picture, 4.5)
    picture.save(f"Gathmor/Textures/promo_{name}.png")


# Rows of the sheet: name, drawing, width, height.
ROWS = [
    [("rim", rim, 448, 448), ("sector", sector, 210, 208), ("rays", rays, 128, 128)],
    [(name, draw, 160, 128) for name, draw in (
        ("gold_pack", heap(GOLD, 4)), ("silver_pack", heap(SILVER, 4)), ("vip_pack", shield(GOLD, 3)),
        ("starter_pack_mini", gift), ("special_pack_01", pack(BRONZE)))],
    [("special_pack_02", pack(GOLD), 160, 128), ("robot_21_pack_mini", paladin, 160, 128)] +
    [(draw.__name__, draw, 48, 48) for draw in (pointer, tasks, wheel, sale, games)] + [("polvrek", tank, 48, 48)],
]


def main():
    size = [max(sum(one[2] + 2 for one in row) for row in ROWS), sum(row[0][3] + 2 for row in ROWS)]
    places, y = [], 1
    for row in ROWS:
        x = 1
        for name, draw, width, height in row:
            places.append((name, painted(draw, width, height), x, y))
            x += width + 2
        y += row[0][3] + 2
    save_sprites(FOLDER, "rewardPictures", "rewardPictureSheet", "Rewards and offers. Written by scripts/draw_rewards.py.", size, places)
    promo("polvrek", ("#3C8CE0", "#F4DFC4"), ("#C8A468", "#8C6C40"), tank)
    promo("lumisk", ("#0C1030", "#3C2C6C"), None, ship)


if __name__ == "__main__":
    main()
