// Lies over the lobby while a portal counts down, and takes every touch but those in the move stick's corner.
#pragma once

#include "varogame/TouchLayer.h"

class JoystickDialog : public TouchLayer {
public:
    static std::shared_ptr<JoystickDialog> Creater() { return std::make_shared<JoystickDialog>(); }

    // `handler` is called when a touch on this layer ends.
    void registerEndEventHandler(std::function<void()> handler);

protected:
    bool covers(Vec2 world) const override;
};
