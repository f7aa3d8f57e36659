#include "engine/Stage.h"

#include "engine/Modules.h"
#include "engine/Node.h"

Stage& Stage::instance() { return Modules::lasting<Stage>(); }

Stage::~Stage() {
    for (Node* node : _ticking) {
        if (node) node->_tickSlot = -1;
    }
    freeParked();
}

void Stage::enter(Node& scene) {
    scene.enter();
    scene.finishEntering();
}

void Stage::leave(const std::shared_ptr<Node>& scene) {
    park(scene);
    scene->exit();
    scene->cleanUp();
}

void Stage::addTicking(Node& node) {
    if (node._tickSlot >= 0) return;
    node._tickSlot = static_cast<int>(_ticking.size());
    _ticking.push_back(&node);
}

void Stage::removeTicking(Node& node) {
    if (node._tickSlot >= 0) _ticking[std::exchange(node._tickSlot, -1)] = nullptr;
}

void Stage::tick(float dt) {
    // Nodes that join meanwhile begin in the next frame.
    const size_t count = _ticking.size();
    for (size_t i = 0; i < count; ++i) {
        if (_ticking[i]) _ticking[i]->advanceActions(dt);
    }
    for (size_t i = 0; i < count; ++i) {
        if (_ticking[i]) _ticking[i]->callFrameHandler(dt);
    }
    closeGaps();
}

void Stage::closeGaps() {
    int kept = 0;
    for (Node* node : _ticking) {
        if (!node) continue;
        node->_tickSlot = node->needsTicks() ? kept : -1;
        if (node->_tickSlot >= 0) _ticking[kept++] = node;
    }
    _ticking.resize(kept);
}

void Stage::park(std::shared_ptr<Node> node) {
    ++node->_parked;
    _parked.push_back(std::move(node));
}

void Stage::freeParked() {
    // A node that dies may remove others.
    while (!_parked.empty()) {
        const std::shared_ptr<Node> node = std::move(_parked.back());
        _parked.pop_back();
        --node->_parked;
    }
}
