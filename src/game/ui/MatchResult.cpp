#include "game/ui/MatchResult.h"

#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size ResultRow{830, 58};
constexpr float FirstFigure = 262;
} // namespace

std::shared_ptr<Node> MatchResult::playerRow(int64_t userId, const std::string& nickname,
                                             const std::vector<Figure>& figures) {
    const auto row = NineSlice::create("#game_well.png", ResultRow);
    const float y = ResultRow.height / 2;
    const Color color = userId == UserInfo::getUserId() ? Palette::Gold : Colors::White;
    row->addChild(label(ReadyText(nickname), Style::Body.in(color), FirstFigure - 32),
                  {.at = Vec2{22, y}, .anchor = Anchor::Left});

    const float pitch = (ResultRow.width - FirstFigure) / static_cast<float>(figures.size());
    for (float x = FirstFigure + 20; const auto& [icon, value] : figures) {
        row->addChild(Sprite::create(icon), {.at = Vec2{x, y}, .scale = 0.9f});
        row->addChild(label(value, Style::Body, pitch - 45), {.at = Vec2{x + 26, y}, .anchor = Anchor::Left});
        x += pitch;
    }
    return row;
}

Nodes MatchResult::lootTiles(int gold, const std::vector<record::PveOverPlayerInfoWeaponInfo>& pieces,
                             const std::vector<int>& equipIds) {
    Nodes tiles;
    if (gold > 0) tiles.push_back(createItemTile(ItemType::GOLD, 0, gold));
    for (const auto& piece : pieces) tiles.push_back(createItemTile(ItemType::WEAPONS_PIECE, piece.id, piece.num));
    for (const int id : equipIds) tiles.push_back(createItemTile(ItemType::EQUIP, id));
    std::erase(tiles, nullptr);
    return tiles;
}

void MatchResult::addWayBack(Node& sheet, float y, std::function<void()> leave) {
    const auto leaveOnce = [leave = std::move(leave)](UIButton& button) {
        if (!button.isEnabled()) return;
        button.setEnabled(false);
        leave();
    };
    const auto button = ButtonFactory::createNormalYellowLabelButton(300, "backtown", leaveOnce);
    onBackKey(*button, [leaveOnce, button = button.get()] { leaveOnce(*button); });
    DungeonLook::popIn(*sheet.addChild(button, {.at = Vec2{0, y}, .name = "backToTown"}), 0.6f);
}
