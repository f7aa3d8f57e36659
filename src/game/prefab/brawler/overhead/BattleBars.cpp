#include "game/prefab/brawler/overhead/BattleBars.h"

#include "engine/NineSlice.h"
#include "engine/text/Label.h"
#include "engine/ui/Progress.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleStates.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"

namespace {
constexpr int MarkStep = 200; // points from one mark to the next
constexpr Size WideBar{95, 12}, EnemyBar{83, 10};
} // namespace

void BrawlerBattleHpBar::_Build() {
    const auto& data = Data<element::HpBar>();
    _PlaceAt(data.pos);
    const bool isEnemy = data.brawlerType == BattleGameDefined::BrawlerTypes::Enemy;
    _bar = addChild(Node::create());
    _bar->addChild(NineSlice::create("#battle_hp_b4.png", isEnemy ? EnemyBar : WideBar));
    _fill = _bar->addChild(ProgressBar::create(isEnemy ? "#battle_hp_b2.png" : "#battle_hp_b3.png"),
                           {.at = Vec2{1, 0}, .name = "hp"});
    _marks = _fill->addChild(Node::create(), Vec2{0, _fill->height()});
    AddBattleUI();

    const auto& hpC = *Owner().Get<BattleHp>();
    const auto draw = [this, &hpC](int) {
        _bar->setVisible(hpC.Hp() > 0);
        _fill->setPercent(_Percent(hpC.Hp(), hpC.Max()));
    };
    keep(hpC.hp.watch(draw));
    keep(hpC.max.bind(draw));
    keep(hpC.max.watch([this](int max) { createClipNumRuler(max); }));
}

void BrawlerBattleHpBar::AddBattleUI() {
    const auto badge = _bar->addChild(Node::create(), Vec2{-_fill->width() / 2, 0});
    badge->addChild(Sprite::create("#lv_bg.png"), {.anchor = Anchor::Right});
    const auto level = badge->addChild(Label::create({.size = 14, .outline = {Colors::Black, 1}}),
                                       {.at = Vec2{-14, 0}, .name = "level"});
    auto* itemsC = Owner().Get<component::EquipItems>();
    if (!itemsC) return;
    level->setString(std::to_string(itemsC->lv));
    itemsC->callFunc = [shown = Weak<Label>(level)](int lv) {
        if (shown) shown->setString(std::to_string(lv));
    };
}

void BrawlerBattleHpBar::createClipNumRuler(int max) {
    _marks->removeAllChildren();
    if (max > MarkStep * _fill->width()) return; // they would run into one another
    for (int points = MarkStep; points < max; points += MarkStep) {
        const float x = _fill->width() * static_cast<float>(points) / static_cast<float>(max);
        _marks->addChild(Sprite::create("#clipBar_2.png"), {.at = Vec2{x, 0}, .anchor = Anchor::Top});
    }
}

void BrawlerBattleStaminaBar::_Build() {
    constexpr int Marks = 5;
    constexpr float MarkGap = 19;
    _PlaceAt(Data<element::HpBar>().pos);
    _bar = addChild(Node::create());
    _bar->addChild(NineSlice::create("#battle_hp_b4.png", WideBar));
    const auto fill = _bar->addChild(ProgressBar::create("#battle_hp_b5.png"), {.name = "stamina"});
    for (int i = 1; i <= Marks; ++i) _bar->addChild(Sprite::create("#clipBar_2.png"), Vec2{-50 + MarkGap * i, 0});
    _bar->setVisible(Owner().Get<component::StateSender>()->HasState(AllStateIndex::Dying));

    const auto& staminaC = *Owner().Get<BattleStamina>();
    keep(staminaC.stamina.watch(
        [fill, max = staminaC.Max()](int stamina) { fill->setPercent(_Percent(stamina, max)); }));
}

void BrawlerBattleStaminaBar::OnUpdateState(AllStateIndex state, bool enable) {
    OverheadElement::OnUpdateState(state, enable);
    if (state == AllStateIndex::Dying) _bar->setVisible(enable);
}
