#!/usr/bin/env python3
"""Draws the clans' emblems, for the game and for the server's web pages, and the icons of chat and statistics."""

from draw_interface import box, circle, color, cut_box, ring
from draw_marks import drawn, line, save_sheet, star
from draw_shops import gear, with_mirror

FOLDER = "../gathmor/hangar/community"

# The server offers these names. Each is a colour and shapes on 64 x 64.
EMBLEMS = {
    "shield": ("#3C78C8", [[(32, 12), (49, 18), (47, 39), (32, 53), (17, 39), (15, 18)]]),
    "star": ("#C8402F", [star(32, 34, 22)]),
    "bolt": ("#7A4FC8", [[(38, 10), (18, 36), (30, 36), (26, 54), (46, 27), (34, 27)]]),
    "gear": ("#5E7387", [ring(gear(32, 32, 21, 8), circle(32, 32, 7))]),
    "crown": ("#C88A24", [[(13, 20), (23, 31), (32, 14), (41, 31), (51, 20), (47, 42), (17, 42)], box(17, 45, 30, 5)]),
    "sight": ("#3E9A50", [ring(circle(32, 32, 16), circle(32, 32, 12)), circle(32, 32, 3), box(30, 10, 4, 14),
                          box(30, 40, 4, 14), box(10, 30, 14, 4), box(40, 30, 14, 4)]),
    "flame": ("#D8622A", [[(33, 9), (38, 22), (46, 32), (46, 44), (39, 53), (25, 53), (18, 44), (19, 32), (24, 24), (27, 31)]]),
    "wings": ("#2A9AA8", [*with_mirror(64, [(8, 18), (28, 27), (28, 44), (19, 40), (21, 36), (13, 32), (15, 28)]),
                          [(32, 18), (35, 28), (32, 52), (29, 28)]]),
}


def emblem(paint, shapes):
    return drawn(64, 64, (cut_box(1, 1, 62, 62, 9), color("#D5DEE7")), (cut_box(3, 3, 58, 58, 8), color(paint)), *shapes)


def icons():
    """White, 40 x 40."""
    return {
        "chat": drawn(40, 40, ring(cut_box(2, 5, 36, 24, 4), cut_box(5, 8, 30, 18, 2.5)), [(9, 28), (19, 28), (9, 37)],
                      *(circle(x, 17, 2.3) for x in (12, 20, 28))),
        "statistics": drawn(40, 40, box(4, 22, 8, 14), box(16, 5, 8, 31), box(28, 14, 8, 22)),
    }


def main():
    emblems = {name: emblem(*look) for name, look in EMBLEMS.items()}
    save_sheet("clanEmblems", "The emblems among which a clan's founder chooses.", emblems, 266, FOLDER, "draw_community.py")
    save_sheet("chatIcons", "The buttons of chat and statistics.", icons(), 86, FOLDER, "draw_community.py")
    for name, picture in emblems.items():
        picture.save(f"../server/pictures/emblems/{name}.png")


if __name__ == "__main__":
    main()
