// The area that is being bombed, on the first generation's minimap.
#pragma once

#include "app/layer/BaseLayer.h"

class Sprite;
struct ADD_BOOM_AREA;

namespace classic {

class MiniBoomLayer : public BaseLayer {
public:
    // Minimap points for each map point.
    explicit MiniBoomLayer(float ratio);

protected:
    void onEnterTransitionFinish() override;

private:
    void receiveBoomArea(const ADD_BOOM_AREA& area);

    float _ratio;
    std::shared_ptr<Sprite> _disc; // a new area moves it
};

} // namespace classic
