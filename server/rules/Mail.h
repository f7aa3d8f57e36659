// The players' mail. Other features write it; the mailbox reads and claims it.
#pragma once

#include "server/rules/World.h"

namespace server {

// Sets the mail's number, time and state, and tells a player who is online at once. `title` and `content`: see
// record::Mail.
void writeMail(Player& player, record::Mail mail);
// The same for a player who can't be told.
void fileMail(Account& account, record::Mail mail);
// Puts a gift into the mail, or adds it to the same gift there.
void enclose(record::Mail& mail, const record::MailItem& gift);
// What a new account finds in its box.
void writeWelcome(Account& account);

} // namespace server
