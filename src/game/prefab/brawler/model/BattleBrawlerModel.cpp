#include "game/prefab/brawler/model/BattleBrawlerModel.h"

#include <cmath>

#include "engine/Actions.h"
#include "game/GameObject.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"

BattleBrawlerModel::BattleBrawlerModel(const element::Brawler& data) : BrawlerSkin("BattleBrawlerModel", data) {
    _spine->onComplete([this](const SkeletonEvent& event) { _OnAnimationComplete(event); });
}

void BattleBrawlerModel::AddElementCompoent(component::Element& elementC) {
    BrawlerSkin::AddElementCompoent(elementC);
    _AddBody(BodyDefined::GetBattleBodyInfo(Owner().Get<component::Body>()->type));
}

void BattleBrawlerModel::OnUpdate(float /*tick*/, float /*dt*/) {
    _UpdateAwait();
    _UpdateDirection();
    _UpdateMove();
}

// A crawling player faces the direction of movement, not the aim.
void BattleBrawlerModel::_UpdateDirection() {
    const bool isRight = _stateC->HasState(AllStateIndex::Dying) ? std::cos(_moveC->rad) > 0
                                                                 : _moveC->direction == component::Move::Right;
    SetFlippedX(!isRight);
}

void BattleBrawlerModel::OnUpdateState(AllStateIndex state, bool enable) {
    if (enable) return _OnStateSet(state);
    if (state == AllStateIndex::Transform) _spine->setVisible(true);
    if (state != AllStateIndex::Dying) return;
    // This also stops the hurt animation, whose end would have cleared the state Injured.
    _spine->clearTracks();
    _spine->setToSetupPose();
    _stateC->CleanState(AllStateIndex::Injured);
    _PlayBody();
}

void BattleBrawlerModel::_OnStateSet(AllStateIndex state) {
    using enum AllStateIndex;
    switch (state) {
        case Move:
            _PlaySteps();
            return _PlayBody();
        case Await:
            _StopSteps();
            if (!_stateC->HasState(Dying)) _spine->setToSetupPose();
            return _PlayBody();
        case Dying:
        case Respawn:
            return _PlayBody();
        case Dead:
            return _PlayDead();
        case Injured:
            return _PlayInjured();
        case Transform:
            return _spine->setVisible(false);
        default:
            return;
    }
}

void BattleBrawlerModel::_PlayBody() {
    const bool isDown = _stateC->HasState(AllStateIndex::Dying);
    if (_stateC->HasState(AllStateIndex::Move)) {
        _spine->play(isDown ? "hurt_move" : "run", true);
    } else {
        _spine->play(isDown ? "hurt_await" : "await", true);
    }
}

void BattleBrawlerModel::_PlayDead() {
    ElementC().sleeping = true;
    ElementC().stateUpdate = false;
    _StopSteps();
    _EnableBody(false);
    _spine->clearTracks();
    _spine->setToSetupPose();
    _spine->play("dead", false);
}

void BattleBrawlerModel::PlayDeadCallBack() {
    constexpr float FadeTime = 0.2f;
    RunFadeTo(FadeTime, 0);
    after(FadeTime, [this] { Owner().Prefab<BattleBrawlerPrefab>()->PlayDeadCallBack(); });
}

void BattleBrawlerModel::_OnAnimationComplete(const SkeletonEvent& event) {
    if (event.animation == "dead") PlayDeadCallBack();
    if (event.animation == "hurt") _stateC->CleanState(AllStateIndex::Injured);
}

void BattleBrawlerModel::_PlayInjured() {
    using namespace Actions;
    constexpr float HearingRange = 700;
    _spine->play("hurt", false, HurtTrack);
    GameObject* game = GameObject::Current();
    if (game && !_stateC->HasState(AllStateIndex::Hide)) {
        const int voice = BaseBrawlerPrefab::VoiceOf(Owner().Get<component::Brawler>()->heroId);
        game->PlayNearlyAudio(fmt::format("music/battle/effect_hurt_{}.wav", voice), _pointC->Get(), HearingRange);
    }
    // The fade ends at the opacity that grass, a roof or a cloak has given the brawler by then.
    const auto settle = [this](Node&) { RunFadeTo(0.1f, ElementC().slot->opacity); };
    _RunFade(sequence({fadeTo(0.1f, 127), delay(0.8f), callWith(settle)}));
}
