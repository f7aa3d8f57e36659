#include "game/prefab/brawler/overhead/BrawlerSubHp.h"

#include "engine/Actions.h"
#include "engine/Random.h"
#include "game/GameDefined.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Color PlayerColor{247, 67, 67};
}

BrawlerSubHp::BrawlerSubHp(const Params& data) {
    using namespace Actions;
    const bool isMonster = data.brawlerType == G_GameDefined::BrawlerForceTypes::Monster;
    // The fonts draw the quote as the mark of a critical hit.
    const auto label = UIBMLabel::Create({.text = std::to_string(data.hp) + (data.isCrit ? "\"" : ""),
                                          .font = isMonster && data.isCrit ? "crit_numbers" : "sub_hp_numbers",
                                          .size = data.size,
                                          .color = data.color.value_or(isMonster ? Colors::White : PlayerColor)});
    const Vec2 scatter{Random::real(-100, 100), Random::real(-50, 50)};
    const Vec2 hop{Random::real(56, 80) * (scatter.x > 0 ? 1.0f : -1.0f), Random::real(-60, 60)};
    addChild(label, {.at = data.point + Vec2{0, isMonster ? 50.0f : 90.0f} + scatter, .scale = 1.4f});
    label->runAction(scaleTo(Phase, data.endScale));
    label->runAction(sequence({ease(Ease::CubicOut, bezierBy(Phase, {0, 43.2f}, {0, 72}, hop)), fadeOut(Phase),
                               call([this] { removeFromParent(); })}));
}
