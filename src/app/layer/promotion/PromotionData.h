// The texts of the exchange events, by the ids that the server gives the events and their rows.
#pragma once

#include <map>
#include <string_view>

struct PromotionTexts {
    struct Row {
        const char* name;
        // On rows that trade collected things; the others are tasks.
        const char* btnText = nullptr;
    };

    std::string_view banner;
    const char* name;
    const char* info;
    std::map<int, Row> items;
};

// Null for an event without texts.
const PromotionTexts* promotionTexts(int eventId);
