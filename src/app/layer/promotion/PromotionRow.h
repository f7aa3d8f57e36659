// A row of an event: its title, what it pays, and the button that claims it.
#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "varogame/UIButton.h"

// What an icon shows: a currency, or an id as `ItemIcons.h` knows them.
struct PromotionItem {
    int id = 1;
    int count = 0;
    int itemType = 0; // distinguishes shards from the weapon with the same id; 0 if the id is enough
};

struct PromotionButton {
    std::string_view face;
    LocalText text;
    TapHandler onTap;
};

struct PromotionRow {
    static constexpr Size Extent{975, 155};

    LocalText title;
    std::vector<PromotionItem> rewards;
    PromotionButton button;
    // How far the player is; empty: there is nothing to count.
    LocalText progress;
    // The rewards are traded for candy, of which `progress` counts the pieces.
    bool isExchange = false;
    // Touching an icon tells what it is.
    bool explainsIcons = false;
};

namespace PromotionFaces {
inline constexpr std::string_view Blue = "#pb_btn_01.png";
inline constexpr std::string_view Plain = "#pb_btn_02.png";
inline constexpr std::string_view Bright = "#pb_btn_03.png";
} // namespace PromotionFaces

// The button is named "claim" with the row's number.
void drawPromotionRow(Node& place, int number, const PromotionRow& row);
// None when the server's text can't be read.
std::vector<PromotionItem> promotionItems(const std::string& rewardInfo);
