// Darkens the whole map except the floors that the followed brawler can see. It is updated by ROOF_MASK_REFRESH, and
// tells the houses when to fade their roofs.
#pragma once

#include <map>

#include "engine/Node.h"

class RoomPrefab;
class StencilClip;

// The payload of ROOF_MASK_REFRESH: the houses by index, and the open floors by box key.
struct RoofMask {
    const std::map<int, Weak<RoomPrefab>>& roomMap;
    const std::map<int, Rect>& boxMap;
};

class RoofMaskPrefab : public Node {
public:
    // Add it where the map's origin is.
    static std::shared_ptr<RoofMaskPrefab> Create(Size mapSize);
    explicit RoofMaskPrefab(Size mapSize);

private:
    void _Refresh(const RoofMask& mask);
    void _AddBox(int key, const Rect& box);
    void _RemoveBox(int key);

    std::shared_ptr<StencilClip> _clip;
    std::shared_ptr<Node> _layer;
    std::map<int, std::shared_ptr<Node>> _holes; // by box key
};
