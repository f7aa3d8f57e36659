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


class BuildTest(unittest.TestCase):
    def setUp(self):
        self.base = Path(self.enterContext(tempfile.TemporaryDirectory()))

    def copy(self, name):
        def ignored(at, _):
            return ("build", ".git") if Path(at) == PROJECT else ()

        return Path(shutil.copytree(PROJECT, self.base / name, ignore=ignored))

    def build(self, folder):
        # The drawings alone: they need every part of the set-up, but no compiler.
        run = subprocess.run([folder / "tools/build", "debug", "art"], capture_output=True, text=True)
        self.assertEqual(run.returncode, 0, run.stdout + run.stderr)
        for link in Path("/tmp").glob("corvan-*"):  # the build's own, for odd names
            if link.is_symlink() and link.readlink() == folder:
                link.unlink()

    def test_a_folder_of_any_name_builds_its_own_sources_after_it_was_moved(self):
        first, second = self.copy("it's & $HOME (copy)"), self.base / "später"
        for folder in (first, second):
            if folder != first:
                first.rename(folder)
            (folder / "res/note.txt").write_text(folder.name)
            os.utime(folder / "CMakeLists.txt", (FUTURE, FUTURE))  # from a computer whose clock is ahead
            self.build(folder)
            self.assertEqual((folder / "build/debug/bin/res/note.txt").read_text(), folder.name)

    def test_what_was_built_while_the_clock_was_ahead_hides_no_later_change(self):
        folder = self.copy("corvan")
        self.build(folder)
        os.utime(folder / "build/debug/build.ninja", (FUTURE, FUTURE))
        with (folder / "CMakeLists.txt").open("a") as lists:
            lists.write("file(TOUCH ${PROJECT_BINARY_DIR}/changed)\n")
        self.build(folder)
        self.assertTrue((folder / "build/debug/changed").exists())


class InstallTest(unittest.TestCase):
    """On a system that is played by scripts of the same names."""

    def setUp(self):
        self.system = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.play("dpkg-query", "exit 1")
        self.play("sudo", '"$@"')
        self.play("lslocks", "")
        self.play("dpkg", "")
        self.play("apt-get", "")

    def play(self, program, script):
        path = self.system / program
        path.write_text(f"#!/bin/bash\ncd {self.system}\n{script}\n")
        path.chmod(0o755)

    def install(self):
        path = f"{self.system}:{os.environ['PATH']}"
        command = [PROJECT / "tools/install-packages", "wanted"]
        return subprocess.run(command, env=os.environ | {"PATH": path}, capture_output=True, text=True)

    def test_it_waits_for_the_systems_own_update_however_many_locks_there_are(self):
        self.play("lslocks", "[[ -e updated ]] || echo /var/lib/dpkg/lock; yes /home/browser.sqlite | head -n 100000")
        self.play("sleep", "touch updated")
        run = self.install()
        self.assertEqual(run.returncode, 0, run.stderr)
        self.assertIn("Waiting for another installation to end", run.stdout)

    def test_a_source_that_has_gone_matters_only_if_a_package_is_missing(self):
        for status in (0, 100):
            self.play("apt-get", f'[[ "$*" == update* ]] && exit 100; exit {status}')
            self.assertEqual(self.install().returncode, status)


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
