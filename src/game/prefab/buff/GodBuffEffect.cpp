#include "game/prefab/buff/GodBuffEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/buff/BuffEffects.h"

void GodBuffEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    BuffEffects::FinishWith(elementC.data, *this);
    addChild(BuffEffects::PlayOnce(Animation::numbered("respawn_effect_%d.png", 0, 6, 0.05f)), Vec2{0, 65});
    _AddTitle();
    _SetFigureOpacity(153);
}

void GodBuffEffect::_AddTitle() {
    using namespace Actions;
    const auto title = addChild(Sprite::create("#game_god_word.png"), {.at = Vec2{0, 100}, .scale = 0.0f});
    title->runAction(sequence({scaleTo(0.2f, 1), delay(0.6f), fadeOut(0.2f), removeSelf()}));
    title->runAction(sequence({delay(0.7f), moveTo(0.2f, {0, 150})}));
}

void GodBuffEffect::_SetFigureOpacity(int opacity) {
    for (const G_ELEMENT_TYPES type : {G_ELEMENT_TYPES::Brawler, G_ELEMENT_TYPES::Gun}) {
        if (auto* part = G_SlotUtility::GetElement(*ElementC().slot, type)) part->SetOpacity(opacity);
    }
}

void GodBuffEffect::_OnFinish() {
    _SetFigureOpacity(255);
    G_SlotUtility::RemoveElement(ElementC());
}
