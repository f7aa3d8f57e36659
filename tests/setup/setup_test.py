"""A folder and a home that aren't as a developer's: setup_test.py GAME_SERVER."""

import os
import shutil
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
SERVER = sys.argv.pop()
FUTURE = 4102444800


class MovedFolderTest(unittest.TestCase):
    def test_a_folder_of_any_name_builds_its_own_sources_after_it_was_moved(self):
        base = Path(self.enterContext(tempfile.TemporaryDirectory()))
        first, second = base / "it's & $HOME (copy)", base / "später"
        shutil.copytree(PROJECT, first, ignore=lambda at, _: ("build", ".git") if Path(at) == PROJECT else ())
        for folder in (first, second):
            if folder != first:
                first.rename(folder)
            (folder / "res/note.txt").write_text(folder.name)
            os.utime(folder / "CMakeLists.txt", (FUTURE, FUTURE))  # from a computer whose clock is ahead
            # The drawings alone: they need every part of the set-up, but no compiler.
            run = subprocess.run([folder / "tools/build", "debug", "art"], capture_output=True, text=True)
            self.assertEqual(run.returncode, 0, run.stdout + run.stderr)
            self.assertEqual((folder / "build/debug/bin/res/note.txt").read_text(), folder.name)
            for link in Path("/tmp").glob("corvan-*"):  # the build's own, for odd names
                if link.is_symlink() and link.readlink() == folder:
                    link.unlink()


class ServerStartTest(unittest.TestCase):
    def setUp(self):
        self.home = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.folder = self.home / ".local/share/corvan/server"

    def start(self, program=SERVER):
        environment = os.environ | {"HOME": str(self.home), "XDG_DATA_HOME": "not/absolute", "SDL_VIDEODRIVER": "dummy"}
        server = subprocess.Popen(
            [program], env=environment, cwd=self.home, stdout=subprocess.PIPE, stderr=subprocess.PIPE, text=True
        )
        self.addCleanup(server.communicate)
        self.addCleanup(server.kill)
        return server

    def test_it_says_where_its_settings_lie_and_a_second_one_that_it_runs_already(self):
        server = self.start()
        settings = Path(server.stdout.readline().strip())
        self.assertEqual(settings, self.folder / "client.settings")
        self.assertIn("configUrl", settings.read_text())

        second = self.start()
        self.assertIn("already running", second.communicate()[1])
        self.assertEqual(second.returncode, 1)

        server.terminate()
        self.assertEqual((server.wait(), settings.exists()), (0, False))

    def test_accounts_that_cant_be_read_end_it_and_stay(self):
        self.folder.mkdir(parents=True)
        accounts = self.folder / "accounts.json"
        accounts.symlink_to(accounts)  # no user can read it, not even root
        server = self.start()
        self.assertIn(f"{accounts} can't be read", server.communicate()[1])
        self.assertEqual((server.returncode, accounts.is_symlink()), (1, True))

    def test_without_its_resources_it_says_what_is_missing(self):
        server = self.start(shutil.copy(SERVER, self.home))
        self.assertIn(f"{self.home}/res is missing", server.communicate()[1])
        self.assertEqual(server.returncode, 1)


if __name__ == "__main__":
    unittest.main()
