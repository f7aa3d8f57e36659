#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/debug/Operations.h"

namespace BattleDebug {

namespace {

// As the server names them.
enum BuffOf {
    Flash = 7029,
    Trap = 7030,
    Shield = 7031,
    SpeedBoots = 7032,
    Cloak = 7034,
    Bloodthirst = 7100,
    Bloom = 7101,
    Photosynthesis = 7104,
    Transformation = 7107
};

template <BuffOf BuffId, int Offset = 0, int Stack = 0, int Type = 0>
void give(Panel&) {
    dispatchEvent(GC_CREATE_BUFF{
        .userId = Panel::UserId(Offset), .buffId = BuffId, .buffType = Type, .effectId = Type, .stack = Stack});
}

template <BuffOf BuffId, int Offset = 0>
void take(Panel&) {
    dispatchEvent(GC_REMOVE_BUFF{.userId = Panel::UserId(Offset), .buffId = BuffId});
}

// No part of a battle listens to this sync.
void syncDungeonBuffs(Panel&) {
    dispatchEvent(
        GC_SYN_PVP_BATTLE_BUFF{.buffs = {{.id = Bloodthirst, .paraments2 = 1}, {.id = Bloom, .paraments2 = 0}}});
}

constexpr DebugPanel::Operation<Panel> BuffOperations[] = {
    {"_OnClickInvisibilitySelf", give<Cloak, 0, 0, 1>},
    {"_OnClickShoesAdd", give<SpeedBoots, 0, 0, 1>},
    {"_OnClickTrap", give<Trap>},
    {"_OnClickFlashWhite", give<Flash>},
    {"_OnClickShield", give<Shield>},
    {"_OnClickBuff1", give<Bloodthirst, 0, 1>},
    {"_OnClickBuff2", give<Bloodthirst, 0, 2>},
    {"_OnClickBuff3", give<Photosynthesis>},
    {"_OnClickTransform", give<Transformation, 0, 0, 1>},
    {"_OnClickTransformOther", give<Transformation, 1, 0, 1>},
    {"_OnClickInvisibilityOther", give<Cloak, 2, 0, 1>},

    {"_OnClickCleanTransform", take<Transformation>},
    {"_OnClickCleanTransformOther", take<Transformation, 1>},
    {"_OnClickCleanInvisibilitySelf", take<Cloak>},
    {"_OnClickCleanInvisibilityOther", take<Cloak, 2>},
    {"_OnClickRemoveBuff", take<Bloodthirst>},

    {"_OnClickSynBuff", syncDungeonBuffs},
};

} // namespace

Operations buffOperations() { return BuffOperations; }

} // namespace BattleDebug
