// A hero skin's part as frames and as sprites. The kind of part is its id divided by 100000: 1 hair, 2 face,
// 3 decoration, 4 body and legs.
// Nothing that runs uses them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Pictures.h"

class Node;

struct SkinPart {
    int ID = 0;
    std::string skinName;
};

// The frame of that name, given without "#"; null when there is none.
Frame getSpriteFrame(std::string_view spriteFrameName);
// Missing frames are left out.
std::vector<Frame> getSpriteFramesBy(const SkinPart& skinData);
std::shared_ptr<Node> getSpriteBy(const SkinPart& skinData);
