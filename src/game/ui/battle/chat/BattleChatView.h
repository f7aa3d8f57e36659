// The team chat of a battle: the latest lines, the panel of ready phrases and emotes, and, in pairs, who follows whose
// jump. It lies above the battle's other screens.
#pragma once

#include "game/ui/ViewContext.h"

class BattleQuickChat;

class BattleChatView : public ViewContext {
public:
    BattleChatView();

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _Open();

    Weak<BattleQuickChat> _panel; // opening, open or closing
};
