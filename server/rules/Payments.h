// Real money, of which the client spends none: a test or a tool says that a payment has been made.
#pragma once

#include "server/rules/World.h"

namespace server {

// Pays out an offer of the recharge list or a card, by its id. False when there is no such offer.
bool finishPayment(Player& player, int offerId);

// Notes how long both cards still run, for the login reply.
void updateCards(Account& account);
// Mails the cards' gems of the day, at the first login or at midnight.
void payCards(Player& player);
void answerTopUpGifts(World& world);

} // namespace server
