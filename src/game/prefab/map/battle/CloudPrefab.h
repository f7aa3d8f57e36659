// A wide field of clouds, for a view from high above.
#pragma once

#include "engine/Node.h"

struct CloudPrefab : Node {
    static std::shared_ptr<CloudPrefab> Create();
    CloudPrefab();
};
