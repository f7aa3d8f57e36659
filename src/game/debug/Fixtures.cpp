#include "game/debug/Fixtures.h"

#include "app/layer/Toast.h"
#include "engine/Log.h"
#include "game/debug/KestDebug.h"

std::optional<Json> Fixtures::read(std::string_view path) {
    std::optional<Json> json = KestDebug::ReadData(path);
    if (json && (json->isObject() || json->isArray())) return json;
    logError("[Fixtures] {} is missing or broken", path);
    Toast::show({"FixtureBroken", {path}});
    return std::nullopt;
}
