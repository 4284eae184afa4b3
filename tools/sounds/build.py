"""Plays everything written in content/sounds/ and stores it as sounds/NAME.ogg: effects, and loops of music."""
import hashlib, io, json, os, re, subprocess, wave

import numpy as np

from content.sources import ReadJson, ReadText
from content.steps import TOP, Files, Mistake, Mistakes, Workers

from .instruments import RATE, Quick
from .score import Effect, Piece, Unreadable

EFFECTS = "content/sounds/effects.jsonc"
CODE = "".join(ReadText(path) for path in Files("tools/sounds"))


def Effects():
    """{name: (source name, how it is played)}. Names that share a line are the same sound."""
    effects = {}
    for names, play in ReadJson(os.path.join(TOP, EFFECTS)).items():
        play = play if isinstance(play, dict) else {"play": play}
        for name in names.split():
            if name in effects:
                raise Wrong(EFFECTS, name, f"{name} is there twice")
            effects[name] = (names, play)
    return effects


def Wrong(file, word, text):
    path = os.path.join(TOP, file)              # a full path stays as it is
    lines = ReadText(path).split("\n")
    return Mistake(path, next((n for n, line in enumerate(lines, 1) if word in line), 1), text)


def Loudness(sound):
    """How loud it seems: its loudest twentieth of a second, with the lows counted less, as ears do."""
    size, part = Quick(len(sound) + RATE // 10), RATE // 20
    f = np.fft.rfftfreq(size, 1 / RATE)
    heard = np.fft.irfft(np.fft.rfft(sound, size) * (f / 400) ** 2 / (1 + (f / 400) ** 2), size) ** 2
    sums = np.cumsum(np.append(0, heard))
    return np.sqrt((sums[part:] - sums[:-part]).max() / part)


def Finish(sound):
    """No click at either end, and nothing that lasts after it can no longer be heard."""
    last = np.nonzero(np.abs(sound) > 0.003 * np.abs(sound).max())[0][-1] + 1
    sound = sound[:last].copy()
    fade = min(len(sound), RATE // 50)
    sound[-fade:] *= np.linspace(1, 0, fade)
    return sound - np.mean(sound) * np.hanning(len(sound))


def Encode(sound, quality):
    """sound: one row a channel, -1 to 1. Always the same bytes for the same samples."""
    samples = io.BytesIO()
    with wave.open(samples, "wb") as file:
        file.setnchannels(len(sound))
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((sound.T * 32767).astype("<i2").tobytes())
    done = subprocess.run(["oggenc", "-Q", "-q", str(quality), "--serial", "1", "-o", "-", "-"],
                          input=samples.getvalue(), capture_output=True, check=True)
    return done.stdout


ROOM = 0.89                                     # a few sounds at once stay below the limit; the game bends what is louder still


def PlayEffect(play):
    voices = play["play"] if isinstance(play["play"], list) else [play["play"]]
    sound = Finish(Effect(voices, play.get("step", 0.08)))
    sound *= ROOM * 0.127 * play.get("volume", 1) / Loudness(sound)
    return Encode((0.8 * np.tanh(sound / 0.8))[None], 3)


def PlayMusic(piece):
    sound = Piece(piece).Room(piece.get("room", 0.25))
    sound *= ROOM * 0.1 * piece.get("volume", 1) / np.sqrt(np.mean(sound ** 2))
    return Encode(0.9 * np.tanh(sound / 0.9), 4)


def Played(kind, value, cache):
    """The file in the cache that holds the sound; it is played only if it isn't there yet."""
    place = os.path.join(cache, hashlib.sha256((CODE + kind + json.dumps(value)).encode()).hexdigest())
    if not os.path.exists(place):
        try:
            sound = (PlayEffect if kind == "effect" else PlayMusic)(value)
        except KeyError as error:
            raise Unreadable(f"{error} is missing")
        with open(place + ".new", "wb") as file:
            file.write(sound)
        os.replace(place + ".new", place)
    return place


def Build(output):
    cache = os.path.join(output.folder, ".cache/sounds")
    os.makedirs(cache, exist_ok=True)
    effects = Effects()
    pieces = {os.path.basename(path)[:-6]: path for path in Files("content/sounds")
              if path.endswith(".jsonc") and not path.endswith(EFFECTS)}
    with Workers() as pool:
        played = {name: pool.submit(Played, "music", ReadJson(path), cache) for name, path in pieces.items()}
        played |= {names: pool.submit(Played, "effect", play, cache) for names, play in dict(effects.values()).items()}
    mistakes = []
    for names, job in played.items():
        if wrong := job.exception():
            if not isinstance(wrong, Unreadable):
                raise wrong
            word = re.search("'(.*?)'|$", str(wrong))[1] if names in pieces else f'"{names}"'
            mistakes.append(Wrong(pieces.get(names, EFFECTS), word or "{", str(wrong)))
    if mistakes:
        raise Mistakes(mistakes)
    for name, names in [*zip(pieces, pieces), *((name, names) for name, (names, _) in effects.items())]:
        with open(played[names].result(), "rb") as file:
            output.Write(f"sounds/{name}.ogg", file.read())
    for old in set(os.listdir(cache)) - {os.path.basename(job.result()) for job in played.values()}:
        os.remove(os.path.join(cache, old))
