"""The game as a player starts and leaves it: play_test.py FOLDER, with the programs in FOLDER/bin."""

import os
import shutil
import signal
import subprocess
import sys
import tempfile
import time
import unittest
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
BUILT = sys.argv.pop()


class PlayTest(unittest.TestCase):
    def setUp(self):
        self.home = Path(self.enterContext(tempfile.TemporaryDirectory()))
        # ./play as it is, with the programs that are there: its build has just been done.
        shutil.copy(PROJECT / "play", self.home)
        (self.home / "build").mkdir()
        (self.home / "build/release").symlink_to(BUILT)
        (self.home / "tools").mkdir()
        (self.home / "tools/build").symlink_to("/bin/true")

    def test_the_game_reaches_its_server_and_both_end_with_the_window(self):
        environment = os.environ | {
            "HOME": str(self.home),
            "XDG_DATA_HOME": str(self.home),
            "SDL_VIDEODRIVER": "offscreen",
            "SDL_AUDIODRIVER": "dummy",
        }
        game = subprocess.Popen([self.home / "play"], env=environment, stderr=subprocess.PIPE, text=True)
        self.addCleanup(game.communicate)
        self.addCleanup(game.kill)
        log = ""
        while "[LoadScene] server" not in log:
            line = game.stderr.readline()
            self.assertTrue(line, f"the game has ended:\n{log}")
            log += line
        # SDL takes it for a closed window.
        game.send_signal(signal.SIGTERM)
        log += game.stderr.read()
        self.assertEqual(game.wait(), 0, log)

        server = self.home / "corvan/server"
        while (server / "client.settings").exists():
            time.sleep(0.05)
        self.assertNotIn(" E [", log + (server / "log").read_text())


if __name__ == "__main__":
    unittest.main()
