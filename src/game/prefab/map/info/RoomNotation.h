// Expands the short notation of res/data/map/rooms.txt, which explains it, into layouts.
#pragma once

#include <map>
#include <string>

#include "game/prefab/map/info/MapLayout.h"

// By room id. A wrong or repeated line is logged and left out.
std::map<int, MapLayout> ParseRooms(const std::string& text);
