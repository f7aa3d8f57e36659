"""The particle effects; docs/skeletons.md explains their keys."""

import plistlib
from pathlib import PurePath

from studio.canvas import Canvas
from studio.palette import WHITE
from studio.shapes import sparkle

TRAIL = {
    "count": 24,
    "duration": -1,
    "free": 1,
    "additive": 1,
    "life": 0.35,
    "lifeVariance": 0.1,
    "angleVariance": 180,
    "speed": 25,
    "endSize": 3,
}
SPRAY = {
    "additive": 1,
    "angleVariance": 180,
    "spinVariance": 200,
    "endSize": 4,
    "startSizeVariance": 10,
    "lifeVariance": 0.3,
}

EFFECTS = {
    "plist/particle_exp": TRAIL | {"startSize": 20, "startColor": "#a5e04aff", "endColor": "#55c65900"},
    "plist/witch_bulletA": TRAIL
    | {"xVariance": 24, "yVariance": 20, "startSize": 22, "startColor": "#a265f0cc", "endColor": "#643f9c00"},
    "plist/witch_bulletB": TRAIL
    | {"xVariance": 24, "yVariance": 20, "startSize": 24, "startColor": "#f2504bcc", "endColor": "#ff8fbd00"},
    "particle/reward": SPRAY
    | {
        "count": 240,
        "duration": 0.2,
        "life": 0.65,
        "xVariance": 160,
        "speed": 320,
        "speedVariance": 140,
        "gravityY": -400,
        "startSize": 32,
        "startColor": "#ffe86bff",
        "endColor": "#ff933600",
    },
    "particle/star": SPRAY
    | {
        "count": 14,
        "duration": -1,
        "life": 0.9,
        "xVariance": 50,
        "yVariance": 50,
        "speed": 20,
        "startSize": 24,
        "startColor": "#fff3d9ff",
        "endColor": "#ffc93300",
    },
    "particle/snow_1": {
        "count": 160,
        "duration": -1,
        "life": 5,
        "lifeVariance": 1,
        "xVariance": 760,
        "yVariance": 30,
        "angle": -90,
        "angleVariance": 14,
        "speed": 130,
        "speedVariance": 50,
        "spinVariance": 60,
        "startSize": 16,
        "startSizeVariance": 8,
        "endSize": 12,
        "startColor": "#ffffffff",
        "endColor": "#ffffff88",
    },
    "particle/ice_particle": SPRAY
    | {
        "count": 40,
        "duration": -1,
        "life": 1.6,
        "xVariance": 140,
        "yVariance": 140,
        "speed": 30,
        "gravityY": -40,
        "startSize": 20,
        "startColor": "#bdefffff",
        "endColor": "#5cc8ff00",
    },
}


def make(out):
    spark = Canvas(32, centred=True).glow(0, 0, 11, WHITE).flat(sparkle(0, 0, 15), WHITE)
    for name, effect in EFFECTS.items():
        out.picture(str(PurePath(name).with_name("spark")), spark)
        out.file(f"{name}.plist", plistlib.dumps(effect | {"picture": "spark.png"}))
