#include "game/prefab/brawler/overhead/BrawlerHpBar.h"

#include "engine/ui/Progress.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerData.h"

void BrawlerHpBar::_Build() {
    const auto& data = Data<element::HpBar>();
    BrawlerData& brawler = *Owner().Get<component::Brawler>()->data;
    _PlaceAt(data.pos);
    if (data.brawlerType == G_GameDefined::BrawlerForceTypes::Self) {
        _AddHpFill(brawler, "#game_hp_b4.png", "#game_hp_b3.png");
        _AddDurabilityFill(brawler);
    } else if (data.brawlerType == G_GameDefined::BrawlerForceTypes::Monster) {
        _AddHpFill(brawler, "#game_hp_b1.png", "#game_hp_b2.png");
    }
}

void BrawlerHpBar::OnUpdateState(AllStateIndex state, bool enable) {
    OverheadElement::OnUpdateState(state, enable);
    if (state != AllStateIndex::Dying || !_durabilityFill) return;
    _hpFill->setVisible(!enable);
    _durabilityFill->setVisible(enable);
}

void BrawlerHpBar::_AddHpFill(BrawlerData& brawler, std::string_view background, std::string_view fill) {
    addChild(Sprite::create(background));
    _hpFill = addChild(ProgressBar::create(fill), {.name = "hp"});
    const auto draw = [this, &brawler](int) { _hpFill->setPercent(_Percent(brawler.Hp(), brawler.HpMax())); };
    keep(brawler.hp.watch(draw));
    keep(brawler.hpMax.bind(draw));
}

void BrawlerHpBar::_AddDurabilityFill(BrawlerData& brawler) {
    _durabilityFill = addChild(ProgressBar::create("#game_hp_b5.png"), {.name = "durability"});
    _durabilityFill->setVisible(false);
    keep(brawler.durability.watch(
        [this, max = brawler.DurabilityMax()](int value) { _durabilityFill->setPercent(_Percent(value, max)); }));
}
