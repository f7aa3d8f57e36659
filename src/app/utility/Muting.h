// Silence for the developers' tools, which leaves the player's own switches as they are.
#pragma once

namespace GameInfo {

// Sound and music read as off until they are set, or the client ends.
void mute();

} // namespace GameInfo
