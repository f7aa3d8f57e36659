"""The displays of the first generation's match, except those that it shares with the newer battle."""

from studio import symbols, things
from studio.canvas import icon
from studio.palette import GOLD, NAVY, RED, SILVER
from studio.widgets import bubble, button, lettering


def make(out):
    sheet = out.sheet("ui_fight")
    sheet["ui_revenge"] = icon(symbols.target, 30, colour=RED)
    sheet["fight_cartridge_clip"] = icon(things.magazine, 54)
    sheet["fight_kill_title"] = lettering("Kills", 20, GOLD)
    sheet["ui_outline"] = icon(symbols.signal, 30, colour=RED, strength=1)
    sheet["ui_dead"] = icon(symbols.skull, 34, colour=SILVER)
    sheet["emoji_btn_bg"] = button(112, 53, NAVY)
    sheet["emoji_chat_self"] = bubble(195, 72, tail=0.2)
