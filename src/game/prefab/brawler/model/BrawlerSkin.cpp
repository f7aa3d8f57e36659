#include "game/prefab/brawler/model/BrawlerSkin.h"

#include <cmath>

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "game/GameObject.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int FadeTag = 1; // only one fade runs at a time

std::string pathOf(const element::Brawler& data) {
    return fmt::format("spine/{}/{}", data.path == element::Brawler::MonsterPath ? "monster" : "player", data.modelId);
}

std::shared_ptr<Skeleton> takeSpine(const element::Brawler& data) {
    GameObject* game = GameObject::Current();
    const auto pooled = game ? game->GetBrawlerSpine(data.modelId) : nullptr;
    return pooled ? pooled : G_Utility::CreateSpine(pathOf(data));
}

} // namespace

BrawlerSkin::BrawlerSkin(std::string_view key, const element::Brawler& data)
    : BaseElement(key), _spine(addChild(takeSpine(data))) {
    _spine->setSkin("normal");
    _spine->setScale(G_GAME_CONFIG::BRAWLER_SCALE * data.scale);
}

void BrawlerSkin::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    _pointC = Owner().Get<component::Point>();
    _moveC = Owner().Get<component::Move>();
    _stateC = Owner().Get<component::StateSender>();
}

void BrawlerSkin::_OnExit() {
    _StopSteps();
    _spine->stopAllActions();
    _spine->clearListeners();
    if (GameObject* game = GameObject::Current()) game->PutBrawler(Data<element::Brawler>().modelId, _spine);
    if (_body) _body->Destroy();
}

void BrawlerSkin::_AddBody(const std::optional<BodyInfo>& info) {
    if (!info) return;
    const Size size = BodySize();
    const auto body = BrawlerBody::Create();
    body->AddBody(info->brawlerCategory, info->brawlerContact, {0, size.height / 2, size.width, size.height});
    body->SetPrefab(Owner().Prefab());
    _body = body;
    _UpdateMove();
    G_Utility::AddBodyToRoot(body);
}

void BrawlerSkin::_EnableBody(bool enable) {
    if (!_body) return;
    enable ? _body->Enable() : _body->Disable();
}

void BrawlerSkin::_UpdateMove() {
    if (_body) _body->Point(_pointC->x, _pointC->y);
}

void BrawlerSkin::_UpdateAwait() {
    const bool isMoving = _moveC->speed > 0;
    const AllStateIndex state = isMoving ? AllStateIndex::Move : AllStateIndex::Await;
    if (_stateC->HasState(state)) return;
    _stateC->CleanState(isMoving ? AllStateIndex::Await : AllStateIndex::Move);
    _stateC->Push(state);
}

void BrawlerSkin::SetFlippedX(bool flipped) {
    _spine->setSkeletonScaleX(std::copysign(_spine->skeletonScale().x, flipped ? -1.0f : 1.0f));
}

void BrawlerSkin::_RunFade(const Action& action) {
    StopFadeTo();
    _spine->runAction(action, FadeTag);
}

void BrawlerSkin::RunFadeTo(float duration, int opacity) { _RunFade(Actions::fadeTo(duration, opacity)); }
void BrawlerSkin::StopFadeTo() { _spine->stopActionByTag(FadeTag); }

void BrawlerSkin::_PlaySteps() {
    if (!_steps && Owner().Get<component::FollowTarget>()) _steps = playEffect("music/battle/effect_run.wav", true);
}

void BrawlerSkin::_StopSteps() {
    if (_steps) stopEffect(std::exchange(_steps, {}));
}
