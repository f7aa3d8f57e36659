#include "game/ui/main/MainOverView.h"

#include "app/i18n/i18n.h"
#include "engine/ui/ScrollView.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/ui/MatchResult.h"
#include "varogame/Look.h"

namespace {
constexpr Size LootWindow{590, 120};
} // namespace

MainOverView::MainOverView(const Data& data) {
    InitRoot();
    AddBg("RunSettledTitle");
    const LocalText reached("RunSettledLevel",
                            {i18n::getLevelInfo(data.raidsId - GameGuideModule::GuideIndex).name, data.rank});
    AddToRoot(label(reached, Style::Heading, LootWindow.width), {.at = Vec2{0, 100}});
    if (!data.players.empty()) _AddLoot(data.players.front());
    AddAgreeButton("ok");
}

void MainOverView::_AddLoot(const Player& player) {
    const auto loot = row(MatchResult::lootTiles(player.gold, player.weaponInfos, player.equipIds), 12);
    const auto window =
        ScrollView::create({std::min(loot->width(), LootWindow.width), LootWindow.height}, Direction::Horizontal);
    window->setContent(loot);
    AddToRoot(window, {.at = Vec2{-window->width() / 2, -60}});
}
