"""The widgets of screens: buttons, panels, bars and lettering, in any size.

Buttons, panels and bars keep their detail in the corners, so they stretch well as nine-slices.
"""

from studio import symbols
from studio.canvas import Canvas, gradient
from studio.palette import BLUE, CREAM, GOLD, INK, NAVY, NIGHT, RED, WHITE, WOOD, dark, fade, light
from studio.shapes import box, circle, line, poly, text, text_width


def plate(w, h, colour=NIGHT, alpha=1.0, r=10):
    """A flat rounded rectangle without outline."""
    return Canvas(w, h).flat(box(0, 0, w, h, r), fade(colour, alpha))


def button(w, h, colour=GOLD, symbol=None, words=None, r=None):
    """A raised button, bare or with a symbol, words or both."""
    r = min(18, h * 0.28) if r is None else r
    lip = min(7, h * 0.1)
    face = box(3, 3, w - 6, h - 6 - lip, r)
    c = Canvas(w, h).solid(box(3, 3, w - 6, h - 6, r), dark(colour, 1.4), shade=0)
    c.flat(face, light(colour, 0.55))
    c.flat(face & face.moved(0, 3), gradient(0, 0, 0, h, light(colour, 0.2), colour, colour))
    c.flat(line(r * 0.6 + 6, 12, r * 0.6 + 6 + min(8, w * 0.04), 10.5, width=min(5, h * 0.07)), fade(WHITE, 0.75))
    middle = (h - lip) / 2
    if symbol:
        c.put(symbol, h * 0.55 if words else w / 2, middle, min(w, h) * 0.64)
    if words:
        left = h * 0.75 if symbol else 0
        write(
            c,
            words,
            max(w / 2, left + 14 + min(text_width(words, h * 0.42), w - left - 28) / 2),
            middle,
            h * 0.42,
            fit=w - left - 28,
        )
    return c


def round_button(size, colour=BLUE, symbol=None, **options):
    c = Canvas(size, centred=True)
    disc = circle(0, 0, size / 2 - 3)
    c.solid(disc, light(colour, 0.5), shade=0)
    c.solid(disc & disc.moved(0, size * 0.035), colour, shade=size * 0.08, outline=0)
    return c.put(symbol, 0, -size * 0.02, size * 0.62, **options) if symbol else c


def close_button(size=62):
    return round_button(size, CREAM).put(symbols.cross, 0, -size / 62, size * 0.61, colour=RED)


def panel(w, h, colour=NAVY, rim=None, r=18, header=0):
    """A framed surface, with a title band `header` high in the rim's color."""
    rim = rim or light(colour, 0.25)
    edge = min(5, min(w, h) / 12)
    c = Canvas(w, h).solid(box(3, 3, w - 6, h - 6, r), rim, shade=edge * 0.6)
    top = header or 3 + edge
    return c.flat(box(3 + edge, top, w - 6 - 2 * edge, h - top - 4 - edge, max(2, r - edge)), colour)


def dialog_card(colour=CREAM):
    """The wooden frame of a dialog, round a field in the color that its lettering needs."""
    c = Canvas(120).solid(box(3, 3, 114, 114, 26), WOOD, 7)
    return c.solid(box(13, 13, 94, 90, 17), colour, 0, 2, dark(WOOD, 1.6))


def dialog_bar(h=77):
    """A dialog's title bar."""
    return Canvas(120, h).solid(box(2, 4, 116, h - 9, 20), RED, 7)


def well(w, h, colour=NIGHT, r=12):
    """A sunken field: the ground of lists, edit boxes and bars."""
    shape = box(2, 2, w - 4, h - 4, r)
    c = Canvas(w, h).solid(shape, dark(colour), shade=0, outline=2)
    return c.flat(shape & shape.moved(0, min(4, h * 0.15)), colour)


def bar(w, h, colour, r=None):
    """The filling of a progress bar."""
    shape = box(0, 0, w, h, h / 2 if r is None else r)
    c = Canvas(w, h).flat(shape, dark(colour)).flat(shape & shape.moved(0, -h * 0.25), colour)
    return c.flat(shape & box(h * 0.3, h * 0.14, w - h * 0.6, h * 0.2, h * 0.1), light(colour, 0.55))


def ribbon(w, h, colour, words=None):
    """A title banner with folded ends."""
    c = Canvas(w, h)
    end = h * 0.75
    c.solid(
        poly(5, h * 0.3, end * 1.3, h * 0.3, end * 1.3, h - 6, 5, h - 6, end * 0.4, h * 0.62).mirrored(w / 2),
        dark(colour),
        h * 0.06,
    )
    c.solid(box(end, 4, w - 2 * end, h * 0.74, h * 0.12), colour, h * 0.08)
    return write(c, words, w / 2, h * 0.39, h * 0.44, fit=w - 2 * end - 24) if words else c


def bubble(w, h, colour=CREAM, tail=0.5):
    """A speech bubble whose tail points down at `tail` of its width."""
    x = w * tail
    return Canvas(w, h).solid(box(3, 3, w - 6, h - 18, 16) + poly(x - 9, h - 18, x + 9, h - 18, x, h - 6), colour, 3)


def strip(w, h, colour=INK, alpha=0.75):
    """A band that fades out towards both ends."""
    tone, clear = fade(colour, alpha), fade(colour, 0)
    return Canvas(w, h).flat(box(0, 0, w, h), gradient(0, 0, w, 0, clear, tone, tone, tone, tone, clear))


def write(c, words, x, y, size, colour=WHITE, fit=None):
    """Outlined lettering with a drop edge, centered on (x, y)."""
    letters = text(words, x, y, size, fit=fit)
    edge = max(2, size * 0.09)
    c.flat(letters.grown(edge) + letters.grown(edge).moved(0, size * 0.06), INK)
    return c.flat(letters, gradient(0, y - size * 0.4, 0, y + size * 0.4, light(colour, 0.55), colour))


def dialog_title(words):
    """A title for a dialog that needs it as a picture, in the lettering of all other titles."""
    c = Canvas(text_width(words, 30, weight=0) + 8, 44)
    letters = text(words, c.width / 2, 21, 30, weight=0)
    return c.flat(letters.grown(2), dark(RED, 3)).flat(letters, WHITE)


def lettering(words, size, colour=WHITE):
    """A picture of words, just large enough for them."""
    c = Canvas(text_width(words, size) + size * 0.35 + 4, size * 1.4)
    return write(c, words, c.width / 2, size * 0.6, size, colour)
