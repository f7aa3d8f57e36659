// The gifts for a newcomer's first days and for the days of the week.
#pragma once

#include "server/rules/World.h"

namespace server {

// As `GC_ROOKIE_STATE` names them.
enum SignInEvent { NewcomerEvent = 1, WeeklyEvent = 4 };

// Several calls on one day count once.
void countDayOfPlay(Account& account);
bool canSignIn(Account& account, SignInEvent event);
// The weekly event never is.
bool isSignInOver(const Account& account, SignInEvent event);

} // namespace server
