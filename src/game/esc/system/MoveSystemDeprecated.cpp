#include "game/esc/system/MoveSystemDeprecated.h"

#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Director.h"
#include "game/esc/EntityManager.h"
#include "game/esc/system/MoveContactSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/utility/SceneRoots.h"

namespace {

void followWaypoints(component::MoveToLine& lineC, component::Move& moveC, component::Point& pointC, float step) {
    component::MoveToLine::Waypoint& head = lineC.array.front();
    head.distance -= step;
    if (head.distance > 0) return;
    pointC.Set(head.target);
    lineC.array.erase(lineC.array.begin());
    if (!lineC.array.empty()) return;
    moveC.speed = 0;
    lineC.Disable();
}

} // namespace

void MoveSystemDeprecated::LookAt(Vec2 point) {
    const Vec2 root = Director::center() - point;
    G_Utility::RootMove(root.x, root.y);
}

void MoveSystemDeprecated::OnUpdate(float, float dt) {
    _tempFrame = (_tempFrame + 1) % UpdatesPerReport;
    _isPushPoint = _tempFrame == 0;
    for (auto& moveC : EntityManager::GetComponentArray<component::Move>()) Move(moveC, dt);
    _isPushPoint = false;
}

void MoveSystemDeprecated::Move(component::Move& moveC, float dt) {
    if (!moveC.IsEnable()) return;
    const Entity& entity = *moveC.Entity();
    auto* pointC = entity.Get<component::Point>();
    if (!pointC) return;

    const Vec2 from = pointC->Get();
    const float step = MoveSystem::StagedStep(entity, moveC, dt).value_or(moveC.speed * dt);
    const Vec2 offset = Vec2::fromAngle(moveC.rad) * step;
    pointC->Set(from + offset);
    if (auto* contactC = entity.Get<component::MoveContact>()) MoveContactSystem::Move(*contactC, from, offset, step);

    if (_isPushPoint && entity.Get<component::ControlTarget>()) Report(pointC->Get());
    if (auto* lineC = entity.GetEnabled<component::MoveToLine>(); lineC && !lineC->array.empty())
        followWaypoints(*lineC, moveC, *pointC, step);
    if (entity.Get<component::FollowTarget>()) LookAt(pointC->Get());
}

void MoveSystemDeprecated::Report(Vec2 position) {
    if (std::exchange(_pushPoint, position) != position)
        SendCG_SCENE_MOVE({.isFirst = 0, .x = position.x, .y = position.y});
}
