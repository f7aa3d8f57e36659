// The map of remembered values behind GameInfo, for its own source files only.
#pragma once

#include <string_view>

#include "engine/Json.h"

namespace GameData {

// A change made through this reference reaches the file with the next save.
Json& gameData();
void reload();

// Null when absent.
const Json& stored(std::string_view key);
// An absent value becomes `fallback`, in memory.
const Json& storedOr(std::string_view key, Json fallback);
// The whole map is saved at the end of the frame, or when the modules are reset.
void store(std::string_view key, Json value);
void saveNow();

} // namespace GameData
