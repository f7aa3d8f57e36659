// Points at the button that starts a match, until its owner closes it.
#pragma once

#include "app/layer/guide/view/PointGuideLayer.h"

class GameStartGuideLayer : public PointGuideLayer {
public:
    explicit GameStartGuideLayer(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onStep(int step, Vec2 lit) override;
    void onEnd() override {}
};
