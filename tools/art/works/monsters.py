"""The skeletons of the common monsters."""

from cast.monster_moves import save_monsters
from cast.monsters import FIRST_BOSS, MONSTERS


def make(out):
    save_monsters(out, [monster for monster in MONSTERS if monster < FIRST_BOSS])
