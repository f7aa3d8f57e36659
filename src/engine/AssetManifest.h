// The list of data files that make up one version of the resources; engine/AssetUpdater.h describes its text.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

struct AssetManifest {
    struct Asset {
        std::string sha256;
        size_t size = 0;

        bool operator==(const Asset&) const = default;
        bool matches(std::string_view bytes) const;
    };

    // Nothing if anything is wrong, such as a name that leads out of the folder, or a file that isn't a data file.
    static std::optional<AssetManifest> parse(std::string_view text);
    // The same for a manifest in its envelope, which must carry the signature of this key.
    static std::optional<AssetManifest> parseSigned(std::string_view envelope, std::string_view publicKey);

    // Versions are numbers joined by dots; a missing number counts as 0.
    bool isNewerThan(const AssetManifest& other) const;

    std::string text;
    std::string version;
    std::map<std::string, Asset> assets;
};
