// The game's files: packaged ones found through an ordered list of search folders, and the writable folder. Safe to
// call from any thread; nothing throws.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

// The program's folder, which holds "res". Ends with '/'.
std::string packageFolder();

// Where the game keeps what it writes; made on demand. Ends with '/', so `writableFolder() + "name"` is a path.
std::string writableFolder();
void setWritableFolder(std::string_view folder);

// A relative folder lies in the package. A folder that is already listed moves to its new place.
void addSearchPath(std::string_view folder, bool front = false);
void setSearchPaths(const std::vector<std::string>& folders);
// Restores the list of a fresh process: "res", "res/ccb", "res/plist", "res/ccb/fonts".
void resetSearchPaths();
// Absolute folders, each ending with '/'. The package folder itself is searched after all of them.
std::vector<std::string> searchPaths();

// The full path of the file `name` in the first search folder that holds it. An absolute name stands for itself.
std::optional<std::string> find(std::string_view name);
bool exists(std::string_view name);
// The whole file, any bytes. Logs nothing: the caller knows whether a missing file is an error.
std::optional<std::string> read(std::string_view name);

// The reason why the game can't start: its resources aren't beside the program, or the writable folder holds a file
// that can't be read, and would be taken for missing and replaced. Empty if the game can start.
std::string obstacle();
// The path itself if it is free, or else the first free one of name2, name3 ...
std::string freeName(const std::string& path);

// In the functions below a relative path lies in the writable folder.

// `Later` doesn't wait for the disk, so a power failure may take the file: for what nobody would miss.
enum class Flush { Now, Later };
// Writes beside the old file, flushes, then renames, so a crash leaves the old content or the new. Makes missing
// folders. Only the owner can read the file. A failure is logged.
bool write(std::string_view path, std::string_view bytes, Flush flush = Flush::Now);
bool folderExists(std::string_view path);
// Creates missing parent folders too.
bool createFolder(std::string_view path);
// Removes a file, or a folder with all it holds. True if nothing is left of it.
bool remove(std::string_view path);
bool rename(std::string_view from, std::string_view to);
// The names of a folder's files and folders, sorted.
std::vector<std::string> list(std::string_view folder);

// Whether a name from outside stays below the folder it is appended to: relative, without "..", "." or empty steps,
// backslashes and control characters.
bool staysInside(std::string_view name);

// "map/1.tmx" gives "map/"; a name without a folder gives "".
std::string folderOf(std::string_view name);

} // namespace Files
