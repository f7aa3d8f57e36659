// One buff in the bar over a dungeon brawler: its picture drains as the time runs out, and a buff that counts shows
// its count.
#pragma once

#include "engine/Node.h"

class BrawlerBuff;
class ProgressBar;
class UIBMLabel;

class BuffBarIcon : public Node {
public:
    BuffBarIcon(std::shared_ptr<BrawlerBuff> buff, float width);

    // The buff's running number.
    int Id() const;
    void OnUpdate(float tick);

private:
    std::shared_ptr<BrawlerBuff> _buff;
    std::shared_ptr<ProgressBar> _fill;
    std::shared_ptr<UIBMLabel> _count; // null for a buff that doesn't count
    float _duration;
    int _shownCount = 0;
};
