// Compares the match that the client shows with the one on the server.
#pragma once

#include <string>

#include "server/rules/World.h"

// Names each difference, with the shown and the true value; empty if everything is right, or outside a match. News that
// is still on its way makes a difference for a moment, so tests wait, as with AccountView.h.
std::string wrongInMatch(const server::Player& player);

// The same for a server in another process. It compares the players, their hit points and places, the number of the
// living, and the room, as `ServerProcess::roster` returns them.
std::string wrongInMatch(const AnyMessage& roster);
