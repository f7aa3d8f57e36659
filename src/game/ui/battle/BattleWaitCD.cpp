#include "game/ui/battle/BattleWaitCD.h"

#include "engine/Actions.h"
#include "engine/ui/Progress.h"

BattleWaitCD::BattleWaitCD() : _ring(addChild(ProgressRing::create("#ui_flash2.png"))) {}

void BattleWaitCD::Run() {
    using namespace Actions;
    if (_seconds <= 0 || _isRunning) return;
    _isRunning = true;
    _ring->runAction(sequence({progressFromTo(_seconds, 100, 0), call([this] {
                                   _isRunning = false;
                                   if (const auto finish = _onFinish) finish();
                               })}));
}

void BattleWaitCD::Reset() {
    _isRunning = false;
    _ring->stopAllActions();
    _ring->setPercent(0);
}
