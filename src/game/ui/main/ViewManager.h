// What the screens over the main view tell the hub below them.
#pragma once

#include "engine/Signal.h"

namespace G_ViewManager {

// While it is off, the hub's stick and keys don't move the player.
void EnableController(bool enabled);
// Off for as long as the connection is held, whatever others do; a node `keep`s it.
Connection HoldController();
bool IsControllerEnabled();

} // namespace G_ViewManager
