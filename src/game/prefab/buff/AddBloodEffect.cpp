#include "game/prefab/buff/AddBloodEffect.h"

#include "engine/Actions.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/utility/SceneRoots.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Color Green{120, 200, 114};
constexpr float Phase = 0.3f; // of the rise, and of the fade
constexpr int NumberZ = 1000;
} // namespace

void AddBloodEffect::AddElementCompoent(component::Element& elementC) {
    using namespace Actions;
    elementC.sleeping = true;
    const auto number = UIBMLabel::Create({.text = "+" + std::to_string(Data<element::GainEffect>().hp),
                                           .font = "sub_hp_numbers",
                                           .size = 32,
                                           .color = Green});
    _number = number;
    number->setPosition(Owner().Get<component::Point>()->Get() + Vec2{0, 50});
    number->setScale(1.4f);
    G_Utility::AddPrefabToRoot(number, NumberZ);
    number->runAction(scaleTo(Phase, 0.6f));
    number->runAction(sequence({ease(Ease::CubicOut, moveBy(Phase, {0, 80})), fadeOut(Phase)}));
    after(2 * Phase, [this] { _OnFinish(); });
}

void AddBloodEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }

void AddBloodEffect::_OnExit() {
    if (_number) _number->removeFromParent();
}
