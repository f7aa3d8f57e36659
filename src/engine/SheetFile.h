// Reads a sprite sheet's ".plist": which frames it has and where they lie in its picture.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"

namespace SheetFile {
struct Entry {
    std::string name;
    Rect pixels; // from the picture's upper-left corner
};

// Nothing if the file is missing or isn't a sheet; a frame without a readable place is left out. Usable on any thread.
std::optional<std::vector<Entry>> read(const std::string& path);
} // namespace SheetFile
