"""The mailbox, and the switches of the settings."""

from studio.canvas import Canvas
from studio.palette import CREAM, GREEN, LIME, NAVY, QUALITY, RED, SLATE, WHITE, WOOD, dark, light
from studio.shapes import box, circle
from studio.widgets import write


def letter(paper, edge):
    """The ground of a list entry: a sheet with a stitched fold at its left."""
    c = Canvas(272, 96).solid(box(3, 3, 266, 90, 14), paper, 6)
    return c.flat(box(14, 14, 6, 64, 3), edge)


def item_frame(colour):
    c = Canvas(84).solid(box(3, 3, 78, 78, 14), light(colour, 0.35), 4)
    return c.flat(box(10, 10, 64, 62, 9), dark(colour, 1.6))


def stamp(words, colour, w, h, size):
    c = Canvas(w, h).solid(box(3, 3, w - 6, h - 6, h * 0.3), colour, 3)
    return write(c, words, w / 2, h / 2 - 1, size, WHITE, fit=w - 16)


def toggle(on):
    w, h = 104, 52
    c = Canvas(w, h).solid(box(3, 3, w - 6, h - 6, h / 2 - 3), GREEN if on else SLATE, 4)
    write(c, "ON" if on else "OFF", 36 if on else w - 37, h / 2 - 2, 20, WHITE)
    return c.solid(circle(w - 27 if on else 27, h / 2 - 1, 18), CREAM, 4)


def make(out):
    mail = out.sheet("ui_mail")
    mail["mail_button2_n"] = letter(CREAM, RED)
    mail["mail_button2_p"] = letter(dark(WOOD, 0.8), dark(WOOD, 1.8))
    mail.localised("mail_readed1", stamp("Read", LIME, 70, 32, 17))
    mail.localised("mail_readed2", stamp("Claimed", GREEN, 210, 66, 32))
    mail["mail_line"] = Canvas(40, 4).flat(box(0, 0, 40, 4, 2), dark(WOOD, 1.6))
    mail["skin_chip_bg"] = item_frame(NAVY)
    for quality, colour in enumerate(QUALITY):
        mail[f"mail_equip_q{quality}"] = item_frame(colour)

    public = out.sheet("ui_public")
    public["ui_toggle_s"], public["ui_toggle_d"] = toggle(True), toggle(False)
