// What has happened in the match: announcements in the upper middle, and at the top right who defeated whom.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class BattleBanners;
class BattleKillFeed;
struct GC_NOTICE;
struct SHOW_COMBO_MESSAGE;
struct SHOW_DEAD_MESSAGE;

namespace classic {

class FightInfoNews : public FightInfoPart {
public:
    FightInfoNews();

    void enterPhase(Phase phase) override { _isJumping = phase == Phase::Jump; }

private:
    void receiveShowComboMessage(const SHOW_COMBO_MESSAGE& combo);
    void receiveShowServerMessage(const GC_NOTICE& message);
    void receiveShowDeadMessage(const SHOW_DEAD_MESSAGE& death);

    std::shared_ptr<BattleBanners> _banners;
    std::shared_ptr<BattleKillFeed> _feed;
    bool _isJumping = false; // nothing is announced meanwhile
};

} // namespace classic
