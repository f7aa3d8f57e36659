// A typed line of the first generation's match, shared by the chat list, its panel and the player's menu.
#pragma once

#include <cstdint>
#include <string>

struct ChatRecord {
    enum class GenderTypes { Male = 1, Woman = 2 };

    int64_t userId = 0;
    std::string text;
    bool isSelf = false;
    // The line is another player's, and hasn't been seen in the panel yet.
    bool unread = true;

    // Empty for a player without a figure in the match.
    std::string name;
    std::string location; // the home town, or ""
    std::string headImage;
    GenderTypes gender = GenderTypes::Male;
};
