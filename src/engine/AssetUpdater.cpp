#include "engine/AssetUpdater.h"

#include <fmt/format.h>

#include <algorithm>
#include <deque>
#include <set>

#include "engine/AssetManifest.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Scheduler.h"

namespace {

constexpr int ParallelDownloads = 4;
// Seconds before a retry; the caller retries until the update succeeds.
constexpr float RetryPause = 1;
constexpr const char* InstalledManifest = "/project.manifest";

std::optional<AssetManifest> readManifest(const std::string& name) {
    const auto text = Files::read(name);
    return text ? AssetManifest::parse(*text) : std::nullopt;
}

std::string storagePath(std::string folder) {
    while (folder.ends_with('/')) folder.pop_back();
    return folder.starts_with('/') ? folder : Files::writableFolder() + folder;
}

std::string addressOf(const std::string& name, const std::string& manifestUrl) {
    std::string url = Files::folderOf(manifestUrl.substr(0, manifestUrl.find('?')));
    for (const char c : name) url += c == '/' ? "/" : Http::percentEncode({&c, 1});
    return url;
}

// The names of the files that differ from the packaged ones.
std::vector<std::string> changedAssets(const AssetManifest& manifest, const AssetManifest& packaged) {
    std::vector<std::string> names;
    for (const auto& [name, asset] : manifest.assets) {
        const auto known = packaged.assets.find(name);
        if (known == packaged.assets.end() || known->second != asset) names.push_back(name);
    }
    return names;
}

std::optional<std::string> readSound(const std::string& path, const AssetManifest::Asset& asset) {
    auto bytes = Files::read(path);
    return bytes && asset.matches(*bytes) ? std::move(bytes) : std::nullopt;
}

void keepOnly(const std::set<std::string>& names, const std::string& root, const std::string& folder = {}) {
    for (const std::string& entry : Files::list(root + folder)) {
        const std::string name = folder + entry;
        if (Files::folderExists(root + name))
            keepOnly(names, root, name + "/");
        else if (!names.contains(name))
            Files::remove(root + name);
    }
}

void dropOutdated(const std::optional<AssetManifest>& packaged, const std::string& storage) {
    const auto installed = readManifest(storage + InstalledManifest);
    if (packaged && installed && !installed->isNewerThan(*packaged)) Files::remove(storage);
}

std::string describe(const HttpResponse& response) {
    return response.completed ? fmt::format("HTTP status {}", response.status) : response.error;
}

} // namespace

// Lives on while one of its steps runs, even when the listener has destroyed the updater.
class AssetUpdater::Run : public std::enable_shared_from_this<Run> {
public:
    Run(Params params, std::function<void(const Event&)> listener)
        : _params(std::move(params)),
          _listener(std::move(listener)),
          _storage(storagePath(_params.storageFolder)),
          _side(_storage + ".incoming"),
          _packaged(readManifest(_params.localManifest)),
          _current(_packaged) {
        dropOutdated(_packaged, _storage);
        auto installed = readManifest(_storage + InstalledManifest);
        if (_packaged && installed && isWhole(*installed)) _current = std::move(installed);
    }

    std::string version() const { return _current ? _current->version : ""; }
    void end() { _ended = true; }

    void update() {
        if (!std::exchange(_busy, true)) after(0, &Run::fetchManifest);
    }

    void retry() {
        if (!_remote || std::exchange(_busy, true)) return;
        _queue = std::exchange(_failed, {});
        after(RetryPause, &Run::advance);
    }

private:
    bool isWhole(const AssetManifest& installed) const {
        const auto names = changedAssets(installed, *_packaged);
        return std::ranges::all_of(names, [&](const auto& name) { return Files::exists(_storage + "/" + name); });
    }

    void after(float delay, void (Run::*step)()) {
        _timer = Scheduler::once(delay, [this, step] { (shared_from_this().get()->*step)(); });
    }

    void fetch(HttpRequest request, std::function<void(const HttpResponse&)> handler) {
        Http::send(std::move(request), [weak = weak_from_this(), handler](const HttpResponse& response) {
            if (const auto self = weak.lock()) handler(response);
        });
    }

    void tell(Event event) {
        event.percent = _total == 0 ? 0 : 100 * static_cast<float>(_done) / static_cast<float>(_total);
        if (!_ended) _listener(event);
    }

    void conclude(EventCode code, std::string message = {}) {
        _busy = false;
        tell({.code = code, .message = std::move(message)});
    }

    void fetchManifest() {
        _remote.reset();
        if (!_packaged) return conclude(EventCode::NoLocalManifest, _params.localManifest);
        fetch({.url = _params.manifestUrl}, [this](const HttpResponse& response) { onManifest(response); });
    }

    void onManifest(const HttpResponse& response) {
        if (!response.ok()) return conclude(EventCode::ManifestDownloadFailed, describe(response));
        auto remote = AssetManifest::parseSigned(response.body, _params.publicKey);
        if (!remote)
            return conclude(EventCode::ManifestParseFailed, "The manifest is broken or not signed with our key");
        if (!remote->isNewerThan(*_current)) {
            Files::remove(_side);
            return conclude(EventCode::AlreadyUpToDate);
        }

        _remote = std::move(remote);
        _failed.clear();
        const auto names = changedAssets(*_remote, *_packaged);
        _queue.assign(names.begin(), names.end());
        _total = _queue.size();
        _done = 0;
        keepOnly({names.begin(), names.end()}, _side + "/");
        tell({.code = EventCode::NewVersionFound});
        advance();
    }

    void advance() {
        while (!_ended && !_queue.empty() && _downloading < ParallelDownloads) {
            const std::string name = std::move(_queue.front());
            _queue.pop_front();
            obtain(name);
        }
        if (_ended || _downloading > 0) return;
        if (!_failed.empty()) return conclude(EventCode::UpdateFailed, fmt::format("{} files failed", _failed.size()));
        if (!swapIn()) return conclude(EventCode::UpdateFailed, "The update folder cannot be replaced");
        _current = std::exchange(_remote, std::nullopt);
        conclude(EventCode::UpdateFinished);
    }

    void obtain(const std::string& name) {
        const AssetManifest::Asset& asset = _remote->assets.at(name);
        if (readSound(_side + "/" + name, asset)) return count(name);
        if (const auto held = readSound(_storage + "/" + name, asset)) return store(name, *held);
        ++_downloading;
        fetch({.url = addressOf(name, _params.manifestUrl), .maxBytes = asset.size},
              [this, name](const HttpResponse& response) { onFile(name, response); });
    }

    void onFile(const std::string& name, const HttpResponse& response) {
        --_downloading;
        if (!response.ok()) {
            fail(name, describe(response));
        } else if (!_remote->assets.at(name).matches(response.body)) {
            fail(name, "The digest is wrong");
        } else {
            store(name, response.body);
        }
        advance();
    }

    void store(const std::string& name, const std::string& bytes) {
        if (!Files::write(_side + "/" + name, bytes)) return fail(name, "The file cannot be written");
        count(name);
    }

    void count(const std::string& name) {
        ++_done;
        tell({.code = EventCode::Progress, .file = name});
    }

    void fail(const std::string& name, std::string why) {
        _failed.push_back(name);
        tell({.code = EventCode::FileFailed, .file = name, .message = std::move(why)});
    }

    // After a crash between the two renames there is no update folder, and the packaged version is used.
    bool swapIn() const {
        const std::string former = _storage + ".former";
        if (!Files::write(_side + InstalledManifest, _remote->text) || !Files::remove(former)) return false;
        if (Files::folderExists(_storage) && !Files::rename(_storage, former)) return false;
        if (!Files::rename(_side, _storage)) {
            Files::rename(former, _storage);
            return false;
        }
        Files::remove(former);
        return true;
    }

    Params _params;
    std::function<void(const Event&)> _listener;
    std::string _storage;
    std::string _side;
    std::optional<AssetManifest> _packaged;
    std::optional<AssetManifest> _current;
    std::optional<AssetManifest> _remote; // while its files are gathered
    std::deque<std::string> _queue;
    std::deque<std::string> _failed;
    size_t _total = 0;
    size_t _done = 0;
    int _downloading = 0;
    bool _busy = false;
    bool _ended = false;
    Connection _timer;
};

void AssetUpdater::dropUnusable(const std::string& localManifest, const std::string& storageFolder) {
    const std::string storage = storagePath(storageFolder);
    if (!Files::exists(storage + InstalledManifest)) return;
    const auto packaged = readManifest(localManifest);
    dropOutdated(packaged, storage);
    const auto installed = readManifest(storage + InstalledManifest);
    // Without the manifest, the other files can't be checked.
    if (!installed) return void(Files::remove(storage));
    for (const auto& [name, asset] : installed->assets) {
        const std::string path = storage + "/" + name;
        if (!Files::exists(path) || readSound(path, asset)) continue;
        logError("[AssetUpdater] {} is damaged; the packaged one takes its place", name);
        Files::remove(path);
    }
}

AssetUpdater::AssetUpdater(Params params, std::function<void(const Event&)> listener)
    : _run(std::make_shared<Run>(std::move(params), std::move(listener))) {}

AssetUpdater::~AssetUpdater() { _run->end(); }

std::string AssetUpdater::version() const { return _run->version(); }
void AssetUpdater::update() { _run->update(); }
void AssetUpdater::downloadFailedAssets() { _run->retry(); }
