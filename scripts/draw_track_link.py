#!/usr/bin/env python3
"""Draws the picture of one link of a tank's track: a plate, its ridge, and the gap to the next."""
from pathlib import Path

from PIL import Image

SHADES = [40, 40, 110, 130, 130, 130, 210, 240, 210, 90, 120, 130, 130, 130, 110, 40]

link = Image.new("L", (1, len(SHADES)))
link.putdata(SHADES)
link.resize((4, len(SHADES))).convert("RGB").save(Path(__file__).parent.parent / "content/siblings/ground/trackLink.png")
