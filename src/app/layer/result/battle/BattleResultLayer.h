// How the own part of the first generation's match ended: the victory, or who and what was the death of the player.
#pragma once

#include <functional>

#include "app/layer/BaseLayer.h"

namespace classic {

class BattleResultLayer : public BaseLayer {
public:
    // Reads the result and the death that `DataManager` keeps.
    static std::shared_ptr<BattleResultLayer> create() { return std::make_shared<BattleResultLayer>(); }

    BattleResultLayer();
    ~BattleResultLayer() override;

    void registerRemoveEvent(std::function<void()> callback);
};

} // namespace classic
