"""The monsters' animations. One set serves every body plan, since a rig ignores bones that it doesn't have."""

import cmath
import math

from cast.heroes import BLINK, swing
from cast.monsters import MONSTERS
from studio.rig import Move

ROLLING_BEETLE = 3100015

SHOUT = {"face": [(0, "shout"), (0.95, "calm")]}
HELD_SHOUT = {"face": [(0, "shout")]}


def add_living(rig):
    def hovering(beats):
        return {"float": Move(lift=swing(4)), "wing": Move(swing(18, times=beats))}

    limbs = {"arm_front": Move(swing(4)), "arm_back": Move(swing(-4)), "tail": Move(swing(7))}
    rig.animate(
        "await", 1.6, BLINK, body=Move(squash=swing(0.025, 1, 2)), head=Move(swing(2.5)), **limbs, **hovering(10)
    )
    if "float" in rig.bones:
        gait = {"body": Move(swing(2, 10))}
    elif "leg_front" in rig.bones or "crawl_front" in rig.bones:
        gait = {"whole": Move(lift=(3, 0, 3, 0, 3)), "body": Move(swing(3, 3))}
    else:
        gait = {"whole": Move(lift=(0, 9, 0)), "body": Move(squash=(0.88, 1.08, 0.88))}
    limbs = {
        "leg_front": Move(swing(34)),
        "leg_back": Move(swing(-34)),
        "arm_front": Move(swing(-20)),
        "arm_back": Move(swing(20)),
    }
    crawl = {"crawl_front": Move(push=swing(5, times=2)), "crawl_back": Move(push=swing(-5, times=2))}
    rig.animate(
        "move",
        0.55,
        {"face": [(0, "calm")]},
        head=Move(swing(-4)),
        tail=Move(swing(10)),
        **gait,
        **limbs,
        **crawl,
        **hovering(4),
    )


def add_attacks(rig):
    """All animations that a skill may play on any monster: a blow, a leap, a spin, and a spell in three steps."""
    for name in ("attack", "attack_1"):
        body = Move((0, -12, -14, 14, 5, 0), squash=(1, 0.9, 0.88, 1.08, 1, 1))
        rig.animate(
            name,
            0.6,
            SHOUT,
            body=body,
            whole=Move(push=(0, -4, -5, 10, 4, 0)),
            arm_back=Move((0, -45, -60, 40, 15, 0)),
            wing=Move(swing(18, times=4)),
        )
    for name in ("attack2", "attack_3"):
        arms = {"arm_front": Move((0, 20, 90, 100, 0, 0)), "arm_back": Move((0, 10, -50, -60, 20, 0))}
        rig.animate(name, 0.8, SHOUT, whole=Move(lift=(0, 0, 22, 26, 0, 0), squash=(1, 0.84, 1.1, 1, 0.84, 1)), **arms)
    rig.animate(
        "attack_2",
        0.5,
        SHOUT,
        whole=Move((0, 9, 0, -9, 0)),
        arm_back=Move((0, 90, 180, 270, 360), smooth=False),
        arm_front=Move((0, 80, 80, 80, 0)),
    )
    rig.animate(
        "attack3", 0.8, HELD_SHOUT, body=Move((0, -6, 6, -8, 8, -8, 0), size=(1, 1.12, 1.04, 1.24, 1.14, 1.38, 1.3))
    )
    for spell in ("attack1", "attack2"):
        rig.animate(
            f"{spell}_1",
            0.4,
            HELD_SHOUT,
            body=Move((0, -10, 7)),
            arm_back=Move((0, -30, -10)),
            arm_front=Move((0, 40, 50)),
        )
        legs = {"leg_front": Move(swing(24)), "leg_back": Move(swing(-24))}
        rig.animate(
            f"{spell}_2",
            0.25,
            HELD_SHOUT,
            body=Move(swing(1.5, 8)),
            arm_back=Move(swing(6, -10)),
            arm_front=Move(swing(8, 55)),
            **legs,
        )
        rig.animate(f"{spell}_3", 0.35, SHOUT, body=Move((7, -3, 0)), arm_back=Move((-10, 0)), arm_front=Move((50, 0)))


def add_rolling(rig):
    """Rolls around the middle of the shell, with the legs tucked in."""
    middle = complex(-6, -44)
    turns = range(0, 361, 30)
    steps = [middle - middle * cmath.rect(1, math.radians(turn)) for turn in turns]
    whole = Move(tuple(turns), tuple(step.real for step in steps), tuple(-step.imag for step in steps), smooth=False)
    tucked = Move(lift=(10, 10), size=(0.6, 0.6))
    rig.animate("attack1_2", 0.45, HELD_SHOUT, whole=whole, crawl_front=tucked, crawl_back=tucked)


def add_burrowing(rig):
    """In the order played: sink, crawl underground, surface."""
    rig.animate("start2", 0.5, whole=Move((0, 8, -8, 8, 0), size=(1, 1.1, 0.8, 0.01), lift=(0, 18, 0, 0)))
    rig.animate("start", 0.3, whole=Move(size=(0.01, 0.01)))
    rig.animate("start1", 0.5, SHOUT, whole=Move(size=(0.01, 1.1, 1), lift=(0, 18, 0)))


def monster_rig(monster):
    """Returns the rig, and the scale that gives it the monster's height."""
    height, build = MONSTERS[monster]
    rig = build()
    add_living(rig)
    add_attacks(rig)
    if monster == ROLLING_BEETLE:
        add_rolling(rig)
    add_burrowing(rig)
    rig.animate("hurt", 0.25, {"face": [(0, "hurt"), (0.95, "calm")]}, body=Move((0, -10, 0)))
    rig.animate("dead", 0.4, {"face": [(0, "dead")]}, whole=Move(squash=(1, 1.1, 0.7)))
    return rig, height / rig.height()


def save_monsters(out, monsters):
    for monster in monsters:
        rig, scale = monster_rig(monster)
        rig.save(out, f"spine/monster/{monster}", scale, density=1.4 if scale < 1.5 else 1, mirrored=True)
