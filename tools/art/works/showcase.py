"""The heroes' large skeletons for the menus."""

from cast.heroes import DANCES, HEROES, add_dance, showcase_rig, skeleton_numbers

SCALE = 2.8
# The menus show these two smaller than the others, and the last one higher. To make up for that, they are drawn larger,
# and the last one lower.
LARGER = {1000010: 1.2, 1000011: 1.25}
LOWER = {1000011: 8}
# The menus show a dance that the player has won; the last one has two parts.
SHOWN = {**{f"dance_{dance}": dance for dance in DANCES}, "dance_9026a": 9026, "dance_9026b": 9027}


def make(out):
    for hero, look in HEROES.items():
        numbers = skeleton_numbers(hero)
        for number in numbers:
            rig = showcase_rig(look, numbers)
            for name, dance in SHOWN.items():
                add_dance(rig, name, dance)
            rig.bones["root"] = (None, 0, -LOWER.get(number, 0))
            rig.save(out, f"spine/mainPlayer/{number}", scale=SCALE * LARGER.get(number, 1), density=1)
