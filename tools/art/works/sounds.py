"""The sound effects, grouped by purpose, which decides how loud they are (`synth.LEVELS`).

The names in one key of a table share a sound.
"""

import numpy as np

from studio.synth import bell, brass, clock, echo, encode, flute, hertz, looped, marimba, mix
from studio.synth import noise, pluck, reed, shaped, tone, tune

HOLLOW = (1, 0, 0.3, 0, 0.12)
VOICE = (1, 0.7, 0.8, 0.3, 0.15)
# A little longer than the flight of a battle's plane, and than the fall from it. Both sounds also loop.
FLIGHT_TIME, FALL_TIME = 13, 8  # seconds


def blip(start, end, duration=0.1, partials=(1,)):
    return shaped(tone(start, duration, end, partials), decay=3)


def hiss(duration, low, high, attack=0.002):
    return shaped(noise(duration, low, high), attack, 5)


def click(pitch=2200):
    return mix(hiss(0.03, pitch, pitch * 2.5), 0.5 * blip(pitch / 3, pitch / 5, 0.03))


def shot(pitch, duration):
    return mix(blip(pitch, pitch / 5, duration * 0.7, HOLLOW), 1.2 * hiss(duration, pitch, pitch * 8))


def boom(duration):
    return mix(blip(130, 32, duration * 0.7), 1.6 * hiss(duration, 50, 700), 0.5 * hiss(duration * 0.3, 700, 4000))


def thud(pitch=170):
    return mix(blip(pitch, pitch / 3, 0.14), 0.6 * hiss(0.07, 200, 1600))


def whoosh(duration, pitch=900):
    return noise(duration, pitch / 2, pitch * 2) * np.sin(np.pi * clock(duration) / duration) ** 2


def zap(pitch, duration=0.18):
    return shaped(tone(pitch, duration, pitch / 4, HOLLOW, 0.12, 45))


def squirt():
    return mix(blip(320, 900, 0.09), 0.5 * hiss(0.14, 1500, 5000, 0.02))


def flutter():
    return mix(*((i * 0.06, whoosh(0.07, 700)) for i in range(4)), 0.2 * blip(2600, 3400, 0.08))


def cry(pitch, duration):
    return shaped(tone(pitch, duration, pitch * 0.55, VOICE, 0.04, 14), 0.015, 2)


def alarm(high, low):
    return tune(f"{high} {low} " * 3, 0.2, reed)


def chime(notes, step=0.07):
    return echo(tune(notes, step, bell))


def fanfare(notes, step=0.11):
    return echo(mix(tune(notes, step, brass), 0.4 * tune(notes, step, bell)))


def shatter():
    return mix(
        hiss(0.4, 3000, 10000),
        *((i * 0.04, 0.4 * blip(pitch, pitch, 0.15)) for i, pitch in enumerate((3100, 4200, 2600, 5000, 3700))),
    )


def rattle(count, gap):
    return mix(*((i * gap, click(1400 + 500 * (i % 3))) for i in range(count)))


def shots():
    """By gun, from 10001."""
    firearms = [
        shot(620, 0.13),
        shot(440, 0.15),
        shot(760, 0.08),
        shot(380, 0.12),
        shot(250, 0.3),
        echo(shot(340, 0.35)),
        shot(520, 0.06),
    ]
    toys = [
        pluck(180, 0.1),
        blip(180, 620, 0.12),
        blip(500, 1400),
        whoosh(0.3, 500),
        zap(2400),
        flutter(),
        blip(700, 2400, 0.3),
        zap(900),
    ]
    return firearms + toys + [pluck(300, 0.05), flutter(), thud(420), zap(1700), thud(110)]


def bullet_sounds():
    return {f"bullet_show_{gun}": sound for gun, sound in enumerate(shots(), 10001)} | {
        "bullet_show_23 bullet_show_29": whoosh(0.22, 1400),
        "bullet_show_24": thud(130),
        "bullet_show_28": whoosh(1.1, 700),
        "bullet_show_32": blip(1900, 500, 0.5),
        "bullet_show_34": blip(160, 420, 0.18),
        "bullet_show_49": mix(zap(700, 0.7), 0.5 * hiss(0.7, 600, 3000, 0.05)),
        "bullet_show_58": mix(whoosh(0.9, 260), blip(60, 140, 0.9, HOLLOW)),
        "bullet_show_70": mix(shaped(tone(190, 0.5, 520, HOLLOW, 0.06, 26), 0.04, 1.5), 0.5 * whoosh(0.4, 500)),
        "bullet_show_74": mix(0.8 * whoosh(0.35, 2300), 0.35 * shaped(tone(2300, 0.4, 3100), 0.02, 3)),
        "bullet_show_78": shaped(tone(420, 0.6, 900, HOLLOW, 0.05, 30), 0.05, 2),
        "bullet_explode_10006": mix(hiss(0.16, 900, 4500), 0.6 * blip(700, 260)),
        "bullet_explode_32 bullet_explode_86": boom(0.5),
        "bullet_explode_92": boom(0.8),
        "bullet_hit_10001": thud(300),
        "Witch_Normal_attack": flutter(),
        "Witch_Ability_attack": mix(flutter(), 0.3 * chime("A4 C5 D#5")),
        "OnePunch_Normal_attack": mix(whoosh(0.1), (0.06, thud())),
        "OnePunch_Ability_attack": mix(whoosh(0.12), (0.07, boom(0.3))),
        "Infantry_Normal_attack": squirt(),
        "Infantry_Ability_attack": mix(squirt(), 0.5 * zap(1300)),
        "Tony_Normal_attack": whoosh(0.28, 1100),
        "Tony_Ability_attack": mix(whoosh(0.35, 700), 0.2 * zap(600, 0.3)),
    }


def swelling(wave):
    """Softest where the loop begins again."""
    return wave * (1 - 0.4 * np.cos(2 * np.pi * np.arange(len(wave)) / len(wave)))


def plane():
    drone = tone(70, FLIGHT_TIME, partials=(1, 0.8, 0.6, 0.4, 0.3)) * (1 + 0.3 * tone(18, FLIGHT_TIME))
    return swelling(drone + noise(FLIGHT_TIME, 100, 800))


def wind():
    return swelling(noise(FALL_TIME, 200, 900) * (1 + 0.4 * tone(3 / FALL_TIME, FALL_TIME)))


def reload():
    """One magazine goes out, another one in. The fastest gun takes 2.2 s."""
    slide = 0.4 * hiss(0.1, 1000, 3000, 0.04)
    return mix(click(1500), (0.1, slide), (0.8, slide), (0.92, click(2400)), (1.5, click(1800)), (1.62, click(2200)))


def match_sounds():
    """The sounds of the matches of both generations."""
    ladder = "C4 E4 G4 C5 E5 G5 C6 E6".split()
    kills = {f"effect_kill_{count}": fanfare(" ".join(ladder[: count + 1]) + " - -", 0.08) for count in range(1, 8)}
    return {
        "steps": {"effect_run": looped(mix(thud(120), (0.22, thud(140))), 0.44)},
        "ambience": {
            "effect_plane": plane(),
            "effect_wind": wind(),
            "effect_box_opening": looped(rattle(6, 0.11), 0.66),
        },
        "often": {
            "effect_reload": reload(),
            "effect_nohavebullet effect_noPower": click(1700),
        },
        "deed": {
            "effect_flash": mix(whoosh(0.2, 2400), 0.5 * blip(500, 2200, 0.18)),
            "effect_smoke": hiss(0.6, 700, 4000, 0.03),
            "effect_bombing effect_item_bomb": boom(0.9),
            "effect_item_flashBomb": mix(shot(500, 0.2), 0.15 * blip(3000, 3000, 1)),
            "effect_item_shield": chime("C5 G5 C6", 0.05),
            "effect_box_opened": mix(thud(), (0.05, 0.6 * chime("G5 C6 E6"))),
            "effect_pickup": mix(blip(600, 900, 0.06), (0.06, blip(900, 1350))),
            "effect_pickup_bandage": tune("E5 A5", 0.06, marimba),
            "effect_use_bandage": echo(tune("C5 E5 G5 C6 -", 0.08, flute)),
            "effect_skydiving": mix(whoosh(0.9, 700), (0.35, thud(110))),
            "effect_landing effect_treasure_down": mix(thud(120), 0.4 * hiss(0.25, 300, 1500)),
            "effect_trapDown effect_useTrap": rattle(3, 0.05),
            "effect_trapHit effect_trap_maptrap spikeweed": mix(click(2600), thud(260), 0.3 * bell(1250, 0.05)),
        },
        "voice": {
            "effect_hurt_0": cry(520, 0.14),
            "effect_hurt_1": cry(280, 0.14),
            "effect_death_0": cry(560, 0.55),
            "effect_death_1": cry(300, 0.55),
        },
        "alarm": {
            "effect_bombAlert": alarm("A5", "E5"),
            "effect_gasAlert": alarm("D5", "G#4"),
            "effect_countDown": reed(hertz("A5"), 0.14),
        },
        "event": kills
        | {
            "effect_welcome effect_chicken_show": fanfare("G4 C5 E5 G5 - E5 G5 - -"),
            "effect_firstBlood": mix(boom(0.4), 0.8 * fanfare("D4 A4 D5 - -")),
        },
    }


def phrases(name):
    melodies = ["C5 G5", "E5 E5", "G5 E5 C5", "A5 A5 A5", "D5 A5 D5", "C5 E5 G5"]
    return {f"{name}{number}": tune(notes, 0.08, marimba) for number, notes in enumerate(melodies, 1)}


def battle_sounds():
    emotes = ["C5 E5 C5 E5", "E5 D5 C5 B4", "C4 C4 F#4 -", "G4 C5 G5 -"]
    chat = {f"effect_chat_2_{number}": tune(notes, 0.09, reed) for number, notes in enumerate(emotes, 1)}
    return {
        "voice": chat | phrases("chat/qc"),
        "often": {"attack/effect_delay_10007": shaped(tone(60, 0.6, 420, HOLLOW, 0.1, 30), 0.2, 0.3)},
    }


def anvil():
    strike = mix(thud(420), 0.8 * bell(1480, 0.3), 0.4 * bell(2230, 0.2), 0.5 * click(3200))
    return echo(mix(strike, (0.23, 0.8 * strike), (0.46, strike)))


def box_burst(wait):
    """Something inside knocks, faster and faster, until the box bursts."""
    knocks = [(wait * (1 - (1 - i / 8) ** 2), (0.4 + i * 0.06) * thud(150 + 14 * i)) for i in range(8)] if wait else []
    glitter = tune("C5 E5 G5 C6 E6 G6 C7 E7 - -", 0.055, bell)
    return mix(*knocks, (wait, mix(boom(0.6), whoosh(0.7, 2600), (0.06, echo(0.7 * glitter)))))


def menu_sounds():
    return {
        "click": {"effect_btn": mix(blip(520, 820, 0.07), 0.2 * click())},
        "voice": phrases("effect_chat_1_"),
        "often": {
            "monster_dead": mix(blip(620, 140, 0.16), 0.6 * hiss(0.2, 500, 2500)),
            " ".join(f"effect_explosion_{gun}" for gun in range(10001, 10021)): boom(0.3),
            " ".join(f"effect_attack_hit_{gun}" for gun in range(10001, 10021)): thud(220),
        },
        "deed": {
            "effect_add_coins effect_addGold effect_get_coins": chime("A5 C#6 E6 C#6 A6", 0.055),
            "effect_add_fragment effect_get_powers": chime("D5 A5 D6"),
            "effect_reward_dialog effect_lucky_reward": chime("C5 E5 G5 C6 E6 G6"),
            " ".join(f"effect_sm_{notice}" for notice in range(1, 12)): chime("E5 C5 G5", 0.14),
        },
        "event": {
            "effect_levelup_weapon effect_weapon_upgrade": fanfare("C5 D5 E5 G5 C6 - -", 0.08),
            "effect_forge": anvil(),
            "effect_get_brawler effect_get_weapon": fanfare("G4 G4 G4 C5 - E5 G5 - - -"),
            "effect_open_box1": mix(
                whoosh(0.24, 900), (0.23, boom(0.25)), (0.46, 0.6 * thud()), (0.5, 0.4 * rattle(3, 0.05))
            ),
            "effect_open_box2": box_burst(0.58),
            "effect_egg_open": mix((0.2, rattle(3, 0.07)), (0.5, rattle(4, 0.05)), (0.8, box_burst(0))),
            "effect_win": fanfare("C5 - E5 G5 A5 - F5 A5 B5 - G5 B5 C6 - - - -"),
            "effect_lose": echo(tune("G4 - F#4 - F4 - E4 - - - -", 0.15, reed)),
        },
    }


def door():
    creak = shaped(tone(140, 0.8, 300, HOLLOW, 0.05, 7), 0.2, 2)
    return mix(0.7 * whoosh(0.8, 420), 0.5 * creak, (0.3, 0.5 * chime("D5 A5 D6 F#6", 0.09)))


def charge():
    """Hooves, for as long as a boar charges."""
    return mix(*((i * 0.11, (0.5 + 0.04 * i) * thud(120 + 3 * i)) for i in range(13)), whoosh(1.5, 500))


def run_sounds():
    # A revealed card lands with a thud, which is harder if the card is worth more. Some kinds have no other sound.
    landing = 0.22
    return {
        "ambience": {
            "skill/skill_show_25": charge(),
            # For as long as a boss stands and heals.
            "skill/skill_show_26": echo(tune("E5 G5 B5 E6 B5 E6 - " * 6, 0.14, flute)),
        },
        "often": {
            "monster_hit": mix(thud(280), 0.5 * hiss(0.06, 1200, 4000)),
            "goldfly": blip(900, 2000, 0.2),
            "goldgather": chime("A5 E6 A6", 0.045),
            "luck/tick": mix(click(1900), 0.5 * blip(620, 380, 0.03)),
        },
        "deed": {
            "btn_skill_release": mix(whoosh(0.25, 1600), 0.5 * chime("G5 D6", 0.05)),
            "select_growup": chime("E5 G5 C6"),
            "door_open": door(),
            "skill/skill_show_5": rattle(2, 0.07),
            "skill/skill_show_11": mix(whoosh(0.2, 1500), (0.06, 0.8 * whoosh(0.18, 2100)), (0.12, thud(150))),
            "skill/skill_show_13": echo(shaped(tone(180, 0.6, 520, HOLLOW, 0.08, 11), 0.1, 1.5)),
            "luck/ice_up": mix(whoosh(0.6, 5000), 0.4 * chime("E6 F#6 B6 C#7")),
            "luck/ice_broken": shatter(),
            "luck/spin": mix(whoosh(0.7, 800), 0.4 * tune("C5 E5 G5 C6", 0.07, marimba)),
            "reveal_1": mix((landing, thud(160))),
            "reveal_2": mix((landing, thud(130))),
        },
        "event": {
            "growup_popup": fanfare("C5 E5 G5 C6 - -", 0.08),
            "room_cleared": fanfare("G4 C5 E5 - G5 - -", 0.09),
            "luck/won": fanfare("G5 C6 E6 G6 - -", 0.08),
            "reveal_3": mix((landing, thud(120)), (landing + 0.05, 0.7 * chime("E6 G#6 B6 E7", 0.06))),
            "reveal_4": mix((landing, thud(100)), (landing + 0.05, 0.8 * chime("G5 C6 E6 G6 C7", 0.07))),
            "reveal_5": mix((landing, boom(0.5))),
        },
    }


def make(out):
    def save(folders, kinds):
        for kind, sounds in kinds.items():
            for names, sound in sounds.items():
                encoded = encode(sound, kind)
                for path in (f"{folder}/{name}.ogg" for folder in folders for name in names.split()):
                    out.file(path, encoded)

    languages = ["music_cn", "music_en"]
    save(["music"], run_sounds())
    save(["music/bullet"], {"often": bullet_sounds()})
    save(["music/battle"], battle_sounds())
    save(["music/battle", *languages], match_sounds())
    attacks = {f"effect_attack_{gun}": sound for gun, sound in enumerate(shots(), 10001)}
    save(["music/battle/attack", *languages], {"often": attacks})
    save(languages, menu_sounds())
