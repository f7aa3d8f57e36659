"""The heroes by number, and their animations."""

from dataclasses import replace

from cast import faces
from cast import wardrobe as wear
from cast.biped import HEAD, HEAD_SLOTS, HEAD_Y, Look, biped, torso
from studio import symbols
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM
from studio.palette import PURPLE, RED, SAND, SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, fade
from studio.palette import light
from studio.rig import Move
from studio.shapes import arc, box, circle, line, oval, path, polar, poly, ring, sparkle, union


def dinosaur_spikes(c):
    c.solid(
        union(poly(*polar(36, a - 13), *polar(52, a), *polar(36, a + 13), r=2) for a in (185, 215, 245, 275)), ORANGE, 0
    )


def dinosaur_hood(c):
    wear.hood(GREEN)(c)
    c.solid(union(poly(x - 5, -16, x + 5, -16, x, -8, r=0.5) for x in (-10, 5, 20)), WHITE, 0, 1.8)
    c.solid(circle(-6, -31, 6).mirrored(7), WHITE, 0, 2).flat(circle(-5, -31, 3).mirrored(8), INK)


def dinosaur_tail(c):
    c.solid(path("M-12 -36 Q-30 -22 -48 -30 Q-40 -8 -10 -16 Z"), GREEN, 4)


def flower(c):
    with c.at(-24, -26):
        c.solid(circle(0, -8, 6).around(5), PINK, 2, 2.5).solid(circle(0, 0, 4.5), YELLOW, 0, 2)


def ponytail(c):
    c.solid(path("M-24 -30 C-60 -52 -66 0 -52 28 C-40 16 -30 0 -24 -30 Z"), FOREST, 5)


def army_helmet(c):
    c.solid(wear.SKULL_CAP.moved(0, -4) + box(-43, -18, 88, 10, 5), FOREST, 4).flat(
        oval(-20, -27, 8, 5) + oval(26, -24, 5, 3), dark(FOREST)
    )
    c.put(symbols.star, 6, -29, 19, colour=CREAM)


def snout(c):
    c.flat(oval(6, 15, 4.5, 3.2), INK)


def bear_head(c):
    c.solid(HEAD, WOOD, 4).flat(oval(6, 19, 12, 9), SAND).solid(HEAD & box(-40, -21, 80, 9), RED, 2, 2)


def spiky_hair(c):
    c.solid(
        poly(
            -34, 10, -52, -8, -38, -16, -50, -38, -26, -34, -24, -56, -4, -40, 12, -58, 18, -38, 42, -42, 34, -10, r=2
        ),
        YELLOW,
        4,
    )


def space_helmet(c):
    c.solid(line(-20, -40, -27, -56, width=3), SILVER, 0, 2).put(symbols.star, -28, -59, 19)
    c.flat(circle(0, -4, 44), fade(ICE, 0.2)).solid(ring(0, -4, 45, 2.5), ICE, 0, 1.8).flat(
        arc(0, -4, 38, 300, 335, 4), WHITE
    )
    c.solid(box(-27, 29, 54, 9, 4), SILVER, 2).solid(box(-51, -10, 13, 26, 6), PURPLE, 3)


def toque(c):
    c.solid(circle(-24, -42, 16) + circle(0, -48, 18) + circle(24, -42, 16), WHITE, 5).solid(
        box(-32, -32, 65, 18, 5), WHITE, 3
    )


def twin_tails(c):
    c.solid(path("M-28 -28 C-62 -40 -64 10 -50 34 C-36 18 -32 0 -28 -28 Z").mirrored(), PINK, 5)


def headphones(c):
    c.solid(arc(0, -2, 39, 185, 355, 6), TEAL, 0).solid(box(-45, -10, 17, 30, 8) + box(34, -8, 9, 26, 4), TEAL, 4)


def pirate_hat(c):
    c.flat(line(-34, -4, 32, -10, width=2.2) + oval(19, 6, 8, 9), INK)
    c.solid(path("M-52 -14 Q-44 -34 -28 -34 Q0 -68 28 -34 Q44 -34 52 -14 Q0 -20 -52 -14 Z"), NIGHT, 0).flat(
        path("M-48 -17 Q0 -23 48 -17", 3), GOLD
    )
    c.put(symbols.skull, 2, -35, 21)


def robot_head(c):
    c.solid(line(0, -30, 0, -44, width=3), STEEL, 0, 2).solid(circle(0, -47, 5.5), RED, 2).solid(
        box(-42, -8, 84, 22, 5), GOLD, 3
    )
    c.solid(box(-35, -31, 71, 62, 17), SILVER, 5).solid(box(-21, -13, 52, 35, 11), NIGHT, 0, 2)


def pumpkin_head(c):
    c.solid(path("M0 -28 Q0 -42 9 -45", 8), FOREST, 0).solid(
        oval(-16, 0, 24, 31).mirrored() + oval(0, 0, 20, 33), ORANGE, 5
    )
    c.flat(path("M-12 -27 Q-30 0 -16 28 M16 -27 Q22 -20 24 -12", 2), dark(ORANGE, 1.5))


def hen_head(c):
    c.solid(circle(-12, -35, 9) + circle(2, -40, 10) + circle(15, -34, 8), RED, 3).solid(HEAD, WHITE, 4)


def beak(c):
    c.solid(path("M-2 14 Q8 8 22 18 Q8 28 -2 22 Z"), GOLD, 3, 2.2)


HEROES = {
    1: Look(BLUE, wear.both(wear.fringe(BROWN), wear.cap(RED)), shoes=RED, chest=wear.scarf(GOLD)),
    2: Look(
        GREEN,
        dinosaur_hood,
        trousers=GREEN,
        shoes=FOREST,
        mane=dinosaur_spikes,
        chest=wear.belly(YELLOW),
        tail=dinosaur_tail,
    ),
    3: Look(
        LIME,
        wear.both(wear.fringe(FOREST), flower),
        trousers=CREAM,
        face=faces.sweet,
        mane=ponytail,
        chest=wear.buckle(),
    ),
    4: Look(
        FOREST,
        wear.both(army_helmet, wear.moustache(BROWN)),
        TAN,
        dark(FOREST),
        SLATE,
        faces.bold,
        chest=wear.buckle(21),
        girth=21,
    ),
    5: Look(
        CREAM,
        wear.both(wear.fringe(GOLD), wear.brimmed_hat(WOOD, BROWN)),
        trousers=BLUE,
        face=faces.bold,
        chest=wear.scarf(RED),
    ),
    6: Look(
        STEEL,
        wear.knight_helm(SILVER, RED),
        trousers=SLATE,
        shoes=STEEL,
        chest=wear.badge(symbols.shield, 3, -30, 22),
        girth=24,
        hands=SILVER,
    ),
    7: Look(
        PLUM,
        wear.both(wear.fringe(SILVER), wear.pointed_hat(PURPLE)),
        trousers=GOLD,
        face=faces.sweet,
        mane=wear.long_hair(SILVER),
        chest=wear.badge(symbols.moon, 4, -27, 18),
        robe=True,
    ),
    8: Look(
        WOOD,
        snout,
        WOOD,
        RED,
        BROWN,
        faces.bold,
        wear.round_ears(WOOD, SAND),
        bear_head,
        wear.belly(SAND, 14),
        girth=25,
        hands=RED,
    ),
    9: Look(
        WHITE,
        wear.both(wear.fringe(PINK), space_helmet),
        trousers=PURPLE,
        shoes=SILVER,
        face=faces.sweet,
        hands=PURPLE,
        chest=wear.stripes(SKY, 8),
    ),
    10: Look(
        NIGHT,
        wear.hood(SLATE, SILVER),
        shoes=SILVER,
        face=faces.bold,
        mane=wear.pointed_ears(SLATE, PINK),
        chest=wear.scarf(TEAL),
        tail=wear.bushy_tail(SLATE),
    ),
    11: Look(
        NAVY,
        wear.both(wear.fringe(YELLOW), wear.goggles(ORANGE, -24)),
        TAN,
        NIGHT,
        GOLD,
        faces.bold,
        spiky_hair,
        chest=wear.badge(symbols.bolt, 3, -31, 21),
    ),
    12: Look(WHITE, wear.both(toque, wear.moustache(NIGHT)), trousers=SLATE, chest=wear.scarf(RED), girth=23),
    13: Look(
        SKY,
        wear.both(wear.fringe(PINK), wear.badge(symbols.heart, 24, -30, 24)),
        trousers=WHITE,
        shoes=PINK,
        face=faces.sweet,
        mane=twin_tails,
        robe=True,
    ),
    14: Look(
        GOLD,
        wear.both(wear.fringe(ORANGE), headphones),
        TAN,
        PLUM,
        TEAL,
        faces.sweet,
        wear.pointed_ears(ORANGE, CREAM),
        tail=wear.bushy_tail(ORANGE),
    ),
    15: Look(
        WHITE, wear.both(wear.fringe(ORANGE), pirate_hat), face=faces.bold, chest=wear.stripes(RED), tail=wear.cape(RED)
    ),
    16: Look(
        STEEL,
        None,
        SILVER,
        SLATE,
        GOLD,
        faces.glowing(TEAL),
        head=robot_head,
        chest=wear.badge(symbols.heart, 3, -31, 17),
    ),
    17: Look(
        PLUM,
        None,
        ORANGE,
        NIGHT,
        FOREST,
        faces.cross,
        head=pumpkin_head,
        chest=wear.scarf(LIME),
        tail=wear.cape(NIGHT),
        hands=WHITE,
    ),
    18: Look(
        SKY,
        wear.hood(SKY, WHITE),
        trousers=WHITE,
        shoes=BLUE,
        chest=wear.badge(symbols.snowflake, 3, -31, 17),
        girth=21,
        hands=BLUE,
    ),
}
HEN = Look(WHITE, beak, WHITE, WHITE, GOLD, faces.bold, head=hen_head, tail=wear.bushy_tail(WHITE, SILVER), girth=25)
BLINK = {"face": [(0, "calm"), (0.86, "blink"), (0.94, "calm")]}
DANCES = range(9002, 9021)


def skeleton_numbers(hero):
    """Heroes 10 and 11 have two numbers: six digits as goods, seven as skeletons."""
    return [100000 + hero] + ([1000000 + hero] if hero in (10, 11) else [])


def swing(amount, rest=0, times=1):
    return (rest - amount, rest + amount) * times + (rest - amount,)


def add_idle(rig, name="await"):
    arms = {"arm_front": Move(swing(4, times=2)), "arm_back": Move(swing(-4, times=2))}
    rig.animate(
        name,
        2.4,
        BLINK,
        body=Move(squash=swing(0.02, 1, 2)),
        head=Move(swing(1.5), lift=swing(0.8, times=2)),
        tail=Move(swing(6, times=2)),
        **arms,
    )


def add_walk(rig, name, duration):
    legs = {
        "leg_front": Move(swing(42)),
        "leg_back": Move(swing(-42)),
        "arm_front": Move(swing(-35)),
        "arm_back": Move(swing(35)),
    }
    rig.animate(
        name,
        duration,
        whole=Move(lift=(5, 0, 5, 0, 5)),
        body=Move(swing(2, 5)),
        head=Move(swing(2, -2, 2)),
        tail=Move(swing(10, 8, 2)),
        **legs,
    )


def add_injuries(rig):
    rig.animate("hurt", 0.25, {"face": [(0, "hurt"), (0.95, "calm")]}, head=Move((0, -12, -4, 0)))
    fall = Move((0, -50, -92, -84, -88), push=(0, 10, 30, 34, 34), lift=(0, 30, 24, 30, 26))
    rig.animate(
        "dead",
        0.6,
        {"face": [(0, "hurt"), (0.5, "dead")]},
        whole=fall,
        leg_front=Move((0, -40, -20)),
        arm_front=Move((0, 70)),
    )
    sore, crouch = {"face": [(0, "hurt")]}, Move((52, 52), push=(-24, -24), lift=(6, 6))
    rig.animate(
        "hurt_await",
        1.2,
        sore,
        whole=crouch,
        head=Move(swing(4, -34)),
        arm_back=Move((-40, -40)),
        body=Move(squash=swing(0.03, 1)),
    )
    crawl = {
        "arm_back": Move(swing(30, -40)),
        "arm_front": Move(swing(-30, -60)),
        "leg_front": Move(swing(25)),
        "leg_back": Move(swing(-25)),
    }
    rig.animate("hurt_move", 0.7, sore, whole=crouch, head=Move(swing(4, -34)), **crawl)
    rig.animate(
        "treat",
        0.8,
        {"face": [(0, "blink")]},
        head=Move(swing(3, 9)),
        arm_front=Move(swing(22, -60, 2)),
        arm_back=Move(swing(22, 50, 2)),
    )
    rig.animate("view", 2, BLINK, head=Move((0, -9, -9, 8, 8, 0)), arm_back=Move((-110, -110)))


def add_sparkle(rig):
    rig.bone("sparkle", "root", 0, -55)
    stars = union(sparkle(*polar(64, angle, 0, -55), 13 + angle % 5) for angle in range(0, 360, 51))
    rig.part("sparkle", "sparkle", lambda c: c.solid(stars, light(YELLOW), 0, 2, ORANGE), shown=False)
    rig.animate(
        "vfx", 1.6, {"sparkle": [(0, "sparkle")]}, sparkle=Move((0, 180, 360), size=swing(0.1, 1, 2), smooth=False)
    )


def add_dance(rig, name, number):
    """Combines one of five steps with one of four arm movements, so that every number has its own dance."""
    steps = [
        Move(lift=(0, 22, 0, 22, 0), squash=(0.88, 1.08, 0.88, 1.08, 0.88)),
        Move(swing(13, times=2), lift=(0, 5, 0, 5, 0, 5, 0, 5, 0)),
        Move(swing(-8), push=swing(18), lift=(0, 7, 0, 7, 0)),
        Move(swing(5), squash=(1, 0.78, 1, 0.78, 1)),
        Move((0, -22, 0, 22, 0), lift=(0, 26, 0, 26, 0)),
    ]
    arms = [
        (swing(25, 110, 2), swing(-25, -110, 2)),
        (swing(60, 55, 2), swing(60, -55, 2)),
        ((0, 180, 360), (0, -180, -360)),
        ((-30, -30), swing(35, -95, 4)),
    ]
    front, back = arms[number % 4]
    kicks = {"leg_front": Move((0, 38, 0, 0, 0)), "leg_back": Move((0, 0, 0, -38, 0))}
    mood = {"face": [(0, "shout"), (0.5, "blink"), (0.95, "calm")]}
    rig.animate(
        name,
        1.2,
        mood,
        whole=steps[number % 5],
        arm_front=Move(front),
        arm_back=Move(back),
        head=Move(swing(7, times=2)),
        **kicks,
    )


def hero_rig(look):
    """The figure that walks the maps."""
    rig = biped(look)
    rig.skins = ["normal", "fat"]
    rig.part("body", "body", torso(replace(look, girth=1.5 * look.girth)), skin="fat")
    add_idle(rig)
    add_walk(rig, "run", 0.44)
    add_injuries(rig)
    add_sparkle(rig)
    for dance in DANCES:
        add_dance(rig, f"dance_{dance}", dance)
    for name, number in {"dance_9026a": 9026, "dance_9026b": 9027, "season_dance_9018": 9018}.items():
        add_dance(rig, name, number)
    return rig


def showcase_rig(look, numbers):
    """The large figure of the menus, with a slot for a gun's picture."""
    rig = biped(look)
    rig.skins = ["normal", *map(str, numbers)]
    rig.bone("weapon", "body", 26, -27)
    rig.slots["weapon"] = {"name": "weapon", "bone": "weapon"}
    for name in ("await", "start1_2", "display"):
        add_idle(rig, name)
    cheer = {"face": [(0, "shout"), (0.9, "calm")]}
    landing = Move(lift=(50, 0, 10, 0, 0), squash=(1.12, 0.8, 1.06, 0.97, 1))
    rig.animate("start1", 0.8, cheer, whole=landing, arm_front=Move((120, 120, 0)), arm_back=Move((-120, -120, 0)))
    rig.animate(
        "start2", 1.6, BLINK, arm_back=Move(swing(22, -95, 3)), head=Move(swing(4)), body=Move(squash=swing(0.02, 1, 2))
    )
    return rig


def portrait(c, hero):
    """A symbol of the hero's head."""
    with c.at(0, 8 - HEAD_Y * 0.84, 0.84):
        biped(HEROES[hero]).draw(c, only=HEAD_SLOTS)


def figure(c, hero, animation=None, t=0):
    """A symbol of the whole hero."""
    c.outline = 2.8
    with c.at(0, 47, 0.68):
        hero_rig(HEROES[hero]).draw(c, animation, t)
