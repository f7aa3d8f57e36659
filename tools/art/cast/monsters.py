"""The monsters by id: their height, in points before the brawlers' scale, and their body."""

from cast import creatures as plan
from cast import faces
from cast import wardrobe as wear
from cast.biped import Look, biped, placed
from studio import symbols, things
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM
from studio.palette import PURPLE, RED, SAND, SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, light
from studio.shapes import box, circle, line, oval, path, polar, poly, ring, star, union


def foe(shirt, skin, hat=None, **look):
    return biped(Look(shirt, hat, skin, **({"face": faces.cross, "trousers": dark(shirt, 1.5)} | look)))


def archer(cloak, eyes):
    return foe(
        cloak, dark(cloak), head=wear.shadowed(cloak), face=faces.glowing(eyes), held=wear.bow(), chest=wear.buckle()
    )


def brute(bark, leaves):
    def stump(c):
        c.solid(line(-30, -8, -46, -26, width=9), bark, 0).solid(box(-34, -32, 69, 63, 14), bark, 5).solid(
            oval(0, -30, 34, 10), SAND, 0
        )
        c.flat(oval(0, -30, 20, 5.5) - oval(0, -30, 16, 3), TAN).put(symbols.leaf, -50, -36, 26, -80, colour=leaves)

    return foe(bark, bark, head=stump, held=wear.club(BROWN), girth=25, trousers=leaves)


def paper_imp(paper, crumpled=False):
    def head(c):
        shape = star(0, -2, 37, 0.86, 7, 10, 2) if crumpled else poly(-32, -36, 16, -36, 34, -18, 34, 29, -32, 29, r=2)
        c.solid(shape, paper, 4).flat(shape & union(line(-40, y, 40, y, width=1.5) for y in (-22, -12)), SKY).flat(
            shape & line(-22, -40, -22, 30, width=1.5), PINK
        )

    return foe(paper, paper, head=head, shoes=SLATE, held=wear.badge(symbols.pencil, 12, -12, 48, turn=180), girth=15)


def ink_imp(ink):
    def head(c):
        c.solid(path("M-4 -54 C8 -32 36 -24 36 4 C36 40 -35 40 -35 4 C-35 -22 -8 -28 -4 -54 Z"), ink, 5).flat(
            path("M-26 -6 Q-22 -18 -14 -22", 4), light(ink, 0.7)
        )

    return foe(ink, ink, head=head, shoes=dark(ink), girth=15)


def monitor(uniform):
    sign = wear.pole(lambda c: c.solid(circle(0, 0, 15), RED, 3).flat(line(-8, 0, 8, 0, width=5), WHITE), SILVER)
    return foe(uniform, LIME, wear.peaked_cap(uniform), mane=wear.elf_ears(LIME), chest=wear.scarf(GOLD), held=sign)


def thrower(shirt, missile):
    return foe(
        shirt,
        TEAL,
        wear.cap(shirt),
        mane=wear.elf_ears(TEAL),
        chest=wear.stripes(WHITE),
        held=lambda c: c.solid(box(0, -20, 14, 24, 3), missile, 4),
    )


def mortarboard(c):
    c.solid(box(-24, -38, 48, 18, 4), NIGHT, 0).solid(poly(-46, -40, 0, -52, 46, -40, 0, -30), NAVY, 0).solid(
        line(0, -41, -36, -36, -38, -18, width=2.5), GOLD, 0, 1.5
    )


def bookworm(colour):
    return plan.worm(
        colour, placed(wear.both(mortarboard, lambda c: c.flat(ring(-7, 2, 11, 2.4).mirrored(5), GOLD)), 0, -82)
    )


def tusks(c):
    c.solid(path("M-10 18 Q-20 12 -17 2 Q-10 10 -3 12 Z").mirrored(8), CREAM, 0, 2).solid(
        oval(8, 12, 11, 8), PINK, 3, 2
    ).flat(oval(4, 11, 1.8, 3).mirrored(8), INK)


def bristles(c):
    c.solid(poly(-40, -46, -42, -62, -28, -58, -24, -72, -12, -62, -2, -74, 4, -50), dark(BROWN, 1.5), 0)


def long_ears(c):
    ear = oval(0, -24, 9, 24).moved(-11, -16, -12)
    c.solid(ear.mirrored(), WHITE, 0).flat(ear.grown(-4.5).mirrored(), PINK)


def small(draw, scale=0.8):
    """Fits headwear that was made for a biped to a smaller head."""

    def shrunk(c):
        with c.at(scale=scale):
            draw(c)

    return shrunk


def miner_helmet(c):
    c.solid(wear.SKULL_CAP.moved(0, -4) + box(-41, -17, 84, 8, 4), GOLD, 4).solid(circle(12, -28, 10), SILVER, 0).flat(
        circle(12, -28, 6), YELLOW
    )


def flail(c):
    c.solid(union(ring(8 + i * 8, -i * 3, 3.5, 2) for i in range(3)), SILVER, 0, 1.5).solid(
        star(42, 0, 20, 0.7, 8), SILVER, 0
    ).solid(circle(42, 0, 14), SLATE, 4)


def searchlight(c):
    c.solid(poly(-2, -10, 28, -17, 28, 13, -2, 6, r=2), SLATE, 4).solid(oval(30, -2, 6, 17), YELLOW, 0)


def yoyo(c):
    c.flat(line(0, 0, 20, 10, width=1.5), CREAM).solid(circle(22, 10, 10), RED, 3).flat(circle(22, 10, 3.5), GOLD)


def fur(colour):
    return lambda c: c.solid(star(0, 0, 47, 0.82, 11, round_by=2), colour, 5)


def ruff(c):
    c.solid(union(circle(x, -42, 6.5) for x in range(-18, 19, 9)), WHITE, 2, 2)


def clown_hair(c):
    c.solid((circle(-36, -12, 15) + circle(-42, 6, 11) + circle(-26, -26, 12)).mirrored(), ORANGE, 4)


def clown_hat(c):
    cone = poly(-16, -28, 4, -62, 18, -28, r=2)
    c.solid(cone, SKY, 3).flat(cone & line(-20, -34, 20, -46, width=5), YELLOW).solid(circle(4, -64, 6), PINK, 2).solid(
        circle(7, 13, 6), RED, 2, 2
    )


def petals(c):
    c.solid(union(circle(*polar(38, angle), 17) for angle in range(150, 391, 40)), RED, 5)


def axe(c):
    c.solid(path("M0 -4 Q14 -6 22 -18 Q40 6 22 30 Q14 16 0 14 Z").mirrored(), SILVER, 5).solid(
        box(-5, -8, 10, 26, 3), GOLD, 2
    )


def scythe(c):
    c.solid(path("M-6 -8 Q36 -22 58 18 Q30 0 -4 6 Z"), SILVER, 4)


def rockets(c):
    for x, turn in ((-26, -22), (-38, -38)):
        with c.at(x, -34, turn=turn):
            c.solid(path("M-9 -40 Q-8 -54 0 -62 Q8 -54 9 -40 Z"), RED, 0).solid(box(-9, -42, 18, 50, 3), SILVER, 5)


def sack(c):
    c.solid(circle(-36, -38, 27), WOOD, 7).put(things.gift, -46, -68, 30, -20, colour=GREEN)


def crown(colour=GOLD, size=54):
    return wear.badge(symbols.crown, 0, -42, size, colour=colour)


def staff(symbol, colour=WOOD, **options):
    return wear.pole(wear.badge(symbol, 0, 0, 38, **options), colour)


SCHOOL_BAG = wear.badge(things.bag, -26, -36, 38)
FIRST_BOSS = 3300001

MONSTERS = {
    3100001: (100, lambda: plan.sprout(SAND, GREEN)),
    3100002: (98, lambda: plan.toadstool(RED, CREAM)),
    3100003: (145, lambda: archer(FOREST, YELLOW)),
    3100004: (148, lambda: brute(WOOD, GREEN)),
    3100005: (100, lambda: plan.sprout(PINK, FOREST)),
    3100006: (98, lambda: plan.toadstool(PURPLE, YELLOW)),
    3100007: (108, lambda: archer(RED, LIME)),
    3100008: (108, lambda: brute(BROWN, ORANGE)),
    3100009: (100, lambda: plan.walking_bomb(RED, GREEN)),
    3100010: (100, lambda: plan.walking_bomb(PURPLE, LIME)),
    3100011: (74, lambda: plan.slime(LIME)),
    3100012: (74, lambda: plan.slime(GOLD)),
    3100013: (100, lambda: plan.beast(BROWN, small(wear.pointed_ears(BROWN, PINK), 0.7), tusks, back=bristles)),
    3100014: (200, lambda: plan.boulder(STEEL, GREEN, ORANGE)),
    3100015: (80, lambda: plan.bug(SLATE, plan.beetle_shell)),
    3100016: (
        125,
        lambda: plan.beast(
            STEEL,
            small(wear.round_ears(STEEL, PINK, 19)),
            plan.nose(),
            lambda c: c.solid(path("M-42 -32 C-74 -28 -50 -62 -72 -66", 4), PINK, 0),
        ),
    ),
    3100017: (
        138,
        lambda: plan.beast(WHITE, long_ears, plan.nose(), lambda c: c.solid(circle(-48, -42, 11), WHITE, 4)),
    ),
    3100018: (84, lambda: plan.walking_bomb(WHITE, SKY)),
    3100019: (84, plan.nest),
    3100020: (320, lambda: plan.crystal(SKY)),
    3100021: (
        188,
        lambda: plan.beast(
            WOOD,
            small(wear.antlers(CREAM), 0.9),
            lambda c: c.solid(circle(8, 7, 5.5), RED, 2, 2),
            lambda c: c.solid(oval(-48, -46, 8, 6), CREAM, 2),
        ),
    ),
    3200001: (100, lambda: paper_imp(WHITE)),
    3200002: (104, lambda: ink_imp(BLUE)),
    3200003: (140, lambda: monitor(BLUE)),
    3200004: (136, lambda: thrower(ORANGE, WHITE)),
    3200005: (160, lambda: bookworm(LIME)),
    3200006: (100, lambda: paper_imp(SAND, crumpled=True)),
    3200007: (104, lambda: ink_imp(PURPLE)),
    3200008: (140, lambda: monitor(RED)),
    3200009: (136, lambda: thrower(PLUM, PINK)),
    3200010: (160, lambda: bookworm(PURPLE)),
    3200011: (148, lambda: plan.ghost(ICE, wear.badge(symbols.lock, 14, -40, 24))),
    3200012: (148, lambda: plan.ghost(light(PURPLE, 0.5), wear.badge(symbols.flame, 54, -82, 28, colour=TEAL))),
    3200013: (80, lambda: plan.slime(SKY)),
    3200014: (102, plan.wasp),
    3200015: (
        108,
        lambda: foe(
            BROWN,
            GREEN,
            mane=wear.elf_ears(GREEN),
            chest=wear.buckle(),
            held=lambda c: c.solid(line(2, 4, 6, -8, width=5) + path("M-2 -24 Q6 2 16 -22", 5), WOOD, 0),
        ),
    ),
    3200016: (275, lambda: plan.tree(BROWN, FOREST, RED)),
    3200017: (76, lambda: plan.eyeball(PURPLE)),
    3200018: (
        146,
        lambda: foe(
            WHITE,
            SKY,
            lambda c: c.solid(box(-24, -42, 48, 18, 6), WHITE, 3)
            .flat(box(-24, -36, 48, 5), INK)
            .solid(path("M-2 14 Q10 8 28 20 Q10 28 -2 22 Z"), GOLD, 3, 2),
            shoes=GOLD,
            chest=wear.stripes(INK),
            tail=wear.bushy_tail(BLUE, SKY),
        ),
    ),
    3200019: (142, lambda: foe(SLATE, RED, wear.knight_helm(STEEL, NIGHT), girth=24, held=flail, hands=STEEL)),
    3200020: (
        166,
        lambda: foe(
            ORANGE,
            BROWN,
            wear.both(miner_helmet, lambda c: c.solid(oval(7, 14, 7, 5), PINK, 2, 2)),
            girth=26,
            hands=PINK,
            held=wear.pole(lambda c: c.solid(path("M-22 6 Q0 -12 22 6", 6), SILVER, 2)),
        ),
    ),
    3200021: (168, lambda: foe(NAVY, STEEL, wear.peaked_cap(NAVY), girth=23, chest=wear.buckle(23), held=searchlight)),
    3200022: (92, lambda: plan.bug(PURPLE, plan.spider_belly(PLUM))),
    3200023: (
        132,
        lambda: plan.beast(
            ICE, small(wear.pointed_ears(ICE, BLUE)), plan.nose(INK), placed(wear.bushy_tail(ICE, BLUE), -26, -12)
        ),
    ),
    3200024: (
        140,
        lambda: foe(
            GREEN,
            light(TAN),
            wear.bobble_hat(GREEN),
            shoes=RED,
            mane=wear.elf_ears(light(TAN)),
            chest=wear.buckle(),
            held=yoyo,
        ),
    ),
    3200025: (
        232,
        lambda: foe(
            WHITE,
            SKY,
            wear.hood(WHITE),
            trousers=WHITE,
            shoes=SKY,
            mane=wear.both(wear.horns(STEEL), fur(WHITE)),
            chest=wear.belly(ICE, 16),
            girth=31,
        ),
    ),
    3200026: (200, lambda: archer(SKY, WHITE)),
    3200027: (205, lambda: plan.boulder(SKY, WHITE, YELLOW)),
    3300001: (
        228,
        lambda: foe(
            FOREST,
            WOOD,
            wear.both(wear.beard(GREEN), wear.fringe(GREEN)),
            mane=wear.antlers(SAND),
            held=staff(symbols.leaf),
            robe=True,
            girth=24,
        ),
    ),
    3300002: (
        238,
        lambda: foe(
            FOREST, LIME, crown(size=44), trousers=RED, mane=petals, held=staff(symbols.heart, FOREST), robe=True
        ),
    ),
    3300003: (
        238,
        lambda: foe(
            NIGHT,
            light(PURPLE),
            wear.both(mortarboard, wear.spectacles, wear.moustache(WHITE)),
            trousers=GOLD,
            chest=wear.scarf(RED),
            held=staff(things.scroll, BROWN),
            robe=True,
            girth=24,
        ),
    ),
    3300004: (
        190,
        lambda: foe(
            PURPLE,
            WHITE,
            clown_hat,
            trousers=GOLD,
            shoes=RED,
            mane=clown_hair,
            chest=ruff,
            tail=SCHOOL_BAG,
            held=wear.badge(things.bomb, 12, -8, 38),
            girth=23,
        ),
    ),
    3300006: (260, lambda: plan.slime(SKY, wear.badge(symbols.crown, 0, -76, 48))),
    3300007: (
        226,
        lambda: foe(
            RED,
            TAN,
            wear.both(wear.hood(BROWN), wear.goggles(GOLD, -26), wear.moustache(ORANGE)),
            chest=wear.scarf(WHITE),
            tail=rockets,
            girth=25,
        ),
    ),
    3300008: (
        325,
        lambda: foe(
            GREEN,
            GREEN,
            wear.both(
                wear.beard(ORANGE),
                lambda c: c.solid(wear.SKULL_CAP.moved(0, -3), STEEL, 4).solid(box(-39, -19, 78, 9, 4), GOLD, 2),
            ),
            trousers=BROWN,
            mane=wear.horns(),
            held=wear.pole(axe),
            girth=29,
        ),
    ),
    3300009: (96, lambda: plan.slime(TEAL, wear.badge(symbols.leaf, 12, -78, 34))),
    3300010: (
        238,
        lambda: foe(
            PLUM,
            CREAM,
            head=wear.shadowed(PLUM),
            face=faces.glowing(TEAL),
            chest=wear.badge(symbols.skull, 3, -30, 18),
            held=wear.pole(scythe, BROWN),
            robe=True,
        ),
    ),
    3300011: (
        212,
        lambda: foe(
            BLUE,
            ICE,
            wear.both(wear.fringe(WHITE), wear.pointed_hat(BLUE, WHITE)),
            trousers=WHITE,
            mane=wear.long_hair(WHITE),
            held=staff(symbols.snowflake, SILVER),
            robe=True,
        ),
    ),
    3300012: (
        210,
        lambda: foe(
            NIGHT,
            RED,
            wear.both(wear.peaked_cap(NIGHT), wear.moustache(INK)),
            mane=wear.horns(),
            chest=wear.buckle(28),
            tail=wear.cape(PLUM),
            held=staff(symbols.lock, STEEL),
            girth=28,
        ),
    ),
    3300013: (
        292,
        lambda: foe(
            TEAL,
            SKY,
            wear.hood(TEAL, WHITE),
            trousers=WHITE,
            mane=wear.antlers(ICE),
            held=staff(things.gem),
            robe=True,
            girth=24,
        ),
    ),
    3300014: (
        272,
        lambda: foe(
            RED,
            LIME,
            wear.both(wear.beard(WHITE), wear.bobble_hat(RED)),
            trousers=WHITE,
            shoes=NIGHT,
            tail=sack,
            held=wear.badge(things.gift, 14, -8, 36, colour=BLUE),
            girth=28,
        ),
    ),
    3300015: (
        368,
        lambda: foe(
            NAVY,
            SKY,
            wear.both(wear.beard(WHITE), crown(ICE, 66)),
            trousers=WHITE,
            mane=wear.long_hair(WHITE),
            tail=wear.cape(BLUE),
            held=wear.badge(things.sword, 18, -26, 70, turn=-15, colour=ICE),
            robe=True,
            girth=25,
        ),
    ),
}
