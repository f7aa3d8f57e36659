// The profile's third page: the player's latest matches, the newest first.
#pragma once

#include "engine/Node.h"

class ScrollView;
struct GC_BATTLE_LOGS;

namespace record {
struct BattleLogInfo;
}

class ProfileBattleLogPage : public Node {
public:
    ProfileBattleLogPage();

    void receiveBattleLogs(const GC_BATTLE_LOGS& reply);

private:
    static std::shared_ptr<Node> createRow(const record::BattleLogInfo& log);

    std::shared_ptr<ScrollView> _list;
};
