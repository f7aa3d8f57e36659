// The information over the field of a battle: the local player's kills and the players alive, the delay, the gas's
// countdown, the kill feed, and one announcement at a time. It works while hidden, too.
#pragma once

#include "app/layer/BaseLayer.h"

class BattleBanners;
class BattleCounter;
class BattleKillFeed;
class UIBMLabel;
struct GC_GAS_READY;
struct GC_KILL_PLAYER;
struct GC_NOTICE;

class BattleGameInfoLayer : public BaseLayer {
public:
    BattleGameInfoLayer();

    // The players alive, as shown.
    int LeftNumber() const;
    // Whether there has been exactly one kill among all who are shown.
    static bool checkSkillNum();

private:
    void _AddGasCountdown();
    void _Listen();
    void _TellCounts();
    void receiveKillPlayer(const GC_KILL_PLAYER& message);
    void receiveShowServerMessage(const GC_NOTICE& message);
    void receiveShowGasCountDown(const GC_GAS_READY& message);
    // 0 shows no countdown.
    void _StartGasCountdown(int seconds);
    void _CountGas();

    std::shared_ptr<BattleCounter> _kills;
    std::shared_ptr<BattleCounter> _left;
    std::shared_ptr<Node> _gas;
    std::shared_ptr<UIBMLabel> _gasLabel;
    std::shared_ptr<BattleKillFeed> _feed;
    std::shared_ptr<BattleBanners> _banners;
    int _gasSeconds = 0;
    ActionId _gasTimer{};
};
