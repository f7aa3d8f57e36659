#include "game/ui/battle/chat/BattleFollowTips.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleTeamModule.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

using namespace Actions;
using namespace BattleChatDefined;
using G_GameDefined::BattleState;

namespace {
constexpr float BarHeight = 140, TipHeight = 180, TipStay = 200, TipEnd = 220;
constexpr Size SwitchSize{71, 84}, SwitchFace{71, 56};

// On a screen so narrow that the controls reach its middle, the bar stands above them.
float baseHeight() {
    constexpr float ControlsBeside = 1300, AboveControls = 180;
    return Director::size().width < ControlsBeside ? AboveControls : 0;
}
} // namespace

BattleFollowTips::BattleFollowTips() {
    setPosition({Director::center().x, baseHeight()});
    _AddBar();
    // A player who comes back into the airplane finds it flying already.
    const BattleGameModule& game = *BattleGameModule::Current();
    const bool isFlying = game.HasFlowState(BattleState::Fly) && !game.HasFlowState(BattleState::Jump) &&
                          !game.HasFlowState(BattleState::Down);
    setVisible(game.SceneState() == BattleGameDefined::SceneTypes::Waiting || isFlying);
    listen<BattleStateChange>(this, &BattleFollowTips::_OnStateChange);
    keep(game.ChatModule().FollowArray().bind([this](const ArrayChange<BattleChatModule::FollowRecord>& change) {
        if (change.getType() == ContainerChangeType::Push) _OnFollow(change.getNewValue());
    }));
}

void BattleFollowTips::_AddBar() {
    _bar = addChild(Sprite::create("#battle_follow1.png"), Vec2{0, BarHeight});
    _text = _bar->addChild(label({}, {20}, _bar->width() - 20), _bar->size().center());
    if (BattleGameModule::Current()->Team().IsLeader()) return _text->setStringByKey("skydivingcaptain");

    const auto face = NineSlice::create("#battle_follow2.png", SwitchFace);
    _switch = face->addChild(label({}, {20}, SwitchFace.width - 8), SwitchFace.center());
    const auto request = [this] { SendCG_AUTO_FOLLOW_JUMP({_state}); };
    const auto button = _bar->addChild(
        ButtonFactory::faceButton(face, request),
        {.at = Vec2{_bar->width() + SwitchSize.width / 2 + 6, _bar->height() / 2}, .name = "followSwitch"});
    button->setSize(SwitchSize);
    // On a narrower screen, bar and switch are centered together, clear of the controls.
    constexpr float RoomForSwitch = 1400;
    if (Director::size().width < RoomForSwitch) _bar->setX(-(SwitchSize.width + 6) / 2);
    DesktopKeys::AddShortcut(*button, Key::E, {SwitchSize.width - 8, SwitchSize.height - 8}, request);
    _SetFollowing(true);
}

void BattleFollowTips::_SetFollowing(bool follows) {
    if (!_switch) return;
    _state = follows ? FollowStates::Alone : FollowStates::Follow;
    _switch->setStringByKey(follows ? "leave" : "follow");
    _text->setStringByKey(follows ? "followcaptatin" : "jumpalone");
}

void BattleFollowTips::_OnStateChange(const BattleStateChange& event) {
    if (BattleGameModule::Current()->SceneState() == BattleGameDefined::SceneTypes::Waiting) return setVisible(true);
    if (event.state == BattleState::Fly) setVisible(true);
    if (event.state == BattleState::Jump || event.state == BattleState::Down) setVisible(false);
}

void BattleFollowTips::_OnFollow(const BattleChatModule::FollowRecord& record) {
    _DropTips();
    if (record.state == FollowStates::NoLeader) return _bar->setVisible(false);
    if (record.userId == UserInfo::getUserId()) _SetFollowing(record.state == FollowStates::Follow);
    _ShowTip(record.tips);
}

void BattleFollowTips::_ShowTip(const std::string& text) {
    const auto tip = addChild(label(ReadyText(text), {20}), Vec2{0, TipHeight});
    tip->runAction(sequence({moveTo(0.2f, {0, TipStay}), delay(0.5f), moveTo(0.2f, {0, TipEnd})}));
    tip->runAction(sequence({delay(0.7f), fadeOut(0.2f), call([this] { _tips.pop_front(); }), removeSelf()}));
    _tips.push_back(tip);
}

void BattleFollowTips::_DropTips() {
    for (float time = 0.2f; const auto& tip : std::exchange(_tips, {})) {
        tip->stopAllActions();
        tip->runAction(moveTo(0.2f, {0, TipEnd}));
        tip->runAction(sequence({fadeOut(time), removeSelf()}));
        time += 0.1f;
    }
}
