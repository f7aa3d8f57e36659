// A hero's skill in words, with its picture. Its origin is the middle of its upper edge.
#pragma once

#include "engine/Node.h"

class SkinSkillDescribe : public Node {
public:
    static constexpr Size Extent{340, 124};

    // Shows that skill alone.
    void setData(int skillId);
};
