// What the worn equipment adds to a hero, and the power that the client shows for both.
#pragma once

#include "server/rules/Accounts.h"
#include "server/rules/Tables.h"

namespace server {

// The dungeon hero with all that the player wears.
Tables::Hero armedHero(const Account& account, const record::UserOwnWeapon& weapon);
// To be called after any change of hero, its level or the worn pieces. Returns the new power.
int updateForce(Account& account);

} // namespace server
