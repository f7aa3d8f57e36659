// What mails, boxes and codes put into a player's belongings.
#pragma once

#include "server/rules/World.h"

namespace server {

// Answers what the player has got: gems in the place of a hero or parachute that was there already, and nothing (a
// `count` of 0) for an item that doesn't exist. New equipment is told at once; the rest is for the caller to tell.
record::Reward grant(Player& player, const record::Reward& reward);

} // namespace server
