#include "app/layer/BaseLayer.h"

#include "engine/Director.h"

BaseLayer::BaseLayer(Node* scene) : _scene(scene) { setSize(Director::size()); }

void BaseLayer::onEnterTransitionFinish() {
    scheduleUpdate([this](float dt) { update(dt); });
}

void BaseLayer::onExit() {
    unscheduleUpdate();
    _events.clear();
}
