"""The bitmap fonts. Those for whole texts also contain every Chinese character that these texts use."""

import string
from dataclasses import dataclass

from studio import symbols
from studio.canvas import Canvas, gradient
from studio.output import pack
from studio.palette import GOLD, INK, LIME, ORANGE, RED, WHITE, YELLOW
from studio.shapes import text, text_width

LETTERS = string.ascii_letters + string.digits + string.punctuation + " ×·’…，。！？：（）【】翻倍"
CAPITALS = string.ascii_uppercase + string.digits + " x/:%+-.,kw万"
NUMBERS = string.digits + " +-.,%/:xkKMwLv万"
HITS = string.digits + ' +-"'
REAL_NAME_NOTICE = "根据相关规定要求，游戏用户需要使用有效身份信息进行实名认证。若不完成认证，将会受到游戏时长与在线时段的限制，为了您的游戏体验！"
CRITICAL_MARK = '"'


@dataclass
class Font:
    glyphs: str
    size: int
    outline: float = 0
    top: tuple = WHITE
    bottom: tuple = WHITE


FONTS = {
    "equip_prop": Font(LETTERS, 32),
    "equip_prop_outline1": Font(LETTERS, 32, 2.5),
    "gun_skill_desc": Font(LETTERS, 36),
    "monster_name": Font(LETTERS, 20, 2),
    "pb_outline_1": Font(LETTERS, 32, 2.5),
    "real_name": Font(LETTERS + REAL_NAME_NOTICE, 32),
    "battle_outline": Font(LETTERS, 26, 2.2),
    "sub_hp_numbers": Font(HITS, 32, 3),
    "crit_numbers": Font(HITS, 42, 3.5, YELLOW, ORANGE),
    "kill_numbers": Font(HITS, 46, 3.5, ORANGE, RED),
    "white_blackoutline": Font(CAPITALS, 52, 4),
    "white": Font(CAPITALS, 52),
    "whiteBMFont": Font(CAPITALS, 32),
    "equip_stage": Font(CAPITALS, 18, 1.8),
    "fight_font": Font(CAPITALS, 64, 5, YELLOW, ORANGE),
    "force_normal": Font(NUMBERS, 34, 3, YELLOW, GOLD),
    "force_up": Font(NUMBERS, 30, 3, YELLOW, LIME),
    "hero_lv": Font(NUMBERS, 60, 4.5, WHITE, YELLOW),
    "lv_numbers": Font(NUMBERS, 34, 3),
    "hp_numbers": Font(NUMBERS, 24, 2.2),
    "pb_outline_2": Font(NUMBERS, 30, 2.8),
    "equip_prop_outline1_num": Font(NUMBERS, 32, 2.5),
    "equip_prop_outline2": Font(LETTERS, 32, 3.2),
    "battle_combo_num": Font(NUMBERS, 56, 4.5, YELLOW, ORANGE),
}


def glyph(font, character, line_height):
    """Returns the picture, its offset from the pen, and the pen's advance."""
    is_mark = character == CRITICAL_MARK and font.glyphs == HITS
    weight = 0.012 if ord(character) > 0x2100 or not font.outline else 0.028
    advance = font.size if is_mark else text_width(character, font.size, weight) + font.outline * 0.5
    margin = font.size // 3
    c = Canvas(advance + 2 * margin, line_height + 2 * margin)
    x, y = margin + advance / 2, margin + line_height / 2
    if is_mark:
        c.put(symbols.burst, x, y, font.size)
    else:
        shape = text(character, x, y - font.size * 0.04, font.size, weight)
        if font.outline:
            c.flat(shape.grown(font.outline) + shape.grown(font.outline).moved(0, font.outline * 0.4), INK)
        c.flat(shape, gradient(0, y - font.size * 0.3, 0, y + font.size * 0.3, font.top, font.bottom))
    image = c.image()
    bounds = image.getchannel("A").getbbox() or (0, 0, 1, 1)
    return image.crop(bounds), (bounds[0] - margin, bounds[1] - margin), round(advance)


def make(out):
    for name, font in FONTS.items():
        line_height = round(font.size * 1.2)
        glyphs = {character: glyph(font, character, line_height) for character in sorted(set(font.glyphs))}
        page, places = pack({character: drawn[0] for character, drawn in glyphs.items()})
        lines = [
            f'info face="{name}" size={font.size} bold=1 italic=0 unicode=1 padding=0,0,0,0 spacing=0,0',
            f"common lineHeight={line_height} base={round(font.size * 0.91)} scaleW={page.width} scaleH={page.height} pages=1",
            f'page id=0 file="{name}.png"',
            f"chars count={len(glyphs)}",
        ]
        for character, (_, (left, top), advance) in glyphs.items():
            x, y, w, h = places[character]
            lines.append(
                f"char id={ord(character)} x={x} y={y} width={w} height={h} xoffset={left} yoffset={top} xadvance={advance} page=0 chnl=15"
            )
        out.picture(f"ccb/fonts/{name}", page)
        out.file(f"ccb/fonts/{name}.fnt", "\n".join(lines) + "\n")
