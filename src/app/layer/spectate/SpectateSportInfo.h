// The kills of the watched player, and the players alive. Placed at the screen's right edge.
#pragma once

#include "engine/Node.h"

class BattleCounter;

namespace classic {

class SpectateSportInfo : public Node {
public:
    static std::shared_ptr<SpectateSportInfo> Create() { return std::make_shared<SpectateSportInfo>(); }

    SpectateSportInfo();

    int LeftNumber() const;

private:
    std::shared_ptr<BattleCounter> _alive;
};

} // namespace classic
