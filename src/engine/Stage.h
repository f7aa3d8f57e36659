// The engine's own bookkeeping of nodes: which ones need a tick every frame, and which have been removed and must
// live to the frame's end. Only Node and Director use it.
#pragma once

#include <memory>
#include <vector>

class Node;

class Stage {
public:
    static Stage& instance();
    ~Stage();

    void enter(Node& scene);
    void leave(const std::shared_ptr<Node>& scene);

    void addTicking(Node& node);
    void removeTicking(Node& node);
    // Runs all actions and animations, then all frame handlers, each in the order in which the nodes came.
    void tick(float dt);

    void park(std::shared_ptr<Node> node);
    void freeParked();

private:
    void closeGaps();

    std::vector<Node*> _ticking; // null where a node has left since the last tick
    std::vector<std::shared_ptr<Node>> _parked;
};
