// The operations of the battle's debug panel, by what they play with.
#pragma once

#include "app/manager/EventManager.h"
#include "game/battle/debug/BattleDebugGameView.h"
#include "game/debug/Fixtures.h"

namespace BattleDebug {

using Panel = BattleDebugGameView;
using Operations = std::span<const DebugPanel::Operation<Panel>>;
using EventManager::dispatchEvent;

// The waiting area, the airplane and the end.
Operations matchOperations();
// Walking, shots, health and rescues.
Operations fightOperations();
Operations buffOperations();
Operations itemOperations();
// Gas, bombs and air drops.
Operations fieldOperations();
Operations syncOperations();

} // namespace BattleDebug
