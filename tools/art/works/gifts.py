"""Dialogs that give something away: the sign-ins of newcomers and of the week, rewards, and the testers' thanks."""

from cast.heroes import HEROES, figure
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import CREAM, GOLD, INK, NAVY, PURPLE, RED, YELLOW, dark, fade, light
from studio.shapes import box, circle
from studio.widgets import button, close_button, ribbon, well
from works.registration import dice


def glow():
    """The frame of light around a thing that can be claimed; it is stretched, and its middle stays empty."""
    c = Canvas(120)
    for step in range(11):
        inset = 2 * step
        frame = box(inset, inset, 120 - 2 * inset, 120 - 2 * inset, 30 - inset)
        c.flat(frame - frame.grown(-3), fade(YELLOW, 0.08 + 0.08 * step))
    return c


def thanks():
    c = Canvas(720, 470)
    with c.layer(within=box(20, 70, 680, 390, 30)):
        c.flat(box(0, 0, 720, 470), gradient(0, 70, 0, 460, PURPLE, dark(NAVY)))
        with c.at(360, 250):
            effects.rays(c, 520, light(PURPLE, 0.4), 14, alpha=0.35)
    c.flat(box(20, 70, 680, 390, 30) - box(28, 78, 664, 374, 24), GOLD)
    c.put(figure, 190, 245, 270, hero=3).put(figure, 540, 245, 250, hero=6)
    c.put(things.chest, 362, 300, 150).put(things.gem, 300, 200, 60, -12).put(things.coin, 425, 205, 56, 10)
    c.ctx.translate(60, 20)
    c.ctx.set_source_surface(ribbon(600, 104, RED, "Thank you, testers!").surface)
    c.ctx.paint()
    return c


def make(out):
    sheet = out.sheet("ui_gifts")
    sheet["novice_sign_title"] = ribbon(520, 104, RED, "Rookie Gifts")
    sheet["sing_title"] = ribbon(520, 104, RED, "Daily Gifts")
    sheet["sign_glow"] = glow()
    sheet["ui_task_heart"] = icon(symbols.heart, 56)
    sheet["ui_task_exp"] = icon(things.experience, 56)
    sheet["pb_black_circle"] = Canvas(84, centred=True).flat(circle(0, 0, 40), fade(INK, 0.8))
    sheet["main_ui_normal"] = well(36, 36, CREAM, 8)
    sheet["main_ui_selected"] = icon(symbols.tick, 36)
    sheet["ui_exit"] = close_button(81)  # some posters show it at 70 %
    for hero in HEROES:
        sheet[f"role_{100000 + hero}"] = icon(figure, 380, hero=hero)
    sheet["beta_reward_bg"] = thanks()
    sheet["beta_btn_lq"] = button(174, 70, GOLD, words="Claim")
    sheet["random_name"] = dice()
