#include "game/prefab/brawler/overhead/BrawlerBossHpBar.h"

#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr float LayersWidth = 616, LayersHeight = 33;
constexpr int LayerCapacity = 10000;
constexpr Color LastLayer{225, 68, 26};
constexpr Color LayerColors[] = {{250, 217, 36}, {114, 218, 29}, {55, 207, 234}, {160, 103, 246}};

// Layer 0 is the last.
Color layerColor(int layer) { return layer == 0 ? LastLayer : LayerColors[(layer - 1) % std::size(LayerColors)]; }

float capacityFor(int hpMax) {
    if (hpMax <= 0 || hpMax % LayerCapacity == 0) return LayerCapacity;
    const int layers = hpMax / LayerCapacity + 2;
    return static_cast<float>(hpMax) / static_cast<float>(layers);
}

} // namespace

BrawlerBossHpBar::BrawlerBossHpBar(const BrawlerData& brawlerData) : _capacity(capacityFor(brawlerData.HpMax())) {
    addChild(NineSlice::create("#game_hp_c1.png", {624, 41}), Vec2{0, -2});
    const auto addLayer = [this](float x, Vec2 anchor) {
        return addChild(Sprite::create("#pb_rect_white.png"), {.at = Vec2{x, 0}, .anchor = anchor});
    };
    _layer = addLayer(-LayersWidth / 2, Anchor::Left);
    _nextLayer = addLayer(LayersWidth / 2, Anchor::Right);
    addChild(Sprite::create("#game_boss_icon.png"), {.at = Vec2{-324, 0}, .z = 2});
    _count = addChild(UIBMLabel::Create({.font = NumberFont, .anchor = Anchor::Right}),
                      {.at = Vec2{LayersWidth / 2, 0}, .scale = 0.5f, .z = 2});
    keep(brawlerData.hp.watch([this](int hp) { _UpdateHp(hp); }));
}

void BrawlerBossHpBar::_UpdateHp(int now) {
    if (_isDead) return;
    const int change = now - std::exchange(_hp, now);
    _isDead = now <= 0;
    if (change < 0) return _OnSub(-change);
    _OnUpdate();
}

void BrawlerBossHpBar::_OnUpdate() {
    const float layers = static_cast<float>(std::max(0, _hp)) / _capacity;
    const int beneath = std::max(0, static_cast<int>(std::ceil(layers)) - 1);
    _percentage = std::min(1.f, layers - static_cast<float>(beneath));
    if (beneath > 0) {
        _OnNormal(beneath, _percentage);
    } else {
        _OnLast(_percentage);
    }
}

void BrawlerBossHpBar::_OnNormal(int beneath, float percentage) {
    _layer->setColor(layerColor(beneath));
    _layer->setSize({LayersWidth * percentage, LayersHeight});
    _nextLayer->setColor(layerColor(beneath - 1));
    _nextLayer->setSize({LayersWidth * (1 - percentage), LayersHeight});
    _count->Set(fmt::format("x{}", beneath + 1));
}

void BrawlerBossHpBar::_OnLast(float percentage) {
    _layer->setColor(LastLayer);
    _layer->setSize({LayersWidth * percentage, LayersHeight});
    _nextLayer->setSize({0, LayersHeight});
    _count->Set({});
}

void BrawlerBossHpBar::_OnSub(int sub) {
    const float old = _percentage;
    _OnUpdate();
    const float lost = _percentage > 0 ? std::min(static_cast<float>(sub) / _capacity, 1 - _percentage) : old;
    _CreateSubLight(LayersWidth * (_percentage - 0.5f), LayersWidth * lost);
    if (_isDead && _callFunc) after(0.5f, _callFunc);
}

void BrawlerBossHpBar::_CreateSubLight(float x, float width) {
    using namespace Actions;
    const auto light =
        addChild(Sprite::create("#pb_rect_white.png"), {.at = Vec2{x, 0}, .anchor = Anchor::Left, .z = 1});
    light->setSize({width, LayersHeight});
    light->runAction(sequence({delay(0.1f), fadeOut(0.4f), removeSelf()}));
}
