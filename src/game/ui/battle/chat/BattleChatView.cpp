#include "game/ui/battle/chat/BattleChatView.h"

#include "app/events/BattleEvents.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/battle/chat/BattleFollowTips.h"
#include "game/ui/battle/chat/BattleQuickChat.h"
#include "game/ui/battle/chat/BattleQuickChatContent.h"

BattleChatView::BattleChatView() : ViewContext("BattleChatView") { SetZOrder(1); }

void BattleChatView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game) return;
    Add(BattleQuickChatContent::Create());
    if (game->Type() == G_GameDefined::GameTypes::M_Sports) Add(BattleFollowTips::Create());
    Listen<event::BattleChatView>([this](const event::BattleChatView& event) {
        // The button and its key open the panel, and close it again.
        if (event.isShow && !_panel) return _Open();
        if (_panel) _panel->Close();
    });
    Listen<BattleStateChange>([this, game](const BattleStateChange& event) {
        using enum G_GameDefined::BattleState;
        // Who flies alone has no emotes.
        const bool isOver =
            event.state == Look || (event.state == Fly && game->Type() == G_GameDefined::GameTypes::S_Sports);
        if (isOver && _panel) _panel->removeFromParent();
    });
}

void BattleChatView::_Open() {
    _panel = Add(BattleQuickChat::Create());
    _panel->RegisterCloseCallFunc([this] { _panel.reset(); });
    _panel->PopUp();
}
