// An overlay in screen space whose nodes stay over their points of the map, as the follow camera sees it.
// Nothing that runs has one: names and bars are elements of their brawlers.
#pragma once

#include "engine/Node.h"

class InfoView : public Node {
public:
    class PositionNode : public Node {
    public:
        // The node's point on the map.
        virtual Vec2 GetRootPos() const = 0;
    };

    static std::shared_ptr<InfoView> Create() { return std::make_shared<InfoView>(); }

    void AddPositionNode(const std::shared_ptr<PositionNode>& node, int z);
    void OnUpdate(float dt);

private:
    std::vector<Weak<PositionNode>> _positionNodes;
};
