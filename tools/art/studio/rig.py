"""Cuts a drawing into a skeleton: bones, the parts they carry, and their animations.

All values are as in the drawing (y down, turns clockwise, origin at the feet); `save` converts them for the engine.
"""

import json
from contextlib import ExitStack
from dataclasses import dataclass
from pathlib import Path

import numpy as np

from studio.canvas import Canvas
from studio.output import pack


@dataclass
class Move:
    """A bone's values at evenly spaced times of an animation. `lift` is upwards; `squash` keeps the volume."""

    turn: tuple = ()
    push: tuple = ()
    lift: tuple = ()
    size: tuple = ()
    squash: tuple = ()
    smooth: bool = True

    def at(self, t):
        """Turn, x, y (up), width and height at t from 0 to 1."""
        turn, push, lift = (_sample(values, t, 0) for values in (self.turn, self.push, self.lift))
        size, squash = _sample(self.size, t, 1), _sample(self.squash, t, 1)
        return turn, push, lift, size / squash, size * squash


def _times(*channels):
    return sorted({round(i / max(1, len(values) - 1), 4) for values in channels for i in range(len(values))})


def _sample(values, t, default):
    return float(np.interp(t, np.linspace(0, 1, len(values)), values)) if values else default


@dataclass
class Part:
    slot: str
    name: str
    draw: object
    skin: str


class Rig:
    def __init__(self, bounds=(-130, -200, 130, 40)):
        """`bounds` (left, top, right, bottom) must hold the whole drawing."""
        self.bounds = bounds
        self.bones = {"root": (None, 0, 0)}
        self.slots = {}
        self.parts = []
        self.animations = {}
        self.skins = ["normal"]

    def bone(self, name, parent="root", x=0, y=0):
        """A joint at (x, y) of the drawing."""
        self.bones[name] = (parent, x, y)

    def part(self, slot, bone, draw, name=None, shown=True, skin="default"):
        """`draw(canvas)` paints the part where it stands in the drawing. Later slots lie in front."""
        self.slots.setdefault(slot, {"name": slot, "bone": bone})
        if shown:
            self.slots[slot].setdefault("attachment", name or slot)
        self.parts.append(Part(slot, name or slot, draw, skin))

    def limb(self, name, parent, x, y, draw):
        """A bone with one part of the same name."""
        self.bone(name, parent, x, y)
        self.part(name, name, draw)

    def animate(self, name, duration, show=None, **moves):
        """Moves by bone; `show` maps a slot to [(share of the duration, part or None)]. Unknown ones are ignored."""
        moves = {bone: move for bone, move in moves.items() if bone in self.bones}
        self.animations[name] = (
            duration,
            moves,
            {slot: keys for slot, keys in (show or {}).items() if slot in self.slots},
        )

    def draw(self, c, animation=None, t=0, only=None, skin="default"):
        """Paints the figure, or `only` some slots, as it stands or at t (0 to 1) of an animation."""
        _, moves, show = self.animations[animation] if animation else (0, {}, {})
        for slot, setup in self.slots.items():
            name = ([setup.get("attachment")] + [part for time, part in show.get(slot, []) if time <= t])[-1]
            parts = {part.skin: part for part in self.parts if (part.slot, part.name) == (slot, name)}
            part = parts.get(skin) or parts.get("default")
            if part and (only is None or slot in only):
                with ExitStack() as stack:
                    self._pose(c, stack, setup["bone"], moves, t)
                    part.draw(c)

    def _pose(self, c, stack, bone, moves, t):
        parent, x, y = self.bones[bone]
        if parent:
            self._pose(c, stack, parent, moves, t)
        if bone in moves:
            turn, push, lift, width, height = moves[bone].at(t)
            stack.enter_context(c.at(x + push, y - lift, height, turn, width / height if height else 1))
            c.ctx.translate(-x, -y)

    def _render(self, draw, zoom, outline):
        """Returns the cropped picture and its center in the drawing."""
        left, top, right, bottom = self.bounds
        c = Canvas((right - left) * zoom, (bottom - top) * zoom, outline=outline)
        with c.at(-left * zoom, -top * zoom, zoom):
            draw(c)
        image = c.image()
        x0, y0, x1, y1 = image.getchannel("A").getbbox() or (0, 0, 1, 1)
        return image.crop((x0 - 1, y0 - 1, x1 + 1, y1 + 1)), ((x0 + x1) / 2 / zoom + left, (y0 + y1) / 2 / zoom + top)

    def height(self):
        image, (_, y) = self._render(self.draw, 0.5, 3)
        return image.height - y

    def save(self, out, path, scale=1, density=1.25, mirrored=False):
        """Writes `path` .json, .atlas and .png; `density` is pixels per point."""
        side = -1 if mirrored else 1

        def offset(x, y, bone):
            _, bone_x, bone_y = self.bones[bone]
            return {"x": round((x - bone_x) * scale * side, 2), "y": round((bone_y - y) * scale, 2)}

        images, skins = {}, {name: {} for name in ["default", *self.skins]}
        for part in self.parts:
            image, centre = self._render(part.draw, scale * density, 3 / max(1, scale) ** 0.5)
            region = f"{part.skin}/{part.slot}/{part.name}"
            images[region] = image
            placed = {
                "region": region,
                "width": image.width / density,
                "height": image.height / density,
                "scaleX": side,
            }
            skins[part.skin].setdefault(part.slot, {})[part.name] = placed | offset(
                *centre, self.slots[part.slot]["bone"]
            )
        bones = [
            {"name": name} | ({"parent": parent} | offset(x, y, parent) if parent else {})
            for name, (parent, x, y) in self.bones.items()
        ]
        # A cleared track leaves its last pose, so every animation hides the optional parts that it doesn't use.
        hidden = {part.slot: [(0, None)] for part in self.parts if "attachment" not in self.slots[part.slot]}
        animations = {
            name: _animation(time, moves, hidden | show, scale, side)
            for name, (time, moves, show) in self.animations.items()
        }
        skeleton = {"bones": bones, "slots": [*self.slots.values()], "skins": skins, "animations": animations}
        page, places = pack(images)
        regions = [f"{name} {x} {y} {w} {h}" for name, (x, y, w, h) in places.items()]
        out.file(f"{path}.json", json.dumps(skeleton, separators=(",", ":")))
        out.file(f"{path}.atlas", "\n".join([f"page {Path(path).name}.png", *regions]) + "\n")
        out.picture(path, page)


def _animation(duration, moves, show, scale, side):
    def keys(move, channels, values):
        ease = ["smooth"] if move.smooth else []
        return [[round(t * duration, 3), *(round(v, 3) for v in values(*move.at(t))), *ease] for t in _times(*channels)]

    bones = {}
    for bone, move in moves.items():
        tracks = {
            "rotate": keys(move, [move.turn], lambda turn, x, y, w, h: [-turn * side]),
            "translate": keys(move, [move.push, move.lift], lambda turn, x, y, w, h: [x * scale * side, y * scale]),
            "scale": keys(move, [move.size, move.squash], lambda turn, x, y, w, h: [w, h]),
        }
        bones[bone] = {name: track for name, track in tracks.items() if track}
    slots = {
        slot: {"attachment": [[round(t * duration, 3), part] for t, part in changes]} for slot, changes in show.items()
    }
    return {"duration": duration, "bones": bones, "slots": slots}
