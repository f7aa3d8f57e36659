// Holds the match that the client shows against the one on the server.
#pragma once

#include <string>

#include "server/rules/World.h"

// Names each thing that differs, with what is shown and what is true; empty when all is right, and outside a match.
// What is still on its way differs for a moment, so tests wait, as with AccountView.h.
std::string wrongInMatch(const server::Player& player);

// The same for a server in another process: its people, their hit points and places, the living, and the room, as
// `ServerProcess::roster` answers them.
std::string wrongInMatch(const AnyMessage& roster);
