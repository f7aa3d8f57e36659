#include "game/ui/game/info/BossBar.h"

#include "engine/ui/Progress.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

BossBar::BossBar(Node& covered) : _covered(&covered) {
    setName("BossBar");
    const auto frame = addChild(Sprite::create("#game_boss_bg.png"));
    _trail = addChild(ProgressBar::create("#game_boss_trail.png"));
    _fill = addChild(ProgressBar::create("#game_boss_fill.png"), {.name = "bossHp"});
    addChild(Sprite::create("#game_boss_icon.png"), {.at = Vec2{-frame->width() / 2 - 14, 0}, .scale = 0.8f});
    _name = addChild(label({}, Style::Note), Vec2{0, 0});
    setVisible(false);
}

void BossBar::Watch(BrawlerData& boss) {
    _name->setMyString(i18n::getMonsterName(boss.Name()));
    Boss& watched = _bosses[boss.Id()] = {};
    watched.bindings += boss.hpMax.watch([this, &watched](auto hpMax) {
        watched.hpMax = static_cast<float>(hpMax);
        _Refresh();
    });
    watched.bindings += boss.hp.watch([this, &watched](auto hp) {
        watched.hp = std::max(0.f, static_cast<float>(hp));
        _Refresh();
    });
}

void BossBar::Clear() {
    _bosses.clear();
    _Refresh();
}

void BossBar::_Refresh() {
    float hp = 0;
    float hpMax = 0;
    for (const auto& [id, boss] : _bosses) {
        hp += boss.hp;
        hpMax += std::max(boss.hp, boss.hpMax);
    }
    setVisible(hp > 0);
    if (_covered) _covered->setVisible(hp <= 0);
    _fill->setPercent(hp > 0 ? 100 * hp / hpMax : 0);
    _trail->stopAllActions();
    _trail->runAction(Actions::progressTo(0.5f, _fill->percent()));
}
