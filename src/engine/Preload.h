// Large pictures that a loading screen reads ahead, so that the next scene needn't wait for them.
#pragma once

#include <string_view>

#include "engine/Signal.h"

namespace Pictures {
// Decodes the file's texture on another thread, unless the connection has ended.
Connection preloadTexture(std::string_view file);
// Sends the pictures that other threads have decoded to the device. `Director` calls it before it draws.
void uploadLoaded();
} // namespace Pictures
