#!/usr/bin/env python3
"""Draws the icons of the scripted scenes' tasks into content/resources/TaskIcons. Run it after a change here."""

import math

from draw_interface import RESOURCES, WHITE, Picture, box, circle, color

DARK = color("#101820")
MOVING, TURNING, WAITING, ACTING = color("#2E8B57"), color("#2F6FB8"), color("#7A6A9A"), color("#C8501E")


def turn():
    """Three quarters of a ring, with a head."""
    def arc(radius):
        return [(16 + radius * math.cos(math.radians(a)), 16 + radius * math.sin(math.radians(a))) for a in range(0, 271, 15)]
    return [arc(12) + arc(9.5)[::-1], [(16, 1.5), (22, 5.3), (16, 9)]]


ICONS = {
    "Forward": (MOVING, [[(16, 4), (26, 16), (20, 16), (20, 27), (12, 27), (12, 16), (6, 16)]]),
    "Move": (MOVING, [box(9, 5, 2.5, 22), [(11, 5), (26, 10.5), (11, 16)]]),
    "Teleport": (MOVING, [[(19, 3), (8, 18), (15, 18), (13, 29), (24, 14), (17, 14)]]),
    "RotateTower": (TURNING, turn() + [box(11, 12, 10, 7)]),
    "RotateLeg": (TURNING, turn() + [box(12, 11, 3, 10), box(17, 11, 3, 10)]),
    "RotateTank": (TURNING, turn() + [box(11, 10.5, 10, 5), box(12, 15, 3, 7), box(17, 15, 3, 7)]),
    "WaitSeconds": (WAITING, [[(8, 5), (24, 5), (17, 16), (24, 27), (8, 27), (15, 16)]]),
    "WaitCamera": (WAITING, [box(4, 10, 16, 12), [(19, 16), (28, 10), (28, 22)]]),
    "WaitCommand": (WAITING, [box(9, 7, 5, 18), box(18, 7, 5, 18)]),
    "Shot": (ACTING, [circle(16, 16, 3), box(15, 3, 2, 8), box(15, 21, 2, 8), box(3, 15, 8, 2), box(21, 15, 8, 2)]),
    "System": (ACTING, [box(6, y, 20, 4) for y in (7, 14, 21)]),
}

if __name__ == "__main__":
    (RESOURCES / "TaskIcons").mkdir(exist_ok=True)
    for name, (back, shapes) in ICONS.items():
        picture = Picture(32, 32)
        picture.polygon(circle(16, 16, 16), DARK)
        picture.polygon(circle(16, 16, 15), back)
        for shape in shapes:
            picture.polygon(shape, WHITE)
        picture.save(f"TaskIcons/{name}.png")
