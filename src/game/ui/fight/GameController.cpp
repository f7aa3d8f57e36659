#include "game/ui/fight/GameController.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Director.h"
#include "engine/Platform.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/AttackJoystick.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/MouseAim.h"
#include "game/ui/fight/MoveJoystick.h"
#include "game/ui/fight/SkillButton.h"
#include "game/ui/fight/TherapyButton.h"

using namespace controller;

std::shared_ptr<GameController> GameController::Create() { return std::make_shared<GameController>(); }

GameController::GameController() {
    const float width = Director::size().width;
    _move = addChild(MoveJoystick::Create(), Vec2{200, 200});
    _attack = addChild(AttackJoystick::Create(), Vec2{width - 220, 205});
    _skill = addChild(SkillButton::Create(), Vec2{width - 148, 355});
    if (const auto* game = GameObject::Current<DungeonGame>()) {
        game->Guide().PushSkill(_skill.get());
        if (game->IsMultiMode()) _therapy = addChild(TherapyButton::Create(), Vec2{width - 310, 346});
    }
    if (Platform::isDesktop()) addChild(std::make_shared<MouseAim>(_attack));

    keep(receive<Enable>([this](const Enable& message) { OnFMessage_Enable(message); }));
    keep(receive<Attack>([this](const Attack& message) { OnFMessage_Attack(message); }));
    keep(receive<MoveStickUpdate>(
        [](const MoveStickUpdate& message) { ControllerMove::UpdateFollow(message.rad, message.point); }));
    listen<GameControllerRefresh>(this, [this] { _OnRefresh(); });
    listen<GameBrawlerState>(this, [this](const GameBrawlerState& event) { _OnBrawlerState(event); });

    _OnRefresh();
}

void GameController::OnFMessage_Enable(const Enable& message) {
    _move->Enable(message.enable);
    _attack->Enable(message.enable);
    _skill->Enable(message.enable);
}

void GameController::OnFMessage_Attack(const Attack& message) {
    const Entity* entity = EntityManager::GetBrawlerEntity();
    auto* attackC = entity ? entity->Get<component::AutoAttack>() : nullptr;
    if (!attackC || message.touchType == Attack::Aim) return;
    attackC->run = message.touchType == Attack::Press;
    if (auto* brawler = entity->Prefab<BrawlerPrefab>(); brawler && attackC->run) brawler->Shoot();
}

void GameController::_OnRefresh() {
    BrawlerData* data = ControllerMove::ControlledData();
    if (!data) return;
    if (data->IsDead()) {
        hideSticks();
    } else {
        showSticks();
    }
    _skill->Refresh(*data);
    // A player who comes back into a run may be down already.
    _OnDying(data->HasState(AllStateIndex::Dying));
}

void GameController::_OnBrawlerState(const GameBrawlerState& event) {
    switch (event.state) {
        case AllStateIndex::Dying:
            return _OnDying(event.enable);
        case AllStateIndex::InTreatment:
            return event.enable ? _attack->OnInTreatment() : _attack->OnOutTreatment();
        case AllStateIndex::ShowHand:
            return _OnShowHand(event.enable);
        case AllStateIndex::Dead:
            return _OnDead(event.enable);
        case AllStateIndex::FadeOut:
        case AllStateIndex::FadeIn:
            if (event.enable) _move->Enable(event.state == AllStateIndex::FadeIn);
            return;
        default:
            return;
    }
}

void GameController::_OnDying(bool dying) {
    if (dying) {
        _attack->OnDying();
        _skill->OnDying();
    } else {
        _skill->OnNormal();
        _attack->OnNormal();
    }
}

void GameController::_OnDead(bool dead) {
    if (dead) {
        hideSticks();
        _skill->OnDead();
        return;
    }
    if (_therapy) _therapy->Show();
    _skill->OnNormal();
    showSticks();
}

void GameController::_OnShowHand(bool shown) {
    if (!_therapy) return;
    if (shown) return _therapy->Show();
    _therapy->Cancel();
    _therapy->Hide();
}

void GameController::showSticks() {
    _attack->Show();
    _move->Show();
}

void GameController::hideSticks() {
    if (_therapy) _therapy->Hide();
    _attack->OnNormal();
    _attack->Hide();
    _move->Hide();
}
