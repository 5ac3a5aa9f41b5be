#!/usr/bin/env python3
"""Draws the large pictures of the consumables page. Run it after a change here."""

from draw_controls import BLUE, DARK, GREEN, ORANGE, RED, STEEL, bullet, icon_shapes, moved, plus, save_collection, sprite, turned
from draw_interface import box, circle, color, cut_box

FRAME, ARMOR, LIGHT = map(color, ("#3A4856", "#7C8F5A", "#A5B97C"))


def scaled(parts, scale, x=0, y=0):
    return [(moved(points, x, y, scale), paint) for points, paint in parts]


def oval(x, y, width, height):
    return [(x + px * width, y + py * height) for px, py in circle(0, 0, 1, 48)]


def armour(x, y, width, height, cut=5):
    """A plate with a bright upper edge."""
    return [(cut_box(x, y, width, height, cut), ARMOR), (box(x + cut, y, width - 2 * cut, 3), LIGHT)]


def mounted(*parts):
    """A weapon on its turntable, pointing to the right and a little upwards."""
    stand = [(oval(-8, 46, 40, 5), color("#000000", 0.35)), (box(-16, 8, 16, 30), FRAME), (cut_box(-36, 34, 56, 12, 4), color("#56687A"))]
    return stand + [(turned(points, -14, 0, -6), paint) for points, paint in parts] + [(circle(-8, 12, 7), STEEL), (circle(-8, 12, 3), DARK)]


def drone(eye, *weapon):
    rotors = [part for x in (-42, 42) for part in
              ((box(x - 4, -26, 8, 18), FRAME), (oval(x, -28, 21, 4), color("#5CC0F2", 0.55)), (circle(x, -28, 3), STEEL))]
    return [(oval(0, 48, 34, 4), color("#000000", 0.35)), (box(-42, -16, 84, 7), color("#56687A")), *rotors, *weapon,
            *armour(-23, -24, 46, 34, 10), (circle(0, -6, 9), DARK), (circle(0, -6, 5.5), eye)]


def previews():
    rocket = lambda y: [(turned(bullet(5, 18), 90, 34, y), STEEL), (turned(bullet(5, 6), 90, 47, y), RED)]
    pair = lambda parts: [part for x in (-26, 26) for part in parts(x)]
    return {
        "drone": drone(ORANGE, *pair(lambda x: [(box(x - 4, -10, 8, 20), FRAME), (box(x - 6, 8, 4, 26), STEEL), (box(x + 2, 8, 4, 26), STEEL)])),
        "drone_gauss": drone(BLUE, (box(-5, 8, 10, 34), STEEL), *[(cut_box(-10, y, 20, 5, 2), BLUE) for y in (15, 23, 31)]),
        "drone_rocket": drone(RED, *pair(lambda x: [(box(x - 3, -10, 6, 16), FRAME), (cut_box(x - 13, 4, 26, 26, 5), color("#56687A")),
                                                    *[(circle(x + dx, y, 4), RED) for dx in (-6, 6) for y in (11, 23)]])),
        "missile": mounted(*rocket(-14), *rocket(2), *armour(-48, -24, 76, 36), (box(12, -24, 6, 36), ORANGE), (box(-40, -7, 46, 2), FRAME)),
        "grenades": mounted((box(8, -16, 36, 18), STEEL), (cut_box(38, -20, 12, 26, 3), FRAME), *armour(-46, -22, 60, 32),
                            (circle(-14, -14, 20), FRAME), *[(turned(circle(0, -12, 4.5), 60 * i, -14, -14), ORANGE) for i in range(6)]),
        "machine_gun": mounted(*[(box(0, y, 58, 4), STEEL) for y in (-16, -9, -2)], *[(box(x, -19, 5, 24), FRAME) for x in (22, 46)],
                               *armour(-50, -22, 56, 32), *[(box(x, -12, 4, 14), color("#FFD24D")) for x in range(-40, -8, 7)]),
    }


def kit(paint, *contents):
    """A crate, out of which some of its items look."""
    shapes = icon_shapes()
    items = [part for name, x in zip(contents, (-24, 24)) for part in scaled(shapes[name], 1.15, x, -26)]
    return [(oval(0, 50, 54, 5), color("#000000", 0.35)), *items, (cut_box(-50, -6, 100, 56, 6), paint), (cut_box(-54, -10, 108, 13, 4), STEEL),
            *[(box(x, 3, 8, 47), color("#000000", 0.3)) for x in (-38, 30)], (circle(0, 26, 17), DARK)]


def large_pictures():
    shapes = icon_shapes()
    pictures = {name + "_preview": parts for name, parts in previews().items()}
    pictures["kit_repair"] = kit(color("#3F8F4F"), "patch", "repair") + [(moved(plus(11, 4), 0, 26), GREEN)]
    pictures["kit_attack"] = kit(color("#A8463A"), "hot_barrels", "drone") + scaled(shapes["piercing"], 0.7, 0, 26)
    pictures = {name: sprite(160, *scaled(parts, 1.25)) for name, parts in pictures.items()}
    plain = ("repair", "patch", "overdrive", "hot_barrels", "piercing", "shield", "mine")
    return pictures | {name: sprite(96, *scaled(shapes[name], 2.2)) for name in plain}


if __name__ == "__main__":
    save_collection("gathmor/hangar/consumables", "itemPictures", "itemPictureShapes", "Consumables, super weapons and kits on their cards.",
                    large_pictures(), 648, "draw_items")
