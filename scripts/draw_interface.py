#!/usr/bin/env python3
"""Draws the interface's built-in pictures: panels and buttons with cut corners, the spinner, the walker of the splash
screen. Shapes that content colours are white. Run it after a change here; the pictures are kept beside the content."""

import math
import pathlib
import struct
import zlib

RESOURCES = pathlib.Path(__file__).parent.parent / "content/resources"
PIXELS_PER_UNIT = 2
ROWS = 4  # of samples in one row of pixels


class Picture:
    """Sizes and places in interface units, y downwards."""

    def __init__(self, width, height):
        self.size = width, height
        self.width, self.height = width * PIXELS_PER_UNIT, height * PIXELS_PER_UNIT
        self.pixels = [[0.0, 0.0, 0.0, 0.0] for _ in range(self.width * self.height)]

    def polygon(self, points, color, bottom_color=None):
        """`color` is red, green, blue, alpha from 0 to 1, running to `bottom_color` at the lower end."""
        points = [(x * PIXELS_PER_UNIT, y * PIXELS_PER_UNIT) for x, y in points]
        top, bottom = min(y for _, y in points), max(y for _, y in points)
        for row in range(max(int(top), 0), min(math.ceil(bottom), self.height)):
            cover = [0.0] * self.width
            for sample in range(ROWS):
                self.cover(points, row + (sample + 0.5) / ROWS, cover)
            part = (row + 0.5 - top) / (bottom - top)
            blended = [a + (b - a) * part for a, b in zip(color, bottom_color or color)]
            for column, amount in enumerate(cover):
                if amount > 0:
                    self.lay_over(self.pixels[row * self.width + column], blended, min(amount, 1))

    def cover(self, points, y, cover):
        crossings = []
        for (x1, y1), (x2, y2) in zip(points, points[1:] + points[:1]):
            if (y1 <= y) != (y2 <= y):
                crossings.append(x1 + (y - y1) / (y2 - y1) * (x2 - x1))
        crossings.sort()
        for start, end in zip(crossings[::2], crossings[1::2]):
            for column in range(max(int(start), 0), min(math.ceil(end), self.width)):
                cover[column] += (min(end, column + 1) - max(start, column)) / ROWS

    @staticmethod
    def lay_over(pixel, color, cover):
        alpha = color[3] * cover
        total = alpha + pixel[3] * (1 - alpha)
        for i in range(3):
            pixel[i] = (color[i] * alpha + pixel[i] * pixel[3] * (1 - alpha)) / total if total else 0
        pixel[3] = total

    def paste(self, other, column, row):
        for y in range(other.height):
            start = (row + y) * self.width + column
            self.pixels[start:start + other.width] = other.pixels[y * other.width:(y + 1) * other.width]

    def save(self, name):
        rows = b"".join(
            b"\0" + bytes(round(part * 255) for pixel in self.pixels[start:start + self.width] for part in pixel)
            for start in range(0, len(self.pixels), self.width))
        path = RESOURCES / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(png(self.width, self.height, rows))


def png(width, height, rows):
    """Each row is a zero byte and its pixels: red, green, blue, alpha."""
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    header = struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)
    return b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b"")


def painted(draw, width, height):
    picture = Picture(width, height)
    draw(picture)
    return picture


def save_sprites(folder, collection, texture, comment, size, sprites):
    """A sheet of that size and its sprite collection. A sprite is its name, its picture, and x and y of its corner."""
    sheet, rows = Picture(*size), ""
    for name, picture, x, y in sprites:
        sheet.paste(picture, x * PIXELS_PER_UNIT, y * PIXELS_PER_UNIT)
        rows += f'      {{ "name": "{name}", "corner": [{x}, {y}], "size": {list(picture.size)} }},\n'
    sheet.save(f"{folder}/{texture}.png")
    (RESOURCES / folder / f"{collection}.json").write_text(
        f'// {comment}\n{{\n  "Ui2dCollection": {{\n    "texture": "{texture}",\n'
        f'    "textureSize": {list(size)},\n    "sprites": [\n{rows}    ],\n  }},\n}}\n')


def color(text, alpha=1.0):
    return [int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)] + [alpha]


WHITE = color("#FFFFFF")


def cut_box(x, y, width, height, cut):
    """A box without its upper left and lower right corner."""
    return [(x + cut, y), (x + width, y), (x + width, y + height - cut), (x + width - cut, y + height),
            (x, y + height), (x, y + cut)]


def box(x, y, width, height):
    return [(x, y), (x + width, y), (x + width, y + height), (x, y + height)]


def circle(x, y, radius, corners=48):
    return [(x + radius * math.cos(math.tau * i / corners), y + radius * math.sin(math.tau * i / corners))
            for i in range(corners)]


def ring(outer, inner):
    """A path that goes round outside, then back inside."""
    return outer + outer[:1] + inner[:1] + inner[::-1]


def draw_shapes():
    """The sprites of ui/uiAtlas.json."""
    shapes = Picture(160, 64)
    shapes.polygon(cut_box(1, 1, 46, 46, 14), WHITE, color("#DDE3EA"))  # panel
    shapes.polygon(ring(cut_box(49, 1, 46, 46, 14), cut_box(50.5, 2.5, 43, 43, 13.4)), WHITE)  # frame
    shapes.polygon(cut_box(97, 1, 30, 30, 8), WHITE, color("#D6DCE4"))  # button
    shapes.polygon(ring(cut_box(129, 1, 30, 30, 8), cut_box(130.5, 2.5, 27, 27, 7.4)), WHITE)  # buttonFrame
    shapes.polygon(cut_box(97, 33, 14, 14, 4), WHITE)  # bar
    shapes.save("ui/uiShapes.png")


def draw_icons():
    """The sprites of ui/uiIcons.json, 24 x 24 each. Only the coins have a colour of their own."""
    icons = Picture(128, 32)

    def coin(x, rim, face, mark):
        icons.polygon(circle(x + 12, 14, 11), rim)
        icons.polygon(circle(x + 12, 14, 8.6), face)
        icons.polygon([(x + 12, 8), (x + 17, 14), (x + 12, 20), (x + 7, 14)], mark)

    coin(1, color("#8FA3B5"), color("#D5DEE7"), color("#8FA3B5"))  # silver
    coin(27, color("#C8741E"), color("#FFC24D"), color("#C8741E"))  # gold
    can = [(57, 8), (60, 5), (66, 5), (66, 2), (72, 2), (72, 24), (70, 26), (57, 26)]
    icons.polygon(ring(can, [(60, 12), (69, 21), (67, 23), (58.5, 13.5)]), WHITE)  # fuel, with a groove
    icons.polygon(ring(circle(91, 10, 7), circle(91, 10, 4.2)), WHITE)  # lock
    icons.polygon(cut_box(82, 11, 18, 14, 3), WHITE)
    icons.polygon(circle(117, 8, 5), WHITE)  # player
    icons.polygon([(107, 25), (109, 17), (113, 14), (121, 14), (125, 17), (127, 25)], WHITE)
    icons.save("ui/uiIconShapes.png")


def draw_spinner():
    """Twenty marks, so that it looks the same after each tick of 18 degrees but for its light."""
    spinner = Picture(96, 96)
    for mark in range(20):
        light = 1 - mark / 20
        angle = -math.tau * (mark + 0.5) / 20
        along, across = (math.sin(angle), -math.cos(angle)), (math.cos(angle), math.sin(angle))
        corners = [(30, -2.4), (44, -3.6), (44, 3.6), (30, 2.4)]
        points = [(48 + r * along[0] + s * across[0], 48 + r * along[1] + s * across[1]) for r, s in corners]
        spinner.polygon(points, color("#F2A23C", 0.12 + 0.88 * light ** 1.6))
    spinner.save("Gathmor/Textures/WaitingIndicator.png")


def draw_walker():
    """A walking robot seen from the side, against the light."""
    walker = Picture(400, 400)
    dark, body, light, edge = color("#16202B"), color("#2A3B4B"), color("#3A5064"), color("#5B7891")
    glow = color("#F2A23C")

    walker.polygon(circle(200, 196, 180, 120), color("#2F4457", 0.4), color("#8A5A2A", 0.5))

    def leg(hip, knee, ankle, toe, fill):
        (hx, hy), (kx, ky), (ax, ay) = hip, knee, ankle
        walker.polygon([(hx - 20, hy), (hx + 16, hy - 6), (kx + 13, ky + 6), (kx - 13, ky + 8)], fill)
        walker.polygon([(kx - 12, ky - 8), (kx + 13, ky - 4), (ax + 9, ay), (ax - 9, ay)], fill)
        walker.polygon([(ax - 26, ay + 20), (ax - 12, ay - 8), (ax + 12, ay - 8), (toe, ay + 10), (toe + 4, ay + 20)], fill)
        for x, y, radius in ((hx, hy, 21), (kx, ky, 15), (ax, ay, 10)):
            walker.polygon(circle(x, y, radius), fill)
            walker.polygon(ring(circle(x, y, radius * 0.55), circle(x, y, radius * 0.4)), edge)

    leg((180, 212), (120, 276), (128, 356), 174, dark)  # the far leg, behind
    walker.polygon([(214, 168), (318, 176), (318, 190), (214, 196)], dark)  # the far gun
    walker.polygon(cut_box(160, 176, 76, 44, 10), body)  # hips
    walker.polygon([(96, 96), (150, 62), (246, 66), (296, 108), (288, 150), (238, 186), (136, 184), (92, 148)], light, body)
    walker.polygon([(150, 62), (246, 66), (296, 108), (292, 112), (244, 71), (151, 67), (98, 100), (96, 96)], edge)
    walker.polygon([(240, 92), (270, 112), (266, 122), (226, 118), (220, 104)], glow, color("#C8741E"))  # the window
    walker.polygon([(98, 98), (70, 92), (62, 140), (98, 150)], body)  # the engine
    walker.polygon([(132, 62), (136, 20), (139, 20), (142, 62)], edge)  # the aerial
    leg((208, 216), (262, 276), (250, 356), 300, body)
    walker.polygon(cut_box(150, 112, 74, 40, 10), body, dark)  # the near gun on its shoulder
    walker.polygon([(216, 122), (330, 128), (330, 134), (352, 134), (352, 142), (330, 142), (330, 146), (216, 146)], body)
    walker.polygon([(216, 122), (330, 128), (330, 130), (216, 125)], edge)
    walker.polygon(circle(172, 132, 12), light)
    walker.polygon(ring(circle(172, 132, 8), circle(172, 132, 6)), edge)
    walker.save("Gathmor/Textures/SplashWalker.png")


def draw_white():
    """Takes the place of a large picture that is no longer shown."""
    white = Picture(4, 4)
    white.polygon([(0, 0), (4, 0), (4, 4), (0, 4)], WHITE)
    white.save("Common/Textures/white.png")


if __name__ == "__main__":
    draw_shapes()
    draw_icons()
    draw_spinner()
    draw_white()
    draw_walker()
