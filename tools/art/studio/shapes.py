"""Shapes for a Canvas to paint. They combine with + and -, and y runs downwards.

A shape paints itself grown by any distance, which is how one outline goes around a whole union.
"""

import math
import re

import cairo

LATIN_FONT = "Quicksand"
CHINESE_FONT = "WenQuanYi Micro Hei"


class Shape:
    def __init__(self, paint):
        self.paint = paint

    def __add__(self, other):
        return union([self, other])

    def __sub__(self, other):
        return self._cut(other, cairo.OPERATOR_DEST_OUT, -1)

    def __and__(self, other):
        return self._cut(other, cairo.OPERATOR_DEST_IN, 1)

    def _cut(self, other, operator, direction):
        def paint(ctx, grow):
            ctx.push_group()
            self.paint(ctx, grow)
            combine(ctx, operator, lambda: other.paint(ctx, grow * direction))
            _paint_group(ctx)

        return Shape(paint)

    def moved(self, x=0, y=0, turn=0, flip=False):
        """Mirrored, then turned clockwise (degrees) about the origin, then moved."""

        def paint(ctx, grow):
            ctx.save()
            ctx.translate(x, y)
            ctx.rotate(math.radians(turn))
            ctx.scale(-1 if flip else 1, 1)
            self.paint(ctx, grow)
            ctx.restore()

        return Shape(paint)

    def mirrored(self, axis=0):
        """The shape together with its mirror image about x = axis."""
        return self + self.moved(2 * axis, flip=True)

    def around(self, count, start=0):
        """`count` copies turned evenly about the origin."""
        return union(self.moved(turn=start + 360 * i / count) for i in range(count))

    def grown(self, distance):
        return Shape(lambda ctx, grow: self.paint(ctx, grow + distance))


def combine(ctx, operator, draw):
    """Combines the area that `draw` covers, as a whole, with the area that is there already."""
    ctx.save()
    ctx.push_group()
    ctx.set_source_rgb(0, 0, 0)
    draw()
    ctx.pop_group_to_source()
    ctx.set_operator(operator)
    ctx.paint()
    ctx.restore()


def _paint_group(ctx):
    group = ctx.pop_group()
    ctx.save()
    ctx.set_source(group)
    ctx.paint()
    ctx.restore()


def union(shapes):
    shapes = list(shapes)

    def paint(ctx, grow):
        for shape in shapes:
            shape.paint(ctx, grow)

    return Shape(paint)


def filled(trace):
    """The inside of the path that `trace(ctx)` draws."""

    def paint(ctx, grow):
        if grow < 0:
            ctx.push_group()
        ctx.new_path()
        trace(ctx)
        ctx.fill_preserve()
        if grow < 0:
            ctx.set_operator(cairo.OPERATOR_CLEAR)
        ctx.set_line_width(2 * abs(grow))
        ctx.stroke()
        if grow < 0:
            _paint_group(ctx)

    return Shape(paint)


def stroked(trace, width):
    def paint(ctx, grow):
        ctx.new_path()
        trace(ctx)
        ctx.set_line_width(max(0, width + 2 * grow))
        ctx.stroke()

    return Shape(paint)


def oval(x, y, rx, ry):
    def trace(ctx):
        ctx.save()
        ctx.translate(x, y)
        ctx.scale(max(rx, 0.01), max(ry, 0.01))
        ctx.arc(0, 0, 1, 0, math.tau)
        ctx.close_path()
        ctx.restore()

    return filled(trace)


def circle(x, y, r):
    return oval(x, y, r, r)


def box(x, y, w, h, r=0):
    """A rectangle from its upper left corner, with corners of radius r."""
    r = min(r, w / 2, h / 2)

    def trace(ctx):
        for quarter, (cx, cy) in enumerate(
            [(x + w - r, y + h - r), (x + r, y + h - r), (x + r, y + r), (x + w - r, y + r)]
        ):
            ctx.arc(cx, cy, r, quarter * math.pi / 2, (quarter + 1) * math.pi / 2)
        ctx.close_path()

    return filled(trace)


def _polyline(numbers, closed):
    def trace(ctx):
        for point in zip(numbers[::2], numbers[1::2]):
            ctx.line_to(*point)
        if closed:
            ctx.close_path()

    return trace


def poly(*numbers, r=1.5):
    """A polygon x, y, x, y ..., grown by r so that its corners are round."""
    return filled(_polyline(numbers, True)).grown(r)


def line(*numbers, width=4):
    return stroked(_polyline(numbers, False), width)


def arc(x, y, r, start, end, width=4):
    """Degrees clockwise from the x axis."""
    return stroked(lambda ctx: ctx.arc(x, y, r, math.radians(start), math.radians(end)), width)


def ring(x, y, r, width=4):
    return arc(x, y, r, 0, 360, width)


def polar(r, degrees, x=0, y=0):
    return x + r * math.cos(math.radians(degrees)), y + r * math.sin(math.radians(degrees))


def star(x, y, r, inner=0.5, points=5, turn=0, round_by=1.5):
    corners = [polar(r * (inner if i % 2 else 1), turn - 90 + i * 180 / points, x, y) for i in range(2 * points)]
    return poly(*(number for corner in corners for number in corner), r=round_by)


def sparkle(x, y, r):
    return path(f"M0 {-r} Q0 0 {r} 0 Q0 0 0 {r} Q0 0 {-r} 0 Q0 0 0 {-r} Z").grown(r * 0.04).moved(x, y)


def path(commands, width=0):
    """SVG path data with absolute M, L, Q, C and Z; filled, or a stroke when given a width."""
    steps = [
        (c, [float(n) for n in re.findall(r"-?[\d.]+(?:e-?\d+)?", a)])
        for c, a in re.findall(r"([MLQCZ])([^MLQCZ]*)", commands)
    ]

    def trace(ctx):
        for command, n in steps:
            if command == "M":
                ctx.move_to(*n)
            elif command == "L":
                _polyline(n, False)(ctx)
            elif command == "C":
                ctx.curve_to(*n)
            elif command == "Q":
                x, y = ctx.get_current_point()
                ctx.curve_to(
                    (x + 2 * n[0]) / 3, (y + 2 * n[1]) / 3, (n[2] + 2 * n[0]) / 3, (n[3] + 2 * n[1]) / 3, *n[2:]
                )
            else:
                ctx.close_path()

    return stroked(trace, width) if width else filled(trace)


def _use_font(ctx, character, size):
    ctx.select_font_face(
        LATIN_FONT if ord(character) < 0x2100 else CHINESE_FONT, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD
    )
    ctx.set_font_size(size)
    options = cairo.FontOptions()
    options.set_hint_style(cairo.HINT_STYLE_NONE)
    options.set_hint_metrics(cairo.HINT_METRICS_OFF)
    ctx.set_font_options(options)


def text_width(words, size, weight=0.03):
    ctx = cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 1, 1))
    width = 0
    for character in words:
        _use_font(ctx, character, size)
        width += ctx.text_extents(character).x_advance + size * weight
    return width


def text(words, x, y, size, weight=0.03, fit=None):
    """Lettering whose capitals are centered on (x, y), fattened by `weight` and shrunk to the width `fit`."""
    if fit:
        size *= min(1, fit / text_width(words, size, weight))

    def trace(ctx):
        pen = x - text_width(words, size, weight) / 2 + size * weight / 2
        for character in words:
            _use_font(ctx, character, size)
            ctx.move_to(pen, y + size * 0.35)
            ctx.text_path(character)
            pen += text_width(character, size, weight)

    return filled(trace).grown(size * weight)
