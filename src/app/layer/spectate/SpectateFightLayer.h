// What is shown while another player of the first generation's match is watched: what he wears, how many are left,
// and the way to the next one.
#pragma once

#include "app/layer/BaseLayer.h"

struct GC_KILL_PLAYER;

namespace classic {

class Player;

class SpectateFightLayer : public BaseLayer {
public:
    static std::shared_ptr<SpectateFightLayer> Create() { return std::make_shared<SpectateFightLayer>(); }

    SpectateFightLayer();
    ~SpectateFightLayer() override;

    // Null while nobody is watched.
    void OnUpdate(float dt, const Player* player);
    void _OnReceivePlayerDead(const GC_KILL_PLAYER& death);
};

} // namespace classic
