"""The small skeletons of menus and effects: celebrations, mines."""

from cast.heroes import swing
from studio import effects, symbols, things
from studio.palette import GOLD, ICE, PLUM, PURPLE, WHITE, YELLOW, fade
from studio.rig import Move, Rig
from studio.shapes import box, circle
from studio.widgets import write

POP = Move(size=(0.1, 1.2, 0.95, 1, 1, 1))


def rays_at(c, y, r, colour):
    with c.at(0, y):
        effects.rays(c, r, colour)


def headline(words, size, colour, halo=0, lift=0):
    rig = Rig((-300, -200 - lift, 300, 200 - lift))
    if halo:
        rig.limb("light", "root", 0, -lift, lambda c: rays_at(c, -lift, halo, colour))
    rig.limb("words", "root", 0, -lift, lambda c: write(c, words, 0, -lift, size, colour))
    rig.animate("animation", 1.2, words=POP, light=Move((0, 60), size=(0.1, 1.4, 1.2, 1)))
    return rig


def grand_title():
    """Stands on its origin, over a name."""
    rig = Rig((-70, -60, 70, 10))
    rig.limb(
        "plate", "root", 0, 0, lambda c: write(c.solid(box(-48, -25, 96, 26, 10), PURPLE, 3), "Tycoon", 0, -13, 18, GOLD)
    )
    rig.limb("crown", "plate", 0, -27, lambda c: c.put(symbols.crown, 0, -35, 26))
    rig.animate("animation", 1.4, plate=Move(size=(1, 1.05, 1)), crown=Move(swing(10), lift=(0, 3, 0)))
    return rig


def spinner():
    rig = Rig((-50, -50, 50, 50))
    rig.limb("wheel", "root", 0, 0, lambda c: c.put(symbols.refresh, size=80))
    rig.animate("animation", 1, wheel=Move((0, 180, 360), smooth=False))
    return rig


def strike():
    rig = Rig((-130, -130, 130, 130))
    rig.bone("blast")
    rig.part(
        "blast",
        "blast",
        lambda c: effects.starburst(c, 0.35, 128, ICE).flat(circle(0, 0, 30), fade(WHITE, 0.8)),
        shown=False,
    )
    rig.animate("attack", 0.35, {"blast": [(0, "blast"), (0.95, None)]}, blast=Move((0, 40), size=(0.2, 1.1, 1.2)))
    return rig


def mine(**colours):
    rig = Rig((-40, -40, 40, 40))
    rig.limb("mine", "root", 0, 0, lambda c: c.put(things.mine, size=56, **colours))
    rig.animate("show", 0.4, mine=POP)
    rig.animate("await", 0.8, mine=Move(squash=(1, 1.08, 1)))
    return rig


def make(out):
    headline("New Hero!", 84, GOLD, halo=190, lift=345).save(out, "spine/getRole_en/getRole", density=1)
    headline("Level Up!", 60, YELLOW).save(out, "spine/levelUp/ui_zhsj", density=1)
    grand_title().save(out, "spine/mainUI/shenhaochenhao", density=1.5)
    spinner().save(out, "spine/videoLoading/load")
    strike().save(out, "spine/effect/attack_eff_256", density=1)
    mine().save(out, "spine/grenade/5029")
    mine(colour=PLUM).save(out, "spine/grenade/5030")
