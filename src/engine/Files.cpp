#include "engine/Files.h"

#include <SDL.h>
#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <mutex>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace {

bool isAbsolute(std::string_view path) { return path.starts_with('/'); }

std::string withSlash(std::string folder) {
    if (!folder.ends_with('/')) folder += '/';
    return folder;
}

std::string searchFolder(std::string_view folder) {
    return withSlash((isAbsolute(folder) ? "" : Files::packageFolder()) + std::string(folder));
}

std::vector<std::string> defaultSearchPaths() {
    return {searchFolder("res"), searchFolder("res/ccb"), searchFolder("res/plist"), searchFolder("res/ccb/fonts")};
}

std::string defaultWritableFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && isAbsolute(data)) return withSlash(data) + "corvan/";
    const char* home = std::getenv("HOME");
    if (const passwd* user = home && isAbsolute(home) ? nullptr : ::getpwuid(::getuid())) home = user->pw_dir;
    if (home && isAbsolute(home)) return withSlash(home) + ".local/share/corvan/";
    return Files::packageFolder() + "writable/";
}

// Belongs to the process and not to a module registry: loader threads read it while the game starts over.
struct Folders {
    std::mutex mutex;
    std::string writable = defaultWritableFolder();
    std::vector<std::string> search = defaultSearchPaths();
};

Folders& folders() {
    static Folders& instance = *new Folders;
    return instance;
}

std::string writablePath(std::string_view path) {
    return (isAbsolute(path) ? "" : Files::writableFolder()) + std::string(path);
}

bool isFile(const std::string& path) {
    struct stat status {};
    return ::stat(path.c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(written);
    }
    return true;
}

std::optional<std::string> readAll(int file) {
    struct stat status {};
    if (::fstat(file, &status) != 0) return std::nullopt;
    std::string bytes(status.st_size, '\0');
    size_t filled = 0;
    while (filled < bytes.size()) {
        const ssize_t count = ::read(file, bytes.data() + filled, bytes.size() - filled);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return std::nullopt;
        if (count == 0) break;
        filled += count;
    }
    bytes.resize(filled);
    return bytes;
}

} // namespace

std::string Files::packageFolder() {
    static const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
    return folder ? folder.get() : "./";
}

std::string Files::writableFolder() {
    const std::lock_guard lock(folders().mutex);
    std::error_code error;
    if (fs::create_directories(folders().writable, error))
        fs::permissions(folders().writable, fs::perms::owner_all, error);
    return folders().writable;
}

void Files::setWritableFolder(std::string_view folder) {
    std::error_code error;
    const std::lock_guard lock(folders().mutex);
    folders().writable = withSlash(fs::absolute(folder, error).string());
}

void Files::addSearchPath(std::string_view folder, bool front) {
    const std::string path = searchFolder(folder);
    const std::lock_guard lock(folders().mutex);
    auto& search = folders().search;
    std::erase(search, path);
    search.insert(front ? search.begin() : search.end(), path);
}

void Files::setSearchPaths(const std::vector<std::string>& paths) {
    const std::lock_guard lock(folders().mutex);
    folders().search.clear();
    for (const std::string& path : paths) folders().search.push_back(searchFolder(path));
}

void Files::resetSearchPaths() { setSearchPaths(defaultSearchPaths()); }

std::vector<std::string> Files::searchPaths() {
    const std::lock_guard lock(folders().mutex);
    return folders().search;
}

std::optional<std::string> Files::find(std::string_view name) {
    if (name.empty() || name.find('\0') != std::string_view::npos) return std::nullopt;
    std::vector<std::string> candidates{""};
    if (!isAbsolute(name)) {
        candidates = searchPaths();
        candidates.push_back(packageFolder());
    }
    for (std::string& path : candidates) {
        if (isFile(path += name)) return std::move(path);
    }
    return std::nullopt;
}

bool Files::exists(std::string_view name) { return find(name).has_value(); }

std::optional<std::string> Files::read(std::string_view name) {
    const auto path = find(name);
    const int file = path ? ::open(path->c_str(), O_RDONLY | O_CLOEXEC) : -1;
    if (file < 0) return std::nullopt;
    auto bytes = readAll(file);
    ::close(file);
    return bytes;
}

std::string Files::obstacle() {
    if (const std::string resources = packageFolder() + "res"; !folderExists(resources))
        return fmt::format("{} is missing. The program needs this folder beside it.", resources);
    const std::string folder = writableFolder();
    const auto isClosed = [](const std::string& path, int rights) {
        return ::access(path.c_str(), rights) != 0 && errno != ENOENT;
    };
    const auto tell = [&folder](const std::string& path) {
        return fmt::format(
            "{} can't be read: {}. Does it belong to another user, since a start with sudo? Then this "
            "command gives it back:\nsudo chown -R \"$USER\" \"{}\"",
            path, std::generic_category().message(errno), folder.substr(0, folder.size() - 1));
    };
    if (isClosed(folder, R_OK | X_OK)) return tell(folder);
    std::error_code error;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        const std::string path = entry->path();
        if (isClosed(path, isFile(path) ? R_OK : R_OK | X_OK)) return tell(path);
    }
    return {};
}

std::string Files::freeName(const std::string& path) {
    std::string name = path;
    struct stat status {};
    for (int copy = 2; ::lstat(name.c_str(), &status) == 0; ++copy) name = path + std::to_string(copy);
    return name;
}

bool Files::write(std::string_view path, std::string_view bytes, Flush flush) {
    const std::string target = writablePath(path);
    createFolder(folderOf(target));
    std::string beside = target + ".XXXXXX";
    const int file = ::mkostemp(beside.data(), O_CLOEXEC);
    if (file >= 0) {
        const bool flushed = writeAll(file, bytes) && (flush == Flush::Later || ::fsync(file) == 0);
        if (::close(file) == 0 && flushed && ::rename(beside.c_str(), target.c_str()) == 0) return true;
    }
    logError("[Files] cannot write {}: {}", target, std::generic_category().message(errno));
    if (file >= 0) ::unlink(beside.c_str());
    return false;
}

bool Files::folderExists(std::string_view path) {
    std::error_code error;
    return fs::is_directory(writablePath(path), error);
}

bool Files::createFolder(std::string_view path) {
    std::error_code error;
    fs::create_directories(writablePath(path), error);
    return folderExists(path);
}

bool Files::remove(std::string_view path) {
    if (path.empty()) return false; // an empty path would name the writable folder itself
    std::error_code error;
    fs::remove_all(writablePath(path), error);
    return !error;
}

bool Files::rename(std::string_view from, std::string_view to) {
    std::error_code error;
    fs::rename(writablePath(from), writablePath(to), error);
    return !error;
}

std::vector<std::string> Files::list(std::string_view folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator entry(writablePath(folder), error), end; !error && entry != end;
         entry.increment(error)) {
        names.push_back(entry->path().filename().string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::staysInside(std::string_view name) {
    if (std::any_of(name.begin(), name.end(), [](unsigned char c) { return c < ' ' || c == '\\'; })) return false;
    while (true) {
        const size_t slash = name.find('/');
        const std::string_view step = name.substr(0, slash);
        if (step.empty() || step == "." || step == "..") return false;
        if (slash == std::string_view::npos) return true;
        name.remove_prefix(slash + 1);
    }
}

std::string Files::folderOf(std::string_view name) { return std::string(name.substr(0, name.rfind('/') + 1)); }
