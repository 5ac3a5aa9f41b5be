#!/usr/bin/env python3
"""Takes the pictures of far trees in gathmor/plants from their models, and writes the cards that show them: the
billboards of GROVES, and the impostors that Impostors.json asks for.
Needs python3-numpy, python3-pil and the program level_picture, whose path may be given."""

import json
import re
import subprocess
import sys
import tempfile
from pathlib import Path

import numpy as np
from PIL import Image

ROOT = Path(__file__).resolve().parent.parent
FOLDER = ROOT / "content/gathmor/plants"
PROGRAM = Path(sys.argv[1]).resolve() if len(sys.argv) > 1 else ROOT / "build/release/level_picture"
VIEWS = 8
GROVES = ["sources/Grove", "sources/PineGrove"]
GROVE_METRES, GROVE_PIXELS = 20, 128
TREE_METRES, TREE_PIXELS = 12, 128


def photograph(source, metres, pixels):
    """A row of views. What is cut away has the mean colour of the rest, which bleeds into it from afar."""
    with tempfile.TemporaryDirectory() as folder:
        file = Path(folder) / "picture.png"
        arguments = [PROGRAM, f"gathmor/plants/{source}", file, 2 * pixels * VIEWS, 2 * pixels, metres, VIEWS]
        subprocess.run([str(argument) for argument in arguments], cwd=ROOT, check=True)
        colors = np.array(Image.open(file).convert("RGB"))
    is_there = (colors != (255, 0, 255)).any(-1)
    colors[~is_there] = colors[is_there].mean(0)
    channels = np.dstack([colors, is_there * 255])
    return channels.reshape(pixels, 2, pixels * VIEWS, 2, 4).mean((1, 3)).astype("u1")


def save_atlas(name, sources, metres, pixels):
    """The first source in the lowest row."""
    rows = [photograph(source, metres, pixels) for source in reversed(sources)]
    Image.fromarray(np.vstack(rows)).save(FOLDER / f"{name}.png", optimize=True)


def card(metres, right, view, row, rows):
    """`right` is the way of the picture's right side along x."""
    corners = [(0, 0), (0, 1), (1, 1), (1, 0)]
    return {
        "vertices": [[(x - 0.5) * metres * right, y * metres] for x, y in corners],
        "uv": [[(view + x) / VIEWS, round((row + 0.01 + y * 0.98) / rows, 4)] for x, y in corners],
        "indices": [0, 1, 2, 0, 2, 3],
    }


def save_asset(name, kind, fields, cards_name, cards):
    lines = [f"// Written by scripts/{Path(__file__).name}.", "{", f'  "{kind}": {{']
    lines += [f'    "{key}": {json.dumps(value)},' for key, value in fields.items()]
    lines += [f'    "{cards_name}": ['] + [f"      {json.dumps(one)}," for one in cards] + ["    ],", "  },", "}", ""]
    (FOLDER / f"{name}.json").write_text("\n".join(lines))


def make_billboards():
    save_atlas("groveViews", GROVES, GROVE_METRES, GROVE_PIXELS)
    fields = {
        "sources": GROVES,
        "atlasWidth": f"x{GROVE_PIXELS * VIEWS}",
        "atlasHeight": f"x{GROVE_PIXELS * len(GROVES)}",
        "frameWidth": f"x{GROVE_PIXELS}",
        "diffuseAtlas": "groveViews",
        "material": "GroveCard",
    }
    cards = [card(GROVE_METRES, -1, 0, row, len(GROVES)) | {"frameShift": 1 / VIEWS} for row in range(len(GROVES))]
    save_asset("Groves", "BillboardsSO", fields, "mesh", cards)


def make_impostors():
    text = re.sub(r"//.*|,(?=\s*[]}])", "", (FOLDER / "Impostors.json").read_text())
    settings = json.loads(text)["TreeBillboardConverter"]
    trees = settings["data"]
    pixels = min(TREE_PIXELS, int(settings["maxSize"][1:]) // max(VIEWS, len(trees)))
    save_atlas(settings["atlasName"], [tree["sourceBillboard"] for tree in trees], TREE_METRES, pixels)
    for row, tree in enumerate(trees):
        # An impostor's cards go the other way round, and the first is that seen from the right.
        cards = [card(TREE_METRES, 1, (VIEWS // 4 - i) % VIEWS, row, len(trees)) for i in range(VIEWS)]
        save_asset(tree["impostor"], "ImpostorAsset", {"material": "TreeCard", "axis": "Up"}, "meshes", cards)


if __name__ == "__main__":
    make_billboards()
    make_impostors()
