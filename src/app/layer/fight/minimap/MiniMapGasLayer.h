// The gas and the safe zones on the first generation's minimap.
#pragma once

#include <map>

#include "app/layer/BaseLayer.h"

class GasPicture;
struct ADD_MINI_SAFE_AREA;

namespace classic {

class MiniMapGasLayer : public BaseLayer {
public:
    // Minimap points for each map point.
    explicit MiniMapGasLayer(float ratio);

protected:
    void onEnterTransitionFinish() override;
    void update(float dt) override;

private:
    void receiveSafeArea(const ADD_MINI_SAFE_AREA& area);
    // Removes the areas up to this index.
    void removeSafeAreas(int tag);

    float _ratio;
    std::shared_ptr<GasPicture> _gas;
    std::map<int, std::shared_ptr<Node>> _safeAreas; // by index
};

} // namespace classic
