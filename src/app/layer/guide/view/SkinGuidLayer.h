// Leads through the page of looks and emotes: its entry, the tabs one after the other, and the back button. The lit
// controls take the taps, and their screens move the guide on.
#pragma once

#include "app/layer/guide/view/PointGuideLayer.h"

class SkinGuidLayer : public PointGuideLayer {
public:
    explicit SkinGuidLayer(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onStep(int step, Vec2 lit) override;
};
