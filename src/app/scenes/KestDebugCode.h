// The developers' way to single screens of the first generation, without a server: each entry fills the profile and the
// tables from the files of "res/weapon", as a login would, and opens its row of the table of screens. The lobby's debug
// panel offers all entries.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/Json.h"

namespace KestDebugCode {

struct Entry {
    std::string_view name;
    int prepares;            // of `Preparation`
    std::string_view screen; // its row; empty when there is only the preparation, or `run`
    const char* button = ""; // opens the screen with each tap; without a label it opens at once
    void (*run)() = nullptr;
};

enum Preparation { Nothing = 0, Atlases = 1, Data = 2, DebugLevel = 4 };

std::span<const Entry> entries();
// Over the running scene.
void open(const Entry& entry);

// --- What an entry prepares. A missing or broken file is reported, and its step changes nothing.

void initAllData();
// Keys missing from the file keep their values in the profile, so a player who is logged in stays the same.
void initUserInfo();
void initItemTable();
void initPromotionLayerData();
void initTask();
void initWeaponTable();
void initSeason();
// False when there is no such summary.
bool setSeasonOverData();

// --- Dumps, as those of `KestDebug`, but without a line in the log.

bool writeTabelToJson(const Json& data, std::string_view jsonName);
std::optional<std::string> table2json(const Json& t);

} // namespace KestDebugCode
