"""The canvas for maps. Everything is drawn for tiles 100 points wide; within `enlarged(1.28)` the result is larger."""

from contextlib import contextmanager

from studio import canvas


class Canvas(canvas.Canvas):
    factor = 1

    def __init__(self, width, height=None, centred=False, outline=3):
        super().__init__(width * self.factor, (height or width) * self.factor, centred, outline)
        self.ctx.scale(self.factor, self.factor)


@contextmanager
def enlarged(factor):
    before, Canvas.factor = Canvas.factor, factor
    yield
    Canvas.factor = before


def pixels(points):
    return round(points * Canvas.factor)
