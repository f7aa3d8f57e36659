// Inside a dungeon run or a battle: grow-up choices, levels, revives, hero skills and rescues.
#pragma once

#include "app/messages_cn/MatchRecords.h"

RECORD(GCSynNewPvpBattleBuffData, (Long, userId), (Int, buffState), (LIST(Buff), buffs))

MESSAGE(CG_PVE_BATTLE_BUFF, 102001, Battle, plain)
MESSAGE(GC_PVE_BATTLE_BUFF, 102002, Battle, plain, (Int, levelId), (Int, curState), (Int, choiseLv), (Int, choiseExp),
        (LIST(Buff), buffArr), (LIST(Buff), choiseArr))
MESSAGE(CG_CHOICE_BUFF, 102003, Battle, plain, (Int, index), (String, advId))
MESSAGE(GC_CHOICE_BUFF, 102004, Battle, plain, (Long, userId), (Int, choiseLv), (Int, choiseExp), (Int, buffState),
        (LIST(Buff), buffs), (Buff, buff))
// `levelId` is the level being left.
MESSAGE(CG_NEXT_LEVEL, 102005, Battle, plain, (Int, levelId))
// `errorCode` 1: monsters are left.
MESSAGE(GC_NEXT_LEVEL, 102006, Battle, plain, (Int, errorCode), (Int, levelId), (Int, mapId), (Byte, isBossRoom),
        (Int, group), (Int, maxGroup), (LIST(Int), monsters), (PvePlayerCombatInfo, pvePlayerInfo),
        (LIST(PartnerInfo), partnerInfos))
MESSAGE(CG_CANCEL_NEXT_LV, 102007, Battle, plain)
MESSAGE(CG_USE_HERO_SKILL, 102008, Battle, plain, (Byte, effctPartner), (Float, x), (Float, y))
MESSAGE(GC_USE_HERO_SKILL, 102009, Battle, plain, (Long, userId), (String, errMsg), (Long, lastSkillTime), (Float, x),
        (Float, y))
MESSAGE(CG_WATCH_ADV_REVIVE, 102010, Battle, plain, (String, advId))
MESSAGE(GC_WATCH_ADV_REVIVE, 102011, Battle, plain, (String, advId), (Int, rate))
MESSAGE(CG_NEWWATCH_SOLO_REVIVE, 102012, Battle, plain)
MESSAGE(GC_NEWWATCH_SOLO_REVIVE, 102013, Battle, plain, (String, errMsg), (Int, realiveNum))
MESSAGE(CG_NEWWATCH_SOLO_GEMS_REVIVE, 102014, Battle, plain)
MESSAGE(GC_NEWWATCH_SOLO_GEMS_REVIVE, 102015, Battle, plain, (String, errMsg), (Int, gemsNum))
MESSAGE(CG_MOVE_TO_GIVEN_AREA, 102016, Battle, plain)
MESSAGE(GC_MOVE_TO_GIVEN_AREA, 102017, Battle, plain, (Byte, errCode))
MESSAGE(CG_WATCH_ADV_ADD_BUFF, 102018, Battle, plain, (String, advId))
MESSAGE(GC_WATCH_ADV_ADD_BUFF, 102019, Battle, plain, (String, advId))
// `Costtype`: 1 gems, 2 gold. GC_COST_ADV_ADD_BUFF answers over the logic link.
MESSAGE(CG_COST_ADV_ADD_BUFF, 102020, Battle, plain, (Int, RadisId), (Int, Costtype))
// `cure`: 0 stop, 1 start, 2 use a potion. `state` is the rescue counter plus one.
MESSAGE(CG_SUPPORT_PARTNER, 102021, Battle, plain, (Byte, cure), (Int, state), (Long, partnerId))
MESSAGE(GC_SUPPORT_PARTNER, 102022, Battle, plain, (String, errMsg), (Long, playerId), (Int, cure),
        (PvePlayerCombatInfo, player))
MESSAGE(GC_OPEN_NEXT_LV, 102023, Battle, plain, (Int, levelId))
MESSAGE(GC_SYN_BATTLE_BUFF, 102024, Battle, plain, (Int, levelId), (Int, curState), (LIST(Buff), buffArr),
        (Int, choiseLv), (Int, choiseExp), (LIST(Buff), choiseArr))
MESSAGE(GC_SYN_BATTLE_ROOM, 102025, Battle, plain, (Byte, roomState), (Int, levelId), (Byte, isBossRoom), (Int, mapId),
        (Int, group), (Int, maxGroup), (LIST(Int), monsters), (PvePlayerCombatInfo, pvePlayerInfo),
        (LIST(PartnerInfo), partnerInfos))
MESSAGE(GC_COUNT_DOWN_NEXT_LV, 102026, Battle, plain, (Int, levelId), (Int, waitTime))
MESSAGE(GC_SYN_PICKUP_EQUIPS, 102027, Battle, plain, (LIST(Int), equipId))
MESSAGE(CG_PVP_BATTLE_BUFF, 102028, Battle, plain)
MESSAGE(GC_PVP_BATTLE_BUFF, 102029, Battle, plain, (Int, curState), (Int, energyNum), (LIST(Buff), buffArr),
        (LIST(Buff), choiseArr))
MESSAGE(CG_PVP_CHOICE_BUFF, 102030, Battle, plain, (Int, index), (String, advId))
MESSAGE(GC_PVP_CHOICE_BUFF, 102031, Battle, plain, (Int, energyNum), (Long, userId), (Int, buffState),
        (LIST(Buff), buffs), (Buff, buff))
MESSAGE(CG_PVP_SUPPORT_PARTNER, 102032, Battle, plain, (Byte, cure), (Int, state), (Long, partnerId))
MESSAGE(GC_PVP_SUPPORT_PARTNER, 102033, Battle, plain, (String, errMsg), (Long, playerId), (Int, cure),
        (PvpPlayerCombatInfo, player))
MESSAGE(GC_SYN_PVP_BATTLE_BUFF, 102034, Battle, plain, (Int, energyNum), (Long, userId), (Int, buffState),
        (LIST(Buff), buffs), (LIST(Buff), choiseArr))
MESSAGE(GC_SYN_NEW_PVP_BATTLE_BUFF, 102035, Battle, plain, (Int, buffState), (LIST(GCSynNewPvpBattleBuffData), BuffArr))
