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
// Whether a computer player has this name, even one without an account yet.
bool isRegularsName(std::string_view name);
// What others see of such a player, even without an account yet; empty for any other id.
std::optional<record::UserInfo> cardOfRegular(int64_t userId);
// The account of a stroller in the hub, counted from 0. Strollers look the same after each start.
Account& strollerAccount(Accounts& accounts, int index);

} // namespace server
