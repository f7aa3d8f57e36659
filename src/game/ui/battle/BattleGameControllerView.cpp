#include "game/ui/battle/BattleGameControllerView.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleChatModule.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/AttackStates.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/battle/BattleGamePickupGun.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/battle/controls/BattleActionButtons.h"
#include "game/ui/fight/AttackJoystick.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/MouseAim.h"
#include "game/ui/fight/MoveJoystick.h"
#include "varogame/ButtonFactory.h"

using namespace controller;
using BattleGameDefined::ItemTypes::Bandage;

namespace {

constexpr float DesignWidth = 1334;
constexpr Vec2 MovePlace{0.149f, 200};
constexpr float ReleaseDelay = 0.02f;
// Clear of the panel that opens to the left of the button.
constexpr Vec2 ChatKeyPlace{50, 84};

} // namespace

Vec2 BattleGameControllerView::At(Vec2 place) {
    const float width = Director::size().width;
    return {std::min(place.x * width, width - (1 - place.x) * DesignWidth), place.y};
}

void BattleGameControllerView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _AddControls();
    _Listen();
    const auto* game = BattleGameModule::Current();
    if (game && game->HasFlowState(G_GameDefined::BattleState::Fly)) _move->Hide();
    if (game && game->HasFlowState(G_GameDefined::BattleState::Down)) _OnLanded();
}

void BattleGameControllerView::_AddControls() {
    _move = Add(MoveJoystick::Create(), {.at = Vec2{MovePlace.x * Director::size().width, MovePlace.y}});

    _jump = Add(ButtonFactory::pictureButton(i18n::getSpriteName("#btn_jump.png"), [this] { _OnClickJump(); }),
                {.at = At(JumpPlace), .name = "jump"});
    _jump->setVisible(false);
    DesktopKeys::AddShortcut(*_jump, Key::Space, {85, 8}, [this] { _OnClickJump(); });

    _pickup = Add(Node::create());
    _pickup->addChild(BattleGamePickupGun::Create(), At(PickupPlace));
    _AddChat();

    const auto attack = Add(AttackJoystick::Create(), {.at = At(AttackPlace)});
    attack->Hide();
    _attack = attack;
    if (Platform::isDesktop()) Add(std::make_shared<MouseAim>(attack), -1);
    _AddHelp();
    Add(BattleActionButtons::Create());
}

void BattleGameControllerView::_AddHelp() {
    const auto face = Sprite::create("#battle_help_1.png");
    const Vec2 centre = face->size().center();
    _helpLabel = face->addChild(UIBMLabel::Create({.size = 36}), centre);
    _help = Add(ButtonFactory::faceButton(face, [this] { _OnClickHelp(); }), {.at = At(HelpPlace), .name = "help"});
    _help->setVisible(false);
    DesktopKeys::AddShortcut(*_help, Key::E, centre + Vec2{56, -56}, [this] { _OnClickHelp(); });
}

void BattleGameControllerView::_AddChat() {
    const auto* game = BattleGameModule::Current();
    const bool isSolo = game && game->Type() == G_GameDefined::GameTypes::S_Sports;
    const auto open = [this, isSolo] {
        if (_clickHint) _clickHint->removeFromParent();
        if (!isSolo && GameInfo::IsShowClickMsgButtonTips()) GameInfo::ClickMsgButton();
        EventManager::dispatchEvent(event::BattleChatView{.isShow = true});
    };
    const auto button = BattleWidgets::slotButton(isSolo ? "#btn_emoji.png" : "#battle_chat1.png", open);
    Add(button, {.at = At(ChatPlace), .name = "chat"});
    DesktopKeys::AddShortcut(*button, Key::Enter, ChatKeyPlace, open);
    _emote = isSolo ? button.get() : nullptr;
    if (!isSolo && GameInfo::IsShowClickMsgButtonTips()) _AddClickHint(*button);
}

// Three rings that grow one after the other.
void BattleGameControllerView::_AddClickHint(Node& button) {
    using namespace Actions;
    constexpr int Rings = 3, Pulses = 15;
    constexpr float Spacing = 0.25f, Pause = 0.5f, Lifetime = 13;
    const auto hint = button.addChild(Node::create(), button.size().center());
    for (int i = 0; i < Rings; ++i) {
        const float begin = static_cast<float>(i) * Spacing;
        const auto ring = hint->addChild(Sprite::create("#game_trigger_box_bg.png"), {.scale = 0});
        ring->runAction(repeat(sequence({delay(begin), scaleTo(1, 1), scaleTo(0, 0), delay(Pause - begin)}), Pulses));
        ring->runAction(
            repeat(sequence({delay(0.75f + begin), fadeOut(0.25f), fadeIn(0), delay(Pause - begin)}), Pulses));
    }
    hint->runAction(sequence({delay(Lifetime), removeSelf()}));
    _clickHint = hint;
}

void BattleGameControllerView::_Listen() {
    Keep(receive<Enable>([this](const Enable& message) { OnFMessage_Enable(message.enable); }));
    Keep(receive<EnableMove>([this](const EnableMove& message) { _move->Enable(message.enable); }));
    Keep(receive<MoveStickUpdate>([this](const MoveStickUpdate& message) { OnFMessage_MoveStickUpdate(message); }));
    Keep(receive<Attack>([this](const Attack& message) { OnFMessage_Attack(message); }));
    Listen<GameBrawlerState>(this, &BattleGameControllerView::_OnBrawlerState);
    Listen<BattleStateChange>(this, &BattleGameControllerView::_OnStateChange);
    Listen<BattlePickupItem>([](const BattlePickupItem& event) {
        if (!event.data->userId) return; // sent again, not picked up now
        BattleGameModule::Current()->PlayAudio(event.data->item.type == Bandage
                                                   ? "music/battle/effect_pickup_bandage.wav"
                                                   : "music/battle/effect_pickup.wav");
    });
}

// --- The sticks.

// The view closes right after this, and no later step would reach the gun.
void BattleGameControllerView::OnFMessage_Enable(bool enable) {
    _move->Enable(enable);
    _attack->Enable(enable);
    if (!enable) _ReleaseAttack();
}

void BattleGameControllerView::OnFMessage_MoveStickUpdate(const MoveStickUpdate& message) {
    auto* moveC = ControllerMove::Controlled<component::Move>();
    if (!moveC) return;
    const bool isMoving = message.point != Vec2{};
    if (isMoving) moveC->rad = message.rad;
    moveC->speed = isMoving ? moveC->maxSpeed : 0;
}

void BattleGameControllerView::OnFMessage_Attack(const Attack& message) {
    GunManager* guns = ControllerMove::Controlled<GunManager>();
    const Entity* gun = guns ? guns->GunEntity() : nullptr;
    if (!gun) return;
    // The aiming sight fires such guns, but the trigger is held in case the player changes guns before the release.
    if (gun->Get<component::ReleaseGun>()) {
        if (message.touchType != Attack::Aim) guns->HoldTrigger(message.touchType == Attack::Press);
        return;
    }

    auto* aimC = guns->Entity()->Get<component::AutoAim>();
    switch (message.touchType) {
        case Attack::Press:
            guns->HoldTrigger(true);
            guns->Attack();
            return;
        case Attack::Aim:
            if (!aimC) return;
            aimC->isAuto = false;
            aimC->sendTarget.reset();
            aimC->rad = message.touchRadian;
            return;
        case Attack::Release:
            if (aimC && aimC->isCanAuto) aimC->isAuto = true;
            Root()->after(ReleaseDelay, &BattleGameControllerView::_ReleaseAttack);
    }
}

void BattleGameControllerView::_ReleaseAttack() {
    GunManager* guns = ControllerMove::Controlled<GunManager>();
    if (!guns || !guns->GunEntity()) return;
    guns->HoldTrigger(false);
    guns->StopAttack();
}

// --- What is shown when.

void BattleGameControllerView::_OnStateChange(const BattleStateChange& event) {
    if (!event.enable) return;
    switch (event.state) {
        using enum G_GameDefined::BattleState;
        case Fly:
            _move->Hide();
            [[fallthrough]];
        case ReadJump:
            _attack->Hide();
            if (_emote) _emote->setVisible(false);
            _jump->setVisible(event.state == ReadJump);
            return;
        case Jump:
            _jump->setVisible(false);
            _move->EnableMsg(true);
            _move->Show();
            return;
        case Down:
            return _OnLanded();
        case Look:
            return Root()->setVisible(false);
        default:
            return;
    }
}

void BattleGameControllerView::_OnLanded() {
    _jump->setVisible(false);
    _attack->Show();
    _move->EnableMsg(true);
    _move->Show();
    if (_emote) _emote->setVisible(true);
    // A player who comes back into a match may be down already.
    const auto* stateC = ControllerMove::Controlled<component::StateSender>();
    if (stateC && stateC->HasState(AllStateIndex::Dying)) _OnDying(true);
}

void BattleGameControllerView::_OnBrawlerState(const GameBrawlerState& event) {
    switch (event.state) {
        using enum AllStateIndex;
        case TakePlane:
            if (!event.enable) return;
            _attack->OnNormal();
            _attack->Hide();
            return _move->Hide();
        case Jump:
            if (event.enable) return;
            _attack->Show();
            return _move->Show();
        case FadeOut:
        case FadeIn:
            if (event.enable) _move->EnableMsg(event.state == FadeIn);
            return;
        case Dying:
            return _OnDying(event.enable);
        case InTreatment:
            return _helpLabel->Set(i18n::text(event.enable ? "thanks" : "help"));
        case Dead:
            return _help->setVisible(false);
        default:
            return;
    }
}

void BattleGameControllerView::_OnDying(bool dying) {
    dying ? _attack->Hide() : _attack->Show();
    _pickup->setVisible(!dying);
    if (_emote) _emote->setVisible(!dying);
    _help->setVisible(dying);
    _helpLabel->Set(i18n::text("help"));
}

// --- The buttons.

void BattleGameControllerView::_OnClickJump() {
    if (!BattleGameModule::Current()->ChatModule().IsCanJump()) return Toast::show("followstate");
    SendCG_PLAYER_JUMP();
}

void BattleGameControllerView::_OnClickHelp() {
    SendCG_ATTACK_STATE({.id = 1, .state = AttackStates::CallForHelp, .gunId = 0});
    const BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler();
    if (own) own->GetComponent<component::StateSender>()->Push(AllStateIndex::Help);
}
