"""The frame of the first generation's dialogs, whose text is black, and the sparks of a reward."""

import plistlib

from studio.canvas import Canvas
from studio.palette import CREAM, RED, WOOD, dark
from studio.shapes import box

SPARKS = {
    "additive": 1, "count": 240, "duration": 0.2, "life": 0.65, "lifeVariance": 0.15, "xVariance": 160,
    "angle": 90, "angleVariance": 180, "speed": 320, "speedVariance": 140, "gravityY": -400,
    "startSize": 26, "startSizeVariance": 10, "endSize": 4, "startColor": "#ffd54aff", "endColor": "#ff8a3000",
}


def make(out):
    sheet = out.sheet("ui_public")
    frame = Canvas(120).solid(box(3, 3, 114, 114, 26), WOOD, 7)
    sheet["dialog_bg"] = frame.solid(box(13, 13, 94, 90, 17), CREAM, 0, 2, dark(WOOD, 1.6))
    sheet["dialog_title_bg"] = Canvas(120, 77).solid(box(2, 4, 116, 68, 20), RED, 7)
    out.file("particle/reward.plist", plistlib.dumps(SPARKS).decode())
