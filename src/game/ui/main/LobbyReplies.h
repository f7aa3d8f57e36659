// What both lobbies do with messages that no single screen waits for.
#pragma once

#include <cstdint>

struct GC_GET_REWARD;
struct GC_MAIL_LIST;
struct GC_OPEN_BIG_BOX;

namespace LobbyReplies {

// Called on a new link: while there was none, a search may have begun or ended, and its match started.
void catchUp();
// Shows what a mail, a task or a sign-in has brought.
void showReward(const GC_GET_REWARD& message);
void showBigBox(const GC_OPEN_BIG_BOX& opened);
void keepMails(const GC_MAIL_LIST& reply);

} // namespace LobbyReplies
