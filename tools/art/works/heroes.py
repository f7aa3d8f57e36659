"""The heroes' skeletons on the maps, and their portraits."""

from functools import partial

from cast.heroes import DANCES, HEN, HEROES, figure, hero_rig, portrait, skeleton_numbers
from studio import things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, GOLD, GREEN, INK, NIGHT, ORANGE, PINK, PURPLE, SKY, TEAL, dark, light
from studio.shapes import box, circle

BACKDROPS = [SKY, ORANGE, PINK, GOLD, TEAL, BLUE, GREEN, PURPLE]
# So that hats stay below the life bars.
MAP_SCALE = 0.88
BATTLE_HEROES = range(1, 12)


def framed(hero, size, shape):
    colour = BACKDROPS[(hero - 1) % len(BACKDROPS)]
    c = (
        Canvas(size, centred=True)
        .flat(shape.grown(3), INK)
        .flat(shape, gradient(0, -size / 2, 0, size / 2, light(colour), dark(colour)))
    )
    with c.layer(within=shape):
        c.put(figure, 0, size * 0.16, size * 1.38, hero=hero)
    return c


def make(out):
    photos, camp = out.sheet("ui_photos"), out.sheet("battleCaPlayer")
    for hero, look in HEROES.items():
        rig, head = hero_rig(look), framed(hero, 100, box(-47, -47, 94, 94, 16))
        photos[f"head_{hero}"] = head
        photos[f"hero_piece_10000{hero}"] = icon(things.puzzle, 100, colour=ORANGE).put(portrait, -6, 6, 58, hero=hero)
        for number in skeleton_numbers(hero):
            rig.save(out, f"spine/player/{number}", scale=MAP_SCALE, density=1.5)
            photos[f"head_{number}"] = head
            photos[f"head_round_{number}"] = framed(hero, 72, circle(0, 0, 33))
            photos[f"prop_icon_min_{number}"] = icon(portrait, 110, hero=hero)
    hero_rig(HEN).save(out, "spine/player/200002", density=1.5)
    for hero in BATTLE_HEROES:
        standing = icon(figure, 180, 200, hero=hero)
        camp[f"battleCa_Skin_{hero}"] = standing.image()
        camp[f"battleCa_Skin_NoOwn_{hero}"] = standing.tinted(NIGHT)
    for dance in DANCES:
        dancer = partial(figure, hero=1 + dance % len(HEROES), animation=f"dance_{dance}", t=0.2)
        out.sheet("ui_skins")[f"skin_action_{dance}"] = Canvas(120).put(dancer, 60, 66, 98)
