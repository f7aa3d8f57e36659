// Dialogs that no screen opens: they appear wherever the player is, when a module reports that something has happened.
#pragma once

#include <functional>

namespace Announcements {

// Lasts until the next loading screen, after which it is called again.
void listen();
// Shows the notice that the server is closing, if there is one. Every lobby shows it again until the restart.
void showServerClosing();
// For a session that can't be resumed: the dialog's button logs in anew.
void showSessionLost();
// During a match or a duel at the shooting range. A page that a late reply opened then would cover it, or even end it.
bool isInMatch();
// For invitations and for cards of what the player has won or bought. Shows them at once, or, during a match, a duel at
// the shooting range or a loading screen, after it.
void showInLobby(std::function<void()> show);
// Shows what had to wait. Called when a lobby begins and after a duel at the shooting range.
void showWaiting();

} // namespace Announcements
