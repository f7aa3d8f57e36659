// The contents of the catalogue. Ask G_GameDebugData, which builds each table once.
#pragma once

#include "game/catalogue/GameDebugData.h"

namespace CatalogueTables {

std::vector<ModelEntry> battleHeroes();
std::vector<ModelEntry> dungeonHeroes();
std::vector<ModelEntry> monsters();
std::map<int, element::Gun> battleGuns();
std::map<int, ElementArray> dungeonGuns();
} // namespace CatalogueTables
