// A typed line of the first generation's match, as its list, its panel and the player's menu share it.
#pragma once

#include <cstdint>
#include <string>

struct ChatRecord {
    enum class GenderTypes { Male = 1, Woman = 2 };

    int64_t userId = 0;
    std::string text;
    bool isSelf = false;
    // Somebody else's, and not yet seen in the panel.
    bool unread = true;

    // Whoever has no figure in the match is nameless.
    std::string name;
    std::string location; // the home town, or ""
    std::string headImage;
    GenderTypes gender = GenderTypes::Male;
};
