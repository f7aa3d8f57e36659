#include "app/layer/map/MapGrowthGrass.h"

#include "app/events/ClassicMapEvents.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/utility/UserInfo.h"

namespace classic {
namespace {

constexpr int YellowGrass = 2;

// The tile of grass under a player; nothing elsewhere.
std::optional<uint32_t> grassUnder(const Player& player) {
    const TileMapInfo* map = GameManager::getMapInfo();
    const Vec2 tile = player.Movement().CurrTilePos();
    const uint32_t key = GrassKey(static_cast<int>(tile.x), static_cast<int>(tile.y));
    return map && map->GrowthGrass().contains(key) ? std::optional(key) : std::nullopt;
}

} // namespace

MapGrowthGrass::MapGrowthGrass(MapLayer& map)
    : MapPart(map),
      _green([] { return Sprite::create("#fight_grass.png"); }),
      _yellow([] { return Sprite::create("#fight_grass_yellow.png"); }) {}

void MapGrowthGrass::Listen() {
    // Another player is followed now, who may see other grass.
    _map.pushEventListener<REMOVE_DISPLAY_GROWTH_GRASS>([this] { Clear(); });
}

void MapGrowthGrass::OnExit() {
    Clear();
    _green.removeAll();
    _yellow.removeAll();
}

void MapGrowthGrass::OnUpdate(const Player* followed, const Rect& view) {
    draw(view);
    if (!followed) return;
    Tiles seen;
    const std::vector<const Player*> own = ownSide(followed);
    for (const Player* player : own) moveOwn(*player, player == followed, seen);
    // Monsters don't hide in the dungeons.
    if (!GameManager::IsSpectateing() && !GameManager::IsDungeon()) {
        for (const auto& [id, player] : GameManager::getPlayers()) {
            if (!player || player->IsSelf() || std::ranges::find(own, player.get()) != own.end()) continue;
            moveOther(*player, seen);
        }
    }
    for (const auto& [key, grass] : _displayed) grass->SetTransparent(seen.contains(key));
    _seen = std::move(seen);
}

void MapGrowthGrass::draw(const Rect& view) {
    const std::map<uint32_t, int> inView = GameManager::InViewGrowthGrass(view);
    std::erase_if(_displayed, [&](const auto& tile) { return !inView.contains(tile.first); });
    for (const auto& [key, kind] : inView) {
        if (_displayed.contains(key)) continue;
        auto grass = std::make_unique<MapGrass>(key, kind == YellowGrass ? _yellow : _green);
        grass->AddGrassTo(_map.DynamicLayer());
        _displayed[key] = std::move(grass);
    }
}

// A spectator sees with everybody's eyes.
std::vector<const Player*> MapGrowthGrass::ownSide(const Player* followed) const {
    std::vector<const Player*> side{followed};
    const auto join = [&](const Player* player) {
        if (player && player != followed) side.push_back(player);
    };
    if (GameManager::IsSpectateing()) {
        for (const auto& [id, player] : GameManager::getPlayers()) join(player.get());
    } else {
        for (const Player* partner : GameManager::getPartnerArray()) join(partner);
    }
    return side;
}

void MapGrowthGrass::moveOwn(const Player& player, bool isFollowed, Tiles& seen) const {
    if (!player.IsDown() || !player.IsAlive()) return;
    PlayerSight& sight = player.Sight();
    if (!sight.InGrassVisible()) sight.InMyArea(); // an enemy until now
    const std::optional<uint32_t> before = std::exchange(sight.grass, grassUnder(player));
    if (sight.grass.has_value() != before.has_value()) {
        sight.grass ? sight.SelfMoveInGrass() : sight.SelfMoveOutGrass();
        if (isFollowed && !GameManager::IsSpectateing()) {
            SendCG_MOVE_IN_GRASS({.state = static_cast<int16_t>(sight.grass ? 1 : 0)});
        }
    }
    if (!sight.grass) return;
    const Vec2 tile = TileOfGrass(*sight.grass);
    for (int column = -1; column <= 1; ++column) {
        for (int row = -1; row <= 1; ++row) {
            seen.insert(GrassKey(static_cast<int>(tile.x) + column, static_cast<int>(tile.y) + row));
        }
    }
}

// Shows or hides the player only on a change, because a hidden player who shoots is shown for a moment.
void MapGrowthGrass::moveOther(const Player& player, const Tiles& seen) const {
    if (!player.IsDown()) return;
    PlayerSight& sight = player.Sight();
    const std::optional<uint32_t> before = std::exchange(sight.grass, grassUnder(player));
    if (!sight.grass) {
        if (before) sight.OtherMoveOutGrass();
        return;
    }
    const bool isSeen = seen.contains(*sight.grass);
    if (before == sight.grass && isSeen == _seen.contains(*before)) return;
    if (isSeen) {
        sight.InMyArea();
    } else if (sight.InGrassVisible()) {
        sight.OutMyArea();
    }
}

} // namespace classic
