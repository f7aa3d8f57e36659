#include "game/prefab/brawler/overhead/BrawlerSubHp.h"

#include "game/GameDefined.h"
#include "game/prefab/brawler/overhead/HitNumber.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Color PlayerColor{247, 67, 67};
}

BrawlerSubHp::BrawlerSubHp(const Params& data) {
    const bool isMonster = data.brawlerType == G_GameDefined::BrawlerForceTypes::Monster;
    const Vec2 body{0, isMonster ? 50.0f : 90.0f};
    const auto label =
        addChild(UIBMLabel::Create({.text = HitNumber::text(data.hp, data.isCrit),
                                    .font = isMonster && data.isCrit ? "crit_numbers" : "sub_hp_numbers",
                                    .size = data.size,
                                    .color = data.color.value_or(isMonster ? Colors::White : PlayerColor)}));
    HitNumber::hopAside(*label, data.point + body, Phase, data.endScale, [this](Node&) { removeFromParent(); });
}
