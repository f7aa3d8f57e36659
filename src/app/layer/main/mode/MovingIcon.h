// The animation of a gain: small icons burst from a point and fly to the counter, under a rising number.
//
//     addChild(MovingIcon::create({.count = 12, .type = MovingIcon::Type::Cup, .startPos = from, .endPos = to,
//                                  .callBack = [this](int count) { addCups(count); }}));
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/Geometry.h"

class Node;

namespace MovingIcon {

enum class Type { BoxPiece, Cup, Power, Gem };

struct Data {
    int count = 0;
    Type type = Type::BoxPiece;
    // In the coordinates of the node that the animation is added to.
    Vec2 startPos;
    Vec2 endPos;
    // Called with the whole count as the first icon arrives.
    std::function<void(int count)> callBack = {};
    // How far the icons spread first.
    int startMaxRange = 100;
    int startMinRange = 80;
    // Seconds.
    float startDelayTime = 0.5f;
    float spreadTime = 0.3f;
    float moveTime = 0.7f;
    // How many icons there are; without it that follows from the count.
    std::optional<int> spCount = {};
};

// The animation starts as soon as the node is on the stage.
std::shared_ptr<Node> create(const Data& data);

} // namespace MovingIcon
