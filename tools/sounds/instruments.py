"""What the game's sounds are played on: small synthesised instruments. Each gives one note as samples, tail and all.

`pitch` is in Hz, `length` in seconds: how long the note is held. Instruments that are struck ring on as they like."""
import numpy as np

RATE = 44100


def Quick(size):
    """The next number of samples whose spectrum is quick to get: one made of small factors. Others take ten times as long."""
    while True:
        rest = size
        for factor in (2, 3, 5, 7, 11):
            while rest % factor == 0:
                rest //= factor
        if rest == 1:
            return size
        size += 1


def Times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def Struck(pitch, parts, attack):
    """A struck body: partials (ratio, loudness, seconds to fall to a third), softened at the start."""
    t = Times(min(3.0, 5 * max(fall for _, _, fall in parts)))
    sound = sum(loud * np.sin(2 * np.pi * pitch * ratio * t) * np.exp(-t / fall)
                for ratio, loud, fall in parts if pitch * ratio < RATE * 0.4)
    return sound * Ramp(t, attack)


def Ramp(t, seconds):
    return np.sin(np.pi / 2 * np.clip(t / seconds, 0, 1)) ** 2


def Band(noise, low, high):
    """Noise between two frequencies, with soft edges."""
    spectrum = np.fft.rfft(noise)
    f = np.fft.rfftfreq(len(noise), 1 / RATE)
    spectrum *= 1 / (1 + (low / np.maximum(f, 1)) ** 4) / (1 + (f / high) ** 4)
    band = np.fft.irfft(spectrum, len(noise))
    return band / (np.abs(band).max() + 1e-9)


def Noise(seconds, seed=1):
    return np.random.default_rng(seed).standard_normal(int(seconds * RATE))


def Bell(pitch, length):
    """A music box: clear, with a short glassy tick."""
    fall = 0.55 * (523 / pitch) ** 0.4
    return Struck(pitch, [(1, 1, fall), (2.0, 0.18, fall * 0.6), (3.01, 0.10, fall * 0.35), (5.4, 0.05, 0.05)], 0.002)


def Chime(pitch, length):
    """A bell held by two fingers: for what is heard often."""
    return Struck(pitch, [(1, 1, 0.17), (2.0, 0.2, 0.1), (3.01, 0.12, 0.07), (5.4, 0.05, 0.03)], 0.002)


def Marimba(pitch, length):
    fall = 0.22 * (523 / pitch) ** 0.5
    return Struck(pitch, [(1, 1, fall), (3.93, 0.22, fall * 0.3), (9.2, 0.06, 0.02)], 0.003)


def Pluck(pitch, length):
    """Plucked strings, damped."""
    fall = 0.28 * (262 / pitch) ** 0.5
    return Struck(pitch, [(n, 0.9 / n ** 1.5, fall / n ** 0.7) for n in range(1, 9)], 0.003)


def Keys(pitch, length):
    """A soft electric piano with a slow tremble."""
    t = Times(length + 0.35)
    depth = 1.1 * np.exp(-t / 0.25) + 0.25
    tone = np.sin(2 * np.pi * pitch * t + depth * np.sin(2 * np.pi * pitch * t)) + 0.3 * np.sin(2 * np.pi * pitch * 2.002 * t)
    held = np.exp(-t / 1.4) * np.clip((length + 0.35 - t) / 0.35, 0, 1) ** 2
    return 0.8 * tone * held * Ramp(t, 0.012) * (1 + 0.08 * np.sin(2 * np.pi * 4.5 * t))


def Bass(pitch, length):
    t = Times(length + 0.1)
    tone = np.sin(2 * np.pi * pitch * t) + 0.35 * np.sin(4 * np.pi * pitch * t) * np.exp(-t / 0.2)
    return tone * np.exp(-t / 0.9) * Ramp(t, 0.01) * np.clip((length + 0.1 - t) / 0.1, 0, 1) ** 2


def Pop(pitch, length):
    """A drop that jumps up in pitch: buttons, things that appear."""
    t = Times(0.16)
    bent = pitch * (1 + 0.6 * np.clip(t / 0.07, 0, 1) ** 1.5)
    return np.sin(2 * np.pi * np.cumsum(bent) / RATE) * np.exp(-t / 0.035) * Ramp(t, 0.004)


def Drop(pitch, length):
    """A pop the other way round: things that go, fall or fail."""
    t = Times(0.3)
    bent = pitch * (0.55 + 0.45 * np.exp(-t / 0.06))
    return np.sin(2 * np.pi * np.cumsum(bent) / RATE) * np.exp(-t / 0.07) * Ramp(t, 0.004)


def Slide(pitch, length):
    """A long soft rise over an octave."""
    t = Times(length)
    bent = pitch * 2 ** (t / length)
    return 0.7 * np.sin(2 * np.pi * np.cumsum(bent) / RATE) * np.sin(np.pi * np.clip(t / length, 0, 1)) ** 1.2


def Thud(pitch, length):
    """A cushion that lands."""
    t = Times(0.35)
    bent = pitch * (1 + 1.2 * np.exp(-t / 0.02))
    return (np.sin(2 * np.pi * np.cumsum(bent) / RATE) * np.exp(-t / 0.08)
            + 0.15 * Band(Noise(0.35), 200, 900) * np.exp(-t / 0.02)) * Ramp(t, 0.003)


def Boom(pitch, length):
    """A big soft burst, like a balloon full of feathers."""
    t = Times(1.0)
    bent = pitch * (1 + 1.5 * np.exp(-t / 0.05))
    return (np.sin(2 * np.pi * np.cumsum(bent) / RATE) * np.exp(-t / 0.2)
            + 0.5 * Band(Noise(1.0, 2), 90, 1100) * np.exp(-t / 0.13)) * Ramp(t, 0.004)


def Wood(pitch, length):
    return Struck(pitch, [(1, 1, 0.035), (2.7, 0.35, 0.015), (5.1, 0.1, 0.006)], 0.001)


def Swish(pitch, length):
    """A hand over cloth, or air that moves; `pitch` is where it is brightest."""
    t = Times(length)
    return Band(Noise(length, 3), pitch * 0.5, pitch * 1.4) * np.sin(np.pi * np.clip(t / length, 0, 1)) ** 2


def Crunch(pitch, length):
    """Small bits that break or are chewed."""
    t, sound = Times(length + 0.05), np.zeros(int((length + 0.05) * RATE))
    chance = np.random.default_rng(int(pitch))
    for start in np.sort(chance.uniform(0, length, int(length * 70) + 3)):
        grain = Wood(pitch * chance.uniform(0.7, 1.6), 0)[:1800] * chance.uniform(0.2, 1)
        at = int(start * RATE)
        sound[at:at + len(grain)] += grain[:len(sound) - at]
    return sound * np.clip((length + 0.05 - t) / 0.05, 0, 1)


def Splash(pitch, length):
    """Bubbles in water."""
    sound = np.zeros(int((length + 0.2) * RATE))
    chance = np.random.default_rng(int(pitch))
    for start in chance.uniform(0, length, int(length * 28) + 2):
        grain = Pop(pitch * 2 ** chance.uniform(-0.6, 0.9), 0) * chance.uniform(0.3, 1)
        at = int(start * RATE)
        sound[at:at + len(grain)] += grain[:len(sound) - at]
    return sound


def Voice(pitch, length, curve, mouth, breath=0.02):
    """A small throat: a buzz whose pitch follows `curve`, through a mouth that opens and closes (two formants)."""
    t = Times(length)
    x = t / length
    bent = pitch * np.interp(x, np.linspace(0, 1, len(curve)), curve) * (1 + 0.012 * np.sin(2 * np.pi * 6 * t))
    phase = 2 * np.pi * np.cumsum(bent) / RATE
    first, second = (np.interp(x, np.linspace(0, 1, len(m)), m) for m in mouth)
    sound = np.zeros(len(t))
    for n in range(1, 15):
        f = n * bent
        loud = 1 / (1 + ((f - first) / 260) ** 2) + 0.55 / (1 + ((f - second) / 420) ** 2)
        sound += loud * np.sin(n * phase + n * n) / n ** 0.35 * (f < 9000)
    sound += breath * Noise(length, 4)
    return sound * np.sin(np.pi * np.clip(x, 0, 1)) ** 0.6 * Ramp(t, 0.03)


def Meow(pitch, length):
    return Voice(pitch, length, [0.82, 1.05, 1.12, 1.05, 0.9, 0.72], [(420, 900, 1050, 800, 520), (2500, 2100, 1700, 1350, 1100)])


def Mew(pitch, length):
    """A short question."""
    return Voice(pitch, length, [0.85, 1.0, 1.18, 1.25], [(450, 700, 800, 650), (2600, 2400, 2200, 2300)])


def Grumble(pitch, length):
    return Voice(pitch, length, [1.1, 1.0, 0.95, 0.8], [(500, 650, 600, 450), (1500, 1300, 1200, 1000)], 0.12)


def Purr(pitch, length):
    t = Times(length)
    beat = (0.5 + 0.5 * np.sin(2 * np.pi * 24 * t - 1.5)) ** 1.6
    body = Band(Noise(length, 5), 160, 900) + sum(np.sin(2 * np.pi * pitch * n * t) / (n + 1) for n in range(1, 7)) * 0.5
    swell = 0.75 + 0.25 * np.sin(2 * np.pi * t / length - np.pi / 2)
    return body * beat * swell * Ramp(t, 0.15) * np.clip((length - t) / 0.25, 0, 1)


def Kick(pitch, length):
    t = Times(0.25)
    return np.sin(2 * np.pi * np.cumsum(48 + 70 * np.exp(-t / 0.018)) / RATE) * np.exp(-t / 0.07) * Ramp(t, 0.003)


def Brush(pitch, length):
    """The snare of a quiet evening."""
    t = Times(0.22)
    return Band(Noise(0.22, 6), 900, 5200) * np.exp(-t / 0.055) * Ramp(t, 0.012)


def Shaker(pitch, length):
    t = Times(0.09)
    return Band(Noise(0.09, 7), 5000, 11000) * np.exp(-t / 0.02) * Ramp(t, 0.012)


INSTRUMENTS = {name.lower(): play for name, play in list(globals().items())
               if callable(play) and name not in ("Times", "Struck", "Ramp", "Band", "Noise", "Voice", "Quick")}
