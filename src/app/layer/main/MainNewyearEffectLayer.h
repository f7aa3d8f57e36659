// Fireworks for a lobby at the new year: bursts of all colors for some seconds, then a short rest, and so on. Its
// origin is the lower left corner of the sky that they fill.
#pragma once

#include "engine/Node.h"

class MainNewyearEffectLayer : public Node {
public:
    static std::shared_ptr<MainNewyearEffectLayer> create() { return std::make_shared<MainNewyearEffectLayer>(); }

    MainNewyearEffectLayer();

private:
    void update(float dt);
    void _AddBurst();

    bool _isPausing = false;
    double _phaseStart;
    float _gathered = 0;
};
