// The sprite of an obstacle body of the older scheme.
// Nothing that runs makes one.
#pragma once

#include "engine/Node.h"

namespace body_d {
class BaseStaticBody;
class ObstacleBody;
} // namespace body_d

// The visible part of an older body.
class BaseDynamicPrefab : public Node {
public:
    void Destory() { removeFromParent(); }

protected:
    explicit BaseDynamicPrefab(body_d::BaseStaticBody& body);
};

class ObstaclePrefab : public BaseDynamicPrefab {
public:
    static std::shared_ptr<ObstaclePrefab> Create(body_d::ObstacleBody& body);

    explicit ObstaclePrefab(body_d::ObstacleBody& body);
};
