// The computer players whom everybody knows: those who stroll about the hub, and others who are met on the
// leaderboards, and can be found and asked for a friendship. Their ids count up from `Hub::FirstStrollerId`.
#pragma once

#include "server/rules/Accounts.h"

namespace server {

int countRegulars();
// As others see such a player, who may have no account yet; nothing for any other id.
std::optional<record::UserInfo> cardOfRegular(int64_t userId);

} // namespace server
