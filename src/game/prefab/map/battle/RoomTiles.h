// The squares of a house's roof or front wall, drawn as one.
#pragma once

#include <vector>

#include "engine/Node.h"
#include "game/prefab/map/info/MapLayout.h"

class Texture;

class RoomTiles : public Node {
public:
    RoomTiles(const MapLayout& layout, const std::vector<MapTile>& tiles);

protected:
    void draw(const DrawState& state) override;

private:
    struct Square {
        std::shared_ptr<Texture> texture;
        Rect pixels;
        Rect box; // a negative width means mirrored
    };

    std::vector<Square> _squares;
    Rect _bounds;
};
