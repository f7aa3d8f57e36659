"""Runs tools/art/make on a small project of its own."""

import os
import plistlib
import re
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

from PIL import Image

ART = Path(__file__).resolve().parents[2] / "tools/art"
SQUARES = """
from PIL import Image
def make(out):
    for size in range({first}, 60, 2):
        out.sheet("shared")[f"square_{{size}}"] = Image.new("RGBA", (size, 70 - size), (size, 0, 0, 255))
"""
COUNTED = """
from pathlib import Path
from works import words
INPUTS = ["data/*.txt"]
def make(out):
    with open("runs", "a") as runs:
        runs.write("x")
    out.file("note.txt", words.GREETING + Path("data/name.txt").read_text())
"""


class BuildTest(unittest.TestCase):
    def setUp(self):
        self.project = Path(self.enterContext(tempfile.TemporaryDirectory()))
        shutil.copytree(ART / "studio", self.project / "tools/art/studio")
        shutil.copy(ART / "make", self.project / "tools/art")

    def write(self, name, text):
        path = self.project / (f"tools/art/works/{name}" if name.endswith(".py") else name)
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)
        return path

    def make(self, succeeds=True):
        environment = os.environ | {"XDG_CACHE_HOME": str(self.project / "cache"), "PYTHONDONTWRITEBYTECODE": "1"}
        run = subprocess.run(["tools/art/make"], cwd=self.project, env=environment, capture_output=True, text=True)
        self.assertEqual(run.returncode == 0, succeeds, run.stderr)
        return run.stderr

    def test_frames_of_two_works_lie_whole_and_padded_on_one_sheet(self):
        self.write("odd.py", SQUARES.format(first=1))
        self.write("even.py", SQUARES.format(first=2))
        self.make()
        frames = plistlib.loads((self.project / "build/res/plist/shared.plist").read_bytes())["frames"]
        self.assertEqual(len(frames), 59)
        with Image.open(self.project / "build/res/plist/shared.png") as sheet:
            for size in range(1, 60):
                x, y, w, h = map(int, re.findall(r"\d+", frames[f"square_{size}.png"]["frame"]))
                self.assertEqual((w, h), (size, 70 - size))
                padded = sheet.crop((x - 2, y - 2, x + w + 2, y + h + 2))
                self.assertEqual([colour for _, colour in padded.getcolors()], [(size, 0, 0, 255)])

    def test_a_work_runs_again_only_when_an_import_or_input_changed(self):
        work = self.write("note.py", COUNTED)
        note = self.project / "build/res/note.txt"
        for greeting, name, runs in [
            ("Hi ", "Pip", 1),
            ("Hi ", "Pip", 1),
            ("Bye ", "Pip", 2),
            ("Bye ", "Rex", 3),
            ("Hi ", "Pip", 3),
        ]:
            self.write("words.py", f"GREETING = {greeting!r}")
            self.write("data/name.txt", name)
            self.make()
            self.assertEqual((note.read_text(), len((self.project / "runs").read_text())), (greeting + name, runs))

        note.unlink()
        self.make()
        self.assertTrue(note.exists())

        self.write("res/data/table.json", "[]")
        work.unlink()
        self.make()
        self.assertEqual((note.exists(), (self.project / "build/res/data/table.json").exists()), (False, True))

    def test_a_cache_that_lacks_a_file_or_holds_an_emptied_one_is_mended(self):
        self.write("odd.py", SQUARES.format(first=1))
        self.write("note.py", "def make(out):\n    out.file('note.txt', 'Hi')")
        self.make()
        wholes = {path: path.read_bytes() for path in (self.project / "build/res").rglob("*.*")}
        cached = [path for path in (self.project / "cache").rglob("*") if path.is_file() and path.suffix != ".lock"]
        for spoil in (Path.unlink, lambda path: path.write_bytes(b"")):
            for path in cached:
                spoil(path)
            self.make()
            for path, content in wholes.items():
                self.assertEqual(path.read_bytes(), content, path)

    def test_a_failed_work_fails_every_build_and_installs_nothing(self):
        self.write("broken.py", "def make(out):\n    out.file('half.txt', '')\n    raise ValueError('out of ink')")
        for _ in range(2):
            self.assertIn("out of ink", self.make(succeeds=False))
        self.assertFalse((self.project / "build/res/half.txt").exists())

    def test_a_frame_drawn_twice_is_reported(self):
        self.write("one.py", SQUARES.format(first=59))
        self.write("two.py", SQUARES.format(first=59))
        self.assertIn("#square_59.png is drawn by both works.one and works.two", self.make())


if __name__ == "__main__":
    unittest.main()
