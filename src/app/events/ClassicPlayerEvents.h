// Events of the first generation's match: its players, their slots and buffs, and observing.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <cstdint>
#include <string>

#include "app/events/Declare.h"
#include "engine/Geometry.h"

class Node;
struct SlotContent;
enum class SlotLocation;

EVENT(ADD_KILL_NUMBER, (int64_t, userId))
EVENT(CHANGE_ALIVE_NUMBER, (bool, dead))
EVENT(PARTNER_IS_DEAD, (int64_t, userId))
EVENT(PARTNER_IS_EXIT, (int64_t, userId))
EVENT(REMOVE_PARTNER_SIGN, (int64_t, userId))
EVENT(CHANGE_PARTNER_HP, (int64_t, userId), (float, percent))
EVENT(SHOW_PARTER_ATTACKED, (int64_t, userId))
// For one player, or for all if `userId` is 0.
EVENT(REMOVE_RESPAWN_TIPS, (int64_t, userId))
EVENT(SHOW_RESULT)

EVENT(ENTER_OBSERVE)
EVENT(CHANGE_OBSERVE)
EVENT(SHOW_OBSERVE)
EVENT(EXIT_OBSERVE)
EVENT(VIEW_PLAYER_CHANGE)

// `keepTime` in milliseconds.
EVENT(ADD_BUFF_ICON, (int, buffId), (std::string, iconId), (std::string, descId), (int, keepTime), (bool, isRole),
      (bool, isGun))
EVENT(REMOVE_BUFF_ICON, (int, buffId))
EVENT(REMOVE_ALL_BUFF_ICON)
EVENT(CHANGE_BUFF_TIP_STATE)
// Times from here on are in seconds.
EVENT(SHOW_NOAUTOAIM, (float, time), (int, id))

EVENT(CHANGE_SLOT, (SlotLocation, location), (const SlotContent*, data))
EVENT(ENABLED_SLOT, (SlotLocation, location))
EVENT(DISABLED_SLOT, (SlotLocation, location))
EVENT(SHOW_SLOT_CD, (SlotLocation, location))
EVENT(SHOW_SLOT_CD_SECOND, (SlotLocation, location), (float, time))
EVENT(RESET_SLOT_CD, (SlotLocation, location))
EVENT(REFRESH_SLOT_NUMBER, (SlotLocation, location), (int, number))
EVENT(CHANGE_EQUIP)
EVENT(CHANGE_GRENADE)
EVENT(GRENADE_CD, (int, id), (int, location), (int, useType))
EVENT(MINE_USE, (int, id), (bool, isUse))
EVENT(MINE_WARN)
EVENT(REFRESH_WEAPON_POWER, (float, power), (float, max))
// The reload button was pressed.
EVENT(GGS_RELOADING)
EVENT(NO_POWER_SHAKE)
// An `id` of 0 hides the explanation.
EVENT(FIGHT_PROP_EXPLAIN, (int, id))

EVENT(SHOW_THROW_AREA, (float, diameter), (float, explosion))
EVENT(MOVE_THROW_AREA, (Vec2, normalize))
EVENT(REMOVE_THROW_AREA)
EVENT(SHOW_PICKUP_BTN, (Node*, item))
EVENT(HIDE_PICKUP_BTN)
EVENT(GRENADE_LIST, (bool, isOpen))
EVENT(EMOTE_PANEL, (bool, isOpen))
EVENT(SHOW_OPENBOX_NOTICE, (Node*, box))
EVENT(HIDE_OPENBOX_NOTICE, (int, key))
