// The players' mail. Other features write it; the mailbox reads and claims it.
#pragma once

#include "server/rules/World.h"

namespace server {

// Number, time and state are given here. A player who is online is told at once. `title` and `content`: see
// record::Mail.
void writeMail(Player& player, record::Mail mail);
// The same for who can't be told.
void fileMail(Account& account, record::Mail mail);
// Puts a gift into it, on top of what it holds of the same.
void enclose(record::Mail& mail, const record::MailItem& gift);
// What a new account finds in its box.
void writeWelcome(Account& account);

} // namespace server
