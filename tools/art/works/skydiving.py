"""The skydiver, his cords and the parachutes, which are three skeletons about one origin; and the falling air drop."""

from functools import partial

from cast import wardrobe as wear
from cast.biped import Look, biped
from cast.heroes import swing
from cast.parachutes import PARACHUTES, cords, parachute_symbol
from studio import things
from studio.canvas import icon
from studio.palette import BLUE, GREEN, RED, SILVER, dark
from studio.rig import Move, Rig
from studio.shapes import circle

SIDES = {"green": GREEN, "blue": BLUE, "red": RED}
# The game hangs the cords of these 35 points lower.
GLIDERS = (6008, 6013, 6015, 6016, 6017)
CANOPY_Y, CANOPY_SCALE = -128, 1.9
BOUNDS = (-110, -240, 110, 70)
SWAY = Move(swing(3))


def at_canopy(draw, raised=0):
    def placed(c):
        c.outline = 1.8
        with c.at(0, CANOPY_Y - raised, CANOPY_SCALE):
            draw(c)

    return placed


def harness(parachute):
    """The cords, which seem to pass behind the diver's head."""
    raised = 35 if parachute in GLIDERS else 0

    def draw(c):
        at_canopy(cords, raised)(c)
        c.erase(circle(0, -19 - raised, 33))

    return draw


def diver(c, colour):
    look = Look(colour, wear.both(wear.hood(colour), wear.goggles(SILVER, -24)), trousers=dark(colour, 2))
    rig = biped(look)
    rig.animate("hang", 1, arm_front=Move((75,)), arm_back=Move((-75,)), leg_front=Move((20,)), leg_back=Move((-12,)))
    with c.at(0, 44, 0.8):
        rig.draw(c, "hang")


def swaying(drawings):
    """One part, with a drawing for each skin."""
    rig = Rig(BOUNDS)
    rig.skins = [skin for skin in drawings if skin != "default"]
    rig.bone("sway")
    for skin, draw in drawings.items():
        rig.part("picture", "sway", draw, skin=skin)
    for name in ("jump", "jump2"):
        rig.animate(name, 2, sway=SWAY)
    return rig


def air_drop():
    def canopy(c):
        cords(c)
        PARACHUTES[6001](c)

    rig = Rig((-110, -260, 110, 20))
    rig.bone("fall")
    rig.limb("canopy", "fall", 0, -70, at_canopy(canopy, 60))
    rig.part("box", "fall", lambda c: c.put(things.chest, 0, -38, 96, colour=RED, trim=SILVER))
    fall = Move((6, -6, 5, -4, 0, 0), lift=(520, 390, 260, 130, 0, 0), smooth=False)
    rig.animate("show", 2.8, fall=fall, canopy=Move(size=(1,) * 9 + (0.5, 0.01)))
    return rig


def make(out):
    swaying({side: partial(diver, colour=colour) for side, colour in SIDES.items()}).save(
        out, "spine/skydiving/skydiving_player"
    )
    lines = {str(parachute): harness(parachute) for parachute in PARACHUTES}
    swaying(lines).save(out, "spine/skydiving/skydiving_line")
    for parachute, canopy in PARACHUTES.items():
        swaying({"default": at_canopy(canopy, 10)}).save(out, f"spine/skydiving/skydiving_{parachute}")
        picture = icon(parachute_symbol, 110, parachute=parachute)
        out.picture(f"props/skin_parachute_{parachute}", picture)
        out.sheet("ui_item")[f"skin_parachute_{parachute}"] = picture
    for path in ("spine/map/item_4004", "spine/airdrop/4004"):
        air_drop().save(out, path)
