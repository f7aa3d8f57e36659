// The dialogs that no screen asks for: modules tell what has happened, and these appear wherever the player is.
#pragma once

namespace Announcements {

// Until the next loading screen, which begins anew.
void listen();
// A notice of the server's closing waits for the restart that it leads to; each lobby shows it anew.
void showServerClosing();

} // namespace Announcements
