"""The tracks in content/gathmor/music, from tables of notes. Each is a loop of rounds of four bars; the form of a track
says which four chords a round has, and the score of each part in which rounds it plays."""

from dataclasses import dataclass
from functools import cache

from .studio import burst, mix, scaled, struck, swelling, synth, through, thump, wrapped, write

STEPS = 16  # in a bar
ROUND = 4  # bars


def hertz(note):
    """Notes count semitones; 69 is the A of 440 Hz."""
    return 440 * 2 ** ((note - 69) / 12)


def saws(note, seconds, cutoff):
    """Two that are a little out of tune with each other."""
    return scaled(mix(*[(1, synth(seconds, f"sawtooth {hertz(note) * off:.2f}", f"lowpass {cutoff}")) for off in (0.997, 1.003)]))


INSTRUMENTS = {
    "pad":   lambda note, seconds: swelling(saws(note, seconds * 1.7, 1100)),
    "bass":  lambda note, seconds: struck(mix((1, saws(note, seconds, 480)), (0.8, synth(seconds, f"sine {hertz(note):.2f}"))), 0.005, 1),
    "pluck": lambda note, seconds: struck(synth(0.45, f"square {hertz(note):.2f}", "lowpass 1900"), 0.003, 5),
    "lead":  lambda note, seconds: struck(saws(note, seconds * 1.2, 2300), 0.03, 0.5),
    "kick":  lambda note, seconds: thump(0.24, 135, 38),
    "snare": lambda note, seconds: scaled(mix((1, burst(0.22, "highpass 500 lowpass 7000")), (0.6, thump(0.1, 230, 150)))),
    "hat":   lambda note, seconds: burst(0.06, "highpass 7000"),
}


@cache
def played(instrument, note, seconds):
    return INSTRUMENTS[instrument](note, seconds)


@dataclass
class Part:
    instrument: str
    gain: float
    score: str  # an "x" for each round in which it plays, a "." for the others
    # A sign for each step, over one bar or more. A digit is that note of the chord, counted on into the octaves above;
    # "-" holds it and "." rests.
    pattern: str
    octave: int = 0
    pan: float = 0  # -1 left to 1 right


def triad(root, third):
    return (root, root + third, root + 7)


def minor(root):
    return triad(root, 3)


def major(root):
    return triad(root, 4)


def pads(gain, score):
    return [Part("pad", gain, score, f"{n}---------------", 2, pan) for n, pan in enumerate((0, -0.7, 0.7))]


# name: beats a minute, the chords of each kind of round, the form, parts
TRACKS = {
    "Hangar": (88, {"A": [minor(33), major(29), major(36), major(31)], "B": [major(29), major(31), minor(28), minor(33)]}, "AAAABBAA", [
        *pads(0.3,           "xxxxxxxx"),
        Part("bass",  0.5,   "xxxxxxxx", "0---------0-2---"),
        Part("pluck", 0.13,  "xxxx..xx", "0.2.3.4.3.2.3.2.", 2, -0.4),
        Part("pluck", 0.13,  "....xx..", "4...3...5...4...", 2, -0.4),
        Part("lead",  0.17,  "..xx..x.", "5-------4---3--- 5-----------6--- 4-------3---2--- 3--------------.", 2, 0.3),
        Part("lead",  0.15,  ".....x..", "3-----------4--- 5--------------- 4-----------3--- 2--------------.", 2, 0.3),
        Part("kick",  0.5,   ".xxx..xx", "0.........0....."),
        Part("snare", 0.12,  "..xx..xx", "........0......."),
        Part("hat",   0.05,  ".xxx.xxx", "..0...0...0...0.", pan=0.5),
    ]),
    "Advance": (128, {
        "A": [minor(38), major(34), minor(31), major(33)],
        "B": [major(34), major(36), minor(38), minor(38)],
        "C": [minor(31), major(34), major(36), major(33)],
    }, "AAAABBCCAABBCCAA", [
        *pads(0.2,           "xxxxxxxxxxxxxxxx"),
        Part("bass",  0.55,  "xxxx..xxxxxx..xx", "0-000-000-003-02"),
        Part("bass",  0.55,  "....xx......xx..", "0-------0---0-2-"),
        Part("pluck", 0.14,  ".x.x..x.xx....xx", "3023402340235432", 2, -0.5),
        Part("pluck", 0.15,  "....xx.x..xxxx..", "5.4.3.4.5.4.3.2.", 2, 0.5),
        Part("lead",  0.24,  "..xx....xx......", "3-----2-3---4--- 5-----4-3------- 6-----5-4---5--- 4-------3---2-1-", 2, 0.3),
        Part("lead",  0.22,  "......xx..xx....", "5---5---4---3--- 4---4---3---4--- 5---6---7---6--- 5-----------4---", 2, -0.3),
        Part("lead",  0.2,   ".............xx.", "3--------------- 4--------------- 5--------------- 4-----------3-2-", 2, 0.3),
        Part("kick",  0.85,  "xxxx..xxxxxx..xx", "0...0...0...0..."),
        Part("kick",  0.85,  "....xx......xx..", "0.........0....."),
        Part("snare", 0.35,  ".xxx..xx.xxx..xx", "....0.......0... ....0.......0... ....0.......0... ....0.....0.0.00"),
        Part("snare", 0.3,   "....xx.......x..", "........0....... ........0....... ........0....... ........0..00000"),
        Part("hat",   0.09,  "xxxxxxxxxxxx.xxx", "..0...0...0...00", pan=0.5),
    ]),
    "Siege": (112, {
        "A": [minor(28), minor(28), major(36), major(35)],
        "B": [major(36), major(38), minor(28), minor(28)],
        "C": [minor(33), minor(28), major(36), major(35)],
    }, "AAAABBAACCBBCCAA", [
        *pads(0.22,          "xxxxxxxxxxxxxxxx"),
        Part("bass",  0.6,   "xxxxxxxx..xxxxxx", "0-.00-.03-.00-2-"),
        Part("bass",  0.6,   "........xx......", "0-----------0---"),
        Part("pluck", 0.15,  ".xxx..xx....xxxx", "3..3..5.3..3..4.", 2, 0.5),
        Part("pluck", 0.14,  "....xx..xxxx....", "0.3.4.3.5.3.4.3.", 2, -0.5),
        Part("lead",  0.24,  "..xx..x.......x.", "5-------6---7--- 6-----5-----4--- 4-------5---4--- 3-------2---1---", 2, -0.3),
        Part("lead",  0.22,  ".....x....xx....", "3---4---5---4--- 5---6---7------- 6---5---4---5--- 4---3---4-------", 2, 0.3),
        Part("lead",  0.2,   ".........x..xx..", "7--------------- 6-------5------- 5-----------4--- 3---------------", 2, 0.3),
        Part("kick",  0.9,   "xxxxxxxx..xxxxxx", "0..0..0...0....."),
        Part("snare", 0.4,   "xxxx.xxx..xxxxxx", "....0.......0... ....0.......0..0"),
        Part("snare", 0.3,   "....x....x......", "........0....... ........0....... ........0....... ....0...0.0.0000"),
        Part("hat",   0.08,  ".x.xxx.xx.xx.x.x", "0.000.000.000.00", pan=-0.5),
    ]),
}


def notes_of(part, rounds, step_seconds):
    """(samples, start in seconds) for each. `rounds` are the chords of each."""
    pattern = part.pattern.replace(" ", "")
    signs = pattern * (len(rounds) * ROUND * STEPS // len(pattern))
    for step, sign in enumerate(signs):
        played_round, bar = divmod(step // STEPS, ROUND)
        if not sign.isdigit() or part.score[played_round] != "x":
            continue
        octave, place = divmod(int(sign), 3)
        note = rounds[played_round][bar][place] + 12 * (part.octave + octave)
        length = len(signs) - step - len(signs[step + 1 :].lstrip("-"))
        yield played(part.instrument, note, round(length * step_seconds, 3)), step * step_seconds


def make():
    for name, (tempo, chords, form, parts) in TRACKS.items():
        step_seconds = 60 / tempo / 4
        rounds = [chords[kind] for kind in form]
        sides = []
        for side, echo_steps in ((-1, 3), (1, 4)):
            layers = []
            for part in parts:
                gain = part.gain * (1 + side * part.pan) ** 0.5
                for samples, start in notes_of(part, rounds, step_seconds):
                    layers.append((gain, samples, start))
                    if part.instrument in ("pluck", "lead"):
                        layers.append((gain * 0.35, samples, start + echo_steps * step_seconds))
            whole = through(mix(*layers), "highpass 30 reverb 35 70 90", 1.5)
            sides.append(wrapped(whole, len(rounds) * ROUND * STEPS * step_seconds))
        write(f"music/{name}", sides[0], -3, right=sides[1], quality=0)
