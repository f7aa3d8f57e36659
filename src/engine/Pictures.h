// The cache of textures and sprite sheets. A name that begins with "#" is a frame of a sheet, any other a file.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/Signal.h"

class Texture;

// A part of a texture. A frame keeps its texture alive.
struct SpriteFrame {
    std::shared_ptr<Texture> texture;
    Rect pixels; // from the texture's upper-left corner
    std::string name;
    bool standIn = false;

    Size size() const { return pixels.size(); }
};

using Frame = std::shared_ptr<const SpriteFrame>;

namespace Pictures {
// Never null: a missing or broken picture is logged once and replaced by a stand-in. A frame whose sheet isn't loaded
// is looked for in the packaged sheets, which causes a pause.
Frame get(std::string_view name);
// The same, but returns null for a missing picture and logs nothing.
Frame find(std::string_view name);
// A frame that shows the whole texture.
Frame whole(std::shared_ptr<Texture> texture, std::string name = {});
// Null, and logged once, if the file is missing or broken.
std::shared_ptr<Texture> texture(std::string_view file);

// A sheet is named by its path, with or without ".plist"; its picture is the ".png" beside it.
bool loadSheet(std::string_view sheet);
// Decodes on another thread. `done` runs in a later frame, also on failure, unless the connection has ended.
Connection loadSheetAsync(std::string_view sheet, std::function<void(bool loaded)> done);
bool isSheetLoaded(std::string_view sheet);
// Sprites that show its frames go on showing them.
void removeSheet(std::string_view sheet);
// How many owners the file's texture has, the cache included; 0 if it isn't loaded.
long textureHolders(std::string_view file);
// Frees the file's texture if nothing shows it; true if it isn't cached any more.
bool releaseTexture(std::string_view file);
// Frees every sheet and texture that nothing shows.
void removeUnused();
} // namespace Pictures
