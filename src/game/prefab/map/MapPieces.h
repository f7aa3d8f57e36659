// The nodes that a map has put on the scene's roots, among the brawlers. The list lets the map remove them again.
#pragma once

#include <vector>

#include "engine/Node.h"

struct MapLayout;

class MapPieces {
public:
    // Its walls and waters.
    void AddBodies(const MapLayout& layout);
    // A dungeon room passes false for `mirrored`: it ignores the mirroring of its pictures.
    void AddImgLayer(const MapLayout& layout, bool mirrored);
    // To the prefab root, at its own z.
    void Add(std::shared_ptr<Node> piece);
    // To the roof root, over all brawlers.
    void AddRoof(std::shared_ptr<Node> piece);
    void Clean();

private:
    std::vector<Weak<Node>> _pieces;
};
