#!/usr/bin/env python3
"""Takes the shop's picture of each robot (gathmor/hangar/robotPictures.json) from its hangar template.
Needs python3-pil and the program level_picture, whose path may be given. Run it after a change to a robot."""

import json
import subprocess
import tempfile
from pathlib import Path

from PIL import Image, ImageChops

from make_robots import CONTENT, ROBOTS, text
from photograph_maps import PROGRAM, ROOT

SIDE, COLUMNS = 256, 4
SHOT, CUT = 1000, 620  # pixels taken, and kept of their middle
VIEW = (-0.3, 5.2, 17, 4.5, 180)  # the camera's x, y, z, pitch and yaw


def photograph(robot, backdrop):
    studio = CONTENT / "vehicleshangar/Studio.json"
    wall = CONTENT / "vehicleshangar/StudioWall.json"
    wall.write_text(json.dumps({"Model": {"palette": "Paints", "parts": [{"box": [90, 90, 1], "paint": "lamp", "color": backdrop}]}}))
    studio.write_text(json.dumps({
        "Air": {"atmosphere": {"ambient": "#94A4D4", "bounce": "#907C78"}},
        "/Sun": {"rotation": [35, 140, 0], "Light": {"color": "#FFE8C0", "intensity": 1.1, "castsShadows": True}},
        "/Wall": {"at": [0, 0, -20], "MeshRenderer": {"mesh": "StudioWall", "materials": ["materials/White"], "castsShadows": False}},
        "/Robot": {"extends": f"{robot.id:02}_ZGM_hangar", "BodykitControllerZGM": None, "rotation": [0, -30, 0]},
    }))
    try:
        with tempfile.TemporaryDirectory() as folder:
            file = Path(folder) / "picture.png"
            arguments = [PROGRAM, "gathmor/vehicleshangar/Studio", file, SHOT, SHOT, *VIEW]
            subprocess.run([str(argument) for argument in arguments], cwd=ROOT, check=True)
            rim = (SHOT - CUT) // 2
            return Image.open(file).convert("RGB").crop((rim, rim, rim + CUT, rim + CUT))
    finally:
        studio.unlink()
        wall.unlink()


def cut_out(robot):
    """The robot is where the backdrop's colour makes no difference."""
    on_black, on_white = photograph(robot, "#000000"), photograph(robot, "#FFFFFF")
    on_black.putalpha(ImageChops.difference(on_black, on_white).convert("L").point(lambda value: 255 * (value < 100)))
    return on_black.resize((SIDE, SIDE), Image.LANCZOS)


if __name__ == "__main__":
    sheet = Image.new("RGBA", (COLUMNS * SIDE, -(-len(ROBOTS) // COLUMNS) * SIDE))
    sprites = []
    for i, robot in enumerate(ROBOTS):
        corner = [i % COLUMNS * SIDE, i // COLUMNS * SIDE]
        sheet.paste(cut_out(robot), tuple(corner))
        sprites.append({"name": f"unit_{robot.id:02}", "corner": corner, "size": [SIDE, SIDE]})
    sheet.save(CONTENT / "hangar/robotPictureSheet.png", optimize=True)
    collection = text({"Ui2dCollection": {"texture": "robotPictureSheet", "sprites": sprites}})
    (CONTENT / "hangar/robotPictures.json").write_text(f"// One picture for each robot. Taken by scripts/photograph_robots.py.\n{collection}\n")
