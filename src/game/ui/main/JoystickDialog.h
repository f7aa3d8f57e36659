// Lies over the lobby while a portal counts down, and takes every touch but those in the move stick's corner.
#pragma once

#include "varogame/TouchLayer.h"

class JoystickDialog : public TouchLayer {
public:
    static std::shared_ptr<JoystickDialog> Creater() { return std::make_shared<JoystickDialog>(); }

    // For the end of a touch that it has taken.
    void registerEndEventHandler(std::function<void()> handler);

protected:
    bool covers(Vec2 world) const override;
};
