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

        environment = os.environ | {
            "HOME": str(self.home),
            "XDG_DATA_HOME": str(self.home),
            "SDL_VIDEODRIVER": "offscreen",
            "SDL_AUDIODRIVER": "dummy",
        }
        self.game = subprocess.Popen([self.home / "play"], env=environment, stderr=subprocess.PIPE, text=True)
        self.addCleanup(self.game.communicate)
        self.addCleanup(self.game.kill)
        self.log = ""
        self.read_until("[LoadScene] server")

    def read_until(self, words):
        line = ""
        while words not in line:
            line = self.game.stderr.readline()
            self.log += line
            self.assertTrue(line, f"the game has ended:\n{self.log}")

    def close_window(self):
        self.game.send_signal(signal.SIGTERM)  # SDL takes it for that
        self.log += self.game.stderr.read()
        self.assertEqual(self.game.wait(), 0, self.log)
        while (self.home / "corvan/server/client.settings").exists():
            time.sleep(0.05)

    def test_the_game_reaches_its_server_and_both_end_with_the_window(self):
        self.close_window()
        self.assertNotIn(" E [", self.log + (self.home / "corvan/server/log").read_text())

    def test_the_game_goes_on_when_its_server_has_died(self):
        for signal_name in ("KILL", "TERM"):
            supervisor = subprocess.check_output(["pgrep", "-x", "supervisor", "-P", str(self.game.pid)], text=True)
            subprocess.check_call(["pkill", f"-{signal_name}", "-P", supervisor.strip()])
            self.read_until("tcp reconnected")
        self.close_window()


if __name__ == "__main__":
    unittest.main()
