#include "game/prefab/buff/OnePunchBuffEffect.h"

#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/growup/BrawlerGUOnePunch.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {
BrawlerGUOnePunch* gloveOf(const BaseElement& effect) {
    return dynamic_cast<BrawlerGUOnePunch*>(BuffEffects::OwnerData(effect).GrowUp().get());
}
} // namespace

void OnePunchBuffEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    BuffEffects::FinishWith(elementC.data, *this);
    if (auto* skin = BrawlerBaseModel::Of(Owner())) skin->PlayAnimation("vfx", true, BrawlerBaseModel::BuffTrack);
    if (auto* glove = gloveOf(*this)) glove->InYellow();
}

void OnePunchBuffEffect::_OnFinish() {
    if (auto* glove = gloveOf(*this)) glove->OutYellow();
    if (auto* skin = BrawlerBaseModel::Of(Owner())) {
        skin->ClearTrack(BrawlerBaseModel::BuffTrack);
        skin->SetupPose();
    }
    G_SlotUtility::RemoveElement(ElementC());
}
