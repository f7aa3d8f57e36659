"""Runs the works that changed, packs their frames into sheets, and puts the game's resources into a folder.

Results are cached outside the checkout, by a hash of their sources. Only workers import the drawing libraries, so a run
with nothing to do costs a few file reads.
"""

import fcntl
import hashlib
import importlib
import json
import os
import re
import shutil
import sys
from pathlib import Path

ART = Path(__file__).resolve().parent.parent
PROJECT = ART.parent.parent
RES = PROJECT / "res"

IMPORT = re.compile(r"^\s*(?:from ([\w.]+) import (\([^)]*\)|.+)|import ([\w.]+))", re.M)
INPUTS = re.compile(r"^INPUTS = \[([^\]]*)\]", re.M)
ENTRY = re.compile(r"^def make\(", re.M)


def cache_folder():
    """The user's cache folder, or one in the build folder if that can't be written."""
    base = os.environ.get("XDG_CACHE_HOME", "")
    folder = Path(base if os.path.isabs(base) else os.path.expanduser("~/.cache"), "corvan-art")
    try:
        if folder.is_absolute():
            folder.mkdir(parents=True, exist_ok=True)
    except OSError:
        pass
    return folder if os.access(folder, os.W_OK) else PROJECT / "build/art"


CACHE = cache_folder()


def digest(*parts):
    return hashlib.sha1(b"\0".join(p if isinstance(p, bytes) else p.encode() for p in parts)).hexdigest()[:20]


class Sources:
    """The Python files of tools/art by module name, and what each of them depends on."""

    def __init__(self):
        self.text = {".".join(p.relative_to(ART).with_suffix("").parts): p.read_text() for p in ART.rglob("*.py")}
        self._imports = {name: self._imports_of(text) for name, text in self.text.items()}
        self._hashes = {}

    def _imports_of(self, text):
        found = set()
        for package, names, module in IMPORT.findall(text):
            found |= {module, package, *(f"{package}.{name}" for name in re.findall(r"\w+", names))}
        return found & self.text.keys()

    def _own_hash(self, name):
        if name not in self._hashes:
            patterns = re.findall(r'"([^"]+)"', "".join(INPUTS.findall(self.text[name])))
            inputs = sorted(path for pattern in patterns for path in PROJECT.glob(pattern))
            contents = [part for path in inputs for part in (str(path.relative_to(PROJECT)), path.read_bytes())]
            self._hashes[name] = digest(name, self.text[name], *contents)
        return self._hashes[name]

    def key(self, *roots):
        """A hash of these modules, of all that they import, and of their INPUTS."""
        seen, waiting = set(), list(roots)
        while waiting:
            name = waiting.pop()
            if name not in seen:
                seen.add(name)
                waiting += self._imports[name]
        return digest(*map(self._own_hash, sorted(seen)))

    def works(self):
        return sorted(name for name, text in self.text.items() if name.startswith("works.") and ENTRY.search(text))


def draw_work(folder, name):
    from studio.output import Output

    out = Output(folder)
    importlib.import_module(name).make(out)
    out.close()


def pack_sheet(folder, sheet, frame_files):
    from studio.output import write_sheet

    write_sheet(folder, sheet, frame_files)


def is_whole(entry):
    """Whether the cache entry has all its files: one may have been deleted, or emptied by a power cut."""
    names = ["sheet.plist", "sheet.png"]
    try:
        if not entry.name.startswith("sheet-"):
            index = json.loads((entry / "index.json").read_text())
            names = [f"files/{path}" for path in index["files"]] + [part["file"] for part in index["sheets"].values()]
        return all(os.path.getsize(f"{entry}/{name}") for name in names)
    except (OSError, ValueError):
        return False


def fill(entry, job, *arguments):
    """Makes one cache entry; the lock lets a second checkout wait for the first instead of repeating it."""
    with open(f"{entry}.lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        if not is_whole(entry):
            shutil.rmtree(entry, ignore_errors=True)
            draft = Path(f"{entry}.draft")
            shutil.rmtree(draft, ignore_errors=True)
            draft.mkdir()
            job(draft, *arguments)
            draft.rename(entry)


def run_missing(jobs):
    missing = [job for job in jobs if not is_whole(job[0])]
    if not missing:
        return
    from concurrent.futures import ProcessPoolExecutor

    CACHE.mkdir(parents=True, exist_ok=True)
    os.environ["OPENBLAS_NUM_THREADS"] = "1"
    with ProcessPoolExecutor(min(len(missing), os.cpu_count())) as pool:
        for result in [pool.submit(fill, *job) for job in missing]:
            result.result()


def is_laid(source, place):
    if source.startswith(f"{RES}/"):
        return os.path.islink(place) and os.readlink(place) == os.path.relpath(source, os.path.dirname(place))
    if os.path.islink(place) or not os.path.exists(place):
        return False
    drawn, laid = os.stat(source), os.stat(place)
    return (drawn.st_size, drawn.st_mtime_ns) == (laid.st_size, laid.st_mtime_ns)


def lay(source, place):
    """Files of res/ become symbolic links, so that changes show at once. Drawn files become hard links: other users of
    the computer may play this build, but can't read the cache."""
    if source.startswith(f"{RES}/"):
        return os.symlink(os.path.relpath(source, os.path.dirname(place)), place)
    try:
        os.link(source, place)
    except OSError:  # on another disk
        shutil.copy2(source, place)


def lay_out(folder, files):
    """Puts these files (path -> source) into the folder, and removes all others."""
    for path in folder.rglob("*"):
        if (path.is_symlink() or path.is_file()) and str(path.relative_to(folder)) not in files:
            path.unlink()
    for path, source in files.items():
        place = f"{folder}/{path}"
        if not is_laid(source, place):
            os.makedirs(os.path.dirname(place), exist_ok=True)
            Path(f"{place}.new").unlink(missing_ok=True)
            lay(source, f"{place}.new")
            os.replace(f"{place}.new", place)


def main(folder):
    sources = Sources()
    works = [(CACHE / f"{name}-{sources.key(name, 'studio.output')}", draw_work, name) for name in sources.works()]
    run_missing(works)

    files = {str(path.relative_to(RES)): str(path) for path in RES.rglob("*") if path.is_file()}
    sheets, drawn_by = {}, {}
    for entry, _, name in works:
        index = json.loads((entry / "index.json").read_text())
        files.update({path: f"{entry}/files/{path}" for path in index["files"]})
        for sheet, frames in index["sheets"].items():
            sheets.setdefault(sheet, []).append((f"{entry}/{frames['file']}", frames["hash"]))
        for result in index["files"] + [
            f"#{frame}" for frames in index["sheets"].values() for frame in frames["names"]
        ]:
            if drawn_by.setdefault(result, name) != name:
                print(f"[art] {result} is drawn by both {drawn_by[result]} and {name}", file=sys.stderr)

    packer, packs = sources.key("studio.output"), []
    for sheet, parts in sheets.items():
        entry = CACHE / f"sheet-{digest(packer, sheet, *(content for _, content in parts))}"
        packs.append((entry, pack_sheet, sheet, [file for file, _ in parts]))
        files.update({f"{sheet}.{ending}": f"{entry}/sheet.{ending}" for ending in ("plist", "png")})
    run_missing(packs)

    folder.mkdir(parents=True, exist_ok=True)
    folder = folder.resolve()
    with open(f"{folder}.lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        lay_out(folder, files)
