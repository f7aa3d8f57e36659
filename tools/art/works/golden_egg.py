"""The golden egg: how it cracks and bursts, and the lights that bring its contents."""

import math

from studio import effects, symbols
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, INK, ORANGE, PURPLE, SKY, SLATE, WHITE, YELLOW, dark, fade, light
from studio.shapes import line, oval, path, poly, polar, sparkle

COLOURS = {"blue": SKY, "purple": PURPLE, "gold": GOLD}
FRAMES = 16
SHELL = path("M0 -132 C58 -132 98 -40 98 26 C98 88 54 122 0 122 C-54 122 -98 88 -98 26 C-98 -40 -58 -132 0 -132 Z")
CRACKS = (
    (-97, 8, -66, -10, -44, 14, -18, -12, 4, 12),
    (4, 12, 28, -14, 50, 10, 72, -12, 97, 6),
    (-18, -12, -28, -46, -6, -66, -20, -96),
    (28, -14, 40, -48, 24, -70),
    (-44, 14, -36, 48, -56, 72, -40, 96),
    (50, 10, 42, 46, 60, 66),
)


def egg():
    c = Canvas(250, 290, centred=True)
    with c.at(0, 5):
        c.flat(oval(0, 122, 78, 12), fade(INK, 0.3)).solid(SHELL, GOLD, 14)
        with c.layer(within=SHELL.grown(-2)):
            for y in (-66, 60):
                zigzag = [value for i in range(13) for value in (-120 + i * 20, y + (11 if i % 2 else -11))]
                c.flat(line(*zigzag, width=12), fade(ORANGE, 0.75))
            for x in (-60, 0, 60):
                c.put(symbols.star, x, -2, 44, colour=YELLOW)
        c.flat(oval(-42, -70, 13, 26), fade(WHITE, 0.7))
    return c


def cracks(count):
    c = Canvas(250, 290, centred=True)
    with c.at(0, 5):
        for crack in CRACKS[:count]:
            c.flat(line(*crack, width=12), fade(YELLOW, 0.8)).flat(line(*crack, width=5), WHITE)
        if count > 2:
            c.glow(0, 10, 120, fade(WHITE, 0.7))
    return c


def burst(t):
    """The game shows it at a scale of 2.5."""
    c = Canvas(250, centred=True)
    reach, left = 1 - (1 - t) ** 3, 1 - t
    effects.rays(c, 30 + 95 * reach, YELLOW, 12, 40 * t, left)
    effects.starburst(c, t, 122, GOLD, 16)
    for i in range(10):
        x, y = polar(18 + 92 * reach, i * 36 + 9)
        with c.at(x, y + 46 * t * t, 0.35 + 0.65 * left, i * 50 + 400 * t):
            c.solid(poly(-9, 6, -3, -9, 10, -2, 4, 8), CREAM if i % 3 else GOLD, 2, 1.5)
    return c


def comet(t, colour, falls):
    """A streak of light on its way up, or down to where it splashes; shown twice as large."""
    w, h = 100, 260
    c = Canvas(w, h)
    travel = min(1, t / 0.7) if falls else t
    y = h * (travel * 0.93 if falls else 1.1 - travel * 1.25)
    tail = y - 120 if falls else y + 120
    fading = gradient(0, y, 0, tail, light(colour, 0.7), fade(colour, 0.7), fade(colour, 0))
    strength = max(0, 1 - (t - 0.7) / 0.3) if t > 0.7 else 1
    with c.layer(alpha=strength):
        c.flat(poly(w / 2 - 13, y, w / 2, tail, w / 2 + 13, y, r=1), fading)
        c.glow(w / 2, y, 40, light(colour, 0.5)).glow(w / 2, y, 20, WHITE)
        for i in range(5):
            x = w / 2 + 22 * math.sin(i * 2.4)
            c.flat(sparkle(x, y + (tail - y) * (0.15 + 0.17 * i), 7 - i), WHITE)
    if falls and t > 0.6:
        splash = (t - 0.6) / 0.4
        c.flat(oval(w / 2, h - 20, 8 + 40 * splash, 3 + 11 * splash), fade(light(colour, 0.5), 0.8 * (1 - splash)))
        for i in range(7):
            x, rise = polar(12 + 38 * splash, 190 + i * 26)
            c.flat(sparkle(w / 2 + x, h - 20 + rise, 9 * (1 - splash) + 0.1), WHITE)
    return c


def pedestal(colour):
    """A showcase: a column of light over a round stand."""
    c = Canvas(191, 270)
    c.flat(poly(34, 218, 12, 6, 179, 6, 157, 218, r=8), gradient(0, 218, 0, 0, fade(colour, 0.75), fade(colour, 0)))
    c.solid(oval(95.5, 236, 86, 26), dark(SLATE, 0.5), 8).solid(oval(95.5, 224, 78, 22), light(SLATE, 0.15), 0, 2)
    return c.flat(oval(95.5, 222, 62, 15), colour).flat(oval(95.5, 221, 44, 9), light(colour, 0.6))


def make(out):
    sheet = out.sheet("ui_gold_egg")
    sheet["gold_egg"] = egg()
    for number, count in ((1, 2), (2, 6)):
        sheet[f"gold_egg_ef_{number}"] = cracks(count)
    for frame in range(FRAMES):
        sheet[f"gold_egg_open_ef_{frame + 1}"] = burst(frame / FRAMES)

    sheet = out.sheet("ui_openbox")
    mask = Canvas(445, 250, centred=True)
    with mask.at(squash=1.78):
        mask.glow(0, 0, 125, WHITE, core=0.3)
    sheet["openbox_mask_bg"] = mask
    for name, colour in COLOURS.items():
        sheet[f"treasure_stand_{name}"] = pedestal(colour)
        for frame in range(FRAMES):
            sheet[f"openbox_up_{name}_{frame + 1}"] = comet(frame / FRAMES, colour, False)
            sheet[f"openbox_down_{name}_{frame + 1}"] = comet(frame / FRAMES, colour, True)
    sheet["treasure_owned"] = icon(symbols.tick, 40)
    sheet["treasure_detail"] = icon(symbols.magnifier, 44, colour=BLUE)
