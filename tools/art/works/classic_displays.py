"""What the player reads during the first generation's match, as far as the newer battle hasn't drawn it."""

from studio import symbols, things
from studio.canvas import icon
from studio.palette import GOLD, RED
from studio.widgets import bubble, lettering


def make(out):
    sheet = out.sheet("ui_fight")
    sheet["ui_revenge"] = icon(symbols.target, 30, colour=RED)
    sheet["fight_cartridge_clip"] = icon(things.magazine, 54)
    sheet["fight_kill_title"] = lettering("Kills", 20, GOLD)
    sheet["emoji_chat_self"] = bubble(195, 72, tail=0.2)
