#!/usr/bin/env python3
"""Draws the pictures of the main menu and of the shops of robots, modules, camouflages and energy blocks. The samples
of camouflages are made from their masks and colours: run it after draw_camouflages.py too."""

import math
import re
import struct
import zlib

from draw_interface import RESOURCES, WHITE, Picture, box, circle, color, cut_box, ring
from draw_marks import drawn, line, save_sheet, star

CONTENT = RESOURCES / "../gathmor"
DARK, FRAME, STEEL, LIGHT = color("#1B242E"), color("#4A5868"), color("#8FA3B5"), color("#D5DEE7")
ACCENT, GREEN, BLUE = color("#F2A23C"), color("#7CE86A"), color("#52D4FF")


def gear(x, y, radius, teeth):
    return [(x + radius * reach * math.cos(math.tau * (tooth + turn) / teeth),
             y + radius * reach * math.sin(math.tau * (tooth + turn) / teeth))
            for tooth in range(teeth) for turn, reach in ((0, 0.76), (0.14, 1), (0.42, 1), (0.56, 0.76))]


def with_mirror(width, points):
    return points, [(width - x, y) for x, y in points]


def menu_icons():
    """White, 40 x 40."""
    return {
        "robots": drawn(40, 40, ring([(13, 3), (27, 3), (30, 9), (26, 21), (14, 21), (10, 9)], box(15, 8, 10, 3.5)),
                        *with_mirror(40, cut_box(1, 6, 8, 14, 2)),
                        *with_mirror(40, [(13, 23), (19, 23), (16, 30), (17, 38), (7, 38), (11, 34), (10, 29)])),
        "armory": drawn(40, 40, line(8, 32, 24, 16, 7), circle(8, 32, 4.6),
                        [(19, 8), (25, 2), (32, 2), (25, 10), (30, 15), (38, 8), (38, 15), (32, 21), (24, 21), (19, 16)]),
        "camouflage": drawn(40, 40, cut_box(4, 3, 26, 11, 2), line(30, 8, 36, 8, 2.5), line(35, 7, 35, 20, 2.5),
                            line(36, 19, 18, 21, 2.5), line(19, 20, 19, 26, 2.5), cut_box(16, 25, 6, 13, 1.5)),
        "energy": drawn(40, 40, ring(cut_box(8, 6, 24, 32, 3), cut_box(11, 9, 18, 26, 2)), box(15, 2, 10, 4),
                        [(23, 11), (14, 24), (19, 24), (17, 33), (26, 20), (21, 20)]),
        "settings": drawn(40, 40, ring(gear(20, 20, 17, 8), circle(20, 20, 6))),
        "quit": drawn(40, 40, box(18, 3, 4, 18),
                      [(20 + r * math.sin(math.radians(a)), 22 - r * math.cos(math.radians(a)))
                       for r, turns in ((15, range(35, 326, 10)), (11, range(325, 34, -10))) for a in turns]),
    }


def module_pictures():
    """80 x 80."""
    shield = [(40, 5), (70, 14), (67, 48), (40, 76), (13, 48), (10, 14)]
    inner = [(40 + (x - 40) * 0.78, 38 + (y - 38) * 0.78) for x, y in shield]
    shells = [shape for x in (13, 33, 53) for shape in (
        ([(x, 28), (x + 3, 15), (x + 7, 8), (x + 11, 15), (x + 14, 28)], ACCENT), (box(x, 29, 14, 40), LIGHT, STEEL))]
    return {
        "Module_Cannon": drawn(80, 80, *((box(30, y, 46, 6), LIGHT, STEEL) for y in (27, 36, 45)),
                               (box(64, 24, 6, 30), FRAME), (box(46, 24, 4, 30), FRAME), (cut_box(12, 54, 16, 12, 3), FRAME),
                               (cut_box(3, 20, 34, 38, 8), STEEL, FRAME), (box(26, 20, 5, 38), ACCENT), (circle(15, 39, 6), DARK)),
        "Module_Reloader": drawn(80, 80, *shells, (cut_box(7, 46, 66, 12, 3), FRAME), (box(9, 68, 62, 5), FRAME)),
        "Module_Armor": drawn(80, 80, (shield, LIGHT, STEEL), (inner, FRAME, DARK),
                              *(([(24, y + 11), (40, y), (56, y + 11), (56, y + 19), (40, y + 8), (24, y + 19)], ACCENT) for y in (20, 34))),
        "Module_Engine": drawn(80, 80, (gear(40, 40, 37, 10), LIGHT, STEEL), (circle(40, 40, 23), DARK),
                               ([(45, 21), (28, 44), (38, 44), (35, 59), (52, 36), (42, 36)], BLUE)),
        "Module_Tracks": drawn(80, 80, (line(28, 14, 52, 36, 17), STEEL), (line(52, 36, 32, 62, 12), LIGHT, STEEL),
                               ([(14, 75), (22, 60), (42, 60), (64, 69), (66, 75)], STEEL, FRAME), (circle(28, 14, 11), FRAME),
                               (circle(28, 14, 5), DARK), (circle(52, 36, 10), ACCENT), (circle(52, 36, 4), DARK)),
    }


def marks():
    """24 x 24."""
    arrow = [(12, 1), (23, 13), (16, 13), (16, 23), (8, 23), (8, 13), (1, 13)]

    def chevrons(*tops):
        return drawn(24, 24, *([(3, y + 6), (12, y), (21, y + 6), (21, y + 10.5), (12, y + 4.5), (3, y + 10.5)] for y in tops))

    return {
        "vehicleTypeIcon_light": chevrons(7), "vehicleTypeIcon_medium": chevrons(3, 10),
        "vehicleTypeIcon_heavy": chevrons(0.5, 7, 13.5), "vehicleTypeIcon_killer": drawn(24, 24, star(12, 13, 11.5)),
        "strelka": drawn(24, 24, (arrow, GREEN)), "strelka red": drawn(24, 24, (arrow, color("#FF6A52"))),
        "check": drawn(24, 24, [(1, 13), (4, 10), (9, 15), (20, 3), (23, 6), (9, 21)]),
    }


def read_pixels(path):
    """Of a picture that `Picture.save` wrote: its width, and its rows of red, green, blue and alpha."""
    data = path.read_bytes()
    width, height = struct.unpack(">II", data[16:24])
    rows = zlib.decompress(data[data.index(b"IDAT") + 4:-16])
    return width, [rows[y * (4 * width + 1) + 1:(y + 1) * (4 * width + 1)] for y in range(height)]


def camouflage_samples():
    """128 x 128, named by the id that ends the name of the camouflage's file."""
    samples = {}
    for path in sorted((CONTENT / "patterns").glob("*[0-9].json")):
        text = path.read_text()
        paints = [color(paint) for paint in re.findall(r'"color": "(#\w+)"', text)]
        width, rows = read_pixels(path.parent / re.search(r"\w+\.png", text)[0])
        sample = Picture(128, 128)
        for i in range(len(sample.pixels)):
            x, y = (part * width // sample.width for part in (i % sample.width, i // sample.width))
            weights = rows[y][4 * x:4 * x + 3]
            sample.pixels[i] = [min(sum(w * paint[c] for w, paint in zip(weights, paints)) / 255, 1) for c in range(3)] + [1]
        samples[f"{int(re.search(r'[0-9]+', path.stem)[0]):02}"] = sample
    return samples


def energy_blocks():
    """120 x 88: the rack with the blocks of each kit of robots/EnergyBlockKits.json."""
    def block(x, kind):
        half, top = (14, 8) if kind.startswith("Big") else (11, 20)
        glow, height = BLUE if kind.endswith("Blue") else GREEN, 88 - 2 * top
        return ((cut_box(x - half, top, 2 * half, height, 4), LIGHT, STEEL),
                (box(x - half + 4, top + 8, 2 * half - 8, height - 16), glow, [c * 0.6 for c in glow[:3]] + [1]),
                (box(x - 1.5, top + 12, 3, height - 24), WHITE))

    kits = re.findall(r"^ {6}\{(.*)\},", (CONTENT / "robots/EnergyBlockKits.json").read_text(), re.M)
    pictures = {}
    for number, kit in enumerate(kits[1:], 1):
        kinds = dict(re.findall(r'"(\w+)": "(\w+)"', kit))
        shapes = [(cut_box(6, 14, 108, 60, 8), FRAME, DARK), *((box(x - 8, 26, 16, 36), DARK) for x in (26, 60, 94))]
        for x, place in ((26, "blocksOnSides"), (60, "blockInCenter"), (94, "blocksOnSides")):
            shapes += block(x, kinds[place]) if place in kinds else ()
        pictures[f"{number:02}"] = drawn(120, 88, *shapes)
    return pictures


for name, comment, pictures, width in (
        ("shopIcons", "The main menu's icons, the modules, and the marks of cells.", module_pictures() | menu_icons() | marks(), 420),
        ("patternPictures", "A sample of each camouflage, by its id.", camouflage_samples(), 392),
        ("decalPictures", "The energy blocks of each decal, by its id.", energy_blocks(), 248)):
    save_sheet(name, comment, pictures, width, "../gathmor/hangar/shop", "draw_shops.py")
