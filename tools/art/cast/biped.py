"""The body plan of heroes and of the monsters that walk upright: a large head on a small body, facing right."""

from dataclasses import dataclass

from cast import faces
from studio.palette import BROWN, NAVY, SKIN, dark
from studio.rig import Rig
from studio.shapes import box, circle, line, oval, path

HEAD_Y = -76
HEAD = path("M0 -32 C24 -32 36 -18 36 3 C36 24 20 31 0 31 C-20 31 -35 24 -35 3 C-35 -18 -24 -32 0 -32 Z")
HEAD_SLOTS = ("mane", "head", "face", "hat")


@dataclass
class Look:
    """Origins: the head's center for `mane` (behind) and `hat` (front), the hand for `held`, the feet for the rest."""

    shirt: tuple
    hat: object = None
    skin: tuple = SKIN
    trousers: tuple = NAVY
    shoes: tuple = BROWN
    face: object = faces.kind
    mane: object = None
    head: object = None
    chest: object = None
    tail: object = None
    held: object = None
    girth: float = 19
    robe: bool = False
    hands: tuple = None


def placed(draw, x, y):
    def moved(c):
        with c.at(x, y):
            draw(c)

    return moved


def _leg(look, x, tone):
    def draw(c):
        c.solid(line(x, -18, x, -8, width=11), tone(look.trousers), 0)
        c.solid(path("M-7 -2 L-7 -7 Q-6 -12 2 -11 Q11 -10 11 -2 Z").grown(1).moved(x), tone(look.shoes), 2.5)

    return draw


def _arm(look, x, reach, tone):
    def draw(c):
        c.solid(line(x, -38, x + reach, -28, width=look.girth * 0.55), tone(look.shirt), 2)
        c.solid(circle(x + reach * 1.2, -24, look.girth * 0.33), tone(look.hands or look.skin), 2)

    return draw


def torso(look):
    def draw(c):
        g = look.girth
        hem, flare = (-6, 7) if look.robe else (-17, 0)
        shape = path(
            f"M{5 - g} -50 L{g - 5} -50 Q{g + 2} -36 {g + flare} {hem} Q0 {hem + 9} {-g - flare} {hem} Q{-g - 2} -36 {5 - g} -50 Z"
        )
        c.solid(shape, look.shirt, 4)
        c.flat(shape & box(-50, hem - (2 if look.robe else 5), 100, 20), look.trousers).flat(
            shape & oval(0, -48, g, 8), dark(look.shirt)
        )
        if look.chest:
            look.chest(c)

    return draw


def biped(look):
    rig, g = Rig(), look.girth
    rig.bone("whole")
    rig.bone("body", "whole", 0, -16)
    rig.bone("head", "body", 0, -47)
    if look.tail:
        rig.limb("tail", "body", -10, -30, look.tail)
    if look.mane:
        rig.part("mane", "head", placed(look.mane, 0, HEAD_Y))
    rig.limb("arm_back", "body", g - 4, -39, _arm(look, g - 4, 7, lambda colour: dark(colour, 0.6)))
    rig.limb("leg_back", "whole", g * 0.4, -19, _leg(look, g * 0.4, lambda colour: dark(colour, 0.6)))
    rig.limb("leg_front", "whole", -g * 0.48, -19, _leg(look, -g * 0.48, lambda colour: colour))
    rig.part("body", "body", torso(look))
    rig.limb("arm_front", "body", 3 - g, -39, _arm(look, 3 - g, -6, lambda colour: colour))
    rig.part("head", "head", placed(look.head or (lambda c: c.solid(HEAD, look.skin, 4)), 0, HEAD_Y))
    faces.add_face(rig, "head", look.face, 6, HEAD_Y + 6)
    if look.hat:
        rig.part("hat", "head", placed(look.hat, 0, HEAD_Y))
    if look.held:
        rig.part("held", "arm_back", placed(look.held, g + 7, -25))
    return rig
