"""The titles that stand over players' names: a ribbon with the sign of the leaderboard, in the color of the place."""

from studio import symbols, things
from studio.palette import BLUE, GOLD, GREEN, PURPLE
from studio.widgets import ribbon

BOARDS = [symbols.crown, things.trophy, things.swords, symbols.target, symbols.bolt, symbols.heart]
PLACES = [GOLD, PURPLE, BLUE, GREEN]
LAST = 23  # the one above moves, and is a skeleton


def title(number):
    board, place = divmod(number - 1, len(PLACES))
    c = ribbon(150, 44, PLACES[place]).put(BOARDS[board], 75, 18, 32)
    for side in (-1, 1):
        c.put(symbols.star, 75 + side * 26, 18, 16)
    return c


def make(out):
    sheet = out.sheet("ui_main")
    for number in range(1, LAST + 1):
        sheet[f"title_logo_{number}"] = title(number)
