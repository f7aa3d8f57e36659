// The profile's third page: the player's latest matches, the newest first.
#pragma once

#include "app/layer/profile/ProfileLogTable.h"

struct GC_BATTLE_LOGS;

class ProfileBattleLogPage : public ProfileLogTable {
public:
    ProfileBattleLogPage();

private:
    void receiveBattleLogs(const GC_BATTLE_LOGS& reply);
    std::shared_ptr<Node> createRow(const record::BattleLogInfo& log) const;
};
