// Holds what the client's screens show of the player's belongings against the account on the server.
#pragma once

#include <string>

#include "server/rules/World.h"

// Names each thing that differs, with what is shown and what is true; empty when all is right. Tests wait for that:
//     EXPECT_TRUE(waitUntil([&] { return wrongOnScreen(*player()).empty(); }, 10)) << wrongOnScreen(*player());
std::string wrongOnScreen(const server::Player& player);
