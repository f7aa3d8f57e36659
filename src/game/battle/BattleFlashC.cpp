#include "game/battle/BattleFlashC.h"

#include "game/esc/Entity.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"

void BattleFlashC::Play(float x, float y) {
    const ::Entity& brawler = *Entity();
    auto& stateC = *brawler.Get<component::StateSender>();
    if (stateC.HasState(AllStateIndex::Dead)) return;
    stateC.CleanState(AllStateIndex::FadeIn);
    stateC.Push(AllStateIndex::FadeOut);
    _startPoint = brawler.Get<component::Point>()->Get();
    _endPoint = Vec2{x, y};
    ++_count;

    auto* followC = brawler.Get<component::FollowTarget>();
    if (followC && brawler.Get<component::SelfTag>()) {
        followC->start = _startPoint;
        followC->ended = _endPoint;
        return selfRuning.set(_count);
    }
    if (auto* lineC = brawler.Get<component::MoveToLine>()) {
        lineC->array.clear();
        brawler.Get<component::Move>()->speed = 0;
    }
    otherRuning.set(_count);
}
