// A growth task, or a level's own reward, under the map of levels.
#pragma once

#include "engine/Node.h"

namespace record {
struct Promotion;
}

class LevelBoxNode : public Node {
public:
    static constexpr Size BoxSize{340, 156};

    LevelBoxNode(const record::Promotion& task, bool isReward);

private:
    void addEnd(int state);
    void claim();

    const int _taskId;
    const bool _isReward;
    bool _canClaim = true;
};
