// The panel of the first generation's lobby that lists the running matches a player can watch. The caller adds it to
// the lobby's page. It fills the screen from its lower-left corner; its close button or the back key removes it.
#pragma once

#include "app/layer/BaseLayer.h"

namespace classic {

class SpectateRoomModule;

class SpectateLayer : public BaseLayer {
public:
    static std::shared_ptr<SpectateLayer> Create() { return std::make_shared<SpectateLayer>(); }

    SpectateLayer();

private:
    void addPanel();

    std::shared_ptr<SpectateRoomModule> _module;
    std::shared_ptr<Node> _empty;
};

} // namespace classic
