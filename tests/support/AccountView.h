// Compares the player's belongings on the client's screens with the account on the server.
#pragma once

#include <string>

#include "server/rules/World.h"

// Names each difference, with the shown and the true value; empty if everything is right. Tests wait for that:
//     EXPECT_TRUE(waitUntil([&] { return wrongOnScreen(*player()).empty(); }, 10)) << wrongOnScreen(*player());
std::string wrongOnScreen(const server::Player& player);
