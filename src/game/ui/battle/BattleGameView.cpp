#include "game/ui/battle/BattleGameView.h"

#include "app/events/BattleEvents.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "config.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/debug/BattleDebugGameView.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/battle/chat/BattleChatView.h"
#include "game/ui/battle/controls/BattlDragRangeView.h"
#include "game/ui/battle/team/BattleTeamInfoView.h"
#include "game/ui/dialog/Question.h"
#include "varogame/BackKey.h"

using namespace Actions;

namespace {
ViewContext::List standingParts() {
    ViewContext::List parts{std::make_shared<BattleTeamInfoView>(), std::make_shared<BattleChatView>(),
                            std::make_shared<BattleGameControllerView>(), BattlDragRangeView::Create()};
    if (DEBUG) parts.push_back(BattleDebugGameView::Create());
    return parts;
}
} // namespace

BattleGameView::BattleGameView() : ViewContext("BattleGameView", standingParts()) {}

void BattleGameView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _AddWhiteScreen();
    Add(std::make_shared<BattleLinkNotice>(), {.at = Vec2{Director::center().x, Director::size().height - 222}});
    onBackKey(*Root(), [] {
        askPlayer({.text = "BattleLeaveQuestion",
                   .onYes = [] { BattleGameModule::Current()->SendLeaveRoom(); },
                   .name = LeaveDialog});
    });
    Listen<BattleWhiteScreen>([this](const BattleWhiteScreen& event) { _ShowWhiteScreen(event.isShow); });
    Listen<GC_CREATE_GRENADE_ZONE>(this, &BattleGameView::_OnThrowProp);
}

void BattleGameView::OnExitContext() {
    controller::post(controller::Enable{false});
    ViewContext::OnExitContext();
}

void BattleGameView::_AddWhiteScreen() {
    const Size screen = Director::size();
    const auto layer = Add(Node::create(), {.at = screen.center()});
    const auto centre = layer->addChild(Sprite::create("bg/flashbang_center.png"));
    const auto cover = layer->addChild(Sprite::create("bg/flashbang_bg.png"));
    layer->setScale(screen.width / cover->width(), screen.height / cover->height());
    for (const auto& sprite : {centre, cover}) sprite->setOpacity(0);
    _whiteCentre = centre;
    _whiteCover = cover;
}

void BattleGameView::_ShowWhiteScreen(bool isShow) {
    for (Node* sprite : {_whiteCover.get(), _whiteCentre.get()}) {
        sprite->stopAllActions();
        if (!isShow) sprite->runAction(fadeOut(0.3f));
    }
    if (!isShow) return;
    _whiteCover->runAction(forever(sequence({fadeTo(0.3f, 77), delay(0.01f), fadeIn(0.3f), delay(0.1f)})));
    _whiteCentre->setOpacity(255);
    _whiteCentre->runAction(forever(sequence({scaleTo(0.3f, 1.3f), delay(0.01f), scaleTo(0.3f, 1.1f), delay(0.1f)})));
}

void BattleGameView::_OnThrowProp(const GC_CREATE_GRENADE_ZONE& message) {
    if (message.userId != UserInfo::getUserId()) return;
    const auto icon = Add(Sprite::create(fmt::format("#item_{}.png", message.id)),
                          {.at = Director::center() + Vec2{0, 125}, .scale = 0.9f, .name = "thrownProp"});
    icon->runAction(moveBy(0.2f, {0, 30}));
    icon->runAction(sequence({delay(0.2f), fadeOut(0.2f), removeSelf()}));
}
