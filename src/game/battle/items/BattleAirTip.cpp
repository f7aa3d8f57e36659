#include "game/battle/items/BattleAirTip.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"

BattleAirTip::BattleAirTip(const GroundItem& data) : BattleBaseItem("BattleAirTip", data, {}) {
    setZ(0);
    _DrawAlways(true);
    addChild(Sprite::create("#map_airdrop_area.png"));
}

void BattleAirTip::Destroy() { runAction(Actions::sequence({Actions::fadeOut(0.2f), Actions::removeSelf()})); }
