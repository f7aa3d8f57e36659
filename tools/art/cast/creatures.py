"""Body plans of the monsters that aren't bipeds. All are drawn facing right, and mirrored when saved."""

from cast import faces
from studio.palette import CREAM, GOLD, GREEN, ICE, INK, LIME, NIGHT, PINK, RED, WHITE, WOOD, YELLOW, dark, fade, light
from studio.rig import Rig
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, union


def _trunk(pivot_y=0):
    rig = Rig()
    rig.bone("whole")
    rig.bone("body", "whole", 0, pivot_y)
    return rig


def _foot(x, colour):
    return lambda c: c.solid(oval(x + 2, -6, 12, 7), colour, 3)


def lump(body, face_y, feet=None, top=None, top_y=-60, arms=None, face=faces.cross, face_size=1):
    """One body with a face on it; `top` sways above it, `arms` is (x, y, drawing of the right one)."""
    rig = _trunk()
    if feet:
        rig.limb("leg_back", "whole", 15, -20, _foot(15, dark(feet)))
        rig.limb("leg_front", "whole", -15, -20, _foot(-15, feet))
    if arms:
        x, y, arm = arms

        def mirrored(c):
            with c.at(squash=-1):
                arm(c)

        rig.limb("arm_back", "body", x, y, arm)
        rig.limb("arm_front", "body", -x, y, mirrored)
    rig.part("body", "body", body)
    faces.add_face(rig, "body", face, 5, face_y, face_size)
    if top:
        rig.limb("head", "body", 0, top_y, top)
    return rig


def slime(colour, top=None):
    def body(c):
        c.solid(path("M0 -66 C30 -64 46 -34 47 -14 C48 6 -48 6 -47 -14 C-46 -34 -30 -64 0 -66 Z"), colour, 8)
        c.flat(arc(-2, -26, 32, 208, 245, 6) + circle(-35, -30, 3), light(colour, 0.75))

    return lump(body, -31, top=top)


def sprout(colour, leaves):
    def top(c):
        leaf = path("M0 -74 C2 -98 24 -100 34 -92 C30 -76 14 -70 0 -74 Z")
        c.solid(line(0, -64, 0, -76, width=5) + leaf.mirrored(), leaves, 4).flat(
            path("M2 -76 Q12 -86 24 -89", 2).mirrored(), dark(leaves, 2)
        )

    return lump(
        lambda c: c.solid(path("M0 -68 C44 -62 46 -8 0 -8 C-46 -8 -44 -62 0 -68 Z"), colour, 6),
        -37,
        leaves,
        top,
        face_size=0.92,
    )


def toadstool(colour, spots):
    def top(c):
        cap = path("M-48 -56 C-50 -108 50 -108 48 -56 Q0 -44 -48 -56 Z").grown(2)
        c.solid(cap, colour, 6).flat(
            cap & (oval(-24, -74, 10, 8) + oval(10, -84, 9, 6) + oval(32, -66, 8, 7) + oval(0, -63, 5, 4)), spots
        )

    return lump(lambda c: c.solid(box(-30, -62, 60, 55, 22), CREAM, 5), -31, WOOD, top, face_size=0.85)


def walking_bomb(colour, collar):
    def top(c):
        c.solid(path("M0 -70 Q0 -88 13 -88", 4), CREAM, 0).solid(
            poly(-20, -68, -9, -72, 0, -80, 9, -72, 20, -68, 0, -62, r=2), collar, 3
        )
        c.glow(16, -89, 16, YELLOW).solid(circle(16, -89, 5), GOLD, 0, 2)

    def body(c):
        c.solid(circle(0, -40, 33), colour, 7).flat(arc(0, -40, 26, 200, 240, 5), light(colour, 0.7))

    return lump(body, -41, collar, top, face_size=0.85)


def boulder(colour, crest, glow):
    """A golem: a block with heavy fists."""

    def body(c):
        block = poly(-34, -16, -42, -70, -28, -102, 26, -104, 42, -72, 34, -16, r=5)
        c.solid(block, colour, 9).solid(
            block & path("M-50 -88 Q-30 -78 -18 -92 Q0 -82 14 -94 Q30 -84 50 -92 L50 -120 L-50 -120 Z"), crest, 3, 2
        )
        c.flat(box(-22, -80, 54, 26, 11), INK).flat(
            line(-30, -48, -18, -40, -22, -28, width=2.5), dark(colour, 2)
        ).solid(circle(8, -36, 7), glow, 2, 2)

    def arm(c):
        c.solid(circle(44, -72, 14), colour, 4).solid(box(38, -62, 30, 42, 12), colour, 6)

    return lump(body, -67, colour, arms=(42, -72, arm), face=faces.glowing(glow))


def tree(bark, leaves, fruit):
    def body(c):
        c.solid(
            path("M-28 -100 L28 -100 Q26 -30 42 -4 Q26 2 18 -8 Q2 4 -12 -8 Q-28 4 -42 -4 Q-26 -30 -28 -100 Z"), bark, 6
        )
        c.flat(path("M-20 -40 Q-20 -26 -25 -16 M18 -26 L21 -16", 2.5), dark(bark, 2))

    def top(c):
        c.solid(
            union(
                circle(*puff)
                for puff in [(-36, -98, 22), (36, -98, 22), (-20, -122, 24), (18, -124, 25), (0, -100, 22)]
            ),
            leaves,
            8,
        )
        c.solid(circle(-30, -104, 5) + circle(8, -128, 5) + circle(32, -100, 5), fruit, 2, 2)

    def arm(c):
        c.solid(path("M24 -56 Q50 -50 56 -72 M48 -56 L64 -52", 9), bark, 3).solid(oval(58, -76, 9, 7), leaves, 3)

    return lump(body, -55, top=top, top_y=-85, arms=(26, -56, arm), face_size=0.85)


def crystal(colour):
    def shard(c, x, turn, width, height):
        with c.at(x, -2, turn=turn):
            c.solid(
                poly(-width * 0.8, 0, -width, 26 - height, 0, -height, width, 26 - height, width * 0.8, 0, r=2),
                colour,
                5,
            )
            c.flat(
                poly(-width * 0.75, -6, 1 - width, 26 - height, 0, 2 - height, -width * 0.5, 28 - height, r=0.5),
                light(colour, 0.7),
            )

    def body(c):
        for placing in [(-20, -18, 13, 70), (20, 20, 12, 56), (0, 0, 28, 160)]:
            shard(c, *placing)
        c.solid(oval(-22, -4, 22, 8) + oval(18, -3, 26, 8), WHITE, 3)

    return lump(body, -92, face_size=0.8)


def nest():
    def body(c):
        dome = path("M-54 -4 C-58 -88 58 -88 54 -4 Q0 6 -54 -4 Z")
        c.solid(dome, WHITE, 6).flat(
            dome
            & path(
                "M-56 -24 Q0 -14 56 -24 M-50 -48 Q0 -40 50 -48 M-36 -22 L-34 -44 M-8 -46 L-6 -66 M-40 0 L-42 -20", 2
            ),
            dark(ICE),
        )
        c.solid(path("M-18 -2 C-20 -56 42 -56 40 -2 Z"), NIGHT, 0)

    return lump(body, -21, face=faces.glowing(ICE), face_size=0.8)


def worm(colour, top):
    def body(c):
        for x, y, r in [(-42, -11, 11), (-24, -15, 16), (-2, -19, 19), (6, -42, 19)]:
            c.solid(circle(x, y, r), colour, 5)
        c.solid(box(8, -46, 34, 30, 3), RED, 3).flat(line(14, -20, 39, -20, width=3), CREAM).solid(
            oval(2, -82, 33, 29), light(colour, 0.15), 5
        )

    return lump(body, -79, top=top, top_y=-80, face_size=0.9)


def flyer(body, face_y, wing=None, wing_at=(0, 0), face=faces.cross):
    rig = Rig()
    rig.bone("whole")
    rig.bone("float", "whole")
    rig.bone("body", "float", 0, face_y)
    rig.part("shadow", "whole", lambda c: c.flat(oval(0, 0, 26, 7), fade(INK, 0.22)))
    if wing:
        rig.limb("wing", "body", *wing_at, wing)
    rig.part("body", "body", body)
    faces.add_face(rig, "body", face, 8, face_y, 0.85)
    return rig


def ghost(colour, extra):
    def body(c):
        sheet = path(
            "M-36 -72 C-36 -124 38 -124 38 -72 L36 -22 Q26 -34 16 -18 Q4 -34 -8 -18 Q-20 -32 -44 -20 Q-34 -44 -36 -72 Z"
        )
        c.solid(sheet + line(30, -58, 50, -64, width=13), colour, 7).solid(
            line(-22, -54, -10, -48, width=11), colour, 3, 2.2
        )
        extra(c)

    return flyer(body, -80)


def wasp():
    def body(c):
        belly = oval(-28, -38, 26, 20)
        c.solid(poly(-48, -40, -66, -24, -46, -28), CREAM, 0).solid(belly, GOLD, 5).flat(
            belly & path("M-38 -60 Q-46 -38 -34 -16 M-20 -60 Q-28 -38 -16 -16", 7), INK
        )
        c.solid((path("M-6 -76 Q-8 -90 -16 -92", 2) + circle(-16, -92, 3)).mirrored(6), GOLD, 0, 2).solid(
            oval(5, -54, 29, 26), GOLD, 5
        )

    return flyer(
        body,
        -54,
        lambda c: c.solid(
            oval(0, -20, 11, 21).moved(-20, -56, -20) + oval(0, -18, 9, 18).moved(-24, -54, -62), ICE, 3, 2.5
        ),
        (-20, -56),
    )


def eyeball(colour):
    def iris(c, mood):
        if mood in ("blink", "hurt", "dead"):
            c.flat(path("M-22 0 Q-4 14 14 0", 4), INK)
        else:
            c.solid(circle(0, 0, 15), RED if mood == "shout" else GREEN, 3, 2).flat(oval(1, 0, 5, 10), INK).flat(
                circle(-6, -6, 4), WHITE
            )

    def body(c):
        wing = path("M-22 -54 Q-40 -82 -62 -62 Q-56 -52 -58 -40 Q-46 -48 -42 -36 Q-32 -44 -22 -38 Z")
        c.solid(wing.mirrored(), dark(colour, 1.5), 0).solid(circle(0, -48, 30), colour, 6).solid(
            oval(4, -48, 22, 19), WHITE, 0, 2.5
        )

    return flyer(body, -48, face=iris)


def beast(colour, behind=None, front=None, tail=None, back=None):
    """Four legs. `behind` and `front` have their origin at the head's center."""
    rig = _trunk(-20)

    def leg(x, tone):
        return lambda c: c.solid(line(x, -22, x, -6, width=12), tone, 4)

    def head(c):
        with c.at(22, -54):
            if behind:
                behind(c)
            c.solid(oval(0, 0, 31, 27), colour, 5)

    def muzzle(c):
        with c.at(22, -54):
            front(c)

    def body(c):
        if back:
            back(c)
        c.solid(oval(-10, -35, 36, 23), colour, 7)

    if tail:
        rig.limb("tail", "body", -42, -38, tail)
    for name, x, tone in [
        ("leg_back", -20, dark(colour, 1.5)),
        ("arm_front", 20, dark(colour, 1.5)),
        ("leg_front", -32, dark(colour, 0.7)),
        ("arm_back", 6, dark(colour, 0.7)),
    ]:
        rig.limb(name, "whole", x, -22, leg(x, tone))
    rig.part("body", "body", body)
    rig.limb("head", "body", 12, -40, head)
    faces.add_face(rig, "head", faces.cross, 28, -55, 0.8)
    if front:
        rig.part("muzzle", "head", muzzle)
    return rig


def nose(colour=PINK):
    return lambda c: c.solid(oval(7, 6, 4.5, 3.2), colour, 0, 1.8).flat(
        line(28, 7, 40, 4, width=1.5) + line(28, 11, 40, 13, width=1.5), INK
    )


def bug(colour, shell):
    """Six legs under the drawing `shell`."""
    rig = _trunk(-20)

    def legs(shift, tone):
        bent = union(path(f"M{x} -26 Q{x * 1.5 + shift} -34 {x * 1.7 + shift} -3", 5) for x in (-28, -8, 22))
        return lambda c: c.solid(bent, tone, 0)

    rig.limb("crawl_back", "whole", 0, -26, legs(12, dark(colour, 2)))
    rig.limb("crawl_front", "whole", 0, -26, legs(-4, dark(colour)))
    rig.part("body", "body", shell)
    rig.limb("head", "body", 14, -32, lambda c: c.solid(oval(26, -34, 25, 21), colour, 5))
    faces.add_face(rig, "head", faces.cross, 29, -37, 0.72)
    return rig


def beetle_shell(c):
    dome = path("M-50 -20 C-56 -84 30 -84 24 -20 Q-12 -12 -50 -20 Z")
    c.solid(dome, RED, 7).flat(dome & (circle(-32, -40, 7) + circle(-10, -56, 7) + circle(-10, -30, 5)), INK)
    c.solid(path("M26 -50 Q40 -60 36 -78 Q56 -64 42 -46 Z"), CREAM, 3)


def spider_belly(colour):
    return lambda c: c.solid(circle(-18, -48, 31), colour, 7).flat(ring(-22, -54, 10, 4) + circle(-22, -54, 2.5), LIME)
