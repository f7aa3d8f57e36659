// Cutting, changing and breaking texts, and the few that are made from numbers.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"

// Empty pieces stay, so there is always at least one; `DataManager::split` drops them.
std::vector<std::string> splitAll(std::string_view text, char separator);
// The ids in a list such as "7501,7512"; anything that isn't a number is left out.
std::vector<int> idsIn(std::string_view list);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

struct BrokenText {
    std::string text;
    int lines = 1;
};
// Starts a new line when the current one holds `lineNumber` units. An ASCII character is one unit, any other two.
BrokenText formatNewline(std::string_view text, int lineNumber);

// At least six symbols, different for every user id.
std::string createInvitationCode(int64_t id);
// 32 random hexadecimal digits.
std::string guid();

// From "rrggbb"; a pair that isn't hexadecimal counts as 0.
Color ConvertHexToRGB(std::string_view hex, int opacity = 255);

inline bool isGrenadeByItemType(std::string_view typeStr) { return typeStr.find("grenade") != typeStr.npos; }
