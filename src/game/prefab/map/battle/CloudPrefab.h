// A wide field of clouds, for a view from high above.
// Nothing that runs shows it.
#pragma once

#include "engine/Node.h"

struct CloudPrefab : Node {
    static std::shared_ptr<CloudPrefab> Create();
    CloudPrefab();
};
