#include "framework/GameState.h"

#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Xxtea.h"

namespace GameState {
namespace {

constexpr std::string_view Mark = "=QP=";

enum class Error { NotJson = -1, WrongDigest = -2, NoFile = -3 };

struct State {
    Setup setup;
    // The file was missing or valid when it was last seen, so a save destroys nothing.
    bool safeToReplace = false;
};
State& state() { return Modules::lasting<State>(); }

std::nullopt_t fail(Error error, std::string_view reason) {
    logError("[GameState] load() error {}: {}", static_cast<int>(error), reason);
    return std::nullopt;
}

std::optional<Json> parseObject(std::string_view text) {
    std::optional<Json> json = Json::parse(text);
    if (!json || !json->isObject()) return fail(Error::NotJson, "invalid contents");
    return json;
}

std::string digestOf(const std::string& envelope) { return Digest::md5(envelope + state().setup.hashKey); }

std::optional<Json> envelopeOf(std::string_view contents) {
    if (!contents.starts_with(Mark)) return parseObject(contents);
    const std::optional<Json> body = parseObject(contents.substr(Mark.size()));
    if (!body) return std::nullopt;
    const std::string envelope = (*body)["s"].asString();
    if ((*body)["h"].asString() != digestOf(envelope)) return fail(Error::WrongDigest, "the digest differs");
    return parseObject(envelope);
}

std::optional<Json> readValues() {
    const std::optional<std::string> contents = Files::read(path());
    if (!contents) return fail(Error::NotJson, "the file can't be read");
    const std::optional<Json> envelope = envelopeOf(*contents);
    if (!envelope) return std::nullopt;
    const std::optional<std::string> plain = Xxtea::decrypt((*envelope)["data"].asString(), state().setup.cipherKey);
    if (!plain) return fail(Error::NotJson, "the values can't be deciphered");
    return parseObject(*plain);
}

bool setUnreadableFileAside() {
    if (state().safeToReplace || !Files::exists(path()) || readValues()) return true;
    return Files::rename(path(), Files::freeName(path() + ".unreadable"));
}

} // namespace

void init(Setup setup) { state() = {.setup = std::move(setup)}; }

std::string path() { return Files::writableFolder() + state().setup.fileName; }

std::optional<Json> load() {
    if (state().setup.fileName.empty()) return std::nullopt;
    if (!Files::exists(path())) {
        logInfo("[GameState] load() code {}: no file yet", static_cast<int>(Error::NoFile));
        return std::nullopt;
    }
    std::optional<Json> values = readValues();
    state().safeToReplace = values.has_value();
    return values;
}

bool save(const Json& values) {
    if (state().setup.fileName.empty()) return false;
    if (!values.isObject() || !setUnreadableFileAside()) {
        logError("[GameState] save() failed");
        return false;
    }
    state().safeToReplace = true;
    const std::string cipher = Xxtea::encrypt(values.dump(), state().setup.cipherKey);
    const std::string envelope = Json::object({{"data", cipher}}).dump();
    return Files::write(path(), std::string(Mark) + Json::object({{"h", digestOf(envelope)}, {"s", envelope}}).dump());
}

} // namespace GameState
