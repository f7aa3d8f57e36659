// What the screens that reveal rewards share: the kinds of rewards, the way from a server's list to the cards, and the
// grounds that they and a few other pages stand on.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "app/messages_cn/RewardRecords.h"
#include "engine/Color.h"
#include "engine/Geometry.h"

class Node;

namespace OpenBoxDefined {

enum class ItemTypes {
    None = 0,
    Coins = 1,
    PowerPoints = 2, // energy of a weapon
    Brawlers = 3,
    Weapon = 4,
    Gems = 5,
    Doubleler = 6, // fragments that count double
    Flag = 7,
    Parachute = 8,
    Dance = 9,
    Paint = 18,
};

struct RewardItem {
    ItemTypes type = ItemTypes::None;
    int id = 0;
    int count = 0;
};

// What any of the server's reward messages tells. One with both balances at 0 doesn't know them.
struct RewardMessage {
    std::vector<record::Reward> rewards;
    std::optional<int64_t> currentGold;
    std::optional<int64_t> currentGems;

    RewardMessage() = default;
    template <class Message>
    requires requires(const Message& message) { message.rewards, message.currentGold, message.currentGems; }
    RewardMessage(const Message& message) : rewards(message.rewards) {
        if (message.currentGold == 0 && message.currentGems == 0) return;
        currentGold = message.currentGold;
        currentGems = message.currentGems;
    }
};

struct ItemsData {
    std::vector<RewardItem> normal;
    std::vector<RewardItem> bonus; // gems and double fragments
    std::vector<RewardItem> all;   // in the order of the cards
    std::optional<int64_t> currentGold;
    std::optional<int64_t> currentGems;
};

struct DanceOwner {
    int id = 0;
    int brawler = 0;
};

struct Star {
    Vec2 pos;
    float scale = 1;
};

// From the server's item types; `None`, with a line in the log, for one that has no card.
ItemTypes ConverItemType(int serverType);
// Dust, fragments and the like have none: `showRewards` shows them.
bool HasCard(int serverType);
bool haveCards(const std::vector<record::Reward>& rewards);
// Equal things are one item, except weapons and heroes.
ItemsData CreateItemsData(const RewardMessage& source);
// On whose figure a dance is shown: its own hero's, or the one that the player uses.
DanceOwner GetBrawlerInfoByDanceId(int danceId);

// The two grounds fill the screen around its centre. Their child "bg" is the colour.

// Over it a faint pattern of the icon drifts upwards.
std::shared_ptr<Node> CreateBg(std::string_view icon = "#main_bg_sprite.png", Color bgColor = {43, 77, 177});
// Over it a wheel of rays, the child "effect", turns slowly. The picture is its upper left quarter.
std::shared_ptr<Node> CreateEmitBg(Color bgColor, std::string_view effect = "#main_effect_bg_1.png");
std::shared_ptr<Node> CreateLightEffect(const std::vector<Star>& stars);

} // namespace OpenBoxDefined
