// A hero's skill in words, with its picture. It hangs down from its origin, which is in the middle above it.
#pragma once

#include "engine/Node.h"

class SkinSkillDescribe : public Node {
public:
    static constexpr Size Extent{340, 124};

    // Shows that skill alone.
    void setData(int skillId);
};
