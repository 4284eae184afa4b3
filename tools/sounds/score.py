"""Reads written notes and plays them on the instruments. content/sounds/README.md says how they are written."""
import re

import numpy as np

from .instruments import INSTRUMENTS, RATE, Quick

NOTES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "6": (0, 4, 7, 9),
          "m6": (0, 3, 7, 9), "m7b5": (0, 3, 6, 10), "7sus": (0, 5, 7, 10), "add9": (0, 4, 7, 14), "dim": (0, 3, 6, 9)}


class Unreadable(Exception):
    """Something in the notes stands for nothing."""


def Number(name):
    """C4 → 60, the number of the key on a keyboard."""
    found = re.fullmatch(r"([A-G])([#b]?)(\d)", name)
    if not found:
        raise Unreadable(f"{name!r} is no note")
    return 12 * int(found[3]) + 12 + NOTES[found[1]] + {"#": 1, "b": -1, "": 0}[found[2]]


def Hz(number):
    return 440 * 2 ** ((number - 69) / 12)


def Notes(text):
    """The notes of a line, each (start, length, loudness, [keys]) in steps, and where it ends. Bar lines are for the eye."""
    notes, at = [], 0
    for part in text.replace("|", " ").split():
        found = re.fullmatch(r"(\.|[A-G#b\d+]+?)(?:\*([\d.]+))?(?:@([\d.]+))?", part)
        if not found:
            raise Unreadable(f"{part!r} is no note")
        length = float(found[2] or 1)
        if found[1] != ".":
            notes.append((at, length, float(found[3] or 1), [Number(name) for name in found[1].split("+")]))
        at += length
    return notes, at


def Instrument(name):
    if name not in INSTRUMENTS:
        raise Unreadable(f"there is no instrument {name!r}; there are {', '.join(sorted(INSTRUMENTS))}")
    return INSTRUMENTS[name]


def Effect(voices, step):
    """Several lines that sound together, each `instrument notes…`."""
    sounds = []
    for voice in voices:
        name, _, notes = voice.partition(" ")
        play = Instrument(name)
        for at, length, loud, keys in Notes(notes)[0]:
            sounds += [(int(at * step * RATE), loud * play(Hz(key), length * step)) for key in keys]
    whole = np.zeros(max(at + len(sound) for at, sound in sounds))
    for at, sound in sounds:
        whole[at:at + len(sound)] += sound
    return whole


def Chord(name):
    found = re.fullmatch(r"([A-G][#b]?)([^/]*)(?:/([A-G][#b]?))?", name)
    if not found or found[2] not in CHORDS:
        raise Unreadable(f"{name!r} is no chord; kinds are {', '.join(CHORDS)}")
    root = Number(found[1] + "0") % 12
    return Number((found[3] or found[1]) + "0") % 12, [(root + tone) % 12 for tone in CHORDS[found[2]]]


class Piece:
    """A loop of music. What rings on past its end sounds on at its beginning, so there is no seam."""

    def __init__(self, piece):
        self.bars = [[Chord(name) for name in bar.split()] for line in piece["chords"] for bar in line.split("|")]
        self.steps = 8 * len(self.bars)
        self.swing = piece.get("swing", 0)
        self.size = Quick(int(self.steps * 60 / piece["tempo"] / 2 * RATE))
        self.step = self.size / RATE / self.steps  # an eighth
        self.sound = np.zeros((2, self.size))
        for track in piece["tracks"]:
            play, keep = Instrument(track["instrument"]), {}
            place = (track.get("pan", 0) + 1) * np.pi / 4
            for at, length, loud, keys in self.Notes(track):
                for key in keys:
                    if (key, length) not in keep:
                        keep[key, length] = play(Hz(key), length * self.step)
                    self.Add(at, keep[key, length] * loud * track.get("volume", 1), np.cos(place), np.sin(place))

    def Notes(self, track):
        if "notes" in track:
            notes, end = Notes(" ".join(track["notes"]))
            if abs(end - self.steps) > 1e-6:
                raise Unreadable(f"the notes of {track['instrument']!r} last {end:g} eighths, the chords {self.steps}")
            return notes
        return self.Pattern(track)

    def Pattern(self, track):
        """A bar's rhythm played on the chords: x all tones, r the root, f the fifth, 1 to 4 a single tone, - holds."""
        low = Number(track.get("from", "C3"))
        for bar, chords in enumerate(self.bars):
            rhythm = track["pattern"][bar % len(track["pattern"])]
            for place, sign in enumerate(rhythm):
                if sign in ".-":
                    continue
                root, tones = chords[place * len(chords) // len(rhythm)]
                keys = {"x": tones, "r": [root], "f": [(root + 7) % 12]}.get(sign) or [tones[(int(sign) - 1) % len(tones)]]
                length = 1 + len(re.match(r"-*", rhythm[place + 1:])[0])
                steps = 8 / len(rhythm)
                yield (bar * 8 + place * steps, length * steps, 1 if place == 0 else 0.85,
                       [low + (key - low) % 12 for key in keys])

    def Add(self, at, sound, left, right):
        if at % 2 == 1:
            at += self.swing
        place = int(at * self.step * RATE) % self.size
        while len(sound):
            part = sound[:self.size - place]
            self.sound[0, place:place + len(part)] += part * left
            self.sound[1, place:place + len(part)] += part * right
            sound, place = sound[len(part):], 0

    def Room(self, wet, seconds=0.9):
        """The echo of a small warm room, round the loop."""
        t = np.arange(self.size) / RATE
        for side in (0, 1):
            echo = np.random.default_rng(20 + side).standard_normal(self.size) * np.exp(-t / seconds * 3) * (t > 0.012)
            f = np.fft.rfftfreq(self.size, 1 / RATE)
            warm = np.fft.rfft(echo) / (1 + (f / 2600) ** 2) * (f > 120)
            self.sound[side] += wet * np.fft.irfft(np.fft.rfft(self.sound[side]) * warm, self.size) / np.sqrt(RATE * seconds / 6)
        return self.sound
