#include "game/ui/GameCountinePopup.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/ui/Arrange.h"
#include "game/GameDefined.h"
#include "game/ui/dialog/FormField.h"
#include "varogame/UIButton.h"

GameCountinePopup::GameCountinePopup(int raidsId, int level) : _raidsId(raidsId) {
    InitRoot();
    AddCompactBg("提示", {712, 400});

    // In three pieces, so that the number has its room however long it is.
    const auto number = label(level, Style::Heading.in(Palette::Lime));
    number->setName("level");
    AddToRoot(row({label("您上次游戏闯关到", Style::Heading), number, label("关, ", Style::Heading)}, 8),
              {.at = Vec2{0, 70}, .anchor = Anchor::Center});
    AddToRoot(label("是否继续挑战?", Style::Heading), {.at = Vec2{0, 26}});

    AddBackButton("放弃", [](Dialog&) { _OnClickGiveUp(); });
    AddAgreeButton("继续", [this](Dialog&) { _OnClickContinue(); });
    for (const auto& button : {_backButton, _agreeButton}) button->setY(-72);
    _OnShowEnd();
}

void GameCountinePopup::_OnClickContinue() const {
    NetworkManager::sendAsyncMessage(
        CG_MATCH_MAKING{.matchMode = G_GameDefined::GameTypes::S_Dungeon, .raidsId = _raidsId});
}

void GameCountinePopup::_OnClickGiveUp() { NetworkManager::sendAsyncMessage(CG_GIVEUP_LAST_RAIDS{.giveUp = 1}); }
