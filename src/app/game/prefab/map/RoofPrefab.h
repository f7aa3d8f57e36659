// The roofs of a map's houses in the first generation's match. A roof hides its house from outside, and gives way while
// whoever is followed stands in it; all but that house's floor then lies in the dark.
#pragma once

#include <vector>

#include "engine/Node.h"

class StencilClip;
class TileLayer;

namespace classic {

struct HouseRecord;

// The cells of the house's roof, as the map's tile layer "roof" shows them. Whoever stands before the house is seen
// before its front, which is therefore sorted among the players.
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

    // Leaves these floors light; without any it goes.
    void Show(const std::vector<Rect>& floors);

private:
    std::shared_ptr<StencilClip> _clip;
    std::shared_ptr<Node> _darkness;
};

} // namespace classic
