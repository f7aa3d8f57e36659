"""The object that collects a work's results, and the packer that places frames on a sheet."""

import hashlib
import json
import math
import pickle
import plistlib
import zlib
from pathlib import Path

import numpy as np
from PIL import Image

PADDING = 2
WIDEST_SHEET = 4096


def as_image(picture):
    """Takes a Canvas or a PIL image."""
    return picture.convert("RGBA") if isinstance(picture, Image.Image) else picture.image()


def save_png(image, path):
    opaque = image.getextrema()[3][0] == 255
    (image.convert("RGB") if opaque else image).save(path, "PNG", compress_level=3)


def _shelve(sizes, width):
    """Fills shelves tallest first, stacking low pictures into the room left above their neighbors."""
    places, gaps, bottom = {}, [], 0
    for key, (w, h) in sorted(sizes.items(), key=lambda item: (-item[1][1], -item[1][0])):
        gap = next((gap for gap in gaps if gap[2] >= w and gap[3] >= h), None)
        if gap:
            gaps.remove(gap)
        else:
            gap, bottom = (0, bottom, width, h), bottom + h
        x, y, room_w, room_h = gap
        places[key] = (x, y)
        gaps += [g for g in ((x, y + h, w, room_h - h), (x + w, y, room_w - w, room_h)) if min(g[2:]) > 2 * PADDING]
    return places, (max(x + sizes[key][0] for key, (x, _) in places.items()), bottom)


def pack(images):
    """Takes name -> image; returns the sheet and name -> (x, y, w, h), y from the top. Equal pictures share a place."""
    keys = {name: (image.size, hashlib.sha1(image.tobytes()).digest()) for name, image in images.items()}
    unique = {keys[name]: image for name, image in images.items()}
    if not unique:
        return Image.new("RGBA", (2, 2)), {}
    sizes = {key: (image.width + 2 * PADDING, image.height + 2 * PADDING) for key, image in unique.items()}
    widest = max(w for w, _ in sizes.values())
    side = math.sqrt(sum(w * h for w, h in sizes.values()))
    widths = {max(widest, min(WIDEST_SHEET, int(side * factor))) for factor in (1, 1.1, 1.25, 1.5)}
    places, size = min((_shelve(sizes, width) for width in sorted(widths)), key=lambda found: math.prod(found[1]))
    sheet = Image.new("RGBA", size)
    for key, image in unique.items():
        extruded = np.pad(np.asarray(image), ((PADDING, PADDING), (PADDING, PADDING), (0, 0)), "edge")
        sheet.paste(Image.fromarray(extruded), places[key])
    return sheet, {name: (places[key][0] + PADDING, places[key][1] + PADDING, *key[0]) for name, key in keys.items()}


def write_sheet(folder, name, frame_files):
    images = {}
    for file in frame_files:
        for frame, (size, pixels) in pickle.loads(zlib.decompress(Path(file).read_bytes())).items():
            images[frame] = Image.frombytes("RGBA", size, pixels)
    sheet, places = pack(images)
    save_png(sheet, folder / "sheet.png")
    frames = {frame: {"frame": "{{%d,%d},{%d,%d}}" % place} for frame, place in places.items()}
    metadata = {"textureFileName": f"{Path(name).name}.png", "size": "{%d,%d}" % sheet.size}
    (folder / "sheet.plist").write_bytes(plistlib.dumps({"frames": frames, "metadata": metadata}))


class Sheet:
    """The frames that one work adds to a sheet: `sheet["pb_close"] = canvas` makes the frame pb_close.png."""

    def __init__(self):
        self.frames = {}

    def __setitem__(self, name, picture):
        image = as_image(picture)
        self.frames[f"{name}.png"] = (image.size, image.tobytes())

    def localised(self, name, picture):
        """Adds a frame under its name, and under the name with the language's ending."""
        self[name] = self[f"{name}_en"] = as_image(picture)

    def run(self, prefix, first, last, draw):
        """Numbered frames of an animation; `draw(t)` gets t from 0 up to just below 1."""
        for number in range(first, last + 1):
            self[f"{prefix}{number}"] = draw((number - first) / (last - first + 1))


class Output:
    """Collects the files and frames of one work. Paths are relative to res/."""

    def __init__(self, folder):
        self._folder, self._files, self._sheets = folder, set(), {}

    def path(self, name):
        """The path for a file `name` that the work writes itself."""
        path = self._folder / "files" / name
        path.parent.mkdir(parents=True, exist_ok=True)
        self._files.add(name)
        return path

    def file(self, name, content):
        self.path(name).write_bytes(content.encode() if isinstance(content, str) else content)

    def picture(self, name, picture):
        """A single picture; `name` has no ending."""
        save_png(as_image(picture), self.path(f"{name}.png"))

    def sheet(self, name):
        """The sheet `name` (in plist/ unless it names a folder). Any number of works may add to one sheet."""
        return self._sheets.setdefault(name if "/" in name else f"plist/{name}", Sheet())

    def close(self):
        sheets = {}
        for number, (name, sheet) in enumerate(self._sheets.items()):
            content = zlib.compress(pickle.dumps(sheet.frames), 1)
            (self._folder / f"frames{number}").write_bytes(content)
            sheets[name] = {
                "file": f"frames{number}",
                "hash": hashlib.sha1(content).hexdigest(),
                "names": [*sheet.frames],
            }
        (self._folder / "index.json").write_text(json.dumps({"files": sorted(self._files), "sheets": sheets}))
