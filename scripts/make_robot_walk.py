#!/usr/bin/env python3
"""Writes the robots' walk clip, content/gathmor/vehicles/RobotWalk.json.

A foot goes straight back on the ground for half of the cycle and returns in an arc; hip and knee follow by the law of
cosines and the sole stays level. The root moves by two strides a cycle, so the feet do not slide.
"""
import json
import math
from pathlib import Path

# Metres, as the joints stand in _Robot.json.
THIGH, SHIN, HIP_HEIGHT, ANKLE_HEIGHT = 1.4, 1.5, 3.1, 0.5
STRIDE, LIFT = 3.0, 0.7
SECONDS, KEYS = 1.5, 16


def leg_angles(ahead, down):
    """Degrees about x of thigh, shin and foot, for an ankle that far from the hip."""
    reach = min(math.hypot(ahead, down), THIGH + SHIN - 0.01)
    line = -math.degrees(math.atan2(ahead, down))
    thigh = line - math.degrees(math.acos((THIGH**2 + reach**2 - SHIN**2) / (2 * THIGH * reach)))
    knee = 180 - math.degrees(math.acos((THIGH**2 + SHIN**2 - reach**2) / (2 * THIGH * SHIN)))
    return thigh, knee, -(thigh + knee)


def ankle_place(phase):
    """How far ahead and how high above the ground; the foot comes down at phase 0."""
    if phase < 0.5:
        return STRIDE * (0.5 - 2 * phase), 0
    swing = math.pi * (2 * phase - 1)
    return -STRIDE / 2 * math.cos(swing), LIFT * math.sin(swing)


def pose(phase):
    hip = HIP_HEIGHT - 0.2 - 0.11 * math.cos(4 * math.pi * (phase - 0.06))  # dips after each footfall
    yield "Body", "at.y", hip
    yield "Mesh_Body", "rotation.x", 4
    yield "Mesh_Body", "rotation.z", 2.5 * math.sin(2 * math.pi * phase)
    for side, offset in (("L", 0), ("R", 0.5)):
        ahead, lift = ankle_place((phase + offset) % 1)
        for joint, angle in zip(("Thigh", "Shin", "Foot"), leg_angles(ahead, hip - ANKLE_HEIGHT - lift)):
            yield joint + side, "rotation.x", angle


def main():
    # LATER(AnimationStepEventListener): events FootStepAnimEvent for leg 0 at the start and for leg 1 at half of the cycle
    curves = {}
    for key in range(KEYS + 1):
        for node, number, value in pose(key / KEYS):
            curves.setdefault((node, number), []).append([round(key / KEYS * SECONDS, 3), round(value, 2)])
    tracks = "".join(
        f'      {{ "object": "{node}", "sets": "{number}", "curve": {json.dumps(curve)} }},\n'
        for (node, number), curve in curves.items()
    )
    path = Path(__file__).parent.parent / "content/gathmor/vehicles/RobotWalk.json"
    path.write_text(f"""// Made by scripts/make_robot_walk.py.
{{
  "Clip": {{
    "length": {SECONDS},
    "loop": true,
    "rootVelocity": [0, 0, {2 * STRIDE / SECONDS}],
    "tracks": [
{tracks}    ],
  }},
}}
""")


if __name__ == "__main__":
    main()
