#include "game/prefab/brawler/model/BattleBrawlerModel.h"

#include <cmath>

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "game/GameObject.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/utility/SceneRoots.h"

BattleBrawlerModel::BattleBrawlerModel(const element::Brawler& data)
    : BaseElement("BattleBrawlerModel"), _spine(addChild(BrawlerBaseModel::TakeSpine(data))) {
    _spine->setSkin("normal");
    _spine->setScale(G_GAME_CONFIG::BRAWLER_SCALE * data.scale);
    _spine->onComplete([this](const SkeletonEvent& event) { _OnAnimationComplete(event); });
}

void BattleBrawlerModel::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    _pointC = Owner().Get<component::Point>();
    _moveC = Owner().Get<component::Move>();
    _stateC = Owner().Get<component::StateSender>();

    const auto info = BodyDefined::GetBattleBodyInfo(Owner().Get<component::Body>()->type);
    if (!info) return;
    const Size size = Data<element::Brawler>().bodySize;
    const auto body = BrawlerBody::Create();
    body->AddBody(info->brawlerCategory, info->brawlerContact, {0, size.height / 2, size.width, size.height});
    body->SetPrefab(Owner().Prefab());
    body->Point(_pointC->x, _pointC->y);
    _body = body;
    G_Utility::AddBodyToRoot(body);
}

void BattleBrawlerModel::_OnExit() {
    _StopMoveAudio();
    _spine->stopAllActions();
    _spine->clearListeners();
    if (GameObject* game = GameObject::Current()) game->PutBrawler(Data<element::Brawler>().modelId, _spine);
    if (_body) _body->Destroy();
}

void BattleBrawlerModel::OnUpdate(float /*tick*/, float /*dt*/) {
    _UpdateAwait();
    _UpdateDirection();
    if (_body) _body->Point(_pointC->x, _pointC->y);
}

void BattleBrawlerModel::_UpdateAwait() {
    const bool isMoving = _moveC->speed > 0;
    const AllStateIndex state = isMoving ? AllStateIndex::Move : AllStateIndex::Await;
    if (_stateC->HasState(state)) return;
    _stateC->CleanState(isMoving ? AllStateIndex::Await : AllStateIndex::Move);
    _stateC->Push(state);
}

// A crawling player turns to the way, not to the aim.
void BattleBrawlerModel::_UpdateDirection() {
    const bool isRight = _stateC->HasState(AllStateIndex::Dying) ? std::cos(_moveC->rad) > 0
                                                                 : _moveC->direction == component::Move::Right;
    _spine->setSkeletonScaleX(std::copysign(_spine->skeletonScale().x, isRight ? 1.0f : -1.0f));
}

void BattleBrawlerModel::OnUpdateState(AllStateIndex state, bool enable) {
    if (enable) return _OnStateSet(state);
    if (state == AllStateIndex::Transform) _spine->setVisible(true);
    if (state != AllStateIndex::Dying) return;
    // The hurt overlay ends here too, and would never complete.
    _spine->clearTracks();
    _spine->setToSetupPose();
    _stateC->CleanState(AllStateIndex::Injured);
    _PlayBody();
}

void BattleBrawlerModel::_OnStateSet(AllStateIndex state) {
    using enum AllStateIndex;
    switch (state) {
        case Move:
            _PlayMoveAudio();
            return _PlayBody();
        case Await:
            _StopMoveAudio();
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
    if (_body) _body->Disable();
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
    _spine->play("hurt", false, BrawlerBaseModel::HurtTrack);
    GameObject* game = GameObject::Current();
    if (game && !_stateC->HasState(AllStateIndex::Hide)) {
        const int heroId = Owner().Get<component::Brawler>()->heroId;
        const bool isDeepVoice = heroId == 1 || heroId == 3;
        game->PlayNearlyAudio(isDeepVoice ? "music/battle/effect_hurt_0.wav" : "music/battle/effect_hurt_1.wav",
                              _pointC->Get(), HearingRange);
    }
    // Ends as opaque as grass, a roof or a cloak leaves the brawler by then.
    const auto settle = [this](Node&) { RunFadeTo(0.1f, ElementC().slot->opacity); };
    StopFadeTo();
    _spine->runAction(sequence({fadeTo(0.1f, 127), delay(0.8f), callWith(settle)}), BrawlerBaseModel::FadeTag);
}

void BattleBrawlerModel::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    _spine->runAction(Actions::fadeTo(duration, opacity), BrawlerBaseModel::FadeTag);
}

void BattleBrawlerModel::StopFadeTo() { _spine->stopActionByTag(BrawlerBaseModel::FadeTag); }

// Only the steps of the brawler that the camera follows.
void BattleBrawlerModel::_PlayMoveAudio() {
    if (_runSoundId || !Owner().Get<component::FollowTarget>()) return;
    _runSoundId = playEffect("music/battle/effect_run.wav", true);
}

void BattleBrawlerModel::_StopMoveAudio() {
    if (_runSoundId) stopEffect(std::exchange(_runSoundId, {}));
}
