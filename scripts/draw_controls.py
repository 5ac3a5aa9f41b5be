#!/usr/bin/env python3
"""Draws the controls of the battle screen and the icons of items and bonuses, and writes the collections that name them.
Shapes that content colours are white. Run it after a change here."""

import math

from draw_interface import WHITE, Picture, box, circle, color, cut_box, ring, save_sprites

DARK = color("#101820")
SHADE = color("#000000", 0.75)
STEEL, ORANGE, RED, GREEN, BLUE, YELLOW = map(color, ("#D5DEE7", "#F2A23C", "#F0594A", "#6FD672", "#5CC0F2", "#FFD24D"))


def turned(points, degrees, x, y):
    """Clockwise about the origin, then moved to x, y."""
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return [(x + px * c - py * s, y + px * s + py * c) for px, py in points]


def moved(points, x, y, scale=1):
    return [(x + px * scale, y + py * scale) for px, py in points]


def hoop(x, y, radius, width):
    return ring(circle(x, y, radius, 96), circle(x, y, radius - width, 96))


def arc(x, y, radius, width, start, end):
    """Degrees clockwise from the top."""
    angles = [math.radians(start + (end - start) * i / 16) for i in range(17)]
    edge = lambda r: [(x + r * math.sin(a), y - r * math.cos(a)) for a in angles]
    return edge(radius) + edge(radius - width)[::-1]


def chevron(half, thickness):
    """Points upwards, with its tip in the origin."""
    return [(0, 0), (half, half), (half, half + thickness), (0, thickness), (-half, half + thickness), (-half, half)]


def bullet(half, length):
    return [(0, -length), (half * 0.7, -length * 0.7), (half, -length * 0.3), (half, length), (-half, length),
            (-half, -length * 0.3), (-half * 0.7, -length * 0.7)]


def plus(half, arm):
    return [point for turn in range(4) for point in turned([(-arm, -arm), (-arm, -half), (arm, -half)], 90 * turn, 0, 0)]


def sprite(size, *shapes):
    """A square sprite. A shape is a polygon about the middle, white or in a pair with its colour."""
    picture = Picture(size, size)
    for shape in shapes:
        points, paint = shape if isinstance(shape, tuple) else (shape, WHITE)
        picture.polygon(moved(points, size / 2, size / 2), paint)
    return picture


def around(points, count=4, start=0):
    return [turned(points, start + 360 * i / count, 0, 0) for i in range(count)]


def sight(marks):
    """`marks(grow)` gives the shapes; a dark rim keeps them seen on snow and sky."""
    return sprite(96, *[(shape, SHADE) for shape in marks(1.5)], *marks(0))


def resting_marks(grow):
    return ([circle(0, 0, 2.6 + grow)] + around(box(-1.5 - grow, -23 - grow, 3 + 2 * grow, 12 + 2 * grow)) +
            [arc(0, 0, 39 + grow, 3.2 + 2 * grow, side - 30 - 2 * grow, side + 30 + 2 * grow) for side in (90, 270)])


def target_marks(grow):
    far, near, end = -30 - grow, -25.5 + grow, -13 + grow
    return [circle(0, 0, 3 + grow)] + around([(far, far), (end, far), (end, near), (near, near), (near, end), (far, end)])


def controls():
    letter_r = ring([(-4.5, 6), (-4.5, -6), (2, -6), (4.5, -4), (4.5, -0.5), (2.4, 1), (5, 6), (2.3, 6), (0, 1.5), (-2.2, 1.5), (-2.2, 6)],
                    [(-2.2, -0.5), (-2.2, -4), (1.2, -4), (2.2, -3), (2.2, -1.4), (1.2, -0.5)])
    gear = [point for tooth in around([(-4.6, -10), (-2.8, -15), (2.8, -15), (4.6, -10)], 8) for point in tooth]
    return {
        "stick": sprite(200, (circle(0, 0, 98, 96), color("#101820", 0.35)), (hoop(0, 0, 99, 2.5), color("#FFFFFF", 0.7)),
                        *[(mark, color("#FFFFFF", 0.7)) for mark in around(moved(chevron(10, 5), 0, -86))]),
        "disc": sprite(152, circle(0, 0, 75, 96)),
        "hoop": sprite(152, hoop(0, 0, 75, 4)),
        "sight": sight(resting_marks),
        "sightOnTarget": sight(target_marks),
        "knob": sprite(84, (circle(0, 0, 41, 96), color("#101820", 0.6)), circle(0, 0, 38, 96), (hoop(0, 0, 26, 2), color("#101820", 0.3))),
        "fire": sprite(80, *[moved(bullet(7.5, 25), x, y) for x, y in ((-21, 4), (0, -4), (21, 4))]),
        "turnTrack": sprite(120, (box(-58, -0.5, 116, 1), color("#FFFFFF", 0.45))),
        "turnKnob": sprite(64, (circle(0, 0, 30), color("#101820", 0.35)), (hoop(0, 0, 30, 2), color("#FFFFFF", 0.8)),
                           *around(moved(chevron(7, 4), 0, -21), 2, 90)),
        "legs": sprite(64, cut_box(-19, -15, 10, 30, 3), cut_box(9, -15, 10, 30, 3), box(-9, -3, 18, 6)),
        "torso": sprite(64, [(-7, -9), (7, -9), (12, -2), (12, 8), (-12, 8), (-12, -2)], box(-2.5, -27, 5, 19)),
        "gear": sprite(36, ring(gear, circle(0, 0, 5.5))),
        "scores": sprite(36, box(-14, -2, 8, 15), box(-4, -13, 8, 26), box(6, 3, 8, 10)),
        "chat": sprite(36, [(-12, -12), (12, -12), (14, -10), (14, 5), (12, 7), (-1, 7), (-9, 14), (-8, 7), (-12, 7), (-14, 5), (-14, -10)],
                       *[(circle(x, -2.5, 2), DARK) for x in (-7, 0, 7)]),
        "walk": sprite(36, *[moved(chevron(12, 6), 0, y) for y in (-15, -3)]),
        "keep": sprite(36, hoop(0, 0, 13, 2.5), circle(0, 0, 3.5), *around(box(-1.3, -17, 2.6, 9))),
        "zoom": sprite(36, hoop(-3, -3, 11, 3), turned(box(-2, 9, 4, 13), -45, -3, -3)),
        "signal": sprite(36, *[box(-15 + 8 * i, 6 - 6 * i, 6, 7 + 6 * i) for i in range(4)]),
        "cross": sprite(36, turned(plus(14, 2), 45, 0, 0)),
        "keyR": sprite(22, (cut_box(-10, -10, 20, 20, 3), STEEL), (letter_r, DARK)),
    }


def coin(rim, face):
    return [(circle(0, 0, 18), color(rim)), (circle(0, 0, 14), color(face)), ([(0, -10), (8, 0), (0, 10), (-8, 0)], color(rim))]


def icon_shapes():
    """By the names that the server's catalogue and the effects use."""
    shield = [(0, -19), (16, -13), (15, 4), (9, 13), (0, 19), (-9, 13), (-15, 4), (-16, -13)]
    rocket = [(bullet(5, 20), STEEL), ([(0, -20), (3.5, -14), (4.6, -9), (-4.6, -9), (-3.5, -14)], RED),
              ([(-5, 7), (-11, 19), (-5, 17)], RED), ([(5, 7), (11, 19), (5, 17)], RED)]
    flame = [(1, -20), (10, -8), (15, 4), (12, 14), (4, 19), (-5, 19), (-13, 13), (-14, 3), (-8, -8), (-5, -1), (-3, -12)]
    star = [point for tip in around([(0, -20), (5, -7)], 5) for point in tip]
    shapes = {
        "repair": [(plus(17, 6), GREEN)],
        "patch": [(turned(cut_box(-21, -8, 42, 16, 4), -45, 0, 0), STEEL), (plus(9, 3), color("#2E9E4A"))],
        "overdrive": [([(5, -20), (-13, 3), (-2, 3), (-5, 20), (13, -4), (2, -4)], YELLOW)],
        "hot_barrels": [(flame, ORANGE), (moved(flame, 0, 9, 0.5), color("#FFF0B0"))],
        "piercing": [(turned(bullet(6.5, 19), 45, 0, 0), RED), (turned(box(-6.5, 8, 13, 3), 45, 0, 0), DARK)],
        "shield": [(shield, BLUE), (moved(shield, 0, 0, 0.62), color("#1F6A99"))],
        "mine": [*[(spike, STEEL) for spike in around([(-3, -11), (0, -20), (3, -11)], 8)], (circle(0, 0, 13), STEEL), (circle(0, 0, 5.5), RED)],
        "drone": [(turned(plus(15, 2), 45, 0, 0), STEEL), *[(rotor, BLUE) for rotor in around(hoop(12, 12, 7.5, 2.4))], (circle(0, 0, 6), STEEL)],
        "missile": [(turned(points, 45, 0, 0), paint) for points, paint in rocket],
        "grenades": [(circle(0, 5, 13.5), color("#9CB86A")), (box(-4, -15, 8, 8), STEEL), (hoop(9, -13, 6, 2), STEEL),
                     (box(-13, 1, 26, 2), DARK), (box(-12, 9, 24, 2), DARK)],
        "machine_gun": [(circle(0, 0, 18), STEEL), *[(barrel, DARK) for barrel in around(circle(0, -11, 4), 6)], (circle(0, 0, 3), ORANGE)],
        "silver": coin("#8FA3B5", "#D5DEE7"),
        "gold": coin("#C8741E", "#FFC24D"),
        "experience": [(star, BLUE)],
        "fuel": [([(-13, -9), (-8, -14), (3, -14), (3, -19), (13, -19), (13, 16), (10, 19), (-13, 19)], ORANGE),
                 (turned(plus(11, 1.4), 45, 0, 4), DARK)],
        "kill": [(circle(0, -4, 15), STEEL), (box(-8, 6, 16, 12), STEEL), *[(circle(x, -2, 4.4), DARK) for x in (-6.5, 6.5)],
                 *[(box(x, 12, 2, 6), DARK) for x in (-3.6, 1.6)]],
    }
    for effect, like in (("Bonus_Attack", "piercing"), ("Bonus_ROF", "hot_barrels"), ("Boost", "overdrive"), ("Landmine", "mine"), ("Missile", "missile")):
        shapes[effect] = shapes[like]
    for name, paint in (("drone_gauss", BLUE), ("drone_rocket", RED)):
        shapes[name] = shapes["drone"] + [(circle(0, 0, 4.5), paint)]
    return shapes


def icons():
    plate = [(cut_box(-27, -27, 54, 54, 9), color("#101820", 0.8)),
             (ring(cut_box(-27, -27, 54, 54, 9), cut_box(-25.5, -25.5, 51, 51, 8.4)), color("#6C869C"))]
    shapes = icon_shapes()
    return {**{name: sprite(44, *parts) for name, parts in shapes.items()},
            **{name + "_square": sprite(56, *plate, *parts) for name, parts in shapes.items()},
            "empty_square": sprite(56, *plate)}


def save_collection(folder, name, texture, comment, sprites, width, script="draw_controls"):
    """In rows, in their order."""
    places, x, y, row_height = [], 0, 0, 0
    for key, picture in sprites.items():
        size = picture.size[0]
        if x + size > width:
            x, y, row_height = 0, y + row_height, 0
        places.append((key, picture, x, y))
        x, row_height = x + size + 2, max(row_height, size + 2)
    save_sprites(f"../{folder}", name, texture, f"{comment} Written by scripts/{script}.py.", (width, y + row_height), places)


if __name__ == "__main__":
    save_collection("gathmor/battle/screen", "controls", "controlShapes", "Sticks, sights and the signs on buttons.", controls(), 512)
    save_collection("gathmor/other", "itemIcons", "itemIconShapes", 'Items, effects and bonuses; those in "_square" have a frame.', icons(), 512)
