// The older profile's third page: the latest matches with their ranks, the newest first.
#pragma once

#include "app/layer/profile/ProfileLogTable.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"

struct ProfileMatch {
    record::BattleLogInfo log;
    int64_t partnerBattleId = 0; // the partner's log of the same match; 0: none is known
    int grade = 0;               // tier x 10 + division; 0: unknown
};

class ProfileMatchesPage : public ProfileLogTable {
public:
    ProfileMatchesPage();

    // Two partners' logs of one match make one row, which shows the later one.
    void showBattleLog(const std::vector<ProfileMatch>& matches);

private:
    void receiveBattleLogs(const GC_BATTLE_LOGS& reply);
    std::shared_ptr<Node> createRow(const ProfileMatch& match) const;
};
