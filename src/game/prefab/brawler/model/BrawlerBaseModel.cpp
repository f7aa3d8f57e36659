#include "game/prefab/brawler/model/BrawlerBaseModel.h"

#include <cmath>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/GameObject.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr float ShadowPictureWidth = 273;

std::string pathOf(const element::Brawler& data) {
    return fmt::format("spine/{}/{}", data.path == element::Brawler::MonsterPath ? "monster" : "player", data.modelId);
}

} // namespace

BrawlerBaseModel* BrawlerBaseModel::Of(const ::Entity& brawlerEntity) {
    auto* slotC = brawlerEntity.Get<component::Slot>();
    return slotC ? G_SlotUtility::GetElement<BrawlerBaseModel>(*slotC, G_ELEMENT_TYPES::Brawler) : nullptr;
}

std::shared_ptr<Skeleton> BrawlerBaseModel::TakeSpine(const element::Brawler& data) {
    GameObject* game = GameObject::Current();
    const auto pooled = game ? game->GetBrawlerSpine(data.modelId) : nullptr;
    return pooled ? pooled : G_Utility::CreateSpine(pathOf(data));
}

BrawlerBaseModel::BrawlerBaseModel(std::string_view key, const element::Brawler& data)
    : BaseElement(key), _spine(addChild(TakeSpine(data))) {
    _spine->setSkin("normal");
    _spine->setScale(G_GAME_CONFIG::BRAWLER_SCALE * data.scale);
    _spine->onComplete([this](const SkeletonEvent& event) { _completed.emit(event); });
    _spine->setListener(SkeletonEvent::Type::Interrupted,
                        [this](const SkeletonEvent& event) { _interrupted.emit(event); });
    PlayAnimation("await", true);
}

void BrawlerBaseModel::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    _brawlerData = Owner().Get<component::Brawler>()->data;
    _brawlerMoveC = Owner().Get<component::Move>();
    _brawlerPointC = Owner().Get<component::Point>();

    const Size size = BodySize();
    _brawlerData->SetBodySize(size);
    const std::optional<BodyInfo>& info = _brawlerData->BodyInfo();
    if (!info) return;
    const auto body = BrawlerBody::Create();
    body->AddBody(info->brawlerCategory, info->brawlerContact, {0, size.height / 2, size.width, size.height});
    body->SetPrefab(Owner().Prefab());
    _body = body;
    _UpdateMove();
    G_Utility::AddBodyToRoot(body);
}

void BrawlerBaseModel::_OnExit() {
    _spine->clearListeners();
    if (GameObject* game = GameObject::Current()) game->PutBrawler(Data<element::Brawler>().modelId, _spine);
    if (_body) _body->Destroy();
    EventManager::dispatchEvent(GameCallRemoveBrawler{});
}

void BrawlerBaseModel::PlayAnimation(std::string_view name, bool loop, int trackIndex, bool setup) {
    if (setup) SetupPose();
    _spine->play(name, loop, trackIndex);
}

Connection BrawlerBaseModel::RegisterSpineEvent(std::function<void(const SkeletonEvent&)> func) {
    return _completed.connect(std::move(func));
}

Connection BrawlerBaseModel::RegisterSpineInterrupt(std::function<void(const SkeletonEvent&)> func) {
    return _interrupted.connect(std::move(func));
}

void BrawlerBaseModel::SetFlippedX(bool flipped) {
    _spine->setSkeletonScaleX(std::copysign(_spine->skeletonScale().x, flipped ? -1.0f : 1.0f));
}

void BrawlerBaseModel::RunFadeTo(float duration, int opacity) { _RunFade(Actions::fadeTo(duration, opacity)); }

void BrawlerBaseModel::StopFadeTo() { _spine->stopActionByTag(FadeTag); }

std::shared_ptr<Node> BrawlerBaseModel::_CreateShadow(float width) {
    const auto shadow = Sprite::create("#game_shadow.png");
    shadow->setScale(width / ShadowPictureWidth);
    return shadow;
}

BrawlerPrefab& BrawlerBaseModel::_Brawler() const { return *Owner().Prefab<BrawlerPrefab>(); }

void BrawlerBaseModel::_RunFade(const Action& action) {
    StopFadeTo();
    _spine->runAction(action, FadeTag);
}

void BrawlerBaseModel::_EnableBody(bool enable) {
    if (!_body) return;
    if (enable) {
        _body->Enable();
    } else {
        _body->Disable();
    }
}

void BrawlerBaseModel::_UpdateMove() {
    if (_body) _body->Point(_brawlerPointC->x, _brawlerPointC->y);
}

void BrawlerBaseModel::_UpdateAwait() {
    const bool moving = _brawlerMoveC->speed > 0;
    const AllStateIndex state = moving ? AllStateIndex::Move : AllStateIndex::Await;
    if (_brawlerData->HasState(state)) return;
    _brawlerData->CleanState(moving ? AllStateIndex::Await : AllStateIndex::Move);
    _brawlerData->PushTempState(state);
}
