#include "app/layer/fight/FightInfoEquips.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/EquipBar.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "engine/Director.h"

namespace classic {
namespace {
// Below the slots, which stand above it on narrow screens.
constexpr float EquipHeight = 56, EquipScale = 0.8F;
} // namespace

FightInfoEquips::FightInfoEquips()
    : _equips(addChild(std::make_shared<EquipBar>(60.F),
                       {.at = Vec2{Director::size().width / 2, EquipHeight}, .scale = EquipScale})) {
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
