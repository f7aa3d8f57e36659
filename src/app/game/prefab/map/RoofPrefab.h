// The roofs of a map's houses in the first generation's match. A roof hides the inside of its house, and disappears
// while the followed player stands in it; everything but that house's floor is then dark.
#pragma once

#include <vector>

#include "engine/Node.h"

class StencilClip;
class TileLayer;

namespace classic {

struct HouseRecord;

// The cells of the house's roof, as the map's tile layer "roof" shows them. A player in front of the house is drawn
// over its front, which is therefore sorted among the players.
class RoofPrefab : public Node {
public:
    static std::shared_ptr<RoofPrefab> Create(const HouseRecord& house, const TileLayer& tiles) {
        return std::make_shared<RoofPrefab>(house, tiles);
    }
    RoofPrefab(const HouseRecord& house, const TileLayer& tiles);

    void AddFrontTo(Node& ground, int z) { ground.addChild(_front, z); }
    void SetOpen(bool open);

private:
    std::shared_ptr<Node> _front;
};

class RoofMask : public Node {
public:
    static std::shared_ptr<RoofMask> Create(Size mapSize) { return std::make_shared<RoofMask>(mapSize); }
    explicit RoofMask(Size mapSize);

    // Keeps these floors bright; with no floors, the mask disappears.
    void Show(const std::vector<Rect>& floors);

private:
    std::shared_ptr<StencilClip> _clip;
    std::shared_ptr<Node> _darkness;
};

} // namespace classic
