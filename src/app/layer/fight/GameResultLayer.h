// The last page of the first generation's match: place, kills and what was won. Its button leads back to the lobby.
#pragma once

#include "app/layer/BaseLayer.h"

struct GC_GAME_OVER;

namespace classic {

class GameResultLayer : public BaseLayer {
public:
    static std::shared_ptr<GameResultLayer> Create() { return std::make_shared<GameResultLayer>(); }

    GameResultLayer();
    ~GameResultLayer() override;

    // Called once; it also credits the own player's gold and cups.
    void SetData(const GC_GAME_OVER& result);
};

} // namespace classic
