"""The pictures of the loading and login screens."""

from cast import landscape
from cast.biped import placed
from cast.landscape import HEIGHT, WIDTH
from studio import symbols
from studio.canvas import Canvas
from studio.palette import BLUE, GOLD, GREEN, LIME
from studio.rig import Move, Rig
from studio.widgets import bar, button, well

LAYERS = {
    "logo": (landscape.logo, 812, 205),
    "monsters": (landscape.monsters, 1235, 655),
    "heroes": (landscape.heroes, 412, 655),
}
# The side pictures slide in until three quarters of them show.
SIDE_WIDTH = 680


def title_picture(*layers):
    c = Canvas(WIDTH, HEIGHT)
    landscape.valley(c)
    landscape.skydivers(c)
    for layer in layers:
        placed(*LAYERS[layer])(c)
    return c.image()


def side_picture(group, x):
    c = Canvas(SIDE_WIDTH, HEIGHT)
    placed(group, x, 625)(c)
    return c


def login_rig():
    """Its origin is the picture's upper left corner."""
    rig = Rig((0, 0, WIDTH, HEIGHT))
    rig.part("valley", "root", landscape.valley)
    rig.limb("skydivers", "root", 812, 140, landscape.skydivers)
    for name, (draw, x, y) in LAYERS.items():
        rig.limb(name, "root", x, y, placed(draw, x, y))
    rig.animate(
        "start1",
        0.7,
        logo=Move(size=(1, 1.1, 0.96, 1)),
        heroes=Move(lift=(0, 26, 0, 0)),
        monsters=Move(lift=(0, 0, 26, 0)),
    )
    breathing = {"heroes": Move(squash=(1, 1.012, 1, 1.012, 1)), "monsters": Move(squash=(1, 0.988, 1, 0.988, 1))}
    rig.animate("start2", 4, logo=Move(lift=(0, 8, 0)), skydivers=Move(push=(0, 16, 0), lift=(0, -10, 0)), **breathing)
    return rig


def make(out):
    out.picture("bg/loading_bg", title_picture("logo"))
    whole = title_picture(*LAYERS)
    out.picture("bg/loading_bg2", whole)
    out.picture("bg/bg_login", whole)
    out.picture("bg/loading_bg2_1", side_picture(landscape.heroes, 410))
    out.picture("bg/loading_bg2_2", side_picture(landscape.monsters, 255))
    login_rig().save(out, "spine/mainUI/loading_wc", density=1)
    loading, login = out.sheet("ui_load_cn"), out.sheet("ui_load_en")
    loading["loading_dw"] = well(640, 34, r=16)
    loading["loading_up"] = bar(628, 22, LIME)
    login.localised("button_dl_yk", button(298, 84, GOLD, symbols.play, "Play"))
    login["button_dl_wx"] = button(298, 75, GREEN, symbols.speech, "WeChat")
    login["button_dl_phone"] = button(298, 75, BLUE, symbols.phone, "Phone")
