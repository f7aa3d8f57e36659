// Who defeated whom, the newest line on top, at most four. A line ends at the node's place.
#pragma once

#include <deque>
#include <string>

#include "engine/Node.h"

class BattleKillFeed : public Node {
public:
    void Show(const std::string& left, const std::string& center, const std::string& right);

private:
    std::deque<Weak<Node>> _lines; // the newest first
};
