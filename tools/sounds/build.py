"""Plays everything written in content/sounds/ and stores it as sounds/NAME.ogg: effects, and loops of music."""
import io, os, subprocess, sys, wave
from concurrent.futures import ProcessPoolExecutor

import numpy as np

from content.sources import ReadJson, ReadText
from content.steps import TOP, Files, Mistake, Mistakes

from .instruments import RATE
from .score import Effect, Piece, Unreadable

EFFECTS = "content/sounds/effects.jsonc"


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
    path = os.path.join(TOP, file)
    lines = ReadText(path).split("\n")
    return Mistake(path, next((n for n, line in enumerate(lines, 1) if word in line), 1), text)


def Loudness(sound):
    """How loud it seems: its loudest twentieth of a second, with the lows counted less, as ears do."""
    spectrum = np.fft.rfft(sound, len(sound) + RATE // 10)
    f = np.fft.rfftfreq(len(sound) + RATE // 10, 1 / RATE)
    heard = np.fft.irfft(spectrum * (f / 400) ** 2 / (1 + (f / 400) ** 2), len(sound) + RATE // 10) ** 2
    return np.sqrt(np.convolve(heard, np.ones(RATE // 20) / (RATE // 20), "valid").max())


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


def PlayEffect(play):
    voices = play["play"] if isinstance(play["play"], list) else [play["play"]]
    sound = Finish(Effect(voices, play.get("step", 0.08)))
    sound *= 0.16 * play.get("volume", 1) / Loudness(sound)
    return Encode((0.8 * np.tanh(sound / 0.8))[None], 3)


def PlayMusic(piece):
    sound = Piece(piece).Room(piece.get("room", 0.25))
    sound *= 0.1 * piece.get("volume", 1) / np.sqrt(np.mean(sound ** 2))
    return Encode(0.9 * np.tanh(sound / 0.9), 4)


def Job(kind, value):
    try:
        return (PlayEffect if kind == "effect" else PlayMusic)(value)
    except Unreadable as error:
        return str(error)


def Build(output):
    effects = Effects()
    pieces = {os.path.basename(path)[:-6]: path for path in Files("content/sounds")
              if path.endswith(".jsonc") and not path.endswith(EFFECTS)}
    sources = {names: play for names, play in effects.values()}
    with ProcessPoolExecutor(min(8, os.cpu_count() or 4)) as pool:
        music = {name: pool.submit(Job, "music", ReadJson(path)) for name, path in pieces.items()}
        played = {names: pool.submit(Job, "effect", play) for names, play in sources.items()}
    mistakes = [Mistake(pieces[name], 1, job.result()) for name, job in music.items() if isinstance(job.result(), str)]
    mistakes += [Wrong(EFFECTS, f'"{names}"', job.result()) for names, job in played.items() if isinstance(job.result(), str)]
    if mistakes:
        raise Mistakes(mistakes)
    for name, job in music.items():
        output.Write(f"sounds/{name}.ogg", job.result())
    for name, (names, _) in effects.items():
        output.Write(f"sounds/{name}.ogg", played[names].result())
