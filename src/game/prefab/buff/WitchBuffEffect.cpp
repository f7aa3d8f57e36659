#include "game/prefab/buff/WitchBuffEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {

constexpr int LifeDrain = 1; // a hit effect

struct Bat {
    int firstFrame;
    float scale;
    Vec2 at;
};
constexpr Bat BatsBehind[] = {{1, 0.8f, {-38, 13}}, {2, 0.6f, {-30, 98}}, {4, 0.6f, {38, 83}}};
constexpr Bat BatsInFront[] = {{0, 1, {-43, 40}}, {5, 0.7f, {28, 20}}, {3, 0.6f, {20, 76}}};

void addBats(Node& parent, const Bat (&bats)[3]) {
    for (const Bat& bat : bats) {
        const Animation flap = Animation::numbered("effect_skill3_a%d.png", bat.firstFrame, bat.firstFrame + 7, 0.05f);
        parent.addChild(BuffEffects::PlayForever(flap), {.at = bat.at, .scale = bat.scale});
    }
}

} // namespace

void WitchBuffEffect::AddElementCompoent(component::Element& elementC) {
    using namespace Actions;
    elementC.sleeping = true;
    BuffEffects::FinishWith(elementC.data, *this);
    BrawlerData& brawler = BuffEffects::OwnerData(*this);
    brawler.GetSkill().SetHitEffect(LifeDrain);
    brawler.GrowUp()->InRed();

    const auto behind = addChild(Node::create(), {.scale = 0.7f});
    const auto halo = behind->addChild(Sprite::create("#effect_skill3_f0.png"), Vec2{0, 30});
    halo->runAction(forever(sequence({scaleTo(0.5f, 1.1f), scaleTo(0.5f, 0.9f)})));
    halo->runAction(forever(sequence({fadeTo(0.5f, 178), fadeTo(0.5f, 255)})));
    if (brawler.GunId() != DungeonGun::Bats) return;
    addBats(*behind, BatsBehind);
    _topEffect = parent()->addChild(Node::create(), 2);
    addBats(*_topEffect, BatsInFront);
}

void WitchBuffEffect::OnStack(const ElementData& data) {
    BaseElement::OnStack(data);
    BuffEffects::FinishWith(data, *this);
}

void WitchBuffEffect::_OnFinish() {
    BaseElement::_OnFinish();
    if (StackCount() > 0) return;
    if (_topEffect) _topEffect->removeFromParent();
    BrawlerData& brawler = BuffEffects::OwnerData(*this);
    brawler.GetSkill().SetHitEffect(0);
    brawler.GrowUp()->OutRed();
    G_SlotUtility::RemoveElement(ElementC());
}
