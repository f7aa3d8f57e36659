// The heads of the local player's team in a battle of pairs, from the waiting area until that player only watches.
#pragma once

#include <map>

#include "game/ui/ViewContext.h"

class BattleMemberInfo;

class BattleTeamInfoView : public ViewContext {
public:
    BattleTeamInfoView() : ViewContext("BattleTeamInfoView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _Listen();

    Weak<Node> _memberRoot;
    std::map<int64_t, Weak<BattleMemberInfo>> _memberMap; // by user id
};
