#!/usr/bin/env python3
"""Makes all that is heard: effects, each map's air, music and voices, below content. It needs sox and
espeak-ng, and gives the same bytes each time. Run it after a change in scripts/sounds; name some of the parts to
make only those."""

import sys

from sounds import air, effects, engines, flight, ground, music, voices

PARTS = {"effects": effects, "air": air, "engines": engines, "flight": flight, "ground": ground, "music": music, "voices": voices}

if __name__ == "__main__":
    wanted = sys.argv[1:] or list(PARTS)
    if not set(wanted) <= set(PARTS):
        sys.exit(f"usage: make_sounds.py [{' | '.join(PARTS)}]...")
    for part in wanted:
        PARTS[part].make()
