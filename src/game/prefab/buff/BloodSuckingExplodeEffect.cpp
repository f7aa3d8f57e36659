#include "game/prefab/buff/BloodSuckingExplodeEffect.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/buff/BuffEffects.h"

void BloodSuckingExplodeEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const int64_t userId = Owner().Get<component::Brawler>()->userId;
    listen<event::BloodSuckingEffect>(this, [this, userId](const auto& arrival) {
        if (arrival.userId == userId) _OnExplode();
    });
}

void BloodSuckingExplodeEffect::_OnExplode() {
    addChild(BuffEffects::PlayOnce(Animation::numbered("effect_skill3_c%d.png", 0, 8, 0.05f)), Vec2{0, 30});
}
