// What the screens over the main view tell the hub below them.
#pragma once

namespace G_ViewManager {

// While it is off, the hub's stick and keys don't move the player.
void EnableController(bool enabled);
bool IsControllerEnabled();

} // namespace G_ViewManager
