#include "engine/AssetManifest.h"

#include <algorithm>
#include <charconv>
#include <vector>

#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Json.h"

namespace {

constexpr int64_t LargestAsset = 256 << 20;
constexpr size_t DigestDigits = 64;

bool isDataFile(std::string_view name) {
    constexpr std::string_view Endings[] = {".json", ".png", ".jpg", ".plist", ".atlas", ".fnt", ".ttf",
                                            ".TTF",  ".ogg", ".tmx", ".tsx",   ".txt",   ".csv"};
    return std::any_of(std::begin(Endings), std::end(Endings),
                       [&](std::string_view ending) { return name.ends_with(ending); });
}

// The numbers of the version, without trailing zeros.
std::optional<std::vector<unsigned>> parseVersion(std::string_view text) {
    std::vector<unsigned> parts;
    for (const char *at = text.data(), *end = at + text.size();; ++at) {
        const auto [next, error] = std::from_chars(at, end, parts.emplace_back());
        if (error != std::errc() || (next != end && *next != '.')) return std::nullopt;
        if (next == end) break;
        at = next;
    }
    while (!parts.empty() && parts.back() == 0) parts.pop_back();
    return parts;
}

} // namespace

bool AssetManifest::Asset::matches(std::string_view bytes) const {
    return bytes.size() == size && Digest::sha256(bytes) == sha256;
}

std::optional<AssetManifest> AssetManifest::parse(std::string_view text) {
    const Json json = Json::parse(text).value_or(Json());
    AssetManifest manifest{std::string(text), json["version"].asString()};
    if (!parseVersion(manifest.version) || !json["assets"].isObject()) return std::nullopt;
    for (const auto& [name, asset] : json["assets"].members()) {
        const std::string digest = asset["sha256"].asString();
        const auto raw = digest.size() == DigestDigits ? Digest::fromHex(digest) : std::nullopt;
        const int64_t size = asset["size"].asLong(-1);
        if (!Files::staysInside(name) || !isDataFile(name) || !raw || size < 0 || size > LargestAsset)
            return std::nullopt;
        manifest.assets[name] = {Digest::toHex(*raw), static_cast<size_t>(size)};
    }
    return manifest;
}

std::optional<AssetManifest> AssetManifest::parseSigned(std::string_view envelope, std::string_view publicKey) {
    const Json json = Json::parse(envelope).value_or(Json());
    const std::string text = json["manifest"].asString();
    if (!Digest::verifySignature(text, json["signature"].asString(), publicKey)) return std::nullopt;
    return parse(text);
}

bool AssetManifest::isNewerThan(const AssetManifest& other) const {
    return parseVersion(version) > parseVersion(other.version);
}
