#include "game/ui/game/info/TeamHead.h"

#include "engine/Log.h"
#include "engine/ui/Progress.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 BarPlace{96, -14};
constexpr float NameWidth = 124;
} // namespace

TeamHead::TeamHead(BrawlerData& player) {
    auto* portrait = addChild(Sprite::create(fmt::format("#head_{}.png", player.HeroId())), {.scale = 0.58f}).get();
    const auto name = addChild(label({}, Style::Note), {.at = Vec2{35, 12}, .anchor = Anchor::Left});
    name->setMyString(player.Name());
    name->shrinkToWidth(NameWidth);
    addChild(Sprite::create("#game_head_bg.png"), BarPlace);
    auto* health = addChild(ProgressBar::create("#game_head_fill.png"), BarPlace).get();
    auto* endurance = addChild(ProgressBar::create("#game_head_down.png"), BarPlace).get();

    // Only the player's own values call this, so the player is still there.
    const auto show = [=, &player](const auto&) {
        health->setPercent(player.HpMax() > 0 ? 100.f * player.Hp() / player.HpMax() : 0);
        endurance->setPercent(player.IsDurability() ? 100.f * player.Durability() / player.DurabilityMax() : 0);
        portrait->setGrey(player.Hp() <= 0);
    };
    keep(player.hp.watch(show));
    keep(player.hpMax.bind(show));
    keep(player.durability.bind(show));

    auto* offline = addChild(label("Offline", Style::Note.in(Palette::Red), 44), Vec2{0, -20}).get();
    keep(player.showState.watch(
        [offline](auto state) { offline->setVisible(state == BrawlerDefined::ShowState::OutLine); }));
}
