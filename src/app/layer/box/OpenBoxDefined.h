// Shared by the screens that reveal rewards: the kinds of rewards, the conversion of a server's list into cards, and
// backgrounds, which a few other pages use too.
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

// The common part of the server's reward messages. A message with both balances at 0 doesn't know them.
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

// Converts a server item type. A type without a card gives `None`, and a line in the log.
ItemTypes ConverItemType(int serverType);
// Dust, fragments and the like have no card: `showRewards` shows them.
bool HasCard(int serverType);
bool haveCards(const std::vector<record::Reward>& rewards);
// Merges equal rewards into one item, except weapons and heroes.
ItemsData CreateItemsData(const RewardMessage& source);
// The hero who shows the dance: its own hero, or else the one that the player uses.
DanceOwner GetBrawlerInfoByDanceId(int danceId);

// The next two functions create backgrounds that fill the screen around its center. Their child "bg" is the color.

// A faint pattern of the icon drifts upwards over the color.
std::shared_ptr<Node> CreateBg(std::string_view icon = "#main_bg_sprite.png", Color bgColor = {43, 77, 177});
// A wheel of rays, the child "effect", turns slowly over the color. `effect` is the picture of its upper left quarter.
std::shared_ptr<Node> CreateEmitBg(Color bgColor, std::string_view effect = "#main_effect_bg_1.png");
std::shared_ptr<Node> CreateLightEffect(const std::vector<Star>& stars);

} // namespace OpenBoxDefined
