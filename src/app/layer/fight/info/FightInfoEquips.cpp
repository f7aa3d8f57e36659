#include "app/layer/fight/info/FightInfoEquips.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/EquipBar.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "engine/Director.h"

namespace classic {
namespace {
// Between the stick and the slots, whose places depend on the screen's width; on narrow ones it lies below the stick.
constexpr float EquipFromRight = 568, EquipHeight = 60, EquipScale = 0.8F;
} // namespace

FightInfoEquips::FightInfoEquips()
    : _equips(
          addChild(std::make_shared<EquipBar>(66.F),
                   {.at = Vec2{0.88F * Director::size().width - EquipFromRight, EquipHeight}, .scale = EquipScale})) {
    listen<CHANGE_EQUIP>(this, [this] { receiveChangeEquipDisplay(); });
    listen<SHOW_RESULT>(this, [this] { setVisible(false); });
}

void FightInfoEquips::receiveChangeEquipDisplay() {
    const Player* player = GameManager::getDisplayPlayer();
    if (!player) return;
    _equips->clean();
    for (const auto& [kind, item] : player->Gear().Equips()) _equips->show(item.id);
}

} // namespace classic
