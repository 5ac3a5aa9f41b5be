#!/usr/bin/env python3
"""Draws the badges of the social networks, a letter each, into content/resources/ui. Run it after a change here."""

from draw_interface import WHITE, circle, color
from draw_marks import drawn, line, save_sheet

# Colour and strokes, on a square of 40 units.
BADGES = {
    "facebook": ("#3D64B4", [(15, 10, 15, 31), (13.5, 11, 27, 11), (15, 20, 25, 20)]),
    "vkontakte": ("#4E86B8", [(12, 11, 20.5, 30), (28, 11, 19.5, 30)]),
    "odnoklassniki": ("#E2822A", []),
    "mail": ("#2F7FD0", [(11, 29, 11, 11), (11, 12, 20.5, 24), (19.5, 24, 29, 12), (29, 11, 29, 29)]),
    "undefined": ("#5E7387", [(20, 10, 20, 30), (10, 20, 30, 20)]),
}


def badge(paint, strokes):
    disc = (circle(20, 20, 19), color(paint))
    letter = [line(*stroke, 4) for stroke in strokes] or [(circle(20, 20, 11), WHITE), (circle(20, 20, 7), color(paint))]
    return drawn(40, 40, disc, *letter)


if __name__ == "__main__":
    pictures = {f"{use}_{name}": badge(*look) for use in ("socialButton", "linkPanel") for name, look in BADGES.items()}
    save_sheet("socialLogos", "The badges of the social networks.", pictures, 212, "ui", "draw_social.py")
