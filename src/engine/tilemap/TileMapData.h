// The contents of a TMX file. It must have square-set ("orthogonal") tiles, layers in CSV, and tilesets of one picture
// each, in the file or in a ".tsx" of their own.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Pictures.h"

using TileProperties = std::map<std::string, std::string, std::less<>>;

struct Tile {
    uint32_t id = 0; // over all tilesets, from 1; 0 is an empty cell
    // The picture is mirrored first, then turned by a quarter, clockwise.
    bool flippedX = false;
    bool flippedY = false;
    bool turned = false;
};

struct MapObject {
    std::string name;
    std::string type;
    Rect box; // map points, y up
    float rotation = 0;
    TileProperties properties;
};

struct TileMapData {
    struct Tileset {
        uint32_t firstId = 1;
        std::shared_ptr<Texture> texture; // null when the picture is missing
        int tileWidth = 0;
        int tileHeight = 0;
        int margin = 0;
        int spacing = 0;
        int columns = 0;
        int rows = 0;

        // Nothing for an id that the picture doesn't hold.
        std::optional<Rect> pixelsOf(uint32_t id) const;
    };

    struct Layer {
        std::string name;
        bool visible = true;
        float opacity = 1;
        std::vector<Tile> tiles; // row by row, from the top
    };

    // Nothing, and a line in the log, when the file is missing or broken.
    static std::optional<TileMapData> read(std::string_view file);
    // The pictures that its tiles are cut from, for `Pictures::preloadTexture`.
    static std::vector<std::string> pictures(std::string_view file);

    const Tileset* tilesetOf(uint32_t id) const;
    Size size() const { return {columns * tileSize.width, rows * tileSize.height}; }

    int columns = 0;
    int rows = 0;
    Size tileSize;
    std::vector<Tileset> tilesets; // by rising first id
    std::vector<Layer> layers;
    std::map<std::string, std::vector<MapObject>, std::less<>> objectGroups;
    std::map<uint32_t, TileProperties> tileProperties;
};
