#include "app/dialog/RespawnDialog.h"

#include "app/dialog/FightBuyDialog.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Question.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr const char* FinishQuestion = "FinishFight";
}

RespawnDialog::RespawnDialog(int price, int seconds) : SheetDialog("立即复活"), _price(price) {
    constexpr Size TextRoom{620, 110};
    AddOwnedGems();
    const auto left = panel().addChild(label({"ReviveOfferEnds", {seconds}}, {24}, 380),
                                       {.at = Vec2{-326, 134}, .anchor = Anchor::Left});
    every(1, [left, seconds]() mutable {
        left->setStringByKey({"ReviveOfferEnds", {seconds = std::max(0, seconds - 1)}});
    });
    panel().addChild(paragraph("是否进行复活（复活后满血且无敌3秒）", Style::Heading, TextRoom, Align::Center),
                     Vec2{0, 26});
    const auto finish = ButtonFactory::createNormalBlueLabelButton({266, 86}, "结束战斗", [this] { _OnClickFinish(); });
    const auto buy = ButtonFactory::createRespawnButton(price, [this] { _OnClickBuy(); });
    finish->setName("finishFight");
    buy->setName("buyRespawn");
    AddButtons(finish, buy);
    onBackKey(*this, [this] { _AskToFinish(); });
}

void RespawnDialog::_AskToFinish() {
    const auto finish = [offer = Weak<RespawnDialog>(this)] {
        if (offer) offer->_OnClickFinish();
    };
    askPlayer({.text = "DungeonLeaveText",
               .onYes = finish,
               .title = "DungeonLeaveTitle",
               .yes = "leave",
               .no = "DungeonStay",
               .name = FinishQuestion});
}

// The offer may end while the question is open.
void RespawnDialog::onExit() {
    SheetDialog::onExit();
    Popup::PopByName(FinishQuestion);
}

void RespawnDialog::_OnClickBuy() {
    if (_price <= UserInfo::getUserGem()) return SendCG_RESPAWN();
    if (!GameInfo::getEnableIAP()) return Toast::show("NotEnoughGems");
    panel().setVisible(false);
    addChild(FightBuyDialog::Create())->RegisterCloseCallBack([this] { panel().setVisible(true); });
}

void RespawnDialog::_OnClickFinish() {
    SendCG_FINISH_NOW();
    removeFromParent();
}
