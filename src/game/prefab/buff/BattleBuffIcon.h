// One buff in the bar over a battle player, with its count if it has one.
#pragma once

#include "engine/Node.h"

class BrawlerBuff;

class BattleBuffIcon : public Node {
public:
    explicit BattleBuffIcon(const std::shared_ptr<BrawlerBuff>& buff);

    int BuffId() const { return _buffId; }

    void SetOpacity(int opacity) { setOpacity(opacity); }
    void RunFadeTo(float duration, int opacity);
    void StopAllActions() { stopAllActions(); }
    void StopFadeTo();

private:
    int _buffId;
};
