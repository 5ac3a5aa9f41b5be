"""What the sound controllers of the tanks and the spaceship play, in content/siblings. Each loop lasts a whole number
of its periods."""

import math

from .studio import clang, mix, noise, seamless, shaped, steady, swelling, synth, wrapped, write


def diesel(firings):
    """A second with that many firings."""
    exhaust = shaped(seamless(noise(1.2, "brown", f"lowpass {firings * 14}"), 1), lambda at: math.exp(-3 * (at * firings % 1)))
    return mix((1, steady(1, f"sawtooth {firings}", f"lowpass {firings * 12}")), (0.9, exhaust))


def tracks():
    links = [(0.22 - 0.07 * (link % 2), clang(0.09, 520 + 70 * (link % 3)), link / 12) for link in range(12)]
    return wrapped(mix((0.7, diesel(52)), *links), 1)


def revving():
    return swelling(mix((1, synth(2, "sawtooth 30/62", "lowpass 600")), (0.5, noise(2, "brown", "lowpass 600"))))


def reversing():
    """It is not looped, so it lasts as long as a tank usually backs."""
    whine = mix((1, diesel(44)), (0.1, steady(1, "sine 520")))
    return shaped(whine * 6, lambda at: min(at * 60, (1 - at) * 6, 1))


def ion_drive():
    hum = [(gain, steady(1, f"sine {pitch}")) for gain, pitch in ((1, 70), (0.6, 72), (0.3, 141), (0.08, 421))]
    return mix(*hum, (0.5, seamless(noise(1.2, "pink", "bandpass 500 300"), 1)))


def scraping(pitch, take):
    grit = shaped(seamless(noise(1.2, "white", f"bandpass {pitch} 600", take), 1), lambda at: 1 + 0.4 * math.sin(at * 17 * math.tau))
    return mix((1, grit), (0.12, steady(1, f"sawtooth {pitch // 3}")))


def make():
    for name, level, samples in (
        ("ground/TankIdle", -11, diesel(28)),
        ("ground/TankRevving", -13, revving()),
        ("ground/TankTracks", -14, tracks()),
        ("ground/TankReversing", -16, reversing()),
        ("ground/TurretMotor", -20, mix((1, steady(1, "sawtooth 180", "lowpass 1200")), (0.4, steady(1, "sine 545")))),
        *[(f"ground/Diesel{band}", -17 + band, diesel(firings)) for band, firings in enumerate((30, 39, 65, 84, 111), 1)],
        ("flight/IonDrive", -14, ion_drive()),
        ("flight/Scraping1", -13, scraping(1500, 0)),
        ("flight/Scraping2", -13, scraping(2100, 1)),
    ):
        write(f"../siblings/{name}", samples, level)
