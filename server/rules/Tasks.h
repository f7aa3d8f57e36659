// Daily tasks, the tasks of each account level, and the boxes that the points of daily tasks open.
#pragma once

#include "server/rules/World.h"

namespace server {

// What tasks ask for. Accounts keep their numbers: add new ones at the end.
enum class Deed {
    Visit,
    Adventure,
    Monster,
    Battle,
    Rival,
    Victory,
    Enhance,
    GunLevel,
    GunSkin,
    OpenBox,
    Purchase,
    HeroChoice,
    Friend,
    End
};

// To be called when a player has really done something. Matches also earn experience.
void noteDeed(Player& player, Deed deed, int times = 1);
// The ids of all daily tasks, or of all that belong to a level.
std::vector<int> taskIds(bool daily);
// As `GC_PROMOTION_DETAIL` lists them.
std::vector<record::Promotion> dailyTasks(const Player& player);
// Begins today's tasks, and mails what yesterday's would still have paid.
void closeDayOfTasks(Player& player);
// These claim a reward and return the answer for the client.
GC_GET_REWARD claimTask(Player& player, int taskId);
GC_GET_REWARD claimActivityBox(Player& player, int boxId);
// The ids of the activity boxes that have been claimed.
std::vector<int> claimedBoxesOfDay(const Account& account);
std::vector<int> claimedBoxesOfWeek(const Account& account);
void giveActivity(Player& player, int points);
// Raises the account's level when there is enough, and tells the player.
void giveExperience(Player& player, int amount);

} // namespace server
