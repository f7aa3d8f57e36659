"""A small synthesizer. A sound is a mono array of floats at `RATE`; times are seconds, pitches hertz or "F#4"."""

import subprocess

import numpy as np

# The same as the mixer's. Otherwise it would cut off the end of each sound, and loops would click.
RATE = 44100
# How loud each kind of sound is, in decibels of `loudness`. Together they leave room for a whole fight.
LEVELS = {
    "music": -20,
    "steps": -31,  # all the time
    "ambience": -26,  # for some seconds, under all else
    "often": -28,  # up to many times a second: shots, hits
    "deed": -22,  # now and then: skills, things picked up
    "event": -19,  # once: a victory, a reward
    "alarm": -20,
    "voice": -23,
    "click": -24,
}
SEMITONES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def hertz(note):
    accidental = {"#": 1, "b": -1}.get(note[1], 0)
    return 440 * 2 ** ((SEMITONES[note[0]] + accidental + 12 * int(note[-1]) - 57) / 12)


def clock(duration):
    return np.arange(int(duration * RATE)) / RATE


def shaped(wave, attack=0.003, decay=4.0):
    """Rises over `attack`, falls off with e to the -`decay`, and ends in silence."""
    t = np.arange(len(wave)) / RATE
    return wave * np.minimum(1, t / attack) * np.exp(-decay * t / t[-1]) * np.minimum(1, (t[-1] - t) / 0.015)


def tone(start, duration, end=None, partials=(1,), wobble=0.0, wobble_rate=6):
    """A steady or gliding pitch with these strengths of its harmonics."""
    t = clock(duration)
    pitch = start * ((end or start) / start) ** (t / duration) * (1 + wobble * np.sin(2 * np.pi * wobble_rate * t))
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    return sum(
        strength * np.sin(n * phase)
        for n, strength in enumerate(partials, 1)
        if strength and n * pitch.max() < RATE / 2
    )


def noise(duration, low, high):
    """Noise between two frequencies; it loops without a seam."""
    count = int(duration * RATE)
    frequencies = np.fft.rfftfreq(count, 1 / RATE) + 1
    band = 1 / np.sqrt((1 + (low / frequencies) ** 4) * (1 + (frequencies / high) ** 4))
    wave = np.fft.irfft(np.fft.rfft(np.random.default_rng(count).normal(size=count)) * band, count)
    return wave / np.abs(wave).max()


def mix(*layers):
    """Layers are sounds, or (start, sound)."""
    layers = [layer if isinstance(layer, tuple) else (0, layer) for layer in layers]
    result = np.zeros(max(int(start * RATE) + len(wave) for start, wave in layers))
    for start, wave in layers:
        result[int(start * RATE) :][: len(wave)] += wave
    return result


def looped(wave, duration):
    """Adds the sound that goes on after `duration` to the beginning."""
    count = int(duration * RATE)
    return np.pad(wave, (0, -len(wave) % count)).reshape(-1, count).sum(axis=0)


def echo(wave, delay=0.12, strength=0.25):
    return mix(wave, (delay, wave * strength), (2 * delay, wave * strength**2))


def marimba(pitch, duration):
    return mix(shaped(tone(pitch, duration + 0.25), decay=5), 0.3 * shaped(tone(pitch * 4, 0.09)))


def bell(pitch, duration):
    return mix(shaped(tone(pitch, duration + 0.5, partials=(1, 0.25)), decay=5), 0.18 * shaped(tone(pitch * 3.01, 0.3)))


def pluck(pitch, duration):
    return mix(
        shaped(tone(pitch, duration + 0.1, partials=(0.8, 0.3))),
        shaped(tone(pitch, 0.12, partials=(0, 0.2, 0.25, 0.15, 0.1))),
    )


def flute(pitch, duration):
    return shaped(tone(pitch, duration + 0.04, partials=(0.8, 0.15, 0.06), wobble=0.004), 0.03, 0.7)


def reed(pitch, duration):
    return shaped(tone(pitch, duration, partials=(0.7, 0, 0.24, 0, 0.12, 0, 0.05), wobble=0.003), 0.01, 1.2)


def brass(pitch, duration):
    return shaped(tone(pitch, duration + 0.03, partials=(0.55, 0.35, 0.22, 0.13, 0.07, 0.04), wobble=0.003), 0.02, 1)


def bass(pitch, duration):
    return shaped(tone(pitch, duration, partials=(1, 0.45, 0.18)), 0.006, 2)


def tune(notes, step, instrument):
    """One word a step: a note, "-" to hold the last one, "." to rest; "|" only makes it easier to read."""
    words = notes.replace("|", " ").split()
    layers = []
    for index, word in enumerate(words):
        if word not in "-.":
            held = next((n for n, later in enumerate(words[index + 1 :]) if later != "-"), len(words) - index - 1)
            layers.append((index * step, instrument(hertz(word), (held + 1) * step)))
    return mix(*layers)


def loudness(wave):
    """Decibels of the loudest fifth of a second, weighted like the ear (ITU-R BS.1770). A knock counts less than a tone."""
    window = RATE // 5
    count = 1 << (len(wave) + window).bit_length()  # a transform of any other length may take seconds
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(count, 1 / RATE) / 48000)
    head = np.polyval([1.19839, -2.69170, 1.53512], z) / np.polyval([0.73248, -1.69066, 1], z)
    depths = (1 - z) ** 2 / np.polyval([0.99007, -1.99005, 1], z)
    energy = np.cumsum(np.fft.irfft(np.fft.rfft(wave, count) * head * depths, count) ** 2)
    return 10 * np.log10((energy[window:] - energy[:-window]).max() / window)


def encode(wave, kind):
    """Ogg Vorbis bytes, as loud as this kind of `LEVELS`."""
    wave = wave * 10 ** ((LEVELS[kind] - loudness(wave)) / 20)
    samples = (wave / max(1, np.abs(wave).max()) * 32767).astype("<i2").tobytes()
    command = ["oggenc", "--quiet", "--raw", "--raw-chan=1", f"--raw-rate={RATE}", "--quality=2", "--serial=1", "-"]
    return subprocess.run(command, input=samples, stdout=subprocess.PIPE, check=True).stdout
