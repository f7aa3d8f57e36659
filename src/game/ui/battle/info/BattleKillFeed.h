// Who defeated whom, the newest line on top, at most four. A line ends at the node's place.
#pragma once

#include <deque>
#include <string>

#include "engine/Node.h"

class BattleKillFeed : public Node {
public:
    // Longer names are drawn smaller, and very long ones cut off.
    explicit BattleKillFeed(float fontSize = 24, float nameWidth = 180) : _fontSize(fontSize), _nameWidth(nameWidth) {}

    void Show(const std::string& left, const std::string& center, const std::string& right);

private:
    float _fontSize;
    float _nameWidth;
    std::deque<Weak<Node>> _lines; // the newest first
};
