// What the weapon screens tell each other.
#pragma once

#include "app/events/Declare.h"

EVENT(WEAPON_EQUIP)
EVENT(WEAPON_CHANGE_SKIN)
EVENT(WEAPON_OPEN_DETAILS_VIEW, (int, id))
EVENT(WEAPON_OPEN_UPGRADE_VIEW)
EVENT(WEAPON_BUY_SKIN_SUCESS, (int, skinId))

namespace EventKeys {
using Equip = WEAPON_EQUIP;
using ChangeSkin = WEAPON_CHANGE_SKIN;
using OpenDetails = WEAPON_OPEN_DETAILS_VIEW;
using OpenUpgrade = WEAPON_OPEN_UPGRADE_VIEW;
using BuySkinSucess = WEAPON_BUY_SKIN_SUCESS;
} // namespace EventKeys
