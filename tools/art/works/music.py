"""The tunes. Each is sixteen bars of eight steps that loop: a melody over chords, a bass and drums."""

from dataclasses import dataclass

from studio.synth import bass, bell, brass, echo, encode, flute, hertz, looped, marimba, mix
from studio.synth import noise, pluck, reed, shaped, tone, tune

STEPS_IN_BAR = 8


@dataclass
class Song:
    """`bass` and `harmony` give for each step of a bar a degree of the chord (3 is the octave); `drums` is kick, snare, hat."""

    tempo: int
    lead: object
    chords: str
    melody: str
    bass: str = "0..02.0."
    harmony: str = ".1.2.1.3"
    drums: str = "k.h.s.hh"


TOWN = Song(
    108,
    marimba,
    "C G Am F C G F C F G Em Am F G C C",
    """
    E5 . G5 E5 C5 - D5 E5 | D5 - B4 G4 B4 - D5 . | C5 . E5 C5 A4 - C5 E5 | F5 - E5 D5 C5 - . . |
    E5 . G5 E5 C6 - G5 E5 | D5 - G5 - B5 - A5 G5 | A5 - F5 A5 G5 F5 E5 D5 | C5 - - . G4 . C5 . |
    A5 - - G5 F5 - A5 - | G5 - - F5 D5 - B4 - | E5 - G5 - B5 - G5 - | A5 - - - E5 - . . |
    F5 G5 A5 - C6 - A5 - | G5 A5 B5 - D6 - B5 - | C6 - G5 - E5 - G5 - | C5 - - - . . G4 C5""",
)
FOREST = Song(
    124,
    flute,
    "G C G D Em C D G C D G Em C D G G",
    """
    G4 - B4 D5 G5 - D5 - | E5 - G5 E5 C5 - E5 - | D5 - B4 G4 B4 - D5 - | A4 - - . F#4 G4 A4 . |
    B4 - E5 F#5 G5 - E5 - | C5 - E5 G5 A5 - G5 - | F#5 - D5 - A4 - F#5 - | G5 - - - . . D5 . |
    E5 E5 . G5 E5 - C5 - | F#5 F#5 . A5 F#5 - D5 - | G5 - B5 - A5 G5 D5 - | E5 - - - B4 - . . |
    C5 D5 E5 - G5 - E5 - | D5 E5 F#5 - A5 - F#5 - | G5 - D5 - B4 - A4 - | G4 - - - . . . .""",
    harmony="01232121",
    drums="k.hks.h.",
)
CLASSROOM = Song(
    132,
    reed,
    "F F Bb C F Dm C F Bb C F Dm Bb C F F",
    """
    F4 . A4 . C5 C5 A4 . | F5 . C5 . A4 - . . | Bb4 . D5 . F5 F5 D5 . | E5 . C5 . G4 - . . |
    F4 . A4 . C5 C5 F5 . | A5 . F5 . D5 - . . | G5 F5 E5 D5 C5 . E5 . | F5 - . C5 F4 . . . |
    D5 - . D5 F5 . D5 . | E5 - . E5 G5 . E5 . | F5 . A5 . F5 . C5 . | D5 E5 F5 . A4 - . . |
    Bb4 C5 D5 . F5 . D5 . | C5 D5 E5 . G5 . E5 . | F5 . C5 . A4 . C5 . | F4 - . . . . C4 .""",
    "0...2...",
    "..1...3.",
    "k.s.k.sh",
)
JAIL = Song(
    104,
    pluck,
    "Am Am Dm E Am F E Am Dm Am E Am Dm Am E E",
    """
    A4 . . C5 E5 . D#5 E5 | A5 . E5 . C5 - . . | D5 . . F5 A5 . F5 D5 | E5 - B4 . G#4 - . . |
    A4 . . C5 E5 . D#5 E5 | F5 . A5 . C6 - A5 . | G#5 . E5 . D5 . B4 . | A4 - - . . . E4 . |
    F5 - - E5 D5 . A4 . | E5 - - D5 C5 . A4 . | B4 . E5 . G#5 . B5 . | A5 - - . E5 . . . |
    F5 . A5 . F5 . D5 . | E5 . A5 . E5 . C5 . | B4 . G#4 . B4 . D5 . | E5 - - . E4 . G#4 .""",
    "0.0.2.1.",
    "...1...2",
    "k..hs..h",
)
SNOWFIELD = Song(
    112,
    bell,
    "D A Bm G D A G D G A F#m Bm G A D D",
    """
    F#5 - A5 - D6 - A5 - | E5 - A5 - C#6 - A5 - | D5 - F#5 - B5 - A5 F#5 | G5 - - - D5 - . . |
    F#5 - A5 - D6 - E6 F#6 | E6 - C#6 - A5 - - . | B5 - D6 B5 G5 - E5 - | D5 - - - . . . . |
    B5 B5 B5 - D6 - B5 - | C#6 C#6 C#6 - E6 - C#6 - | A5 - F#5 - C#6 - A5 - | B5 - - - F#5 - . . |
    G5 A5 B5 - D6 - B5 - | A5 B5 C#6 - E6 - C#6 - | D6 - A5 - F#5 - A5 - | D5 - - - . . A4 .""",
    "0...2...",
    "01232321",
    "khhhshhh",
)
BOSS = Song(
    152,
    brass,
    "Em Em C D Em Em C B Am Em C B Am Em B B",
    """
    E4 - . E4 G4 . B4 . | E5 - - D5 B4 - G4 . | C5 - . C5 E5 . C5 . | D5 - A4 - F#4 - D4 . |
    E4 - . E4 G4 . B4 . | E5 - - F#5 G5 - E5 . | G5 - E5 - C5 - E5 - | D#5 - - - B4 - . . |
    A4 A4 . C5 E5 - A5 - | G5 - - E5 B4 - . . | C5 C5 . E5 G5 - E5 - | F#5 - - D#5 B4 - . . |
    A5 - E5 - C5 - E5 - | G5 - E5 - B4 - E5 - | F#5 . F#5 . D#5 . D#5 . | B4 - - - B3 . D#4 .""",
    "00300320",
    "1.21.21.",
    "khskkhsh",
)

SONGS = {
    "music_cn/music_background_main music_en/music_background_main": TOWN,
    "music/raidsId_music_forest": FOREST,
    "music/raidsId_music_classroom": CLASSROOM,
    "music/raidsId_music_jail": JAIL,
    "music/raidsId_music_snowfield": SNOWFIELD,
    "music/bgm_boss_1": BOSS,
}
DRUMS = {
    "k": 0.6 * shaped(tone(130, 0.16, 42)),
    "s": 0.3 * shaped(noise(0.13, 900, 6000), decay=6),
    "h": 0.11 * shaped(noise(0.05, 6000, 12000)),
}


def chord_pitches(chord, octave):
    root = hertz(f"{chord.removesuffix('m')}{octave}")
    return [root * 2 ** (semitones / 12) for semitones in (0, 3 if chord.endswith("m") else 4, 7, 12)]


def perform(song):
    step, chords = 30 / song.tempo, song.chords.split()
    layers = [0.5 * echo(tune(song.melody, step, song.lead), step * 1.5, 0.22)]
    for bar, chord in enumerate(chords):
        low, middle = chord_pitches(chord, 2), chord_pitches(chord, 3)
        layers += [
            (bar * STEPS_IN_BAR * step, 0.06 * shaped(tone(pitch * 2, step * STEPS_IN_BAR), 0.25, 1))
            for pitch in middle[:3]
        ]
        for beat, (deep, inner, drum) in enumerate(zip(song.bass, song.harmony, song.drums)):
            start = (bar * STEPS_IN_BAR + beat) * step
            if deep != ".":
                layers.append((start, 0.34 * bass(low[int(deep)], step * 1.4)))
            if inner != ".":
                layers.append((start, 0.17 * pluck(middle[int(inner)], step)))
            if drum != ".":
                layers.append((start, DRUMS[drum]))
    return looped(mix(*layers), len(chords) * STEPS_IN_BAR * step)


def make(out):
    for names, song in SONGS.items():
        encoded = encode(perform(song), "music")
        for name in names.split():
            out.file(f"{name}.ogg", encoded)
