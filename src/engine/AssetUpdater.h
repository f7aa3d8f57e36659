// Brings the data files of the update folder to the state of a signed manifest on the web. The loading scene runs it.
//
// A manifest is {"version": "1.0.3", "assets": {"res/data/prod/buff.json": {"sha256": "...", "size": 812}}}. The remote
// one has the form {"manifest": "<that text>", "signature": "<Ed25519 of that text, hexadecimal>"}, and the files lie
// beside it under their names. Only a higher version is taken. Everything is gathered and checked in a side folder,
// which then takes the update folder's place; an update that breaks off changes nothing, and the next one goes on with
// what it had gathered.
// tools/sign-update makes the key and the remote manifest.
#pragma once

#include <functional>
#include <memory>
#include <string>

class AssetUpdater {
public:
    enum class EventCode {
        AlreadyUpToDate,
        NewVersionFound,
        Progress,
        UpdateFinished,
        NoLocalManifest,
        ManifestDownloadFailed,
        ManifestParseFailed, // also a bad signature or a refused file name
        FileFailed,
        UpdateFailed, // after the last file, if any of them has failed
    };

    struct Event {
        EventCode code{};
        float percent = 0; // the share of files done
        std::string file;
        std::string message;
    };

    struct Params {
        std::string localManifest; // the packaged one, found through the search paths
        std::string storageFolder; // in the writable folder
        std::string manifestUrl;
        std::string publicKey; // hexadecimal
    };

    // Call this at the start. It removes a download that is no newer than the installed application, whose files it
    // would hide, and single damaged files. The packaged files are then used until the next update check.
    static void dropUnusable(const std::string& localManifest, const std::string& storageFolder);

    // The listener runs in later frames, never inside a call of this class, and may destroy the updater. Destroying
    // it ends the update.
    AssetUpdater(Params params, std::function<void(const Event&)> listener);
    AssetUpdater(const AssetUpdater&) = delete;
    AssetUpdater& operator=(const AssetUpdater&) = delete;
    ~AssetUpdater();

    // The version of the data in use: the packaged one while downloaded files are missing, "" without a local manifest.
    std::string version() const;

    void update();
    // Call this after an `UpdateFailed` event.
    void downloadFailedAssets();

private:
    class Run;

    std::shared_ptr<Run> _run;
};
