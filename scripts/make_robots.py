#!/usr/bin/env python3
"""Puts the robots together from the models in content/gathmor/robots, and computes how their legs move.

For each robot it writes its paint, its hangar template and the base of its battle template
(vehicles/_Badger.json); for each gait the clips and their graph. Run it after a change here, and then photograph_robots.py.
"""
import json
import math
from collections import namedtuple
from pathlib import Path

CONTENT = Path(__file__).parent.parent / "content/gathmor"

# Metres. The camera looks over the right shoulder, so that a robot hides neither its own fire nor what it aims at.
CAMERA_ASIDE = 4.5
# Metres behind for each metre of the eye's height: the feet of a tall robot stay in the picture.
CAMERA_BEHIND = 13 / 8
SHIELD_ACROSS = 1.4  # times the height

# Metres. `knee` is 1 where it bends forwards and -1 where it bends backwards.
Gait = namedtuple("Gait", "name thigh shin hip knee")
UPRIGHT, BIRD = Gait("Upright", 1.4, 1.5, 3.1, 1), Gait("Bird", 1.75, 2.0, 3.55, -1)
ANKLE_HEIGHT, STRIDE, LIFT, WALK_SECONDS, KEYS = 0.5, 3.0, 0.7, 1.5, 16

# `apart`: from the middle to each leg.
Legs = namedtuple("Legs", "model hips gait apart")
PLAIN, WIDE = Legs("Plain", "Plain", UPRIGHT, 0.95), Legs("Plain", "Heavy", UPRIGHT, 1.3)
HEAVY = Legs("Heavy", "Heavy", UPRIGHT, 1.35)
LIGHT, TALON = Legs("Bird", "Bird", BIRD, 1.05), Legs("Talon", "Heavy", BIRD, 1.35)

# `height`: metres that the camera must look over.
# `size` scales the chest with all on it; `arm` is the right gun's place on the chest. The energy blocks go to its rack.
Robot = namedtuple("Robot", "id name legs height size arm gun mask colors")
ROBOTS = [
    Robot(1,  "Badger",  PLAIN, 6.1, 1.0,  [2.1, 0.2, 0.5],   "Machinegun",           "Snow",   "4C86C6 2E5488 C4D8E8"),
    Robot(2,  "Heron",   LIGHT, 6.3, 1.0,  [1.8, 1.3, -0.3],  "RocketLauncher",       "Forest", "C8402F 9A2E28 E9D9C0"),
    Robot(3,  "Ibex",    LIGHT, 7.2, 0.95, [1.5, 0.55, 0.4],  "GaussGun",             "Desert", "35A6A0 23787C D8EEE4"),
    Robot(4,  "Mastiff", WIDE,  6.0, 1.05, [2.3, 1.4, 0.1],   "GrenadeLauncher",      "Forest", "748A48 4C6238 C2B682"),
    Robot(5,  "Wasp",    LIGHT, 6.6, 1.0,  [1.4, 0.6, 0.7],   "Machinegun",           "Tiger",  "F2C230 33343C D89A20"),
    Robot(6,  "Pilgrim", PLAIN, 7.1, 1.05, [2.1, 0.8, 0.1],   "RocketLauncher",       "Desert", "C9B48A 9A7850 5E7F9A"),
    Robot(7,  "Rhino",   HEAVY, 6.8, 1.15, [2.2, 0.5, 0.6],   "GrenadeLauncher",      "Snow",   "8592A6 566278 C8D0DA"),
    Robot(8,  "Lynx",    TALON, 6.7, 1.05, [1.7, 1.8, -0.3],  "GaussGun",             "Forest", "EE8A34 C86424 4A3A36"),
    Robot(9,  "Condor",  TALON, 7.1, 1.1,  [2.05, 0.6, 0.1],  "RocketLauncher",       "Herald", "3C549C 2A3A70 DCE2EE"),
    Robot(10, "Mammoth", HEAVY, 7.1, 1.2,  [2.3, 2.25, -0.1], "UniqueRocketLauncher", "City",   "A03A3C 70282E C87858"),
    Robot(11, "Bison",   HEAVY, 6.7, 1.05, [2.2, 0.1, 0.6],   "Machinegun",           "Forest", "9A6238 6C4228 CFA468"),
    Robot(12, "Viper",   TALON, 7.7, 1.05, [2.0, 0.6, 0.6],   "GaussGun",             "Herald", "2F8A50 1E5438 B4DC4C"),
    Robot(21, "Paladin", HEAVY, 7.4, 1.12, [2.15, 0.15, 0.6], "UniqueMachineGun",     "Snow",   "E8EAEE B8C4D8 3C64B8"),
    Robot(22, "Archon",  TALON, 7.8, 1.12, [2.3, 0.2, 0.6],   "UniquePowerGun",       "Snow",   "6C44B0 442C7C C8B0F0"),
]


def text(value, indent=""):
    """As content is written by hand: what fits stands on one line."""
    if isinstance(value, dict):
        entries = [f'"{key}": {text(entry, indent + "  ")}' for key, entry in value.items()]
        line, brackets = "{ " + ", ".join(entries) + " }" if entries else "{}", "{}"
    elif isinstance(value, list) and value and isinstance(value[0], dict):
        entries = [text(entry, indent + "  ") for entry in value]
        line, brackets = "[" + ", ".join(entries) + "]", "[]"
    else:
        return json.dumps(value)
    if len(indent + line) <= 115:
        return line
    return brackets[0] + "\n" + "".join(f"{indent}  {entry},\n" for entry in entries) + indent + brackets[1]


def write(name, value):
    (CONTENT / f"{name}.json").write_text(f"// Made by scripts/make_robots.py.\n{text(value)}\n")


# ---- Movement

def leg_angles(gait, ahead, down):
    """Degrees about x of thigh, shin and foot, for an ankle that far from the hip. The sole stays level."""
    reach = min(math.hypot(ahead, down), gait.thigh + gait.shin - 0.01)
    line = -math.degrees(math.atan2(ahead, down))
    at_hip = math.degrees(math.acos((gait.thigh**2 + reach**2 - gait.shin**2) / (2 * gait.thigh * reach)))
    at_knee = 180 - math.degrees(math.acos((gait.thigh**2 + gait.shin**2 - reach**2) / (2 * gait.thigh * gait.shin)))
    thigh, shin = line - gait.knee * at_hip, gait.knee * at_knee
    return [round(angle, 2) for angle in (thigh, shin, -(thigh + shin))]


def stance(gait, dip, left=(0.45, 0), right=(-0.45, 0)):
    """With the hips that much lower, and each ankle that far ahead and above its place of rest."""
    yield "Body", "at.y", gait.hip - dip
    for side, (ahead, lift) in (("L", left), ("R", right)):
        for joint, angle in zip(("Thigh", "Shin", "Foot"), leg_angles(gait, ahead, gait.hip - dip - ANKLE_HEIGHT - lift)):
            yield joint + side, "rotation.x", angle


def ankle_place(phase):
    """Straight back on the ground for half of the cycle, as fast as the root moves on, and forward in an arc."""
    if phase < 0.5:
        return STRIDE * (0.5 - 2 * phase), 0
    swing = math.pi * (2 * phase - 1)
    return -STRIDE / 2 * math.cos(swing), LIFT * math.sin(swing)


def walk(gait, phase):
    dip = 0.2 + 0.11 * math.cos(4 * math.pi * (phase - 0.06))  # deepest after each footfall
    yield from stance(gait, dip, ankle_place(phase % 1), ankle_place((phase + 0.5) % 1))
    yield "Mesh_Body", "rotation.x", 4
    yield "Mesh_Body", "rotation.z", 2.5 * math.sin(2 * math.pi * phase)


def write_clip(gait, pose, seconds, keys, events=(), **more):
    curves = {}
    for key in range(keys + 1):
        for node, number, value in pose(gait, key / keys):
            curves.setdefault((node, number), []).append([round(key / keys * seconds, 3), round(value, 2)])
    tracks = [{"object": node, "sets": number, "curve": curve} for (node, number), curve in curves.items()]
    name = gait.name + pose.__name__.title()
    write(f"robots/{name}", {"Clip": {"length": seconds, **more, "events": list(events), "tracks": tracks}})
    return name


def write_gait(gait):
    """The legs, and over them a layer for each hand, so that a shot never interrupts the walk."""
    steps = [{"time": round(phase * WALK_SECONDS, 2), "call": call, "with": leg} for phase, call, leg in (
        (0.01, "FootStepAnimEvent", 0), (0.04, "AfterFootStepAnimEvent", 1),
        (0.51, "FootStepAnimEvent", 1), (0.54, "AfterFootStepAnimEvent", 0))]
    walking = write_clip(gait, walk, WALK_SECONDS, KEYS, steps, loop=True, rootVelocity=[0, 0, 2 * STRIDE / WALK_SECONDS])
    when = lambda parameter, **test: [{"parameter": parameter, **test}]
    triggers = ("Fire_Big_L", "Fire_Big_R")
    write(f"robots/{gait.name}Gait", {"AnimatorGraph": {
        "parameters": {"Walk": "Int", "WalkSpeed": "Float", **dict.fromkeys(triggers, "Trigger")},
        "states": {
            "IDLE": {},
            "Walk": {"clip": walking, "speed": "WalkSpeed"},
        },
        "transitions": [
            {"from": "IDLE", "to": "Walk", "when": when("Walk", equals=1), "fade": 0.2},
            {"from": "Walk", "to": "IDLE", "when": when("Walk", equals=0), "fade": 0.2},
        ],
        "layers": [{
            "states": {"Ready": {}, "Recoil": {"clip": f"Recoil{hand}"}},
            "transitions": [{"to": "Recoil", "when": when(f"Fire_Big_{hand[0]}")}, {"from": "Recoil", "to": "Ready"}],
        } for hand in ("Left", "Right")],
    }})


# ---- Templates

def renderer(mesh, paint):
    return {"mesh": mesh, "materials": [f"robots/{paint}"]}


def rack_place(robot):
    chest = (CONTENT / f"robots/{robot.name}.json").read_text()
    return json.loads(next(line for line in chest.splitlines() if '"Rack"' in line).rstrip(","))["at"]


def body(robot, paint):
    """What it changes in robots/_Body.json."""
    legs, gait = robot.legs, robot.legs.gait
    shown = lambda model: {"MeshRenderer": renderer(f"robots/{model}", paint)}
    parts = {"at": [0, gait.hip, 0], "/Hips": shown(f"{legs.hips}Hips"), "/Mesh_Body": {"scale": robot.size, **shown(robot.name)},
             "/Rack": {"at": rack_place(robot)}}
    angles = {node: angle for node, _, angle in stance(gait, 0)}
    for side, sign in (("L", -1), ("R", 1)):
        joint = lambda name, at: {"at": at, "rotation": [angles[name + side], 0, 0]}
        parts[f"/Arm{side}"] = {"at": [sign * robot.arm[0], *robot.arm[1:]]}
        parts[f"/Thigh{side}"] = {**joint("Thigh", [sign * legs.apart, 0, 0]), **shown(f"{legs.model}Thigh")}
        parts[f"/Shin{side}"] = {**joint("Shin", [0, -gait.thigh, 0]), **shown(f"{legs.model}Shin")}
        parts[f"/Foot{side}"] = {**joint("Foot", [0, -gait.shin, 0]), "/Sole": shown(f"{legs.model}Foot")}
    return parts


def armed_body(robot, paint):
    """With guns that only are to be seen."""
    gun = {"+MeshRenderer": renderer(f"guns/{robot.gun}Model", paint)}
    return {**body(robot, paint), "/HandL": gun, "/HandR": gun}


def write_robot(robot):
    paint, gait = f"{robot.name}Paint", robot.legs.gait.name
    write(f"robots/{paint}", {"Material": {
        "shader": "shaders/Armor",
        "colors": {f"_Color{i + 1}": f"#{color}" for i, color in enumerate(robot.colors.split())},
        "textures": {"_MaskTex": {"texture": f"patterns/{robot.mask}Mask"}},
    }})
    eye = round(robot.height + 1.9, 2)
    behind = round(CAMERA_BEHIND * eye, 1)
    write(f"vehicles/_{robot.name}", {
        "extends": "_Robot",
        "Animator": {"graph": f"robots/{gait}Gait"},
        "/Components": {"WeaponCreatorFromTemplateToRootPoint": {"paint": f"robots/{paint}"}},
        "/Body": body(robot, paint),
        "ShieldPointInfo": {"ShieldSize": [round(SHIELD_ACROSS * robot.height, 1)] * 3},
        "/ShieldPoint": {"at": [0, round(robot.height / 2 + 0.05, 2), 0]},
        "/IndicatorPoint": {"at": [0, round(robot.height + 1.1, 2), 0]},
        "/CameraPlace": {"at": [CAMERA_ASIDE, eye, -behind - 0.5]},
        "/CameraPoint": {"at": [CAMERA_ASIDE, eye, -behind]},
        "/CameraNearest": {"at": [0, round(robot.height + 1, 2), 0]},
    })
    write(f"vehicleshangar/{robot.id:02}_ZGM_hangar", {"extends": "_HangarRobot", "/Body": armed_body(robot, paint)})


if __name__ == "__main__":
    for each in (UPRIGHT, BIRD):
        write_gait(each)
    for each in ROBOTS:
        write_robot(each)
