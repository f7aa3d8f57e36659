// The small map of the first generation's match.
#pragma once

#include "app/layer/BaseLayer.h"

namespace classic {

class MiniMapLayer : public BaseLayer {
public:
    MiniMapLayer();
    ~MiniMapLayer() override;

    // Shows the signs of revived players again.
    void Respawn();
};

} // namespace classic
