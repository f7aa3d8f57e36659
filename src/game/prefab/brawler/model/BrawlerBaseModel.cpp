#include "game/prefab/brawler/model/BrawlerBaseModel.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/BrawlerPrefab.h"

BrawlerBaseModel* BrawlerBaseModel::Of(const ::Entity& brawlerEntity) {
    auto* slotC = brawlerEntity.Get<component::Slot>();
    return slotC ? G_SlotUtility::GetElement<BrawlerBaseModel>(*slotC, G_ELEMENT_TYPES::Brawler) : nullptr;
}

BrawlerBaseModel::BrawlerBaseModel(std::string_view key, const element::Brawler& data) : BrawlerSkin(key, data) {
    _spine->onComplete([this](const SkeletonEvent& event) { _completed.emit(event); });
    _spine->setListener(SkeletonEvent::Type::Interrupted,
                        [this](const SkeletonEvent& event) { _interrupted.emit(event); });
    PlayAnimation("await", true);
}

void BrawlerBaseModel::AddElementCompoent(component::Element& elementC) {
    BrawlerSkin::AddElementCompoent(elementC);
    _brawlerData = Owner().Get<component::Brawler>()->data;
    _brawlerData->SetBodySize(BodySize());
    _AddBody(_brawlerData->BodyInfo());
}

void BrawlerBaseModel::_OnExit() {
    BrawlerSkin::_OnExit();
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

std::shared_ptr<Node> BrawlerBaseModel::_CreateShadow(float width) {
    constexpr float PictureWidth = 273;
    const auto shadow = Sprite::create("#game_shadow.png");
    shadow->setScale(width / PictureWidth);
    return shadow;
}

BrawlerPrefab& BrawlerBaseModel::_Brawler() const { return *Owner().Prefab<BrawlerPrefab>(); }
