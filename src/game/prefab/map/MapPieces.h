// What a map has put on the scene's roots, where it lies among the brawlers, so that it can take it away again.
#pragma once

#include <vector>

#include "engine/Node.h"

struct MapLayout;

class MapPieces {
public:
    // Its walls and waters.
    void AddBodies(const MapLayout& layout);
    // A dungeon room ignores the entries' mirroring.
    void AddImgLayer(const MapLayout& layout, bool mirrored);
    // To the prefab root, at its own z.
    void Add(std::shared_ptr<Node> piece);
    // To the roof root, over all brawlers.
    void AddRoof(std::shared_ptr<Node> piece);
    void Clean();

private:
    std::vector<Weak<Node>> _pieces;
};
