"""The surface that everything is drawn on, with the house style built in: `solid` gives outline and shading."""

import math
from contextlib import contextmanager

import cairo
from PIL import Image

from studio.palette import INK, dark, fade
from studio.shapes import combine


class Canvas:
    """Origin at the upper left, or in the middle when `centred`; y runs downwards; 1 unit is 1 point."""

    def __init__(self, width, height=None, centred=False, outline=3):
        self.width, self.height = math.ceil(width), math.ceil(height or width)
        self.outline = outline
        self.surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, self.width, self.height)
        self.ctx = cairo.Context(self.surface)
        self.ctx.set_line_join(cairo.LINE_JOIN_ROUND)
        self.ctx.set_line_cap(cairo.LINE_CAP_ROUND)
        if centred:
            self.ctx.translate(self.width / 2, self.height / 2)

    @contextmanager
    def at(self, x=0, y=0, scale=1, turn=0, squash=1):
        """Draws moved, turned clockwise (degrees) and scaled; `squash` scales the width alone (-1 mirrors)."""
        self.ctx.save()
        self.ctx.translate(x, y)
        self.ctx.rotate(math.radians(turn))
        self.ctx.scale(scale * squash or 1e-3, scale or 1e-3)
        yield self
        self.ctx.restore()

    @contextmanager
    def layer(self, alpha=1, within=None):
        """Draws as one picture, and then applies it transparently, or only inside the shape `within`."""
        self.ctx.push_group()
        yield self
        if within:
            combine(self.ctx, cairo.OPERATOR_DEST_IN, lambda: within.paint(self.ctx, 0))
        self.ctx.pop_group_to_source()
        self.ctx.paint_with_alpha(alpha)

    def flat(self, shape, colour):
        """Plain color (or a `gradient`), no outline."""
        if isinstance(colour, cairo.Pattern) or colour[3] < 1:
            self.ctx.push_group()
            self.ctx.set_source_rgb(0, 0, 0)
            shape.paint(self.ctx, 0)
            mask = self.ctx.pop_group()
            self.ctx.set_source(colour if isinstance(colour, cairo.Pattern) else cairo.SolidPattern(*colour))
            self.ctx.mask(mask)
        else:
            self.ctx.set_source_rgba(*colour)
            shape.paint(self.ctx, 0)
        return self

    def solid(self, shape, colour, shade=4, outline=None, ink=INK):
        """An outlined shape with a shadow `shade` deep along its lower edge."""
        outline = self.outline if outline is None else outline
        if outline:
            self.flat(shape.grown(outline), ink)
        if not shade:
            return self.flat(shape, colour)
        self.flat(shape, dark(colour))
        return self.flat(shape & shape.moved(-shade * 0.35, -shade), colour)

    def erase(self, shape):
        combine(self.ctx, cairo.OPERATOR_DEST_OUT, lambda: shape.paint(self.ctx, 0))
        return self

    def glow(self, x, y, r, colour, core=0.0):
        """A soft round light, at full strength up to `core` of its radius."""
        pattern = cairo.RadialGradient(x, y, 0, x, y, max(r, 0.01))
        for offset, alpha in ((0, 1), (0.35, 0.55), (0.7, 0.15), (1, 0)):
            pattern.add_color_stop_rgba(core + offset * (1 - core), *fade(colour, alpha))
        self.ctx.set_source(pattern)
        self.ctx.paint()
        return self

    def put(self, draw, x=0, y=0, size=100, turn=0, **options):
        """Draws a symbol (a function that fills -50..50 of a canvas) `size` wide around (x, y)."""
        before = self.outline
        self.outline = max(3.5, min(6, 200 / size))
        with self.at(x, y, size / 100, turn):
            draw(self, **options)
        self.outline = before
        return self

    def tinted(self, colour):
        """Paints over everything drawn so far, for instance for a silhouette."""
        self.ctx.set_operator(cairo.OPERATOR_ATOP)
        self.ctx.set_source_rgba(*colour)
        self.ctx.paint()
        self.ctx.set_operator(cairo.OPERATOR_OVER)
        return self

    def image(self):
        self.surface.flush()
        size = (self.width, self.height)
        return Image.frombuffer(
            "RGBA", size, bytes(self.surface.get_data()), "raw", "BGRa", self.surface.get_stride(), 1
        )


def gradient(x0, y0, x1, y1, *colours):
    pattern = cairo.LinearGradient(x0, y0, x1, y1)
    for index, colour in enumerate(colours):
        pattern.add_color_stop_rgba(index / (len(colours) - 1), *colour)
    return pattern


def icon(draw, size, height=None, **options):
    """A picture of one symbol."""
    return Canvas(size, height, centred=True).put(draw, size=min(size, height or size), **options)
