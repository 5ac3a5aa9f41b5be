#!/usr/bin/env python3
"""Draws what the tutorials show: the guide, the keys, the swiping hand and the arrow. Run it after a change here."""

import math

from draw_controls import DARK, ORANGE, STEEL, arc, hoop, moved, turned
from draw_interface import PIXELS_PER_UNIT, WHITE, Picture, box, circle, color, cut_box, ring, save_sprites

UNUSED_KEY = color("#4A6379")
LETTER = "letter"  # the game writes the one that the player's keyboard has there
CTRL = "ctrl"  # the game writes it, too: Germans have "Strg"
UP = [[(0, 6), (0, -6)], [(-4.5, -1.5), (0, -6), (4.5, -1.5)]]
# The strokes of what is written on a key, about its middle.
SIGNS = {
    "shift": [[(0, -7), (7, 1), (3, 1), (3, 6), (-3, 6), (-3, 1), (-7, 1), (0, -7)]],
    "space": [[(-16, -1), (-16, 4), (16, 4), (16, -1)]],
    **{name: [turned(line, 90 * turn, 0, 0) for line in UP] for turn, name in enumerate(("up", "right", "down", "left"))},
}


def stroke(picture, points, width, paint):
    for (x1, y1), (x2, y2) in zip(points, points[1:]):
        share = width / 2 / math.hypot(x2 - x1, y2 - y1)
        dx, dy = (y2 - y1) * share, (x1 - x2) * share
        picture.polygon([(x1 + dx, y1 + dy), (x2 + dx, y2 + dy), (x2 - dx, y2 - dy), (x1 - dx, y1 - dy)], paint)
    for x, y in points:
        picture.polygon(circle(x, y, width / 2, 24), paint)


def key(picture, x, y, sign, width=32):
    """With its middle at x, y; a blank one without a sign."""
    picture.polygon(cut_box(x - width / 2, y - 14, width, 32, 4), color("#2A3B4B"))
    picture.polygon(cut_box(x - width / 2, y - 16, width, 30, 4), STEEL if sign else UNUSED_KEY)
    for line in SIGNS.get(sign, []):
        stroke(picture, moved(line, x, y - 1), 2.4, DARK)


def mouse(picture, x, y, is_clicked=False):
    stroke(picture, [(x, y - 9), (x, y + 9)], 34, STEEL)
    if is_clicked:
        picture.polygon(arc(x, y - 9, 17, 17, -90, 0), ORANGE)
        picture.polygon(box(x - 17, y - 9, 17, 7), ORANGE)
    picture.polygon(box(x - 1, y - 26, 2, 24), DARK)
    picture.polygon(box(x - 17, y - 3, 34, 2), DARK)


def plate(width, height):
    picture = Picture(width, height)
    picture.polygon(cut_box(0, 0, width, height, 9), color("#101820", 0.9))
    return picture


def cross_of_keys(picture, up, left, down, right):
    x, y = picture.width / PIXELS_PER_UNIT / 2, picture.height / PIXELS_PER_UNIT / 2
    for dx, dy, sign in ((0, -19, up), (-36, 18, left), (0, 18, down), (36, 18, right)):
        key(picture, x + dx, y + dy, sign)
    return picture


def arrows():
    return cross_of_keys(Picture(108, 76), "up", "left", "down", "right")


def column_of_keys(picture, width, *signs):
    for row, sign in enumerate(signs):
        key(picture, picture.width / PIXELS_PER_UNIT / 2, picture.height / PIXELS_PER_UNIT / 2 + 37 * row - 18.5 * (len(signs) - 1) - 0.5, sign, width)
    return picture


def alone(picture):
    """A lesson with one picture widens its frame by only half of it, so the other half is empty."""
    twice = Picture(2 * picture.width // PIXELS_PER_UNIT, picture.height // PIXELS_PER_UNIT)
    twice.paste(picture, 0, 0)
    return twice


def sibling_keys(robot):
    """A collection for each kind: the lessons name their pictures, and each shows the keys that the kind has for it."""
    wasd, firing, throttle = robot["tutor_wasd_btns"], robot["tutor_space_btn"], column_of_keys(plate(88, 96), 64, "shift", CTRL)
    tank = {"arrowBtns": robot["tutor_arrow_btns"], "wasdBtns": wasd, "qeBtns": robot["tutor_qe_btns"],
            "zxBtns": robot["tutor_zx_btns"], "spaceBtn": firing}
    return {
        "tank": tank,
        "car": {**tank, "spaceBtn": column_of_keys(plate(88, 60), 64, CTRL)},
        "aeroplane": {"arrowBtns": alone(arrows()), "wsBtns": throttle, "spaceBtn": firing},
        "spaceship": {"arrowBtns": arrows(), "AD_Btns": wasd, "WS_Btns": throttle, "spaceBtn": firing},
        "helicopter": {name: alone(picture) for name, picture in (
            ("arrowBtns", cross_of_keys(Picture(108, 76), LETTER, LETTER, LETTER, LETTER)),
            ("wasdBtns", column_of_keys(Picture(68, 76), 64, "shift", CTRL)),
            ("spaceBtn", column_of_keys(Picture(108, 38), 104, "space")),
            ("enterBtn", column_of_keys(Picture(36, 38), 32, LETTER)))},
    }


def keys():
    """The default keys of input.json. Those on a plate stand below the message, the others in it."""
    turning, looking, firing = Picture(72, 38), plate(140, 72), plate(210, 72)
    key(turning, 18, 18, LETTER)
    key(turning, 54, 18, LETTER)
    mouse(looking, 70, 36)
    for x, sign in ((26, "left"), (114, "right")):
        for line in SIGNS[sign]:
            stroke(looking, moved(line, x, 36, 2), 4, ORANGE)
    mouse(firing, 34, 36, is_clicked=True)
    stroke(firing, [(68, 48), (78, 24)], 2, UNUSED_KEY)
    key(firing, 144, 36, "space", 104)
    return {
        "tutor_wasd_btns": cross_of_keys(plate(132, 96), LETTER, LETTER, LETTER, LETTER),
        "tutor_arrow_btns": column_of_keys(Picture(36, 76), 32, "up", "down"),
        "arrowBtns": arrows(),
        "tutor_qe_btns": turning,
        "tutor_zx_btns": looking,  # the other way to turn, which is the mouse
        "tutor_space_btn": firing,
    }


def pointers():
    arrow, hand, press = Picture(72, 84), Picture(96, 124), Picture(72, 72)
    arrow.polygon([(19, 1), (53, 1), (53, 36), (72, 36), (36, 84), (0, 36), (19, 36)], DARK)
    arrow.polygon([(23, 5), (49, 5), (49, 40), (64, 40), (36, 77), (8, 40), (23, 40)], color("#FFD24D"), ORANGE)
    limbs = [([(36, 13), (36, 70)], 17), ([(52, 52), (52, 70)], 15), ([(66, 56), (66, 74)], 15), ([(79, 62), (79, 84)], 14),
             ([(14, 68), (38, 98)], 17), ([(52, 92), (61, 92)], 50)]
    for grow, paint in ((5, DARK), (0, WHITE)):
        for points, width in limbs:
            stroke(hand, points, width + grow, paint)
    press.polygon(circle(36, 36, 34), color("#F2A23C", 0.45))
    press.polygon(hoop(36, 36, 35, 4), ORANGE)
    return {"arrow": arrow, "hand": hand, "press": press}


def guide(is_man, is_in_battle):
    """A card in the upper left of 350 x 350 units: a message begins beside it, still inside that square."""
    picture = Picture(175, 175)

    def paint(points, top, bottom=None):
        picture.polygon(moved(points, 52, 76), color(top), bottom and color(bottom))

    def both(points, top):
        paint(points, top)
        paint([(-x, y) for x, y in points], top)

    skin, hair = ("#D9A27A", "#4A3A30") if is_man else ("#EDBE9A", "#8C3F22")
    jaw = 14 if is_man else 10
    paint(cut_box(-51, -60, 102, 120, 10), "#3A5064", "#17212B")
    if not is_man:
        paint([(-22, -30), (22, -30), (28, 4), (24, 20), (-24, 20), (-28, 4)], hair)
    paint([(-49, 59), (-45, 36), (-14, 22), (14, 22), (45, 36), (49, 50), (41, 59)], *(("#6B7F4E", "#44543A") if is_in_battle else ("#46698C", "#2A3B4B")))
    paint([(-9, 8), (9, 8), (10, 24), (0, 36), (-10, 24)], "#B98560")
    both([(10, 19), (20, 25), (12, 42), (0, 36), (10, 25)], "#2A3B4B")
    both([(25, 27), (43, 35), (42, 40), (24, 32)], "#F2A23C")
    paint([(-19, -28), (19, -28), (19, -2), (jaw, 13), (5, 19), (-5, 19), (-jaw, 13), (-19, -2)], skin)
    both([(15, -28), (20, -28), (20, -6), (17, -10)], hair)
    both([(4, -13), (14, -14.5), (15, -12), (4, -10.8)], hair)
    both([(4.5, -6.5), (7, -8.6), (12, -8.6), (14, -6.5), (12, -4.6), (7, -4.6)], "#F4F8FF")
    both(circle(9.2, -6.6, 2.1), "#1E2A36")
    paint([(0, -5), (3.4, 3.5), (-3.4, 3.5)], "#B98560")
    paint([(-7.5, 7.5), (0, 9), (7.5, 7.5), (4, 11.6), (-4, 11.6)], "#7A4434" if is_man else "#B8483E")
    if is_in_battle:  # a helmet
        paint(arc(0, -22, 26, 26, -90, 90), "#8399A8", "#56697A")
        paint(cut_box(-27, -24, 54, 7, 2), "#2A3B4B")
        paint(cut_box(-16, -37, 32, 10, 3), "#5CC0F2", "#2C6C94")
    else:  # a cap
        paint([(-21, -24), (-29, -38), (0, -48), (29, -38), (21, -24)], "#46698C", "#2A3B4B")
        paint([(-22, -26), (22, -26), (23, -19), (0, -16), (-23, -19)], "#17212B")
        paint([(0, -41), (5, -35), (0, -29), (-5, -35)], "#F2A23C")
    both(cut_box(19, -16, 8, 20, 3), "#1E2A36")
    stroke(picture, moved([(-23, 2), (-19, 12), (-12, 14)], 52, 76), 2, DARK)
    paint(circle(-11, 14, 2.8), "#F2A23C")
    paint(ring(cut_box(-51, -60, 102, 120, 10), cut_box(-49, -58, 98, 116, 9.2)), "#F2A23C")
    return picture


def save_collection(folder, collection, texture, what, sprites):
    """In one row."""
    places, x = [], 0
    for name, picture in sprites.items():
        places.append((name, picture, x, 0))
        x += picture.size[0] + 2
    size = x, max(picture.size[1] for picture in sprites.values())
    save_sprites(f"../{folder}", collection, texture, f"{what}. Written by scripts/draw_tutorial.py.", size, places)


if __name__ == "__main__":
    save_collection("gathmor/tutorials", "hints", "hintShapes", "Keys and pointers", {**keys(), **pointers()})
    for kind, pictures in sibling_keys(keys()).items():
        save_collection("siblings/tutorials", kind + "Keys", kind + "KeyShapes", f"The {kind}'s default keys", pictures)
    for person in ("", "Man"):
        for place in ("", "_battle"):
            guide(person == "Man", place == "_battle").save(f"Gathmor/Textures/tutorCharacter{person}{place}.png")
