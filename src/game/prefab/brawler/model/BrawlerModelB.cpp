#include "game/prefab/brawler/model/BrawlerModelB.h"

#include <cmath>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Clock.h"
#include "engine/Sprite.h"
#include "game/prefab/brawler/BrawlerPrefab.h"

namespace {
constexpr int UnbornOpacity = 25;
constexpr int ExpPerBall = 7;
constexpr double VolleyTime = 0.05;
constexpr int FlashTag = 2;
constexpr Color FlashColor{255, 140, 130};
} // namespace

BrawlerModelB::BrawlerModelB(const element::Brawler& data) : BrawlerBaseModel("BrawlerModelB", data) {
    if (data.shadow > 0) _shadow = addChild(_CreateShadow(data.shadow), -1);
    SetFlippedX(true);
}

void BrawlerModelB::OnUpdate(float /*tick*/, float /*dt*/) {
    if (_brawlerData->HasState(AllStateIndex::Dead)) return;
    _UpdateMove();
    if (_brawlerData->HasState(AllStateIndex::ReleaseAbilities)) return;
    _UpdateRad();
    _UpdateAwait();
}

void BrawlerModelB::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Dead && _brawlerData->HasState(AllStateIndex::Dead)) return;
    if (state == AllStateIndex::Hide) return _EnableBody(!enable);
    if (enable) return _OnStateSet(state);
    // The next update then starts the standing or walking animation anew.
    if (state == AllStateIndex::ReleaseAbilities) {
        _brawlerData->CleanState(AllStateIndex::Move);
        _brawlerData->CleanState(AllStateIndex::Await);
    }
}

void BrawlerModelB::_OnStateSet(AllStateIndex state) {
    using enum AllStateIndex;
    switch (state) {
        case Await:
            return PlayAnimation("await", true);
        case Move:
            return PlayAnimation("move", true);
        case Injured:
            return _PlayInjured();
        case Dead:
            return _PlayDead();
        case SuicideStart:
            return _moveC->Disable();
        case SuicideEnd:
            after(0.02f, [this] { PlayDeadCallBack(); });
            return;
        case DelayShow:
            return _SetWholeOpacity(UnbornOpacity);
        case DelayShowEnd:
            return _Reveal();
        default:
            return;
    }
}

void BrawlerModelB::_UpdateRad() {
    if (std::exchange(_rad, _moveC->rad) != _moveC->rad) SetFlippedX(std::cos(*_rad) > 0);
}

void BrawlerModelB::PlayDeadCallBack() {
    if (HasEnded()) return;
    _DropOutExp();
    _Brawler().PlayDeadCallBack();
}

void BrawlerModelB::_PlayDead() {
    constexpr float FadeTime = 0.1f;
    _EnableBody(false);
    RunFadeTo(FadeTime, 0);
    if (_shadow) _shadow->runAction(Actions::fadeOut(FadeTime));
}

// Every hit flashes, but hits that follow each other within a volley play only one sound.
void BrawlerModelB::_PlayInjured() {
    _brawlerData->SetState(AllStateIndex::Injured, false);
    if (Clock::now() - std::exchange(_hitAt, Clock::now()) > VolleyTime) playEffect("music/monster_hit.wav");
    _spine->stopActionByTag(FlashTag);
    _spine->setColor(FlashColor);
    _spine->runAction(Actions::sequence({Actions::delay(0.05f), Actions::tintTo(0.12f, Colors::White)}), FlashTag);
}

void BrawlerModelB::_Reveal() {
    using namespace Actions;
    _SetWholeOpacity(255);
    const auto light = addChild(Sprite::create("#show_effect_a2.png"), Vec2{0, 120});
    light->setOpacity(0);
    light->runAction(sequence({fadeIn(0.2f), delay(0.1f), fadeOut(0.2f), removeSelf()}));
}

void BrawlerModelB::_SetWholeOpacity(int opacity) {
    SetOpacity(opacity);
    if (_shadow) _shadow->setOpacity(opacity);
}

void BrawlerModelB::_DropOutExp() const {
    const int exp = _brawlerData->OwnExp();
    if (exp <= 0) return;
    EventManager::dispatchEvent(GameExpDropOut{.point = _pointC->Get(), .count = (exp - 1) / ExpPerBall + 1});
}
