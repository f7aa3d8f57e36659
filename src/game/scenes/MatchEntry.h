// The way into a match, the same from the login layer and from the lobby.
#pragma once

struct GC_BATTLE_KEY;
struct GC_SWITCH_TO_BATTLE_GROUND;

namespace MatchEntry {

// Opens the battle link that the message names. On BATTLE_CONNECT_SUCCESS the caller has the key checked with
// `NetworkManager::SendCheckBattleKey`.
void ConnectBattleLink(const GC_BATTLE_KEY& message);
// Replaces the running scene with the match's; false when there is no scene for its game type.
bool Enter(const GC_SWITCH_TO_BATTLE_GROUND& match);

} // namespace MatchEntry
