// The state file: one map of settings, encrypted and signed, in the writable folder. GameInfo owns its keys.
#pragma once

#include <optional>
#include <string>

#include "engine/Json.h"

namespace GameState {

struct Setup {
    std::string fileName;
    std::string cipherKey;
    std::string hashKey;
};

// The setup outlives a reset of the modules. Until this is called nothing is read or written.
void init(Setup setup);
std::string path();

// Nothing when the file is missing, damaged or made with other keys; the log says which.
std::optional<Json> load();
// Replaces the whole file. An old file that can't be read is first renamed to "<name>.unreadable".
bool save(const Json& values);

} // namespace GameState
