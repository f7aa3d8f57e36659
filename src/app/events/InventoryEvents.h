// Events about heroes, weapons and equipment.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <optional>

#include "app/events/Declare.h"

class EquipData;
struct GC_STRENG_EQUIP;
namespace record {
struct UserOwnWeapon;
}

EVENT(SHOW_SKIN_LAYER, (int, skinId))
EVENT(SHOW_NEW_BRAWLER, (int, heroId))
EVENT(GET_NEW_SKIN, (int, id), (bool, needAnimation))
EVENT(UNLOCK_NEW_SKIN, (int, skinId))
EVENT(UPDATE_EUIP_SKIN, (int, skinId), (int, type))
EVENT(CHECK_SKIN_RED)
// Carries either a weapon with its level, or a skin.
EVENT(UPDATE_SELF_MEMBER_SHOW, (std::optional<int>, weaponId), (int, weaponLevel), (std::optional<int>, skin))

// A weapon of the dungeons.
EVENT(WEAPON_UPGRADED, (const record::UserOwnWeapon*, weapon))
EVENT(WEAPON_UNLOCKED, (int, weaponId))

EVENT(SHOW_WEAPON_LAYER)
EVENT(SHOW_WEAPON_DESC_RED)
EVENT(CHECK_WEAPON_RED)
EVENT(REFRESH_WEAPON_DETAILS, (int, weaponId))

EVENT(EquipmentReload)
EVENT(EQUIPS_SALVAGED, (int, gold), (int, dust))
EVENT(EquipmentChangeView, (int, index), (EquipData*, params))
EVENT(EquipmentSteelSelect, (EquipData*, equip))
EVENT(EquipmentStrengthenSelect, (EquipData*, equip))
EVENT(EquipUpgradeFinish, (const GC_STRENG_EQUIP*, data))
