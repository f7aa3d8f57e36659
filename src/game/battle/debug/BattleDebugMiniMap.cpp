#include "game/battle/debug/BattleDebugMiniMap.h"

#include <cmath>

#include "engine/Sprite.h"
#include "game/GameConfig.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"

BattleDebugMiniMap::BattleDebugMiniMap() {
    setSize({Side, Side});
    addChild(Sprite::create("#mini_map.png"), size().center());
}

void BattleDebugMiniMap::_AddAllItems() {
    constexpr float Dot = 0.1f; // of a picture of ten points
    const auto* itemsC = EntityManager::GetComponent<component::MapItems>();
    const float mapWidth = G_GAME_CONFIG::MAP_SIZE().width;
    if (!itemsC || mapWidth <= 0) return;
    for (const auto& [key, item] : itemsC->itemsMap) {
        addChild(Sprite::create("#battle_rect_white.png"),
                 {.at = Vec2{std::floor(item.x), std::floor(item.y)} * (Side / mapWidth), .scale = Dot});
    }
}
