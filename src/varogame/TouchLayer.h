// A touch area over the whole screen: the base of screens that keep touches, and the wheel, from what lies under them.
#pragma once

#include "varogame/TouchNode.h"

class TouchLayer : public TouchNode {
public:
    static std::shared_ptr<TouchLayer> create();

    TouchLayer();

protected:
    bool covers(Vec2 /*world*/) const override { return true; }
};
