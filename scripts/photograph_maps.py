#!/usr/bin/env python3
"""Takes the minimaps and the tiles of the map selection (gathmor/hangar/mapPictures.json) from the maps themselves.
Needs python3-pil and the program level_picture, whose path may be given. Run it after a change to a level."""

import subprocess
import sys
import tempfile
from pathlib import Path

from PIL import Image

ROOT = Path(__file__).resolve().parent.parent
PROGRAM = Path(sys.argv[1]).resolve() if len(sys.argv) > 1 else ROOT / "build/release/level_picture"
TILE_WIDTH, TILE_HEIGHT = 480, 230
MINIMAP_SIDE = 384

# Metres from the middle to the map corners of the scene.
MINIMAPS = {
    "scnb_zgm_factory": 122,
    "scnb_zgm_farm": 122,
    "scnb_zgm_port": 122,
    "scnb_zgm_chelyabinsk": 122,
    "scnb_zgm_canyon": 122,
    "scnt_zgm_tutorial": 62,
}
# In the order of the sheet: the scene, then the camera's x, y, z, pitch and yaw.
TILES = [
    ("scnb_zgm_factory", (-80, 12, -72, -3, 48)),
    ("scnb_zgm_farm", (-84, 12, -92, 1, 38)),
    ("scnb_zgm_port", (128, 26, -98, 8, -32)),
    ("scnb_zgm_chelyabinsk", (-12, 19, -62, 0, 12)),
    ("scnb_zgm_canyon", (22, 15, -37, -10, -30)),
    ("scnb_zgm_canyon", (88, 9, -12, -2, 2)),
]


def photograph(scene, width, height, view):
    """Twice as large and then shrunk, for thin lines."""
    with tempfile.TemporaryDirectory() as folder:
        file = Path(folder) / "picture.png"
        arguments = [PROGRAM, f"gathmor/{scene}/Level", file, 2 * width, 2 * height, *view]
        subprocess.run([str(argument) for argument in arguments], cwd=ROOT, check=True)
        return Image.open(file).convert("RGB").resize((width, height), Image.LANCZOS)


def random_map_tile(tiles):
    """A strip from the middle of each."""
    tile = Image.new("RGB", (TILE_WIDTH, TILE_HEIGHT))
    width = TILE_WIDTH // len(tiles)
    left = (TILE_WIDTH - width) // 2
    for i, other in enumerate(tiles):
        tile.paste(other.crop((left, 0, left + width - 2, TILE_HEIGHT)), (i * width + 1, 0))
    return tile


def save(picture, name):
    path = ROOT / "content/gathmor" / name
    path.parent.mkdir(exist_ok=True)
    picture.save(path, quality=90, subsampling=0)


if __name__ == "__main__":
    for scene, metres in MINIMAPS.items():
        save(photograph(scene, MINIMAP_SIDE, MINIMAP_SIDE, [metres]), f"minimap/minimap_{scene}.jpg")
    minimaps = ROOT / "content/gathmor/minimap"  # the scripted scenes play on the training ground
    (minimaps / "minimap_scn_clip_make.jpg").write_bytes((minimaps / "minimap_scnt_zgm_tutorial.jpg").read_bytes())
    tiles = [photograph(scene, TILE_WIDTH, TILE_HEIGHT, view) for scene, view in TILES]
    sheet = Image.new("RGB", (2 * TILE_WIDTH, 4 * TILE_HEIGHT))
    for i, tile in enumerate(tiles + [random_map_tile(tiles[:5])]):
        sheet.paste(tile, (i % 2 * TILE_WIDTH, i // 2 * TILE_HEIGHT))
    save(sheet, "hangar/mapPictureSheet.jpg")
