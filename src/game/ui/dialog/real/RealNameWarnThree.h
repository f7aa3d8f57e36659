// Stands in for the real-name form after three failed attempts. It has no button of its own.
#pragma once

#include "game/ui/dialog/real/RealNameStep.h"

class RealNameWarnThree : public RealNameStep {
public:
    static std::shared_ptr<RealNameWarnThree> Create() { return std::make_shared<RealNameWarnThree>(); }
    RealNameWarnThree();
};
