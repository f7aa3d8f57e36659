"""Faces, in the moods that animations switch between. They are drawn around the origin, for a head 70 wide."""

from studio.palette import INK, PINK, RED, WHITE, YELLOW, fade
from studio.shapes import circle, line, oval, path, poly

MOODS = ("calm", "blink", "shout", "hurt", "dead")
EYE = 13


def _other_eyes(c, mood, colour):
    """Draws the eyes of the moods that all faces share; false for any other mood."""
    shapes = {
        "blink": path("M-19 1 Q-13 6 -7 1", 3),
        "hurt": line(-19, -6, -8, 0, -19, 5, width=3.4),
        "dead": line(-5, -5, 5, 5, width=3.2).mirrored().moved(-EYE),
    }
    return mood in shapes and c.flat(shapes[mood].mirrored(), colour)


def _mouth(c, mood, resting):
    if mood == "shout":
        mouth = path("M-8 12 L8 12 C8 26 -8 26 -8 12 Z").grown(1)
        c.flat(mouth, INK).flat(mouth.grown(-1.5) & circle(0, 24, 6), RED)
    else:
        c.flat(oval(0, 16, 4, 3.5) if mood in ("hurt", "dead") else resting, INK)


def kind(c, mood, lashes=False):
    c.flat(oval(-22, 11, 5.5, 3.5).mirrored(), fade(PINK, 0.7))
    if not _other_eyes(c, mood, INK):
        for x in (-EYE, EYE):
            c.flat(oval(x, 0, 5.6, 8), INK).flat(circle(x + 1.5, -3.2, 2.5) + circle(x - 1.8, 3.6, 1.1), WHITE)
        if lashes:
            c.flat(line(-16, -4, -21, -7, width=2.4).mirrored(), INK)
    _mouth(c, mood, path("M-5 13 Q0 18 5 13", 2.4))


def sweet(c, mood):
    kind(c, mood, lashes=True)


def bold(c, mood):
    kind(c, mood)
    c.flat(line(-20, -13, -7, -9, width=3.6).mirrored(), INK)


def cross(c, mood):
    """The monsters' scowl."""
    if not _other_eyes(c, mood, INK):
        eye = oval(-EYE, -1, 8.5, 9.5) - poly(-26, -14, 0, -4, 0, -20, -26, -20, r=0)
        c.solid(eye.mirrored(), WHITE, 0, 2).flat(oval(2 - EYE, 1.5, 3.8, 4.8).mirrored(2), INK)
        c.flat(line(-22, -12, -5, -5.5, width=3.8).mirrored(), INK)
    _mouth(c, mood, path("M-8 16 Q0 12 8 16", 2.6))
    if mood != "dead":
        c.solid(poly(-7.5, 14, -3, 13, -5, 19, r=0.3).mirrored(), WHITE, 0, 1.2)


def glowing(colour=YELLOW):
    """Two lights in the dark of a hood or helmet."""

    def draw(c, mood):
        if not _other_eyes(c, mood, colour):
            eye = oval(-12, 0, 6, 9 if mood == "shout" else 7) - poly(-24, -12, 0, -2, 0, -20, -24, -20, r=0)
            c.flat(eye.grown(2).mirrored(), fade(colour, 0.35)).flat(eye.mirrored(), colour)

    return draw


def add_face(rig, bone, style, x, y, size=1):
    """The slot `face`, with a part for each mood."""

    def drawing(mood):
        def draw(c):
            with c.at(x, y, size):
                style(c, mood)

        return draw

    for mood in MOODS:
        rig.part("face", bone, drawing(mood), mood)
