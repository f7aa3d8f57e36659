#include "game/esc/system/MoveSystem.h"

#include "app/messages_cn/move/MoveMessages.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "game/GameDefined.h"
#include "game/GameObject.h"
#include "game/esc/EntityManager.h"
#include "game/esc/system/MoveContactSystem.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr float CatchUpFactor = 1.2f;
constexpr float CalmShareOfBlackHole = 0.3f;
constexpr float GlideRate = 10; // share of the remaining way covered per second

Vec2 floored(Vec2 point) { return {std::floor(point.x), std::floor(point.y)}; }

float GetSpace(const Entity& entity, component::Move& moveC, float dt) {
    if (const auto step = MoveSystem::StagedStep(entity, moveC, dt)) return *step;
    if (moveC.speed == component::Move::RunningOnTheSpot) return 0;
    const auto* lineC = entity.GetEnabled<component::MoveToLine>();
    if (lineC && !lineC->normal) return lineC->distance > 0 ? CatchUpFactor * moveC.speed * dt : 0;
    // Without catching up, a walker that pauses for the next report would keep the delay of the slowest report so far.
    const bool catchesUp = lineC && lineC->delayMax > 0;
    return (catchesUp ? std::min(lineC->haste, CatchUpFactor) : 1) * moveC.speed * dt;
}

// Gives the new place on the circle.
Vec2 orbit(component::Annular& ringC, component::Move& moveC, float step) {
    ringC.temp += step;
    if (ringC.temp > ringC.c) ringC.temp -= ringC.c;
    const float angle = 2 * Pi * ringC.temp / ringC.c;
    moveC.rad = angle - Pi * ringC.moveRadOffset;
    return ringC.pointC->Get() + ringC.offset + Vec2::fromAngle(angle) * ringC.r;
}

void pull(const component::BlackHole& holeC, Vec2 from, float dt, Vec2& offset, float& step) {
    const Vec2 way = holeC.point->Get() - from;
    if (way.length() <= CalmShareOfBlackHole * holeC.radius) return;
    offset += way.normalized() * (holeC.speed * dt);
    step -= holeC.speed * dt;
}

void countRange(component::OutRange& rangeC, float step) {
    rangeC.temp += step;
    if (rangeC.temp < rangeC.range) return;
    RunCallback(rangeC.callFunc);
    rangeC.Disable();
}

void turnRound(component::RevertLine& lineC, component::Move& moveC) {
    moveC.rad += Pi;
    RunCallback(lineC.revertCallFunc);
}

void boomerang(component::RevertLine& lineC, component::Move& moveC, float step, float dt) {
    if (lineC.tempDelay > 0) {
        lineC.tempDelay -= dt;
        if (lineC.tempDelay > 0) return;
        moveC.speed = lineC.tempSpeed;
        turnRound(lineC, moveC);
    }
    lineC.tempDis += step;
    lineC.tempRange += step;
    if (lineC.tempRange >= lineC.range) return RunCallback(lineC.callFunc, *lineC.Entity());
    if (lineC.tempDis < lineC.distance) return;
    lineC.tempDis = 0;
    if (lineC.delay <= 0) return turnRound(lineC, moveC);
    lineC.tempDelay = std::exchange(lineC.delay, 0);
    lineC.tempSpeed = std::exchange(moveC.speed, 0);
}

void MoveLine(component::MoveToLine& lineC, component::Move& moveC, component::Point& pointC, float step) {
    component::MoveToLine::Waypoint& head = lineC.array.front();
    head.distance -= step;
    if (head.distance > 0) return;
    pointC.Set(head.target);
    if (lineC.array.size() > 1 || lineC.delayMax <= 0) {
        lineC.array.erase(lineC.array.begin());
        // Otherwise the end of the pause would remove the next waypoint as well.
        lineC.delayCount = 0;
    } else if (lineC.delayCount <= 0) {
        lineC.delayCount = lineC.delayMax;
        moveC.speed = component::Move::RunningOnTheSpot;
    }
}

// Gives the point that the camera looks at in this update.
Vec2 glide(component::FollowTarget& followC, Vec2 position, float dt) {
    if (!followC.start) return position;
    const Vec2 goal = followC.ended.value_or(position);
    const Vec2 gap = floored(goal) - floored(*followC.start);
    if (std::abs(gap.x) <= 1 && std::abs(gap.y) <= 1) {
        followC.start.reset();
        followC.ended.reset();
        return goal;
    }
    followC.start = lerp(*followC.start, goal, std::min(1.f, dt * GlideRate));
    return *followC.start;
}

void RootMove(component::FollowTarget& followC, Vec2 position, float dt) {
    const G_GameDefined::Slots& slots = G_GameDefined::slots();
    const Vec2 center = Director::center();
    const Vec2 root = center - glide(followC, position, dt) * slots.Scale;
    G_Utility::RootMove(root.x, root.y);
    if (slots.AirRoot) slots.AirRoot->setPosition(center - position);
    if (slots.PrefabRoot) slots.PrefabRoot->setScale(slots.Scale);
    if (slots.RoofRoot) slots.RoofRoot->setScale(slots.Scale);
}

} // namespace

std::optional<float> MoveSystem::StagedStep(const Entity& entity, component::Move& moveC, float dt) {
    auto* speedC = entity.GetEnabled<component::UniformSpeed>();
    if (!speedC || speedC->index > std::ssize(speedC->array)) return std::nullopt;
    const SpeedStage& stage = speedC->array[speedC->index - 1];
    if (speedC->duration == 0) speedC->velocity = stage.v.value_or(moveC.speed);
    speedC->velocity += stage.a * dt;
    speedC->duration += dt;
    if (speedC->duration >= stage.duration) {
        speedC->duration = 0;
        moveC.speed = speedC->velocity;
        if (++speedC->index > std::ssize(speedC->array)) speedC->Disable();
    }
    return speedC->velocity * dt;
}

void MoveSystem::OnUpdate(float, float dt) {
    _isPushPoint = ++_tempFrame >= _updateFrame;
    if (_isPushPoint) _tempFrame = 0;
    CleanEachCount();
    ForMap(EntityManager::GetComponentArray<component::Move>(), [&](component::Move& moveC) { Move(moveC, dt); });
    _isPushPoint = false;
}

void MoveSystem::Move(component::Move& moveC, float dt) {
    if (!moveC.IsEnable()) return;
    const Entity& entity = *moveC.Entity();
    auto* pointC = entity.Get<component::Point>();
    if (!pointC) return;

    const Vec2 from = pointC->Get();
    float step = GetSpace(entity, moveC, dt);
    auto* ringC = entity.GetEnabled<component::Annular>();
    const bool circles = ringC && ringC->pointC && ringC->c > 0;
    Vec2 offset = circles ? orbit(*ringC, moveC, step) - from : Vec2::fromAngle(moveC.rad) * step;
    if (const auto* holeC = entity.GetEnabled<component::BlackHole>(); holeC && holeC->point) {
        pull(*holeC, from, dt, offset, step);
    }
    pointC->Set(from + offset);

    if (auto* contactC = entity.Get<component::MoveContact>()) MoveContactSystem::Move(*contactC, from, offset, step);
    if (_isPushPoint && entity.GetEnabled<component::SendPosition>()) SendPosition(pointC->Get());
    if (auto* rangeC = entity.GetEnabled<component::OutRange>()) countRange(*rangeC, step);
    if (auto* revertC = entity.GetEnabled<component::RevertLine>()) boomerang(*revertC, moveC, step, dt);
    if (auto* lineC = entity.GetEnabled<component::MoveToLine>(); lineC && !lineC->array.empty()) {
        MoveLine(*lineC, moveC, *pointC, step);
    }
    if (auto* followC = entity.Get<component::FollowTarget>()) RootMove(*followC, pointC->Get(), dt);
}

void MoveSystem::SendPosition(Vec2 position) {
    if (floored(position) == _pushPoint) return;
    _pushPoint = floored(position);
    const GameObject* game = GameObject::Current();
    const int levelId = game && G_GameDefined::IsDungeon(game->Type()) ? game->Level() : 0;
    SendCG_MOVE_POSITION({.x = position.x, .y = position.y, .levelId = levelId});
}
