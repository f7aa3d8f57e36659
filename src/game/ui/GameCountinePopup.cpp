#include "game/ui/GameCountinePopup.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "game/GameDefined.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/dialog/FormField.h"
#include "varogame/UIButton.h"

GameCountinePopup::GameCountinePopup(int raidsId, int level) : _raidsId(raidsId) {
    InitRoot();
    _bgSize = {712, 400};
    AddToRoot(createFormLabel("提示", 30), {.at = DialogParts::AddCompactPanel(*_root, _bgSize), .z = 1});

    // In three pieces, so that the number has its room however long it is.
    const auto number = AddToRoot(createFormLabel(level, 30, {90, 255, 70}), {.at = Vec2{82, 70}, .name = "level"});
    const Vec2 reach{number->width() / 2 + 6, 0};
    AddToRoot(createFormLabel("您上次游戏闯关到", 30), {.at = number->position() - reach, .anchor = Anchor::Right});
    AddToRoot(createFormLabel("关, ", 30), {.at = number->position() + reach, .anchor = Anchor::Left});
    AddToRoot(createFormLabel("是否继续挑战?", 30), {.at = Vec2{0, 26}});

    AddBackButton("放弃", [](Dialog&) { _OnClickGiveUp(); });
    AddAgreeButton("继续", [this](Dialog&) { _OnClickContinue(); });
    for (const auto& button : {_backButton, _agreeButton}) button->setY(-72);
    _OnShowEnd();
}

void GameCountinePopup::_OnClickContinue() const {
    SendCG_MATCH_MAKING({.matchMode = G_GameDefined::GameTypes::S_Dungeon, .raidsId = _raidsId});
}

void GameCountinePopup::_OnClickGiveUp() { SendCG_GIVEUP_LAST_RAIDS({.giveUp = 1}); }
