// The dialogs that no screen asks for: modules tell what has happened, and these appear wherever the player is.
#pragma once

#include <functional>

namespace Announcements {

// Until the next loading screen, which begins anew.
void listen();
// A notice of the server's closing waits for the restart that it leads to; each lobby shows it anew.
void showServerClosing();
// For a session that can't be taken up again: its button logs in anew.
void showSessionLost();
// For cards of what the player has won or bought, and for invitations: at once, or after the match or the duel at the
// shooting range that has begun meanwhile.
void showInLobby(std::function<void()> show);
// Every lobby calls it as it begins, and the shooting range after a duel.
void showWaiting();

} // namespace Announcements
