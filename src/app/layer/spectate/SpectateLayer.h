// The panel of the first generation's lobby that lists the running matches, for who wants to watch one. Its maker adds
// it to the lobby's page; it fills the screen from its lower-left corner, and goes by its close button or the back key.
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
