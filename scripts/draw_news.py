#!/usr/bin/env python3
"""Draws the banner that the server's messages may show: chevrons on a dark plate, with a clear strip above the text."""
from draw_interface import RESOURCES, png

WIDTH, HEIGHT, GAP = 820, 180, 20
PLATE = (0x22, 0x30, 0x3E)
CHEVRONS = [(0xF2, 0xA2, 0x3C), (0x8A, 0x6F, 0x48), (0x3A, 0x4E, 0x61), (0x2C, 0x3D, 0x4D)]  # from the middle outwards


def pixel(x, y):
    rise = abs(y + 0.5 - HEIGHT / 2)
    step, along = divmod(abs(x + 0.5 - WIDTH / 2) - 30 - rise * 0.8, 80)
    color = PLATE
    if rise < 60 and 0 <= step < len(CHEVRONS):
        cover = max(0, min(1, along, 40 - along))
        color = [round(back + (front - back) * cover) for back, front in zip(PLATE, CHEVRONS[int(step)])]
    return bytes([*color, 255 if y < HEIGHT else 0])


rows = b"".join(b"\0" + b"".join(pixel(x, y) for x in range(WIDTH)) for y in range(HEIGHT + GAP))
(RESOURCES / "../server/pictures/news.png").write_bytes(png(WIDTH, HEIGHT + GAP, rows))
