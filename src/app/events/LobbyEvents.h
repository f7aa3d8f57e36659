// Events of the lobby: its menus and bars, the hub map, the guides and the tasks.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <string>

#include "app/events/Declare.h"

struct MapTrigger;

EVENT(REPLACE_TO_MAINSCENE)
// A dialog left the popup queue: `key` is its name, `count` how many stay open.
EVENT(CloseDialog, (int, count), (std::string, key))

// `type` is "main", "layer", "hide" or "shooting".
EVENT(CCY_BAR_TYPE, (std::string, type))
EVENT(TOPBAR_SHOW_LAYOUT, (int, LayoutType))
// `type` is "friends", "invite" or "luckdraw".
EVENT(SHOW_MAIN_RED, (std::string, type))
EVENT(MainMenuSideLayout)
EVENT(REFRESH_MAIN_BIG_BUTTON)
EVENT(REFRESH_MAIN_MEMBERS_INFO, (bool, needHideSpread))
EVENT(REFRESH_MAIN_SELECT_MODE)
EVENT(JoinTeamSuccessfulAni)
EVENT(SHOW_UNLOCK_DIALOG)
EVENT(SHOW_BETA_REWARD_LAYER)
EVENT(BATTLE_OPEN_CHECK, (bool, isOpen))

// The hub map; `type` is a trigger type.
EVENT(MAIN_ADD_SELF)
EVENT(MAIN_VIEW_TRANSFER, (bool, isTaransfer))
EVENT(MainMapGoto, (int, type))
EVENT(MainMapRedTips, (int, type), (bool, light))
EVENT(MainEquipDungeonPromotion, (bool, isOpenDate))
EVENT(GoToBuilding, (const MapTrigger*, data))

EVENT(CREADE_GUIDE_LAYER)
EVENT(REMOVE_GUIDE_LAYER)
EVENT(CHECK_GUIDE)
EVENT(GUIDE_COMPLETED)
EVENT(OPEN_BOX)

EVENT(OPEN_DAY_BOX)
EVENT(UPDATE_DAY_ACTIVE)
EVENT(UPDATE_WEEK_ACTIVE)
EVENT(UPDATE_DAY_LIST)
EVENT(UPDATE_LEVEL_DATA)
