// The steps by which a login reply fills the profile and the player's modules; the login layer and the login view
// each take the ones they need.
#pragma once

#include <functional>

struct GC_REQUEST_LOGIN;

namespace LoginReply {

// Id, name, photo, purse and combat power.
void storeBasics(const GC_REQUEST_LOGIN& reply);
// The rest of the profile.
void storeDetails(const GC_REQUEST_LOGIN& reply);
// The team's settings, both hero lists, the dungeon levels and the icon cache.
void startFeatures(const GC_REQUEST_LOGIN& reply);
// Makes a new equipment module and has it fetch the list.
void fetchEquipment(std::function<void()> onComplete);
// After a phone login, gets the token with which the next start logs in at once.
void fetchLocalLoginToken();

} // namespace LoginReply
