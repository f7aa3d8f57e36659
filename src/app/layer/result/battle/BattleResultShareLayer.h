// Shows the captured result and passes it on: to the photo album, a chat, or the friends' feed. It closes once a share
// is done, or by a tap beside the picture.
#pragma once

#include "app/layer/BaseLayer.h"

class Sprite;

namespace classic {

class BattleResultShareLayer : public BaseLayer {
public:
    static std::shared_ptr<BattleResultShareLayer> create() { return std::make_shared<BattleResultShareLayer>(); }

    BattleResultShareLayer();

    // On the running scene.
    void popup();
    void close();

private:
    void addButtons();

    std::shared_ptr<Sprite> _picture;
};

} // namespace classic
