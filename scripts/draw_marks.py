#!/usr/bin/env python3
"""Draws the flags, and the marks of minimap, kill feed and scoreboard, into content/gathmor/marks. Each sheet comes
with its sprite collection. Run it after a change here."""

import math

from draw_interface import WHITE, Picture, box, circle, color, ring, save_sprites

FOLDER = "../gathmor/marks"
DARK, GOLD, AMBER = color("#101820"), color("#FFC24D"), color("#C8741E")


def save_sheet(name, comment, pictures, width, folder=FOLDER, script="draw_marks.py"):
    """Packs the pictures in rows, two units apart."""
    places, x, y, row_height = [], 1, 1, 0
    for sprite, picture in pictures.items():
        w, h = picture.size
        if x + w + 1 > width:
            x, y, row_height = 1, y + row_height + 2, 0
        places.append((sprite, picture, x, y))
        x, row_height = x + w + 2, max(row_height, h)
    save_sprites(folder, name, name + "Sheet", f"{comment} Written by scripts/{script}.", (width, y + row_height + 1), places)


def drawn(width, height, *shapes):
    """Each shape is its points, white, or (points, colour)."""
    picture = Picture(width, height)
    for shape in shapes:
        picture.polygon(*(shape if isinstance(shape, tuple) else (shape, WHITE)))
    return picture


def shaded(width, height, alpha_at):
    """White, with the alpha that the function gives for x and y from -1 to 1."""
    picture = Picture(width, height)
    for i in range(len(picture.pixels)):
        x, y = (i % picture.width + 0.5) / picture.width, (i // picture.width + 0.5) / picture.height
        picture.pixels[i] = [1, 1, 1, min(max(alpha_at(2 * x - 1, 2 * y - 1), 0), 1)]
    return picture


def star(x, y, radius, inner=0.42):
    return [(x + radius * (inner if i % 2 else 1) * math.sin(math.pi * i / 5),
             y - radius * (inner if i % 2 else 1) * math.cos(math.pi * i / 5)) for i in range(10)]


def line(x1, y1, x2, y2, width):
    length = math.hypot(x2 - x1, y2 - y1)
    dx, dy = (y1 - y2) / length * width / 2, (x2 - x1) / length * width / 2
    return [(x1 + dx, y1 + dy), (x2 + dx, y2 + dy), (x2 - dx, y2 - dy), (x1 - dx, y1 - dy)]


def flags():
    """24 x 16 each, simplified to what can be seen at that size."""
    red, white, blue, navy, green, yellow, black, orange, sky = map(color, (
        "#D52B2B", "#F4F4F4", "#1F57B8", "#1B2F6E", "#16924A", "#FFD02E", "#1A1A1A", "#FF8A2B", "#62ADE6"))

    def rows(*colors):
        return [(box(0, 16 * i / len(colors), 24, 16), c) for i, c in enumerate(colors)]

    def columns(*colors):
        return [(box(24 * i / len(colors), 0, 24, 16), c) for i, c in enumerate(colors)]

    def cross(x, width, c):
        return [(box(x - width / 2, 0, width, 16), c), (box(0, 8 - width / 2, 24, width), c)]

    def union(size):
        saltire = [(line(0, y, 24, 16 - y, width), c) for width, c in ((3, white), (1, red)) for y in (0, 16)]
        return [([(x * size, y * size) for x, y in points], c)
                for points, c in rows(navy) + saltire + cross(12, 5, white) + cross(12, 3, red)]

    designs = {
        "xx": rows(color("#4A6379")) + [(ring(circle(12, 8, 5.5), circle(12, 8, 4.4)), white),
                                        (box(7, 7.5, 10, 1), white), (box(11.5, 3, 1, 10), white)],
        "ar": rows(sky, white, sky) + [(circle(12, 8, 1.8), yellow)],
        "at": rows(red, white, red),
        "au": rows(navy) + union(0.5) + [(star(x, y, 1.8), white) for x, y in ((6, 12), (18, 3), (15, 8), (21, 7), (18, 13))],
        "be": columns(black, yellow, red),
        "bg": rows(white, green, red),
        "br": rows(green) + [([(2, 8), (12, 1.5), (22, 8), (12, 14.5)], yellow), (circle(12, 8, 3.8), navy)],
        "by": rows(red, red, green) + [(box(0, 0, 3, 16), white)],
        "ca": columns(red, white, white, red) + [(star(12, 7.8, 5, 0.6), red), (box(11.5, 9, 1, 4.5), red)],
        "ch": rows(red) + [(box(10.5, 3, 3, 10), white), (box(7, 6.5, 10, 3), white)],
        "cn": rows(red) + [(star(4.5, 4.5, 3), yellow)] + [(star(x, y, 1), yellow) for x, y in ((9, 1.6), (10.6, 3.6), (10.6, 6), (9, 8))],
        "co": rows(yellow, yellow, blue, red),
        "cz": rows(white, red) + [([(0, 0), (12, 8), (0, 16)], blue)],
        "de": rows(black, red, yellow),
        "dk": rows(red) + cross(8.5, 2.5, white),
        "ee": rows(blue, black, white),
        "es": rows(red, yellow, yellow, red),
        "fi": rows(white) + cross(8.5, 4, blue),
        "fr": columns(blue, white, red),
        "gb": union(1),
        "hu": rows(red, white, green),
        "id": rows(red, white),
        "ie": columns(green, white, orange),
        "in": rows(orange, white, green) + [(ring(circle(12, 8, 2.3), circle(12, 8, 1.4)), navy)],
        "it": columns(green, white, red),
        "jp": rows(white) + [(circle(12, 8, 4.6), red)],
        "kr": rows(white) + [(circle(12, 8, 4), blue), (circle(12, 8, 4)[24:] + [(16, 8)], red)] +
              [(line(12 + 7.6 * sx, 8 + 2.6 * sy, 12 + 5.4 * sx, 8 + 5.8 * sy, 2.2), black) for sx in (-1, 1) for sy in (-1, 1)],
        "kz": rows(sky) + [(circle(12, 7, 3), yellow), (box(1.5, 1, 1.5, 14), yellow)],
        "lt": rows(yellow, green, red),
        "mx": columns(green, white, red) + [(circle(12, 8, 2), AMBER)],
        "nl": rows(red, white, blue),
        "no": rows(red) + cross(8.5, 4.4, white) + cross(8.5, 2.2, navy),
        "pl": rows(white, red),
        "pt": columns(green, green, red, red, red) + [(circle(9.6, 8, 3), yellow)],
        "ro": columns(navy, yellow, red),
        "ru": rows(white, blue, red),
        "se": rows(blue) + cross(8.5, 3, yellow),
        "th": rows(red, white, navy, navy, white, red),
        "tr": rows(red) + [(circle(9, 8, 4), white), (circle(10.2, 8, 3.2), red), (star(14.5, 8, 2.2), white)],
        "ua": rows(blue, yellow),
        "us": rows(*[red, white] * 3, red) + [(box(0, 0, 11, 9.1), navy)] +
              [(circle(x, y, 0.6), white) for x in (2, 5.5, 9) for y in (2, 4.5, 7)],
        "vn": rows(red) + [(star(12, 8.4, 5), yellow)],
        "za": rows(red, blue) + [(line(*ends, width), c) for width, c in ((5, white), (3, green))
                                 for ends in ((0, 0, 11, 8), (0, 16, 11, 8), (10, 8, 24, 8))] + [([(0, 3), (7, 8), (0, 13)], black)],
    }
    return {code: drawn(24, 16, *shapes) for code, shapes in designs.items()}


def marks():
    """White ones get their colour from content."""
    def coin(rim, face):
        return drawn(24, 24, (circle(12, 12, 11), rim), (circle(12, 12, 8.6), face), ([(12, 6), (17, 12), (12, 18), (7, 12)], rim))

    def bullet(x, y, length, width):
        return [(x, y), (x + length - width, y), (x + length, y + width / 2), (x + length - width, y + width), (x, y + width)]

    def cone(x, y):
        return (abs(math.atan2(y, x) - math.pi / 4) < 0.62) * 0.8 * (1 - x * x - y * y)

    def arc(radius):
        return [(64 + radius * math.sin(a / 40), 166 - radius * math.cos(a / 40)) for a in range(-15, 16)]

    crescent = arc(152) + [(x, y + 9 * (1 - ((x - 64) / 56) ** 2)) for x, y in arc(152)[::-1]]
    eyes = circle(8, 11, 2.6), circle(16, 11, 2.6)
    return {
        "silver": coin(color("#8FA3B5"), color("#D5DEE7")),
        "gold": coin(AMBER, GOLD),
        "Experience": drawn(24, 24, (star(12, 13, 12, 0.52), color("#2F7FC4")), (star(12, 13, 8.5, 0.52), color("#9BDBFF"))),
        "fuel": drawn(24, 24, ring([(4, 6), (7, 3), (13, 3), (13, 0), (19, 0), (19, 22), (17, 24), (4, 24)],
                                   [(7, 10), (16, 19), (14, 21), (5.5, 11.5)])),
        "vip": drawn(24, 24, ([(3, 18), (1, 6), (7.5, 11), (12, 3), (16.5, 11), (23, 6), (21, 18)], GOLD), (box(3, 19, 18, 3), GOLD)),
        "skull": drawn(24, 24, circle(12, 10, 9), box(7, 15, 10, 7), *[(eye, DARK) for eye in eyes],
                       (box(9.8, 18, 1.2, 4), DARK), (box(13, 18, 1.2, 4), DARK)),
        "target": drawn(24, 24, ring(circle(12, 12, 9), circle(12, 12, 6.6)), circle(12, 12, 2.2),
                        *[box(11, y, 2, 7) for y in (0, 17)], *[box(x, 11, 7, 2) for x in (0, 17)]),
        "attack": drawn(24, 24, star(12, 12.5, 12, 0.3), [(24 - x, 25 - y) for x, y in star(12, 12.5, 9, 0.4)]),
        "reload": drawn(24, 24, *[[(x, 3), (x + 5, 3), (x + 13, 12), (x + 5, 21), (x, 21), (x + 8, 12)] for x in (1, 10)]),
        "chat": drawn(24, 24, [(1, 2), (23, 2), (23, 17), (11, 17), (5, 23), (5, 17), (1, 17)],
                      *[(circle(x, 9.5, 1.8), DARK) for x in (6.5, 12, 17.5)]),
        "bonus_kill": drawn(28, 20, box(1, 5, 3, 10), box(5, 6, 10, 8), bullet(16, 6, 11, 8)),
        "bonus_bullets": drawn(28, 20, *[bullet(x, y, 18, 4) for x, y in ((3, 2), (8, 8), (3, 14))]),
        "bonus_missile": drawn(28, 20, bullet(4, 7, 23, 6), [(1, 2), (11, 7), (11, 13), (1, 18), (5, 10)]),
        "bonus_grenade": drawn(28, 20, circle(13, 12, 7), box(11, 2, 4, 4), line(14, 2.5, 22, 7, 2)),
        "bonus_landmine": drawn(28, 20, [(2, 17), (5, 9), (23, 9), (26, 17)], box(11, 4, 6, 4)),
        "bonus_drone": drawn(28, 20, box(1, 3, 10, 2), box(17, 3, 10, 2), line(6, 4, 14, 12, 2), line(22, 4, 14, 12, 2), circle(14, 12, 5)),
        "minimap_me": drawn(20, 20, ([(0, 1), (20, 10), (0, 19), (4, 10)], DARK), ([(3.4, 4.4), (16, 10), (3.4, 15.6), (6, 10)], GOLD)),
        "minimap_friend": drawn(12, 12, (circle(6, 6, 5.8), DARK), (circle(6, 6, 4.2), color("#55B9FF"))),
        "minimap_enemy": drawn(14, 14, ([(7, 0), (14, 7), (7, 14), (0, 7)], DARK), ([(7, 2), (12, 7), (7, 12), (2, 7)], color("#FF4B3E"))),
        "dot": drawn(8, 8, circle(4, 4, 3.8)),
        "pointer": drawn(28, 20, [(14, 1), (27, 19), (14, 13), (1, 19)]),
        "hitArc": drawn(128, 30, crescent, [(64, 1), (74, 15), (54, 15)]),
        "viewCone": shaded(72, 72, cone),
        "sideGlow": shaded(128, 8, lambda x, _: (max(abs(x) - 0.55, 0) / 0.45) ** 2),
        "fade": shaded(64, 32, lambda x, _: (1 - x) * 1.2),
        "cup": drawn(112, 112, [(26, 8), (86, 8), (82, 48), (72, 64), (61, 70), (61, 86), (76, 94), (36, 94), (51, 86), (51, 70), (40, 64), (30, 48)],
                     *[ring(circle(x, 32, 18), circle(x, 32, 12)) for x in (26, 86)], box(28, 97, 56, 10), (star(56, 36, 16), DARK)),
        "radar": drawn(128, 128, (circle(64, 64, 63, 96), color("#101820", 0.7)),
                       *[(ring(circle(64, 64, r, 96), circle(64, 64, r - 1, 96)), color("#8FA3B5")) for r in (63, 32)],
                       ([(64, 58), (69, 69), (59, 69)], GOLD)),
    }


def draw_crack():
    """Glass that was struck in the middle of the picture."""
    def wobble(*seeds):
        return math.sin(sum(seed * factor for seed, factor in zip(seeds, (12.99, 78.23))) * 43.7)

    crack, rays, steps = Picture(256, 256), 13, 6
    points = [[(128 + reach * math.cos(angle), 128 + reach * math.sin(angle))
               for step in range(steps + 1)
               for reach in [(step / steps) ** 1.4 * (100 + 24 * wobble(ray, 9))]
               for angle in [math.tau * ray / rays + 0.14 * wobble(ray, 7) + 0.07 * wobble(ray, step)]]
              for ray in range(rays)]
    for ray in range(rays):
        for step in range(steps):
            light = color("#FFFFFF", 1 - 0.13 * step)
            crack.polygon(line(*points[ray][step], *points[ray][step + 1], 1.3 - 0.16 * step), light)
            if 0 < step < 4 and wobble(step, ray) > step / 3 - 1:
                crack.polygon(line(*points[ray][step], *points[ray - 1][step], 0.7), light)
    crack.save(f"{FOLDER}/crack.png")


if __name__ == "__main__":
    save_sheet("flags", 'By country code; "xx" stands for all others.', flags(), 262)
    save_sheet("battleMarks", "The small pictures of minimap, kill feed and scoreboard.", marks(), 340)
    draw_crack()
