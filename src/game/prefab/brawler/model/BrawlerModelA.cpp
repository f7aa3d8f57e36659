#include "game/prefab/brawler/model/BrawlerModelA.h"

#include <cmath>

#include "app/ui/Skydiving.h"
#include "engine/Actions.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerSendEffect.h"

namespace {
constexpr int DefaultParachute = 6008;
constexpr float ShadowWidth = 72; // before the skeleton's scale
constexpr int ProtectedOpacity = 153;
} // namespace

BrawlerModelA::BrawlerModelA(const element::Brawler& data) : BrawlerBaseModel("BrawlerModelA", data) {
    _spine->addChild(_CreateShadow(ShadowWidth), -1);
    keep(RegisterSpineEvent([this](const SkeletonEvent& event) { _OnAnimationComplete(event); }));
}

std::string BrawlerModelA::DanceAnimation(int danceId) { return fmt::format("dance_{}", danceId); }

// The hub's players change their skin in the middle of a walk or a dance.
void BrawlerModelA::AddElementCompoent(component::Element& elementC) {
    BrawlerBaseModel::AddElementCompoent(elementC);
    if (_brawlerData->HasState(AllStateIndex::Move)) {
        _PlayMove();
    } else if (_brawlerData->HasState(AllStateIndex::Dance)) {
        _PlayAwait();
    }
}

void BrawlerModelA::OnUpdate(float /*tick*/, float /*dt*/) {
    if (_isEnding || _brawlerData->HasState(AllStateIndex::Dead)) return;
    _UpdateAwait();
    SetFlippedX(_IsDown() ? std::cos(_moveC->rad) <= 0 : !_brawlerData->IsRight());
    if (!_brawlerData->HasState(AllStateIndex::FadeOut)) _UpdateMove();
}

void BrawlerModelA::OnUpdateState(AllStateIndex state, bool enable) {
    if (_isEnding) return;
    if (enable) {
        _OnStateSet(state);
    } else {
        _OnStateCleared(state);
    }
}

void BrawlerModelA::_OnStateSet(AllStateIndex state) {
    using enum AllStateIndex;
    switch (state) {
        case Await:
            return _PlayAwait();
        case Move:
            if (_brawlerData->HasState(Dance)) _brawlerData->CleanState(Dance);
            return _PlayMove();
        case Dance:
            // A player who is still walking dances on arrival.
            if (_brawlerData->HasState(Await)) _PlayAwait();
            return;
        case Injured:
            return _PlayInjured();
        case Dying:
            _StopSteps();
            return PlayAnimation(_brawlerData->HasState(Move) ? "hurt_move" : "hurt_await", true);
        case Dead:
            _StopSteps();
            _EnableBody(false);
            ClearTrack(HurtTrack);
            return PlayAnimation("dead", false, BodyTrack, true);
        case ExitGame:
            _brawlerData->CleanAllState();
            return PlayDeadCallBack();
        case FadeIn:
        case FadeOut:
            _UpdateMove();
            _EnableBody(state == FadeIn);
            return RunFadeTo(BrawlerSendEffect::FadeDuration, state == FadeIn ? 255 : 0);
        case Respawn:
            return SetOpacity(ProtectedOpacity);
        case RespawnEnd:
            return SetOpacity(255);
        case Hide:
            return _StopSteps();
        case TakePlane:
            _EnableBody(false);
            return _spine->setVisible(false);
        case Jump:
            _parachute = addChild(createSkydiving(DefaultParachute));
            return;
        default:
            return;
    }
}

void BrawlerModelA::_OnStateCleared(AllStateIndex state) {
    if (state == AllStateIndex::Dying && !_brawlerData->IsDead()) {
        // This also stops the hurt animation, whose end would have cleared the state Injured.
        ClearTracks();
        SetupPose();
        _brawlerData->CleanState(AllStateIndex::Injured);
        if (_brawlerData->HasState(AllStateIndex::Await)) _PlayAwait();
        if (_brawlerData->HasState(AllStateIndex::Move)) _PlayMove();
    } else if (state == AllStateIndex::Jump) {
        if (_parachute) _parachute->removeFromParent();
        _EnableBody(true);
        _spine->setVisible(true);
    }
}

void BrawlerModelA::PlayDeadCallBack() {
    if (std::exchange(_isEnding, true)) return;
    constexpr float FadeTime = 0.2f;
    _StopSteps();
    RunFadeTo(FadeTime, 0);
    after(FadeTime, [this] { _Brawler().PlayDeadCallBack(); });
}

void BrawlerModelA::_OnAnimationComplete(const SkeletonEvent& event) {
    if (event.animation == "dead") PlayDeadCallBack();
    if (event.animation == "hurt") {
        ClearTrack(HurtTrack);
        _brawlerData->CleanState(AllStateIndex::Injured);
    }
}

void BrawlerModelA::_PlayAwait() {
    _StopSteps();
    if (_IsDown()) return PlayAnimation("hurt_await", true);
    const bool isDancing = _brawlerData->HasState(AllStateIndex::Dance);
    PlayAnimation(isDancing ? DanceAnimation(_brawlerData->Dance()) : "await", true, BodyTrack, true);
}

void BrawlerModelA::_PlayMove() {
    PlayAnimation(_IsDown() ? "hurt_move" : "run", true);
    if (!_IsDown()) _PlaySteps();
}

void BrawlerModelA::_PlayInjured() {
    using namespace Actions;
    PlayAnimation("hurt", false, HurtTrack);
    if (!_brawlerData->HasState(AllStateIndex::Hide)) _Brawler().PlayInjuredMusic();
    _RunFade(sequence({fadeTo(0.1f, 127), delay(0.8f), fadeTo(0.1f, 255)}));
}

bool BrawlerModelA::_IsDown() const { return _brawlerData->HasState(AllStateIndex::Dying); }
