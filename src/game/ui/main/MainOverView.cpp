#include "game/ui/main/MainOverView.h"

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "game/GameGuideModule.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/dialog/RewardTile.h"
#include "game/ui/equipment/EquipSource.h"
#include "varogame/UILanguageLabel.h"

namespace {
constexpr float TileStride = 112;
constexpr Size LootWindow{590, 120};
} // namespace

MainOverView::MainOverView(const Data& data) {
    InitRoot();
    AddBg("RunSettledTitle");
    const LocalText reached("RunSettledLevel",
                            {i18n::getLevelInfo(data.raidsId - GameGuideModule::GuideIndex).name, data.rank});
    AddToRoot(UILanguageLabel::create({.text = reached, .size = 28, .outline = {Colors::Black, 2}}),
              {.at = Vec2{0, 100}})
        ->shrinkToWidth(LootWindow.width);
    if (!data.players.empty()) _AddLoot(data.players.front());
    AddAgreeButton("ok");
}

void MainOverView::_AddLoot(const Player& player) {
    std::vector<std::shared_ptr<Node>> tiles{createGoldTile(player.gold)};
    for (const int id : player.equipIds) {
        if (const EquipDefinition* equip = EquipSource::getInstance().GetEquip(id)) {
            tiles.push_back(createRewardTile(PropsIconCache::GetEquip(equip->modelId), equip->quality));
        }
    }
    for (const auto& pieces : player.weaponInfos) {
        tiles.push_back(createRewardTile(PropsIconCache::GetGunChip(pieces.id), 0, pieces.num));
    }
    const float rowWidth = TileStride * static_cast<float>(tiles.size());
    const auto row = Node::create({rowWidth, LootWindow.height});
    for (float x = TileStride / 2; const auto& tile : tiles) {
        row->addChild(tile, Vec2{std::exchange(x, x + TileStride), LootWindow.height / 2});
    }
    const auto window =
        ScrollView::create({std::min(rowWidth, LootWindow.width), LootWindow.height}, Direction::Horizontal);
    window->setContainerSize(row->size());
    window->container().addChild(row);
    AddToRoot(window, {.at = Vec2{-window->width() / 2, -60}});
}
