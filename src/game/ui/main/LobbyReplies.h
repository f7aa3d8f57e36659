// What both lobbies do with messages that no single screen waits for.
#pragma once

#include <cstdint>

struct GC_GET_REWARD;
struct GC_MAIL_LIST;
struct GC_OPEN_BIG_BOX;
struct GC_ROLE_LIST;

namespace LobbyReplies {

// On a new link: a search may have begun or ended while there was none, and its match started; and replies that told of
// things paid for or won are lost.
void catchUp();
// What a mail, a task or a sign-in has brought; the dialog credits it.
void showReward(const GC_GET_REWARD& message);
void showBigBox(const GC_OPEN_BIG_BOX& opened);
void keepPurse(int64_t gold, int64_t gems);
void keepRoles(const GC_ROLE_LIST& reply);
void keepMails(const GC_MAIL_LIST& reply);

} // namespace LobbyReplies
