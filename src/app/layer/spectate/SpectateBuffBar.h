// The buffs of the watched player, under the counters.
#pragma once

#include "app/layer/fight/info/BuffStrip.h"

namespace classic {

class SpectateBuffBar : public BuffStrip {
public:
    static std::shared_ptr<SpectateBuffBar> Create() { return std::make_shared<SpectateBuffBar>(); }

    SpectateBuffBar();
};

} // namespace classic
