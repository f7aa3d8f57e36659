#include "server/rules/Backpack.h"

#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "game/Enums.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "server/rules/Terms.h"

namespace server {
namespace {

using record::BackpackItem;
using record::StoredBackpack;
using Prizes = std::vector<record::Reward>;

// The digits of a backpack item's `operationType`.
constexpr int Use = 1, Sell = 10, Contents = 100;
constexpr int CardSeconds = 3600, TrialSeconds = 24 * 3600;
constexpr int GoldenEgg = 30601;
constexpr int FirstTrial = 500001, LastTrial = 500019, TrialToWeapon = 490000;

struct Item {
    int id;
    int type;
    int operations;
    int price = 0; // in gold
    // How many of its `prizes` a box gives.
    int draws = 0;
    Prizes prizes;
};

record::Reward gold(int count) { return {ItemType::GOLD, ItemType::GOLD, count}; }
record::Reward gems(int count) { return {ItemType::GEM, ItemType::GEM, count}; }
record::Reward dust(int count) { return {ItemType::ORE, ItemType::ORE, count}; }
record::Reward fragments(int gun, int count) { return {gun, ItemType::WEAPONS_PIECE, count}; }

const Item* itemNamed(int id) {
    static const std::vector<Item> items{
        {90001, ItemType::BOX, Use + Sell + Contents, 40, 2, {gold(80), gold(150), dust(20), fragments(10024, 2)}},
        {90002, ItemType::BOX, Use + Sell + Contents, 120, 2, {gold(300), dust(60), gems(3), fragments(10021, 4)}},
        {90003, ItemType::BOX, Use + Contents, 0, 3, {gold(900), dust(150), gems(10), fragments(10022, 8)}},
        {GoldenEgg, ItemType::BOX, Use, 0, 2, {gold(500), gems(5), dust(100), fragments(10023, 5)}},
        {20001, ItemType::EXP_CARD, Use + Sell, 60},
        {20002, ItemType::GOLD_CARD, Use + Sell, 60},
        {70002, ItemType::ACTIVITY, Sell, 1},
        {80001, ItemType::ACTIVITY, Sell, 8},
        {80002, ItemType::ACTIVITY, Sell, 8},
        {80003, ItemType::ACTIVITY, Sell, 8},
    };
    static std::map<int, Item> trials;
    if (id >= FirstTrial && id <= LastTrial)
        return &trials.try_emplace(id, Item{id, ItemType::WEAPON_TRIAL, Use + Sell, 30}).first->second;
    return findIn(items, id, &Item::id);
}

// What a newcomer's backpack holds.
const std::vector<record::StoredItem> Welcome{{90001, 2}, {90002, 1},  {GoldenEgg, 1}, {20001, 1},
                                              {20002, 1}, {500007, 2}, {70002, 12}};

BackpackItem described(int id, int count) {
    const Item& item = *itemNamed(id);
    return {id, count, item.type, item.operations, item.price, ItemType::GOLD};
}

void list(Player& player, const CG_GET_BACKPACK&) {
    StoredBackpack& backpack = player.account.backpack;
    if (!std::exchange(backpack.welcomed, 1)) {
        const bool triesGuns = Guns::serve(player);
        for (const record::StoredItem& item : Welcome) {
            if (triesGuns || itemNamed(item.id)->type != ItemType::WEAPON_TRIAL)
                changeBackpack(player, item.id, item.count);
        }
    }
    for (const record::StoredTrial& trial : backpack.trials) {
        const int64_t left = endOf(trial.terms) - Clock::nowSeconds();
        if (left > 0) player.send(GC_WEAPON_EXPERIENCE{trial.weaponId, static_cast<int>(left), 1});
    }
    GC_BACKPACK reply;
    for (const record::StoredItem& item : backpack.items) reply.items.push_back(described(item.id, item.count));
    player.send(reply);
}

Prizes draw(Player& player, const Item& box) {
    Prizes prizes = box.prizes;
    player.world.chance.shuffle(prizes);
    prizes.resize(box.draws);
    return prizes;
}

void openEgg(Player& player, const Item& egg) {
    const GC_GET_REWARD won = payReward(player, draw(player, egg), egg.id);
    GC_OPEN_BIG_BOX opened{.boxId = egg.id,
                           .boxType = ItemType::BOX,
                           .curGold = toInt(won.currentGold),
                           .curGems = toInt(won.currentGems),
                           .curFungible = toInt(won.currentFungible),
                           .curBoxNum = itemCount(player.account, egg.id)};
    for (const record::Reward& prize : won.rewards)
        opened.items.push_back({.id = prize.id, .count = prize.count, .itemType = prize.itemType});
    player.send(opened);
}

void beginTrial(Player& player, int weaponId) {
    auto& trials = player.account.backpack.trials;
    auto trial = std::ranges::find(trials, weaponId, &record::StoredTrial::weaponId);
    if (trial == trials.end()) trial = trials.insert(trial, {weaponId});
    prolong(trial->terms, nextStart(trial->terms) + TrialSeconds);
    const int64_t left = endOf(trial->terms) - Clock::nowSeconds();
    player.send(GC_WEAPON_EXPERIENCE{weaponId, static_cast<int>(left), 1});
    Guns::takeInHand(player, weaponId);
}

void takeEffect(Player& player, const Item& item) {
    StoredBackpack& backpack = player.account.backpack;
    const auto lengthen = [](Terms& terms) { prolong(terms, nextStart(terms) + CardSeconds); };
    switch (item.type) {
        case ItemType::BOX:
            noteDeed(player, Deed::OpenBox);
            return item.id == GoldenEgg ? openEgg(player, item)
                                        : player.send(payReward(player, draw(player, item), item.id));
        case ItemType::EXP_CARD:
            lengthen(backpack.doubleExp);
            tellBoosts(player);
            break;
        case ItemType::GOLD_CARD:
            lengthen(backpack.doubleGold);
            tellBoosts(player);
            break;
        case ItemType::WEAPON_TRIAL:
            beginTrial(player, item.id - TrialToWeapon);
            break;
    }
    player.send(GC_USE_EXPERIENCE_ITEM_RESULT{item.id});
}

void use(Player& player, const CG_USE_ITEM& request) {
    const Item* item = itemNamed(request.itemId);
    if (!item || item->operations % 10 != Use) return player.send(GC_USE_ITEM_RESULT{0, "InvalidRequest"});
    if (itemCount(player.account, item->id) < 1) return player.send(GC_USE_ITEM_RESULT{0, "NotOwned"});
    changeBackpack(player, item->id, -1);
    player.send(GC_USE_ITEM_RESULT{1});
    takeEffect(player, *item);
}

std::string refusalOfSale(const Account& account, const CG_SELL_ITEM& request) {
    const Item* item = itemNamed(request.id);
    if (!item || request.count < 1 || item->operations % Contents < Sell) return "InvalidRequest";
    return itemCount(account, item->id) < request.count ? "NotOwned" : "";
}

void sell(Player& player, const CG_SELL_ITEM& request) {
    record::UserInfo& info = player.account.info;
    const std::string refusal = refusalOfSale(player.account, request);
    if (refusal.empty()) {
        changeBackpack(player, request.id, -request.count);
        info.gold += int64_t{itemNamed(request.id)->price} * request.count;
    }
    player.send(GC_SELL_ITEM_RESULT{refusal.empty(), refusal, request.id, itemCount(player.account, request.id),
                                    toInt(info.gold), toInt(info.fungible)});
}

void showContents(Player& player, const CG_GET_BOX_DETAIL& request) {
    GC_BOX_DETAIL reply{.id = request.id};
    if (const Item* box = itemNamed(request.id)) {
        for (const record::Reward& prize : usefulTo(player, box->prizes))
            reply.items.push_back({.id = prize.id, .count = prize.count, .itemType = prize.itemType});
    }
    player.send(reply);
}

} // namespace

bool changeBackpack(Player& player, int itemId, int change) {
    if (!itemNamed(itemId)) return false;
    auto& items = player.account.backpack.items;
    auto item = std::ranges::find(items, itemId, &record::StoredItem::id);
    if (item == items.end()) item = items.insert(item, {itemId});
    const int left = item->count += change;
    if (left <= 0) items.erase(item);
    player.send(GC_BACKPACK_UPDATE{{described(itemId, std::max(left, 0))}});
    return true;
}

int itemCount(const Account& account, int id) {
    const auto& items = account.backpack.items;
    const auto found = std::ranges::find(items, id, &record::StoredItem::id);
    return found == items.end() ? 0 : found->count;
}

void tellBoosts(Player& player) {
    const StoredBackpack& backpack = player.account.backpack;
    const auto secondsLeft = [](const Terms& terms) { return toInt(endOf(terms) - Clock::nowSeconds()); };
    player.send(GC_USER_ADDITION{.vipExpAddition = 1,
                                 .vipGoldAddition = 1,
                                 .vipSeasonExpAddition = 1,
                                 .doubleExpTime = secondsLeft(backpack.doubleExp),
                                 .doubleGoldTime = secondsLeft(backpack.doubleGold)});
}

int cardFactor(const Account& account, int cardType) {
    const StoredBackpack& backpack = account.backpack;
    const Terms& terms = cardType == ItemType::EXP_CARD ? backpack.doubleExp : backpack.doubleGold;
    return endOf(terms) > Clock::nowSeconds() ? 2 : 1;
}

void endTrials(World& world) {
    for (Player* player : world.players()) {
        Account& account = player->account;
        if (account.backpack.trials.empty() || Guns::inHand(account).id == account.gunInHand) continue;
        account.gunInHand = Guns::inHand(account).id;
        Guns::showInHand(*player);
        world.showAnew(*player);
    }
}

bool isOnTrial(const Account& account, int weaponId) {
    return std::ranges::any_of(account.backpack.trials, [weaponId](const record::StoredTrial& trial) {
        return trial.weaponId == weaponId && endOf(trial.terms) > Clock::nowSeconds();
    });
}

void answerBackpack(World& world) {
    world.on<CG_GET_BACKPACK>(list);
    world.on<CG_USE_ITEM>(use);
    world.on<CG_SELL_ITEM>(sell);
    world.on<CG_GET_BOX_DETAIL>(showContents);
}

} // namespace server
