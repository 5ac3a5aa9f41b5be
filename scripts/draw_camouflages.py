#!/usr/bin/env python3
"""Draws the masks of the camouflages in content/gathmor/patterns. Red, green and blue say where the first, the second
and the third colour of the camouflage go. A mask repeats without a seam. Run it after a change here."""

import random

import draw_interface
from draw_interface import Picture, box, circle, color

draw_interface.PIXELS_PER_UNIT = 8  # a mask covers 4 m, and the hangar shows it from near
SIZE = 64
FIRST, SECOND, THIRD = color("#FF0000"), color("#00FF00"), color("#0000FF")


def lay(mask, points, part):
    """What leaves the picture comes in again on the other side."""
    for right in (-SIZE, 0, SIZE):
        for down in (-SIZE, 0, SIZE):
            mask.polygon([(x + right, y + down) for x, y in points], part)


def draw_forest(mask):
    """Leaves and their shadows."""
    chance = random.Random(1)
    for part, count, radius in ((SECOND, 9, 9), (THIRD, 8, 6)):
        for _ in range(count):
            x, y = chance.uniform(0, SIZE), chance.uniform(0, SIZE)
            for _ in range(4):
                lay(mask, circle(x, y, radius * chance.uniform(0.5, 1), 14), part)
                x, y = x + chance.uniform(-radius, radius), y + chance.uniform(-radius, radius) * 0.6


def draw_desert(mask):
    """Dunes."""
    rises = [0, 3, 5, 4, 0, -4, -5, -3, 0]
    for part, tops, height in ((SECOND, (6, 38), 13), (THIRD, (24, 56), 5)):
        for top in tops:
            edge = [(i * SIZE / 8, top + rise) for i, rise in enumerate(rises)]
            lay(mask, edge + [(x, y + height - abs(x - SIZE / 2) / 8) for x, y in edge[::-1]], part)


def draw_snow(mask):
    """Shards of ice, with much white between them."""
    chance = random.Random(3)
    for part, count in ((SECOND, 8), (THIRD, 6)):
        for _ in range(count):
            x, y, length = chance.uniform(0, SIZE), chance.uniform(0, SIZE), chance.uniform(10, 20)
            lay(mask, [(x, y), (x + length, y + 3), (x + length * 0.7, y + 8), (x + 3, y + 5)], part)


def draw_city(mask):
    """Squares, as if seen on a poor screen."""
    chance = random.Random(4)
    for part, count in ((SECOND, 16), (THIRD, 12)):
        for _ in range(count):
            column, row = chance.randrange(16), chance.randrange(16)
            for _ in range(6):
                lay(mask, box(column * 4, row * 4, 4, 4), part)
                column, row = (column + chance.choice((-1, 0, 1))) % 16, (row + chance.choice((-1, 0, 1))) % 16


def draw_tiger(mask):
    """Stripes that run out to a point."""
    for i in range(4):
        x = i * 16
        lay(mask, [(x, 0), (x + 9, 16), (x + 7, 34), (x + 12, 50), (x + 5, 36), (x + 5, 17)], SECOND)
        lay(mask, [(x + 8, 32), (x + 15, 47), (x + 13, 62), (x + 17, 76), (x + 11, 63), (x + 12, 48)], THIRD)


def draw_herald(mask):
    """Chevrons, one after another."""
    for top, height, part in ((4, 12, SECOND), (20, 4, THIRD), (36, 12, SECOND), (52, 4, THIRD)):
        lay(mask, [(0, top), (32, top + 14), (64, top), (64, top + height), (32, top + 14 + height), (0, top + height)], part)


for name, draw in (("Forest", draw_forest), ("Desert", draw_desert), ("Snow", draw_snow), ("City", draw_city),
                   ("Tiger", draw_tiger), ("Herald", draw_herald)):
    picture = Picture(SIZE, SIZE)
    picture.polygon(box(0, 0, SIZE, SIZE), FIRST)
    draw(picture)
    picture.save(f"../gathmor/patterns/{name}Mask.png")
