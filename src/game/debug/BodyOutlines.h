// For developers: outlines the physics shapes that are on the screen. It belongs on the prefab root, in front.
#pragma once

#include "engine/Shapes.h"

class PhysicsBody;

class BodyOutlines : public Shapes {
public:
    static constexpr int Z = 100000;

    BodyOutlines();

private:
    void _Outline(const PhysicsBody& body);
};
