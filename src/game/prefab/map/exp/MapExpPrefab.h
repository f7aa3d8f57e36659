// One experience ball, bobbing over its shadow until it is collected.
#pragma once

#include "engine/Node.h"

class MapExpPrefab : public Node {
public:
    static std::shared_ptr<MapExpPrefab> Create();

    MapExpPrefab();

    // Leaves the map for the info view, flies to the experience bar and vanishes there.
    void PickUp();

private:
    std::shared_ptr<Node> _shadow;
    std::shared_ptr<Node> _icon;
};
