// The bar that tells, in pairs, whether the local player follows the leader's jump, with the switch to change that.
// Short tips rise above it when somebody changes it.
#pragma once

#include <deque>

#include "engine/Node.h"
#include "game/battle/BattleChatModule.h"

class UILanguageLabel;
struct BattleStateChange;

class BattleFollowTips : public Node {
public:
    static std::shared_ptr<BattleFollowTips> Create() { return std::make_shared<BattleFollowTips>(); }

    BattleFollowTips();

private:
    void _AddBar();
    void _OnStateChange(const BattleStateChange& event);
    void _OnFollow(const BattleChatModule::FollowRecord& record);
    void _SetFollowing(bool follows);
    void _ShowTip(const std::string& text);
    void _DropTips();

    std::shared_ptr<Node> _bar;
    std::shared_ptr<UILanguageLabel> _text;
    std::shared_ptr<UILanguageLabel> _switch;            // null for the leader
    int _state = BattleChatDefined::FollowStates::Alone; // what the switch asks for
    std::deque<Weak<Node>> _tips;                        // the oldest first
};
