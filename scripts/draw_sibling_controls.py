#!/usr/bin/env python3
"""Draws the sights and buttons of the sibling products' vehicles. Run it after a change here."""

from draw_controls import DARK, RED, SHADE, arc, around, bullet, chevron, hoop, moved, save_collection, sprite, turned
from draw_interface import WHITE, box, circle, cut_box


def rimmed(size, marks, paint=WHITE):
    """`marks(grow)` gives the shapes; a dark rim keeps them seen on snow and sky."""
    return sprite(size, *[(shape, SHADE) for shape in marks(1.2)], *[(shape, paint) for shape in marks(0)])


def bar(x, y, width, height, grow):
    return box(x - grow, y - grow, width + 2 * grow, height + 2 * grow)


def bow(radius, width, middle, half, grow):
    return arc(0, 0, radius + grow, width + 2 * grow, middle - half - 2 * grow, middle + half + 2 * grow)


def cross(grow):
    return [circle(0, 0, 2 + grow)] + around(bar(-1.2, -18, 2.4, 10, grow))


def brace(grow):
    return [bar(-6, -20, 2.6, 40, grow), bar(-6, -20, 10, 2.6, grow), bar(-6, 17.4, 10, 2.6, grow)]


def wings(grow):
    return [hoop(0, 0, 8 + grow, 2 + 2 * grow), bar(-30, -1.1, 18, 2.2, grow), bar(12, -1.1, 18, 2.2, grow), bar(-1.1, -21, 2.2, 9, grow)]


def corners(grow):
    return around(bar(-22, -22, 10, 2.4, grow)) + around(bar(-22, -22, 2.4, 10, grow))


def sprites():
    missile = [turned(shape, 45, 0, 0) for shape in (bullet(6, 30), [(0, 10), (15, 32), (-15, 32)], [(0, -14), (11, -2), (-11, -2)])]
    return {
        "ring": rimmed(84, lambda grow: [hoop(0, 0, 40 + grow, 1.6 + 2 * grow)]),
        "sight auto": rimmed(84, lambda grow: [hoop(0, 0, 40 + grow, 1.6 + 2 * grow)]),
        "sight auto red": rimmed(84, lambda grow: [hoop(0, 0, 40 + grow, 2.4 + 2 * grow)], RED),
        "sector": rimmed(84, lambda grow: [bow(36, 5, 22.5, 17, grow)]),
        "outerRing": rimmed(84, lambda grow: [bow(36, 3, middle, 38, grow) for middle in (0, 120, 240)]),
        "missile": sprite(84, *missile),
        "wings": rimmed(64, wings),
        "innerRing": rimmed(64, lambda grow: [bow(25, 3, middle, 24, grow) for middle in (0, 90, 180, 270)]),
        "hull": sprite(64, cut_box(-10, -18, 20, 36, 3), cut_box(-17, -21, 6, 42, 2), cut_box(11, -21, 6, 42, 2)),
        "turret": sprite(64, (circle(0, 0, 10.5), DARK), circle(0, 0, 9), box(-1.8, -28, 3.6, 22)),
        "corners": rimmed(48, corners),
        "gunsight_frame_static": rimmed(48, brace),
        "gunsight_frame_target": rimmed(48, brace, RED),
        "gunsight_crosshair_static": rimmed(48, cross),
        "gunsight_crosshair_target": rimmed(48, cross, RED),
        # Shown at twice their size.
        "gunsight_standart": rimmed(48, lambda grow: [bow(17, 1.8, middle, 28, grow / 2) for middle in (45, 135, 225, 315)], RED),
        "gunsight_zoomed": rimmed(48, lambda grow: [hoop(0, 0, 22 + grow / 2, 1 + grow)] + around(bar(-0.5, -22, 1, 16, grow / 2)), RED),
        "flares": sprite(48, *[shape for turn in (140, 180, 220) for shape in (
            turned([(0, 0), (2.5, -22), (-2.5, -22)], turn, 0, -17), turned(circle(0, -27, 4.5), turn, 0, -17))]),
        "up": sprite(36, moved(chevron(11, 6), 0, -8)),
        "level": sprite(36, hoop(0, 0, 7, 2.6), box(-17, -1.4, 11, 2.8), box(6, -1.4, 11, 2.8), box(-1.4, -14, 2.8, 8)),
        "brake": sprite(36, hoop(0, 0, 11, 2.6), arc(0, 0, 17, 2.6, 50, 130), arc(0, 0, 17, 2.6, 230, 310), box(-1.4, -6, 2.8, 7), circle(0, 4.5, 1.7)),
    }


if __name__ == "__main__":
    save_collection("siblings/battle", "signs", "signShapes", "Sights and the signs on buttons.", sprites(), 512, "draw_sibling_controls")
