// The computer players whom everybody knows: those who stroll about the hub, and others who are met on the
// leaderboards, and can be found and asked for a friendship. Their ids count up from the first.
#pragma once

#include "server/rules/Accounts.h"

namespace server {

inline constexpr int64_t FirstRegularId = 901;
// Of those in the hub. No hero has such a name.
inline constexpr std::array StrollerNames{"Hazel", "Bram", "Odessa", "Perry", "Corin", "Tilda"};

int countRegulars();
bool isRegular(int64_t userId);
// Whether one of them is called so, who may have no account yet.
bool isRegularsName(std::string_view name);
// As others see such a player, who may have no account yet; nothing for any other id.
std::optional<record::UserInfo> cardOfRegular(int64_t userId);
// Of the hub's strollers, counted from 0. They look the same after each start.
Account& strollerAccount(Accounts& accounts, int index);

} // namespace server
