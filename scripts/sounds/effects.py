"""The short sounds of battle and hangar, in content/gathmor/sounds. A function with a `take` is made in several
variants, which differ in noise and pitch."""

from functools import partial

from .studio import burst, clang, mix, noise, room, shaped, steady, struck, swelling, synth, through, thump, write

PITCH_OF_TAKE = (1, 0.93, 1.07)


def driven(*layers, drive=8):
    """Overdrive makes the layers one sound, and lets its bass be heard on small speakers."""
    return through(mix(*layers), f"overdrive {drive} 0 highpass 30")


SHOT = 14  # the drive of the guns, which have to be heard over the music


def gunshot(weight, take):
    """A crack over a thump, and the bolt's clack. A rifle has a weight of 1."""
    pitch = PITCH_OF_TAKE[take] / weight**0.5
    crack = burst(0.16 * weight, f"lowpass {5500 * pitch:.0f}", take)
    shot = driven((1, crack), (0.9, thump(0.14 * weight, 240 * pitch, 55)), (0.12, clang(0.07, 1300 * pitch), 0.045), drive=SHOT)
    return room(shot, 0.2)


def grenade_shot(take):
    pitch = PITCH_OF_TAKE[take]
    tube = burst(0.3, f"bandpass {380 * pitch:.0f} 3q", take)
    return room(driven((1, thump(0.35, 170 * pitch, 42)), (0.9, tube), (0.4, burst(0.06, "lowpass 3500", take)), drive=SHOT), 0.35)


def rocket_shot(seconds, take):
    hiss = struck(noise(seconds, "white", f"bandpass {2100 * PITCH_OF_TAKE[take]:.0f} 0.7q", take), 0.03, 3)
    roar = struck(noise(seconds, "pink", "lowpass 700 tremolo 31 40", take), 0.02, 1.5)
    return room(driven((0.7, hiss), (0.9, roar), (0.9, thump(0.2, 150, 50)), drive=SHOT), 0.3)


def coil_shot(weight, take):
    """A falling whine over the crack of the slug."""
    pitch = PITCH_OF_TAKE[take] / weight
    whine = struck(synth(0.45 * weight, f"sawtooth {3000 * pitch:.0f}/{110 * pitch:.0f}", "lowpass 5000"), fall=3)
    sparks = burst(0.5 * weight, "highpass 2500 tremolo 70 90", take)
    crack = burst(0.12, "lowpass 6000", take)
    return room(driven((0.55, whine), (0.25, sparks), (0.8, crack), (1, thump(0.4 * weight, 180 * pitch, 36)), drive=SHOT), 0.5, 65)


def running_down(seconds, pitch):
    return struck(synth(seconds, f"sawtooth {pitch}/60", "lowpass 1800 tremolo 22 60"), 0.02, 1.5)


def metal_impact(weight, take=0):
    pitch = PITCH_OF_TAKE[take] / weight
    ring = clang(0.35 * weight**0.7, 760 * pitch)
    return driven((0.8, ring), (1, burst(0.05 * weight, "highpass 900", take)), (0.6, thump(0.1 * weight, 200, 70)))


def ground_impact(weight, take=0):
    dirt = burst(0.3 * weight**0.5, f"lowpass {1100 / weight**0.5:.0f}", take, "pink")
    return driven((1, dirt), (0.8, thump(0.16 * weight**0.5, 130, 50)), (0.12, burst(0.35, "highpass 2500", take), 0.04))


def brittle_impact(pitch, weight, take=0):
    """Wood or rock: a knock, and splinters after it."""
    pitch *= PITCH_OF_TAKE[take] / weight**0.5
    knocks = [
        (0.6**n, burst(0.1 * weight**0.5, f"bandpass {pitch * (1 + 0.4 * n):.0f} 2q", take + n), 0.035 * n**1.3)
        for n in range(5)
    ]
    return driven(*knocks, (0.6, thump(0.1 * weight, 190, 70)))


def explosion(seconds, take=0):
    rumble = struck(noise(seconds, "brown", "lowpass 900", take), fall=3.5)
    debris = struck(noise(seconds * 0.8, "white", "bandpass 2400 1q tremolo 17 80", take), 0.15, 3)
    crack = burst(0.3, "lowpass 3200", take)
    bang = driven((1, rumble), (0.8, thump(seconds * 0.5, 90 * PITCH_OF_TAKE[take], 24)), (0.8, crack), (0.06, debris), drive=18)
    return room(bang, seconds * 0.3, 70)


def robot_death():
    wreckage = [(0.14, clang(0.6, pitch), start) for pitch, start in ((310, 0.5), (520, 0.8), (240, 1.15), (690, 1.4))]
    return mix((1, explosion(2.5)), (0.6, explosion(1.2, 1), 0.22), *wreckage)


def step(weight, take=0):
    pitch = PITCH_OF_TAKE[take] / weight**0.5
    servo = swelling(synth(0.2, f"sawtooth {380 * pitch:.0f}/{560 * pitch:.0f}", "lowpass 1600"))
    grit = burst(0.16, "lowpass 1500", take, "pink")
    return driven((1, thump(0.4 * weight**0.5, 90 * pitch, 34)), (0.22, clang(0.3, 310 * pitch)), (0.5, grit), (0.04, servo, 0.2))


def landing(weight):
    vent = struck(noise(0.5, "white", "highpass 3000"), 0.06, 3)
    return room(mix((1, step(weight * 1.5)), (0.7, step(weight, 1), 0.07), (0.5, ground_impact(3)), (0.08, vent, 0.3)), 0.3)


def reload(*clacks):
    """A slide, and parts that lock: (pitch, start) for each."""
    slide = swelling(noise(clacks[-1][1], "white", "bandpass 1700 2q"))
    locks = [(1, mix((0.7, clang(0.14, pitch)), (1, burst(0.03, "highpass 700")), (0.5, thump(0.06, 220, 110))), start) for pitch, start in clacks]
    return driven((0.25, slide), *locks)


def sweep(seconds, wave, low, high):
    return shaped(synth(seconds, f"{wave} {low}/{high}", "lowpass 3500 tremolo 24 35"), lambda at: min(at * 2, 1, (1 - at) * 8))


def notes(gap, ring, *pitches, wave="triangle"):
    return mix(*[(1, struck(synth(ring, f"{wave} {pitch}", "lowpass 5000"), 0.004, 4), gap * n) for n, pitch in enumerate(pitches)])


def rising(seconds, low, high, *chime):
    """Something powers up, and says that it is ready."""
    return room(mix((0.5, sweep(seconds, "sawtooth", low, high)), (1, notes(0.07, 0.35, *chime), seconds * 0.85)), 0.25)


def click(pitch):
    return mix((1, notes(0, 0.06, pitch)), (0.35, burst(0.012, "highpass 2500")))


def wrench():
    ratchet = [(0.5, burst(0.025, "bandpass 2600 2q", n), 0.045 * n) for n in range(7)]
    return room(mix(*ratchet, (1, metal_impact(1.8), 0.36)), 0.2)


def to_battle():
    """The hangar waits for its end, so it is short."""
    horn = [(0.4, struck(synth(0.6, f"sawtooth {pitch}", "lowpass 1500"), 0.03, 1.5)) for pitch in (110, 164.8, 220.6)]
    return room(driven((1, thump(0.5, 110, 35)), (0.3, clang(0.5, 220)), *horn), 0.2)


def chord(seconds, *pitches):
    """Brass."""
    return struck(mix(*[(1, synth(seconds, f"sawtooth {pitch}", "lowpass 1900")) for pitch in pitches]), 0.03, 2)


def victory():
    return room(mix((0.5, notes(0.13, 0.5, 392, 523.3, 659.3)), (1, chord(1.3, 261.6, 392, 523.3, 784), 0.39)), 0.4)


def defeat():
    return room(mix((1, chord(0.6, 220, 261.6, 329.6)), (1, chord(1.4, 174.6, 207.7, 261.6), 0.45)), 0.4)


def time_up():
    horn = chord(0.7, 220, 329.6)
    return room(mix((1, horn), (1, horn, 0.45)), 0.3)


def kill():
    return room(mix((1, thump(0.25, 220, 60)), (0.5, notes(0.08, 0.35, 659.3, 987.8), 0.05)), 0.25)


def overheated():
    return driven((1, struck(noise(1.2, "white", "highpass 1800 lowpass 7000"), 0.05, 3)), (0.6, running_down(0.6, 300)))


def mine_laid():
    return mix((1, metal_impact(1.5)), (0.5, notes(0.12, 0.1, 1568, 1568), 0.3))


def shield_hum():
    return mix((1, steady(2, "sawtooth 110", "lowpass 700 tremolo 6 40")), (0.6, steady(2, "sine 165.5")), (0.1, steady(2, "sine 880")))


def crash_wood(take):
    cracks = [(0.85**n, burst(0.16, f"bandpass {520 + 260 * ((n + take) % 4)} 2q", n + take), 0.09 * n**1.2) for n in range(7)]
    return room(mix((0.7, thump(0.4, 110, 45)), *cracks), 0.5)


def crash_metal():
    return room(mix((1, clang(1.1, 190)), (0.5, clang(0.7, 310), 0.12), (0.4, burst(0.5, "highpass 3500"), 0.05)), 0.5)


def gate():
    motor = swelling(synth(1.3, "sawtooth 70/95", "lowpass 700 tremolo 14 50"))
    return room(mix((0.4, clang(0.3, 420)), (0.7, motor), (0.7, clang(0.5, 240), 1.1)), 0.4)


# name: peak in dB, variants (numbered from 1; 0 for a single file), recipe. What is heard often is quieter.
SOUNDS = {
    "ShotMachinegun":           (-6,  3, partial(gunshot, 1)),
    "ShotUniqueMachineGun":     (-4,  3, partial(gunshot, 1.6)),
    "ShotGrenadeLauncher":      (-2,  2, grenade_shot),
    "ShotRocketLauncher":       (-2,  2, partial(rocket_shot, 0.8)),
    "ShotUniqueRocketLauncher": (-2,  2, partial(rocket_shot, 1.3)),
    "ShotGaussGun":             (-2,  2, partial(coil_shot, 1)),
    "ShotUniquePowerGun":       (-2,  2, partial(coil_shot, 1.8)),
    "ShotDrone":                (-7,  2, partial(gunshot, 0.55)),

    "HitMetal":   (-3,  3, partial(metal_impact, 1)),
    "HitArmor":   (-4,  0, partial(metal_impact, 2)),
    "HitGround":  (-7,  2, partial(ground_impact, 1)),
    "HitWood":    (-7,  2, partial(brittle_impact, 620, 1)),
    "HitRock":    (-7,  2, partial(brittle_impact, 1700, 1)),
    "Blast":      (-2,  3, partial(explosion, 1.2)),
    "RobotDeath": (-2,  0, robot_death),
    "Respawn":    (-8,  0, partial(rising, 0.9, 55, 440, 440, 659.3, 880)),

    "StepSmall":       (-12, 2, partial(step, 0.7)),
    "StepMedium":      (-11, 2, partial(step, 1)),
    "StepBig":         (-9,  2, partial(step, 1.6)),
    "StepFighter":     (-10, 2, partial(step, 1.25)),
    "LandingLight":    (-9,  0, partial(landing, 0.9)),
    "LandingHeavy":    (-7,  0, partial(landing, 1.6)),
    "CollisionMetal":  (-9,  2, partial(metal_impact, 3.5)),
    "CollisionGround": (-15, 0, partial(ground_impact, 3)),
    "CollisionWood":   (-10, 0, partial(brittle_impact, 620, 3)),
    "CollisionRock":   (-10, 0, partial(brittle_impact, 1700, 3)),

    "CrashWood":  (-6,  2, crash_wood),
    "CrashMetal": (-7,  0, crash_metal),
    "Gate":       (-16, 0, gate),

    "ReloadBelt":   (-2,  0, partial(reload, (1250, 0), (1500, 0.09))),
    "ReloadBreech": (-2,  0, partial(reload, (520, 0), (740, 0.2))),
    "ReloadRack":   (-6,  0, partial(reload, (800, 0), (800, 0.1), (600, 0.24))),
    "ReloadCoil":   (-7,  0, partial(rising, 0.25, 300, 1800, 1760)),
    "MissileReady": (-12, 0, partial(notes, 0.11, 0.2, 988, 988, 1319)),
    "DroneReady":   (-12, 0, partial(rising, 0.35, 120, 520, 784, 1175)),

    "ShieldOn":    (-5,  0, partial(rising, 0.5, 55, 330, 330, 660)),
    "ShieldHum":   (-18, 0, shield_hum),
    "ShieldOff":   (-5,  0, partial(running_down, 0.7, 330)),
    "DroneLaunch": (-11, 0, partial(rising, 0.9, 90, 620, 1175)),
    "DroneFall":   (-11, 0, partial(running_down, 1.6, 620)),

    "Bonus":        (-5,  0, lambda: room(notes(0.06, 0.4, 659.3, 830.6, 987.8, 1318.5), 0.3)),
    "ItemBoost":    (-8,  0, partial(rising, 0.45, 110, 880, 880, 1318.5)),
    "ItemArmor":    (-8,  0, lambda: mix((0.8, wrench()), (0.7, notes(0.09, 0.4, 523.3, 784), 0.45))),
    "BonusAppears": (-9,  0, lambda: room(notes(0.08, 0.5, 1318.5, 1760, 2637, wave="sine"), 0.4)),
    "MineLaid":     (-5,  0, mine_laid),
    "TargetLocked": (-6,  0, partial(notes, 0.05, 0.07, 1480, 1976)),
    "Overheated":   (-4,  0, overheated),
    "Kill":         (-5,  0, kill),
    "Victory":      (-5,  0, victory),
    "Defeat":       (-5,  0, defeat),
    "TimeUp":       (-6,  0, time_up),
    "Countdown":    (-5,  0, partial(notes, 0, 0.22, 1046.5, wave="square")),

    "Click":         (-8,  0, partial(click, 1250)),
    "Next":          (-9,  0, partial(click, 1650)),
    "Select":        (-13, 0, partial(notes, 0.04, 0.1, 880, 1319)),
    "Enter":         (-12, 0, partial(notes, 0.06, 0.18, 587.3, 880)),
    "Back":          (-13, 0, partial(notes, 0.06, 0.14, 784, 523.3)),
    "SetMap":        (-12, 0, lambda: room(notes(0.08, 0.3, 440, 880), 0.3)),
    "Buying":        (-9,  0, lambda: room(mix(*[(1, clang(0.4, pitch), 0.07 * n) for n, pitch in enumerate((1568, 2093, 2637))]), 0.2)),
    "ModuleInstall": (-9,  0, wrench),
    "RobotInstall":  (-7,  0, lambda: mix((1, landing(1.3)), (0.4, rising(0.5, 55, 220, 440, 659.3), 0.15))),
    "ToBattle":      (-6,  0, to_battle),
    "Message":       (-12, 0, lambda: room(notes(0.12, 0.35, 880, 659.3, wave="sine"), 0.25)),
    "Prize":         (-8,  0, lambda: room(notes(0.07, 0.5, 784, 987.8, 1174.7, 1568), 0.4)),
    "Climb":         (-10, 0, lambda: room(notes(0.08, 0.3, 523.3, 587.3, 659.3, 784, 880, 1046.5), 0.3)),
}


def make():
    for name, (level, variants, recipe) in SOUNDS.items():
        if variants == 0:
            write(f"sounds/{name}", recipe(), level)
        for take in range(variants):
            write(f"sounds/{name}{take + 1}", recipe(take), level)
