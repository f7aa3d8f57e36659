// The latest phrases of the team at the screen's left edge, the newest lowest.
#pragma once

#include <deque>

#include "engine/Node.h"
#include "game/battle/BattleChatModule.h"

class BattleQuickChatContent : public Node {
public:
    static std::shared_ptr<BattleQuickChatContent> Create() { return std::make_shared<BattleQuickChatContent>(); }

    BattleQuickChatContent();

private:
    void _Show(const BattleChatModule::Phrase& phrase);
    void _MoveUp();

    std::deque<Weak<Node>> _lines; // the oldest first
};
