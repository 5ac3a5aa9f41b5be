"""The air of each place, in content/gathmor/air: one loop, and calls that are heard over it now and then."""

import math

from .studio import burst, clang, mix, noise, room, seamless, shaped, steady, struck, swelling, synth, write

LOOP = 12  # seconds


def bed(colour, filters, gusts=0, depth=0.6, take=0):
    """A noise that swells `gusts` times in a loop."""
    loop = seamless(noise(LOOP + 1, colour, f"highpass 45 {filters}", take), LOOP)
    return shaped(loop, lambda at: 1 - depth * math.sin(math.pi * (gusts * at + take / 3)) ** 2)


def wind(pitch, whistle):
    return mix(
        (1, bed("pink", f"lowpass {pitch}", gusts=2)),
        (whistle, bed("white", f"bandpass {pitch * 1.3} 14q", gusts=1, depth=0.9, take=1)),
        (whistle, bed("white", f"bandpass {pitch * 1.9} 18q", gusts=3, depth=0.9, take=2)),
    )


def hum(pitch, beat):
    return mix((1, steady(LOOP, f"sawtooth {pitch}", f"lowpass 260 tremolo {beat} 45")), (0.4, steady(LOOP, f"sine {pitch * 2 + 0.25}")))


def cries(count, gap, seconds, wave, filters):
    cry = swelling(synth(seconds, wave, filters))
    return room(mix(*[(0.85**n, cry, gap * n) for n in range(count)]), 0.7, 70)


def thunder():
    """A loop as long as the time from flash to flash, silent at both ends."""
    rolls = [(0.8**n, struck(noise(5, "brown", f"highpass 30 lowpass {420 - 55 * n}", n), 0.05 + 0.1 * n, 4), 0.9 + 0.7 * n) for n in range(5)]
    return mix((0, noise(15.08, "brown")), (0.25, burst(0.8, "bandpass 900 0.7q"), 0.85), *rolls)


LOOPS = {
    "CanyonWind":   lambda: wind(420, 0.35),
    "TownWind":     lambda: wind(680, 0.5),
    "TrainingWind": lambda: wind(520, 0.1),
    "FarmWind":     lambda: mix((1, wind(480, 0.05)), (0.12, bed("white", "bandpass 3800 1q", gusts=2)), (0.04, bed("white", "bandpass 4700 30q tremolo 27 95", gusts=6, depth=1))),
    "FactoryHum":   lambda: mix((0.45, hum(50, 1.5)), (1, bed("brown", "lowpass 500")), (0.1, bed("white", "bandpass 2400 1q", gusts=4, depth=0.9))),
    "PortSurf":     lambda: mix((1, bed("brown", "lowpass 600", gusts=2)), (0.45, bed("pink", "highpass 700 lowpass 4000", gusts=2, depth=0.9, take=1))),
    "Rain":         lambda: mix((1, bed("pink", "highpass 1400 lowpass 9000", gusts=1, depth=0.3)), (0.3, bed("brown", "lowpass 400", take=1))),
    "HangarHum":    lambda: mix((0.3, hum(60, 0.25)), (1, bed("pink", "lowpass 380"))),
}

CALLS = {
    "Hawk":   lambda: cries(1, 0, 0.9, "triangle 2900/1900", "tremolo 42 50"),
    "Crow":   lambda: cries(3, 0.42, 0.3, "sawtooth 560/410", "bandpass 1400 1.5q tremolo 65 80"),
    "Gull":   lambda: cries(4, 0.3, 0.24, "sawtooth 1350/820", "bandpass 2000 2q"),
    "Finch":  lambda: cries(6, 0.11, 0.08, "sine 4600/3100", ""),
    "Tit":    lambda: cries(3, 0.28, 0.16, "sine 2900/4100", ""),
    "Horn":   lambda: room(mix(*[(1, struck(synth(2.4, f"sawtooth {pitch}", "lowpass 520"), 0.25, 0.4)) for pitch in (87, 110)]), 1.2, 80),
    "Bell":   lambda: room(mix((1, clang(3, 294)), (0.8, clang(3, 294), 1.6)), 0.8, 80),
    "Hammer": lambda: room(mix(*[(1, clang(0.5, 430), 0.55 * n) for n in range(3)]), 1, 85),
    "Steam":  lambda: room(struck(noise(1.8, "white", "bandpass 3400 0.8q"), 0.08, 2), 0.5),
    "Stones": lambda: room(mix(*[(0.85**n, burst(0.07, f"bandpass {900 + 370 * (n % 3)} 3q", n), 0.3 * n**0.7) for n in range(9)]), 0.9, 80),
}


def make():
    for name, recipe in LOOPS.items():
        write(f"air/{name}", recipe(), -20, quality=-1)
    write("air/Thunder", thunder(), -8, quality=-1)
    for name, recipe in CALLS.items():
        write(f"air/{name}", recipe(), -22, quality=0)
