"""The loops that the pilot of an aeroplane or helicopter hears, in content/siblings/flight. Each lasts a whole number
of its periods."""

import math

from .effects import gunshot
from .studio import mix, noise, seamless, shaped, steady, wrapped, write


def propeller_drone():
    return mix((1, steady(1, "sawtooth 48", "lowpass 700")), (0.5, steady(1, "square 72", "lowpass 400")))


def rotor_thud():
    air = shaped(seamless(noise(1.2, "pink", "lowpass 900"), 1), lambda at: 0.15 + math.exp(-5 * (at * 12 % 1)))
    return mix((1, air), (0.04, steady(1, "sine 1400")), (0.15, steady(1, "sawtooth 60", "lowpass 300")))


def beeps(count, pitch):
    return shaped(steady(0.5, f"square {pitch}", "lowpass 3000"), lambda at: max(0, math.sin(2 * math.pi * at * count)) ** 0.3)


def chain_gun():
    """At the helicopter's 240 shots a minute."""
    return wrapped(mix(*[(1, gunshot(1.3, shot % 3), shot / 4) for shot in range(4)]), 1)


def make():
    for name, level, samples in (
        ("PropellerDrone", -14, propeller_drone()),
        ("RotorThud", -4, rotor_thud()),
        ("LockTone", -22, beeps(4, 1200)),
        ("ThreatTone", -16, beeps(2, 760)),
        ("ChainGun", -8, chain_gun()),
    ):
        write(f"../siblings/flight/{name}", samples, level)
