// Asks to watch the player whose id is typed in. It fills the screen from its lower-left corner.
#pragma once

#include "app/layer/BaseLayer.h"

class EditBox;
struct GC_GET_BATTLE_PLAYER;

namespace classic {

class ObserveLayer : public BaseLayer {
public:
    ObserveLayer();

protected:
    void onEnterTransitionFinish() override;

private:
    void ask();
    void receivePlayer(const GC_GET_BATTLE_PLAYER& reply);

    std::shared_ptr<EditBox> _input;
};

} // namespace classic
