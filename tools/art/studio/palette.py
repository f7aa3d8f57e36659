"""The game's colors, as (red, green, blue, alpha) from 0 to 1. Shadows lean to violet, lights to cream."""


def rgb(code):
    return tuple(int(code[i : i + 2], 16) / 255 for i in (0, 2, 4)) + (1.0,)


def mix(a, b, amount):
    return tuple(x + (y - x) * amount for x, y in zip(a, b))


def fade(colour, alpha):
    return (*colour[:3], colour[3] * alpha)


def dark(colour, amount=1.0):
    """The color's shadow tone; 2 is twice as deep."""
    return tuple(x * factor**amount for x, factor in zip(colour, (0.80, 0.74, 0.84, 1)))


def light(colour, amount=0.35):
    return mix(colour, (1, 0.99, 0.93, colour[3]), amount)


INK = rgb("2a1f3d")
BLACK = rgb("000000")
WHITE = rgb("ffffff")
CLEAR = (0, 0, 0, 0)
CREAM = rgb("fff3d9")
SAND = rgb("f2d29b")
SKIN = rgb("ffd2ad")
TAN = rgb("d99a68")
WOOD = rgb("c98548")
BROWN = rgb("8c5538")
RED = rgb("f2504b")
ORANGE = rgb("ff9336")
GOLD = rgb("ffc933")
YELLOW = rgb("ffe86b")
LIME = rgb("a5e04a")
GREEN = rgb("55c659")
FOREST = rgb("2f9160")
TEAL = rgb("2fd0bc")
ICE = rgb("bdefff")
SKY = rgb("5cc8ff")
BLUE = rgb("3f8cf2")
NAVY = rgb("34477f")
NIGHT = rgb("262c55")
PURPLE = rgb("a265f0")
PLUM = rgb("643f9c")
PINK = rgb("ff8fbd")
SILVER = rgb("d5deed")
STEEL = rgb("93a1bd")
SLATE = rgb("596485")

# By equipment quality; 0 is an empty place.
QUALITY = [SLATE, STEEL, GREEN, PURPLE, ORANGE, RED]
