"""Listens to every sound that tools/art makes."""

import subprocess
import sys
import unittest
import unittest.mock
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools/art"))
sys.dont_write_bytecode = True

from studio import synth  # noqa: E402
from works import sounds  # noqa: E402


class Recorder:
    """Takes the place of a work's output."""

    def __init__(self):
        self.files = {}

    def file(self, path, content):
        self.files[path] = content


def decoded(content):
    command = ["oggdec", "--quiet", "--raw", "--output", "-", "-"]
    samples = subprocess.run(command, input=content, stdout=subprocess.PIPE, check=True).stdout
    return np.frombuffer(samples, "<i2") / 32768


class SoundsTest(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.kinds = {}

        def encode(wave, kind):
            content = synth.encode(wave, kind)
            cls.kinds[content] = kind
            return content

        with unittest.mock.patch.object(sounds, "encode", encode):
            out = Recorder()
            sounds.make(out)
        with ThreadPoolExecutor() as pool:
            waves = dict(zip(cls.kinds, pool.map(decoded, cls.kinds)))
        cls.sounds = {path: (cls.kinds[content], waves[content]) for path, content in out.files.items()}

    def test_each_is_as_loud_as_others_of_its_kind_and_leaves_room_for_them(self):
        for path, (kind, wave) in self.sounds.items():
            with self.subTest(path):
                self.assertAlmostEqual(synth.loudness(wave), synth.LEVELS[kind], delta=1)
                self.assertLess(np.abs(wave).max(), 0.7)

    def test_what_loops_joins_without_a_click(self):
        for path, (kind, wave) in self.sounds.items():
            if kind in ("steps", "ambience"):
                with self.subTest(path):
                    steps = np.abs(np.diff(wave))
                    self.assertLess(abs(wave[0] - wave[-1]), np.percentile(steps, 95))


if __name__ == "__main__":
    unittest.main()
