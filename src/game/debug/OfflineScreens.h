// Single screens without a server, for developers: each entry fills the profile and the tables from fixtures, opens its
// screen on the host and plays the server's part. The table of screens has them.
#pragma once

#include "engine/Geometry.h"

class Node;
class Scene;

namespace KestDebug {

// --- A start without the application's: the modules first, then a made-up profile and the developers' dungeon scene.

void DebugRequire();
void InitDebugData();

// --- Screens.

void ShowPlayerList(Node& host);
void ShowShooting(Scene& host);
// With the matches of the dump "SpectateRoom", if there is one.
void ShowSpectateRooms(Node& host);
void ShowGameResult(Scene& host);
void ShowShop(Scene& host);
void ShowLogin(Node& host);
void ShowWeaponLayer();
void showSkinLayer();

// --- Players on the lobby's map.

// The profile becomes this player's for the rest of the run.
void SendAddSelf();
void SendAddOther();
void SendOtherMove(Vec2 to);

// --- The lobby's boxes: many fragments and a full cup box, which a second later is empty.

void DebugBoxInfo(Node& host);

// --- The walls of the battle's maps as text files in the writable folder; both do the same.

void PackMap();
void ConverMap();

} // namespace KestDebug
