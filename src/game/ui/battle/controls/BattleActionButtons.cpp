#include "game/ui/battle/controls/BattleActionButtons.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ControllerMessages.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/Entity.h"
#include "game/esc/components/StateSender.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/controls/BattlePropsMenu.h"
#include "game/ui/battle/controls/BlinkingButton.h"
#include "game/ui/battle/controls/LoadBulletButton.h"
#include "game/ui/battle/controls/MedikitButton.h"
#include "game/ui/battle/controls/SaucepanButton.h"
#include "game/ui/fight/ControllerMove.h"

using Layer = BattleGameControllerView;

std::shared_ptr<BattleActionButtons> BattleActionButtons::Create() { return std::make_shared<BattleActionButtons>(); }

BattleActionButtons::BattleActionButtons() {
    _reload = addChild(LoadBulletButton::Create(), Layer::At(Layer::ReloadPlace));
    _pan = addChild(SaucepanButton::Create(), Layer::At(Layer::SaucepanPlace));
    _blink = addChild(BlinkingButton::Create(), Layer::At(Layer::BlinkPlace));
    _medikit = addChild(MedikitButton::Create(), Layer::At(Layer::MedikitPlace));
    _props = addChild(BattlePropMenu::Create());
    _Hide();
    _Listen();
    _CheckLanded();
}

void BattleActionButtons::_Listen() {
    listen<BattleStateChange>(this, &BattleActionButtons::_OnStateChange);
    listen<GameBrawlerState>(this, &BattleActionButtons::_OnBrawlerState);
    // In the waiting area the local player's brawler comes after landing, and a full list of players may replace it.
    listen<BattleUpdateFollow>(this, &BattleActionButtons::_CheckLanded);
    listen<BattlePickupItem>(this, &BattleActionButtons::_OnPickupItem);
    listen<GC_FLASH>(this, [this](const GC_FLASH& message) {
        if (message.userId == UserInfo::getUserId()) _blink->OnReceiveMsg(message);
    });
    listen<GC_START_HEAL>(this, [this](const GC_START_HEAL& message) {
        if (!message.errMsg.empty()) return;
        _medikit->RunCD();
        _medikit->SetCount(message.bandageNum);
    });
    keep(controller::receive<controller::TouchChange>([this](const controller::TouchChange& message) {
        if (message.touchType == Joystick::State::Began) _pan->PutAway();
    }));
}

void BattleActionButtons::_OnStateChange(const BattleStateChange& event) {
    if (!event.enable) return;
    switch (event.state) {
        using enum G_GameDefined::BattleState;
        case Fly:
            // The player doesn't keep what was found in the waiting area.
            _medikit->SetCount(0);
            _medikit->ClearCD();
            return _Hide();
        case ReadJump:
        case Look:
            return _Hide();
        case Down:
            _OnLanded();
            _blink->ClearCD();
            return _medikit->ClearCD();
        default:
            return;
    }
}

void BattleActionButtons::_CheckLanded() {
    const auto* game = BattleGameModule::Current();
    if (game && game->HasFlowState(G_GameDefined::BattleState::Down)) _OnLanded();
}

void BattleActionButtons::_OnLanded() {
    _Show();
    _blink->Load();
    _medikit->CheckNewPlayer();
    // A player who comes back into a match may be down already, or only watch.
    const auto* stateC = ControllerMove::Controlled<component::StateSender>();
    if (!stateC || stateC->HasState(AllStateIndex::Dying)) _Hide();
}

void BattleActionButtons::_OnBrawlerState(const GameBrawlerState& event) {
    if (event.state == AllStateIndex::Dying) event.enable ? _Hide() : _Show();
    if (event.state == AllStateIndex::Dead && event.enable) _Hide();
}

void BattleActionButtons::_OnPickupItem(const BattlePickupItem& event) {
    if (event.data->item.type == BattleGameDefined::ItemTypes::Bandage) _medikit->SetCount(event.data->item.count);
    // After an outage the gun is told again, perhaps to a player who is down.
    if (event.data->item.type == BattleGameDefined::ItemTypes::Gun && _blink->isVisible()) _ShowPan();
}

void BattleActionButtons::_Show() {
    _ShowPan();
    _reload->SetVisible(true);
    _blink->setVisible(true);
    _medikit->setVisible(true);
    _props->Show();
}

void BattleActionButtons::_Hide() {
    _pan->setVisible(false);
    _reload->SetVisible(false);
    _blink->setVisible(false);
    _medikit->setVisible(false);
    _props->Hide();
}

// A player whose only weapon is the pan swings it with the attack stick.
void BattleActionButtons::_ShowPan() {
    const auto* guns = ControllerMove::Controlled<GunManager>();
    _pan->setVisible(guns && guns->IsHavePrimary());
}
