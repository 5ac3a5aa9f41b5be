"""The tools that all sounds are made with. A sound is a list of samples with a peak of 1; sox makes and filters the
layers, and they are mixed here."""

import math
import subprocess
from array import array
from pathlib import Path

RATE = 32000
CONTENT = Path(__file__).resolve().parents[2] / "content" / "gathmor"
RAW = f"-t f32 -r {RATE} -c 1"


def sox(arguments, given=b""):
    return subprocess.run(["sox", "-R", "-V1", *arguments], input=given, stdout=subprocess.PIPE, check=True).stdout


def scaled(samples, peak=1.0):
    factor = peak / max(max(samples), -min(samples), 1e-9)
    return [sample * factor for sample in samples]


def packed(samples, peak):
    return array("f", scaled(samples, peak)).tobytes()


def gliding(wave):
    """Of its glides with "/", sox makes those of a falling sawtooth or triangle a constant; with "-" they sound."""
    shape, _, pitch = wave.partition(" ")
    start, _, end = pitch.partition("/")
    return wave.replace("/", "-") if shape != "sine" and end and float(end) < float(start) else wave


def synth(seconds, wave, filters=""):
    """A wave as sox names it: "sine 220/45" glides from one pitch to the other."""
    wave = gliding(wave)
    return scaled(array("f", sox(f"-r {RATE} -n {RAW} - synth {seconds} {wave} vol 0.2 {filters}".split())))


def noise(seconds, colour, filters="", take=0):
    """Each take is another stretch of the same noise."""
    skipped = 0.1 + 0.37 * take
    return synth(seconds + skipped, colour + "noise", f"{filters} trim {skipped}")


def through(samples, effects, tail=0.0):
    """The tail gives a reverb its time."""
    return scaled(array("f", sox(f"{RAW} - {RAW} - pad 0 {tail} {effects}".split(), packed(samples, 0.5))))


def shaped(samples, loudness):
    """By a function of the part of the sound that has passed, 0 to 1."""
    count = len(samples)
    return [sample * loudness(i / count) for i, sample in enumerate(samples)]


def struck(samples, attack=0.002, fall=5.0):
    """Rises within `attack` seconds and dies away to nothing, the sooner the larger `fall` is."""
    rise = attack * RATE / len(samples)
    return scaled(shaped(samples, lambda at: min(at / rise, 1) * math.exp(-fall * at) * (1 - at)))


def swelling(samples):
    return shaped(samples, lambda at: math.sin(math.pi * at) ** 2)


def mix(*layers):
    """Each layer is (gain, samples) or (gain, samples, start in seconds)."""
    placed = [(gain, samples, round(sum(start) * RATE)) for gain, samples, *start in layers]
    mixed = [0.0] * max(start + len(samples) for _, samples, start in placed)
    for gain, samples, start in placed:
        end = start + len(samples)
        mixed[start:end] = [old + gain * new for old, new in zip(mixed[start:end], samples)]
    return mixed


def wrapped(samples, seconds):
    """A loop of that length: what rings on beyond its end is heard at its start."""
    length = round(seconds * RATE)
    return mix(*[(1, samples[start : start + length]) for start in range(0, len(samples), length)], (0, [0.0] * length))


def seamless(samples, seconds):
    """A loop of a noise that lasts a little longer: its end fades into its start."""
    length = round(seconds * RATE)
    rest = samples[length:]
    start = shaped(samples[: len(rest)], lambda at: math.sin(at * math.pi / 2))
    return mix((1, start + samples[len(rest) : length]), (1, shaped(rest, lambda at: math.cos(at * math.pi / 2))))


def steady(seconds, wave, filters=""):
    """A loop of a tone whose periods fit into `seconds`. The filters have settled before it begins."""
    return synth(seconds + 1, wave, f"{filters} trim 1")


def thump(seconds, high, low):
    return struck(synth(seconds, f"sine {high:.1f}/{low:.1f}"), fall=3)


def burst(seconds, filters, take=0, colour="white"):
    return struck(noise(seconds, colour, filters, take))


def clang(seconds, pitch):
    """Struck metal: its overtones are no multiples of the pitch, and the high ones die first."""
    overtones = enumerate((1, 1.51, 2.32, 3.17, 4.63), 1)
    return scaled(mix(*[(n**-0.5, struck(synth(seconds / n**0.5, f"sine {pitch * ratio:.1f}"))) for n, ratio in overtones]))


def room(samples, tail, size=50):
    """With an echo that has died at the end."""
    return through(samples, f"reverb {size} 60 80 reverse fade t {tail} reverse", tail)


def write(path, samples, level, right=None, rate=RATE, quality=1):
    """`level` is the peak in dB. With `right` the sound has two channels."""
    if right:
        samples = [sample for pair in zip(samples, right) for sample in pair]
    file = CONTENT / (path + ".ogg")
    file.parent.mkdir(parents=True, exist_ok=True)
    source = f"-t f32 -r {RATE} -c {2 if right else 1} - -r {rate} -C {quality}".split()
    sox([*source, "--comment", "", str(file)], packed(samples, 10 ** (level / 20)))
