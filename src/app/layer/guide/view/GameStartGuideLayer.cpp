#include "app/layer/guide/view/GameStartGuideLayer.h"

GameStartGuideLayer::GameStartGuideLayer(std::shared_ptr<GuideLayerVM> vm) : PointGuideLayer(std::move(vm)) {
    hideTouchMask();
}

void GameStartGuideLayer::onStep(int /*step*/, Vec2 lit) {
    addHole(lit, 170);
    pointAt(lit + Vec2{70, -70});
}
