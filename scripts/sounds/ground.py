"""The loops of the car, in content/siblings/ground. Each lasts a whole number of its periods."""

from .studio import mix, noise, seamless, steady, write


def make():
    for name, level, samples in (
        ("CarEngine", -19, mix((1, steady(1, "sawtooth 62", "lowpass 900")), (0.6, steady(1, "square 31", "lowpass 300")))),
        ("TyreSkid", -17, mix((1, seamless(noise(1.2, "white", "bandpass 1500 400"), 1)), (0.05, steady(1, "sawtooth 930")))),
    ):
        write(f"../siblings/ground/{name}", samples, level)
