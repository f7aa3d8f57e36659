#include "engine/Pictures.h"

#include <map>
#include <set>

#include "engine/Background.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Preload.h"
#include "engine/Scheduler.h"
#include "engine/SheetFile.h"
#include "engine/StandIn.h"
#include "engine/Texture.h"

namespace {
constexpr std::string_view SheetEnding = ".plist";

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

// A sheet as it comes from the disk.
struct SheetContent {
    std::string picturePath;
    Image picture;
    std::vector<SheetFile::Entry> entries;
};

struct LoadedFrame {
    Frame frame;
    std::string sheet;
};

// A released texture is freed with the last node that shows it. Until then it can still be found and shared.
struct LoadedTexture {
    std::shared_ptr<Texture> kept;
    std::weak_ptr<Texture> shown;
};

struct Pending : Connection::Link {
    std::string path;
    bool isSheet = true;
    Background<SheetContent> content;
    std::function<void(bool)> done;
};

// Sheets and files are known by their full path, so that two names for one file are one entry.
struct State {
    std::set<std::string> sheets;
    ByName<LoadedFrame> frames;
    ByName<LoadedTexture> textures;
    ByName<Frame> standIns;
    std::set<std::string, std::less<>> reported;
    std::optional<ByName<std::string>> packagedSheetOfFrame;
    std::vector<std::shared_ptr<Pending>> pending;
    std::vector<std::weak_ptr<Texture>> toUpload;
    Connection polling;
};

State& state() { return Modules::lasting<State>(); }

void reportOnce(std::string_view name, std::string_view trouble) {
    if (state().reported.emplace(name).second) logError("[Pictures] {} {}", name, trouble);
}

std::string sheetPath(std::string_view sheet) {
    std::string name(sheet);
    if (!name.ends_with(SheetEnding)) name += SheetEnding;
    return Files::find(name).value_or(name);
}

// Often on another thread, so it does all that a texture would otherwise do on the main one.
std::optional<Image> readImage(const std::string& path) {
    auto image = Image::decode(Files::read(path).value_or(""));
    if (image) image->multiplyAlpha();
    return image;
}

std::optional<SheetContent> readSheet(const std::string& path) {
    auto entries = SheetFile::read(path);
    const std::string picturePath = path.substr(0, path.size() - SheetEnding.size()) + ".png";
    auto picture = entries ? readImage(picturePath) : std::nullopt;
    if (!picture) return std::nullopt;
    return SheetContent{picturePath, std::move(*picture), std::move(*entries)};
}

// The texture goes to the device with the next drawing, so that a loading screen does the whole work.
std::shared_ptr<Texture> newTexture(Image picture, const std::string& path) {
    auto texture = std::make_shared<Texture>(std::move(picture), path);
    state().toUpload.push_back(texture);
    return texture;
}

bool addSheet(const std::string& path, std::optional<SheetContent> content) {
    if (state().sheets.contains(path)) return true;
    if (!content) {
        reportOnce(path, "is missing or broken");
        return false;
    }
    const auto texture = newTexture(std::move(content->picture), content->picturePath);
    const Rect all{{}, texture->size()};
    for (auto& [name, pixels] : content->entries) {
        if (pixels.empty() || !all.contains(pixels.origin()) || !all.contains({pixels.right(), pixels.top()})) {
            logError("[Pictures] {} lies outside the picture of {}", name, path);
            continue;
        }
        state().frames[name] = {std::make_shared<SpriteFrame>(SpriteFrame{texture, pixels, name}), path};
    }
    state().sheets.insert(path);
    return true;
}

std::optional<SheetContent> readPlain(const std::string& path) {
    auto picture = readImage(path);
    return picture ? std::optional(SheetContent{path, std::move(*picture), {}}) : std::nullopt;
}

std::shared_ptr<Texture> loadedTexture(const std::string& path) {
    const auto found = state().textures.find(path);
    return found == state().textures.end() ? nullptr : found->second.shown.lock();
}

std::shared_ptr<Texture> keepTexture(const std::string& path, Image picture) {
    auto texture = newTexture(std::move(picture), path);
    state().textures[path] = {texture, texture};
    return texture;
}

bool addTexture(const std::string& path, std::optional<SheetContent> content) {
    if (!content) reportOnce(path, "is missing or broken");
    if (content && !loadedTexture(path)) keepTexture(path, std::move(content->picture));
    return content.has_value();
}

bool isThere(const Pending& file) {
    return file.isSheet ? state().sheets.contains(file.path) : loadedTexture(file.path) != nullptr;
}

void finishPending() {
    for (const auto& file : std::vector(state().pending)) {
        const bool reading = file->content.isStarted();
        if (reading && !file->content.isReady()) continue;
        std::erase(state().pending, file);
        if (!file->connected) continue;
        const auto add = file->isSheet ? addSheet : addTexture;
        const auto read = file->isSheet ? readSheet : readPlain;
        const bool loaded = isThere(*file) || add(file->path, reading ? file->content.take() : read(file->path));
        file->connected = false;
        if (file->done) file->done(loaded);
    }
    if (state().pending.empty()) state().polling.disconnect();
}

Connection loadAsync(std::string path, bool isSheet, std::function<void(bool)> done) {
    const auto pending = std::make_shared<Pending>();
    pending->path = std::move(path);
    pending->isSheet = isSheet;
    pending->done = std::move(done);
    if (!isThere(*pending)) pending->content.start(isSheet ? readSheet : readPlain, pending->path);
    state().pending.push_back(pending);
    if (!state().polling.connected()) state().polling = Scheduler::every(0, finishPending);
    return Connection(pending);
}

ByName<std::string> indexPackagedSheets() {
    ByName<std::string> sheetOfFrame;
    for (const std::string& folder : Files::searchPaths()) {
        for (const std::string& file : Files::list(folder)) {
            if (!file.ends_with(SheetEnding)) continue;
            const auto entries = SheetFile::read(folder + file);
            if (!entries) continue;
            for (const auto& entry : *entries) sheetOfFrame.emplace(entry.name, folder + file);
        }
    }
    return sheetOfFrame;
}

Frame loadedFrame(std::string_view name) {
    const auto found = state().frames.find(name);
    return found == state().frames.end() ? nullptr : found->second.frame;
}

Frame findFrame(std::string_view name) {
    if (Frame frame = loadedFrame(name)) return frame;
    auto& index = state().packagedSheetOfFrame;
    if (!index) index = indexPackagedSheets();
    const auto found = index->find(name);
    if (found == index->end()) return nullptr;
    // The sheet may count as loaded, but have lost this frame when another sheet with the same name in it was removed.
    state().sheets.erase(found->second);
    if (Pictures::loadSheet(found->second)) logInfo("[Pictures] read {} late, for {}", found->second, name);
    Frame frame = loadedFrame(name);
    if (!frame) index->erase(found);
    return frame;
}

std::shared_ptr<Texture> findTexture(std::string_view file) {
    const auto path = Files::find(file);
    if (!path) return nullptr;
    if (auto texture = loadedTexture(*path)) return texture;
    auto image = readImage(*path);
    return image ? keepTexture(*path, std::move(*image)) : nullptr;
}
} // namespace

Frame Pictures::get(std::string_view name) {
    if (Frame frame = find(name)) return frame;
    reportOnce(name, "is missing or broken");
    Frame& standIn = state().standIns[std::string(name)];
    if (!standIn) standIn = makeStandIn(name.substr(name.starts_with('#') ? 1 : 0));
    return standIn;
}

Frame Pictures::find(std::string_view name) {
    if (name.starts_with('#')) return findFrame(name.substr(1));
    auto texture = findTexture(name);
    return texture ? whole(std::move(texture), std::string(name)) : nullptr;
}

Frame Pictures::whole(std::shared_ptr<Texture> texture, std::string name) {
    const Rect all{{}, texture->size()};
    return std::make_shared<SpriteFrame>(SpriteFrame{std::move(texture), all, std::move(name)});
}

std::shared_ptr<Texture> Pictures::texture(std::string_view file) {
    auto texture = findTexture(file);
    if (!texture) reportOnce(file, "is missing or broken");
    return texture;
}

bool Pictures::loadSheet(std::string_view sheet) {
    const std::string path = sheetPath(sheet);
    return state().sheets.contains(path) || addSheet(path, readSheet(path));
}

Connection Pictures::loadSheetAsync(std::string_view sheet, std::function<void(bool)> done) {
    return loadAsync(sheetPath(sheet), true, std::move(done));
}

Connection Pictures::preloadTexture(std::string_view file) {
    return loadAsync(Files::find(file).value_or(std::string(file)), false, {});
}

void Pictures::uploadLoaded() {
    for (const auto& texture : std::exchange(state().toUpload, {})) {
        if (const auto alive = texture.lock()) alive->handle();
    }
}

bool Pictures::isSheetLoaded(std::string_view sheet) { return state().sheets.contains(sheetPath(sheet)); }

void Pictures::removeSheet(std::string_view sheet) {
    const std::string path = sheetPath(sheet);
    state().sheets.erase(path);
    std::erase_if(state().frames, [&](const auto& entry) { return entry.second.sheet == path; });
}

long Pictures::textureHolders(std::string_view file) {
    const auto found = state().textures.find(Files::find(file).value_or(""));
    return found == state().textures.end() ? 0 : found->second.shown.use_count();
}

bool Pictures::releaseTexture(std::string_view file) {
    const auto found = state().textures.find(Files::find(file).value_or(""));
    if (found == state().textures.end()) return true;
    found->second.kept.reset();
    if (!found->second.shown.expired()) return false;
    state().textures.erase(found);
    return true;
}

void Pictures::removeUnused() {
    std::set<std::string> unused = state().sheets;
    for (const auto& [name, loaded] : state().frames) {
        if (loaded.frame.use_count() > 1) unused.erase(loaded.sheet);
    }
    for (const std::string& sheet : unused) removeSheet(sheet);
    std::erase_if(state().standIns, [](const auto& entry) { return entry.second.use_count() == 1; });
    std::erase_if(state().textures, [](const auto& entry) {
        const auto& [kept, shown] = entry.second;
        return shown.use_count() == (kept ? 1 : 0);
    });
}
