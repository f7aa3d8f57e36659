#include "game/prefab/buff/StatusBuffEffect.h"

#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {
Animation loopOf(int buffId) {
    switch (buffId) {
        case StatusBuffEffect::Firing:
            return Animation::numbered("firing_efect_%d.png", 1, 4, 0.05f);
        case StatusBuffEffect::ElectricCurrent:
            return Animation::numbered("electric_effect_%d.png", 0, 8, 0.05f);
        case StatusBuffEffect::Cobweb:
            return Animation::numbered("bullet_10064b_%d.png", 1, 10, 0.04f);
        default:
            return Animation::numbered("frozen_effect_%d.png", 0, 6, 0.05f);
    }
}
} // namespace

void StatusBuffEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    BuffEffects::FinishWith(elementC.data, *this);
    _OnPlay();
}

void StatusBuffEffect::_OnPlay() {
    const int buffId = Data<element::BuffEffect>().id;
    addChild(BuffEffects::PlayForever(loopOf(buffId)), Vec2{0, buffId == Cobweb ? 15 : 0});
}

void StatusBuffEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }

FashionBuffEffect::FashionBuffEffect() : StatusBuffEffect("FashionBuffEffect") {
    Pictures::loadSheet("plist/effect_skill1");
}

void FashionBuffEffect::_OnPlay() {
    addChild(BuffEffects::PlayForever(Animation::numbered("effect_skill1_%d.png", 0, 4, 0.05f)), Vec2{0, 60});
}
