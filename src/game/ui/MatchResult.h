// What the results of a dungeon run and of a battle have in common.
#pragma once

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/TimeTexts.h"
#include "engine/ui/Arrange.h"
#include "varogame/LocalText.h"

namespace MatchResult {

constexpr float PanelWidth = 900;
constexpr float RowSpacing = 68;

struct Figure {
    std::string_view icon;
    ReadyText value;
};

// The figures that a player has in both kinds of match.
template <class Player>
std::vector<Figure> figuresOf(const Player& player) {
    return {{"#game_stat_kills.png", player.kills},
            {"#game_stat_damage.png", player.totalDamage},
            {"#game_stat_time.png", minutesAndSeconds(player.time)}};
}

// One player of the team. The local player's name is golden.
std::shared_ptr<Node> playerRow(int64_t userId, const std::string& nickname, const std::vector<Figure>& figures);

// The loot of a dungeon run, a tile for each item.
Nodes lootTiles(int gold, const std::vector<record::PveOverPlayerInfoWeaponInfo>& pieces,
                const std::vector<int>& equipIds);

// Adds the only way out, a button that works once.
void addWayBack(Node& sheet, float y, std::function<void()> leave);

} // namespace MatchResult
