#include "game/battle/items/BattleTrapPrefab.h"

#include <fmt/format.h>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/utility/SceneRoots.h"

BattleTrapPrefab::BattleTrapPrefab(const GC_CREATE_GRENADE_ZONE& data)
    : BattleGroundPrefab("BattleTrapPrefab", fmt::format("trap-{}", data.zoneId), {data.zoneX, data.zoneY}) {
    constexpr float ArmingTime = 0.2f;
    setZ(G_Utility::GetZorder(data.zoneY));
    _sprite = addChild(Sprite::create("#prop3_explosion_1.png"));
    _sprite->setVisible(false);
    after(ArmingTime, [this] { _sprite->setVisible(!_isOther); });
}

void BattleTrapPrefab::Trigger() {
    using namespace Actions;
    if (!IsShow()) return Destroy();
    stopAllActions();
    _sprite->setVisible(true);
    const Animation snap = Animation::numbered("prop3_explosion_%d.png", 1, 6, 0.04f);
    _sprite->runAction(Actions::animate(snap));
    runAction(sequence({delay(snap.duration()), removeSelf()}));
}
