// The first generation's announcement of a hero who has just joined the player; only its button closes it. Placed by
// the lower left corner of the screen.
#pragma once

#include <functional>

#include "app/layer/BaseLayer.h"

class GetRoleLayer : public BaseLayer {
public:
    explicit GetRoleLayer(int roleId, bool isWorn = false);

    // Called as the button closes the layer.
    void registerCloseCallBack(std::function<void()> closeFunc) { _closeFunc = std::move(closeFunc); }

private:
    void _AddFigure(int roleId);
    void _OnClickOk();

    std::function<void()> _closeFunc;
};
