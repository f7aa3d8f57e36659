// The operations of the lobby's debug panel.
#pragma once

#include "game/debug/MainDebugView.h"

std::span<const DebugPanel::Operation<MainDebugView>> lobbyOperations();
