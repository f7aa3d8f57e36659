"""The heroes' large skeletons for the menus."""

from cast.heroes import HEROES, showcase_rig, skeleton_numbers


def make(out):
    for hero, look in HEROES.items():
        numbers = skeleton_numbers(hero)
        rig = showcase_rig(look, numbers)
        for number in numbers:
            rig.save(out, f"spine/mainPlayer/{number}", scale=2.8, density=1)
