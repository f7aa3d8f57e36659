#include "server/rules/Rewards.h"

#include "app/layer/shop/ShopDefinition.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Backpack.h"
#include "server/rules/Boxes.h"
#include "server/rules/Camp.h"
#include "server/rules/Equipment.h"
#include "server/rules/Guns.h"
#include "server/rules/Heroes.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

constexpr int HeroInGems = 60; // as much as a gun
constexpr int ParachuteInGems = 20;
// Energy for a gun that still needs it, or else gold.
constexpr int AnyEnergy = 80002;
constexpr int EnergyInGold = 8;
constexpr int GoldBoxPieces = 80003;
constexpr int PiecesOfABox = 50, PiecesOfACard = 10;
constexpr int EnergyOfAPiece = 30;
constexpr int ShardInGold = 80;

bool isGun(int itemType) { return itemType == ItemType::WEAPON || itemType == ItemType::WEAPON_SKIN; }

// Null for what isn't counted in the account.
int64_t* balanceOf(Account& account, int itemType) {
    record::UserInfo& info = account.info;
    if (itemType == ItemType::GOLD) return &info.gold;
    if (itemType == ItemType::GEM) return &info.gems;
    if (itemType == ShopDefined::ItemTypes::IntergralTicket) return &account.range.points;
    if (itemType == ShopDefined::ItemTypes::GoldTicket) return &account.range.gold;
    if (itemType == ShopDefined::ItemTypes::SilverTicket) return &account.range.silver;
    return itemType == ItemType::FUNGIBLE ? &info.fungible : nullptr;
}

// Null if there is no such gun or hero.
int* piecesOf(Account& account, int itemType, int id) {
    for (record::UserOwnWeapon& weapon : account.info.ownedWeapons) {
        if (itemType == ItemType::WEAPONS_PIECE && weapon.weaponId == id) return &weapon.pieceNum;
    }
    for (record::UserOwnHero& hero : account.info.ownedHeros) {
        if (itemType == ItemType::SKIN_PIECE && hero.heroId == id) return &hero.pieceNum;
    }
    return nullptr;
}

record::Reward energyFor(Account& account, int count) {
    const std::vector<int> guns = Guns::upgradable(account);
    if (guns.empty()) return {ItemType::GOLD, ItemType::GOLD, count * EnergyInGold};
    const int inHand = Guns::inHand(account).id;
    return {std::ranges::count(guns, inHand) ? inHand : guns.front(), Guns::Energy, count};
}

std::vector<record::Reward> grantAll(Player& player, const std::vector<record::Reward>& rewards, int mostGems) {
    std::vector<record::Reward> given;
    for (const record::Reward& reward : rewards) given.push_back(grant(player, reward, mostGems));
    std::erase_if(given, [](const record::Reward& reward) { return reward.count == 0; });
    return given;
}

GC_GET_REWARD rewardMessage(const Player& player, int boxId) {
    const record::UserInfo& info = player.account.info;
    return {.boxId = boxId, .currentGold = info.gold, .currentGems = info.gems, .currentFungible = info.fungible};
}

} // namespace

bool owns(Account& account, int itemType, int id) {
    if (itemType == ItemType::SKIN) return Camp::owns(account, ItemType::HERO, id - RoleIds);
    return isGun(itemType) ? Guns::owns(account, id) : itemType != ItemType::FLAG && Camp::owns(account, itemType, id);
}

record::Reward usefulTo(const Player& player, const record::Reward& reward) {
    const auto& [id, itemType, count] = std::tie(reward.id, reward.itemType, reward.count);
    if (Guns::serve(player)) {
        const auto pieces = [&](int piecesId, int number) {
            return record::Reward{piecesId, ItemType::ACTIVITY, count * number};
        };
        if (itemType == ItemType::ORE) return pieces(AnyEnergy, 1);
        if (itemType == ItemType::WEAPONS_PIECE) return pieces(AnyEnergy, ShardInGold / EnergyInGold);
        if (itemType == ItemType::EQUIP) return pieces(AnyEnergy, EnergyOfAPiece);
        if (itemType == ItemType::BOX) return pieces(GoldBoxPieces, PiecesOfABox);
        const bool isCard = itemType == ItemType::EXP_CARD || itemType == ItemType::GOLD_CARD;
        return isCard ? pieces(GoldBoxPieces, PiecesOfACard) : reward;
    }
    if (itemType != ItemType::WEAPONS_PIECE) return reward;
    const std::vector<int> guns = Heroes::lackingShards(player.account);
    if (std::ranges::count(guns, id) > 0) return reward;
    if (guns.empty()) return {ItemType::GOLD, ItemType::GOLD, count * ShardInGold};
    return {guns.front(), itemType, count};
}

std::vector<record::Reward> usefulTo(const Player& player, std::vector<record::Reward> rewards) {
    for (record::Reward& reward : rewards) reward = usefulTo(player, reward);
    return rewards;
}

record::Reward grant(Player& player, const record::Reward& reward, int mostGems) {
    Account& account = player.account;
    if (reward.itemType == ItemType::SKIN) {
        const record::Reward given = grant(player, {reward.id - RoleIds, ItemType::HERO, reward.count}, mostGems);
        return given.itemType == ItemType::HERO && given.count > 0 ? reward : given;
    }
    const auto [itemType, count] = std::pair(reward.itemType, reward.count);
    const record::Reward nothing{.id = reward.id, .itemType = itemType};
    if (count <= 0) return nothing;
    if (reward.id == AnyEnergy) return grant(player, energyFor(account, count));
    if (int64_t* balance = balanceOf(account, itemType)) {
        *balance += count;
    } else if (itemType == ItemType::ORE) {
        account.ore += count;
    } else if (itemType == ItemType::EXP) {
        giveExperience(player, count);
    } else if (itemType == ItemType::ACTIVITY && reward.id == ItemType::ACTIVITY) {
        giveActivity(player, count);
    } else if (itemType == ShopDefinition::ItemTypes::DoubleBoxPiece) {
        account.boxes.doubles += count;
    } else if (itemType == Guns::Energy) {
        return Guns::addEnergy(account, reward.id, count) ? reward : nothing;
    } else if (int* fragments = LobbyBoxes::fragmentsOf(account, reward.id)) {
        *fragments += count;
    } else if (int* pieces = piecesOf(account, itemType, reward.id)) {
        *pieces += count;
    } else if (itemType == ItemType::EQUIP && tables().equips.GetEquip(reward.id)) {
        giveEquips(player, std::vector(count, reward.id));
    } else if (owns(account, itemType, reward.id)) {
        const int gems = itemType == ItemType::HERO || itemType == ItemType::WEAPON ? HeroInGems : ParachuteInGems;
        return grant(player, {.id = ItemType::GEM, .itemType = ItemType::GEM, .count = std::min(gems, mostGems)});
    } else if (isGun(itemType)) {
        return Guns::give(account, reward.id) ? reward : nothing;
    } else if (!changeBackpack(player, reward.id, count) && !Camp::give(account, itemType, reward.id, count)) {
        logError("[Rewards] there is no item {} of type {} to give", reward.id, itemType);
        return nothing;
    }
    return reward;
}

GC_GET_REWARD payReward(Player& player, const std::vector<record::Reward>& rewards, int boxId) {
    std::vector<record::Reward> given = grantAll(player, usefulTo(player, rewards), std::numeric_limits<int>::max());
    const bool fillsBox = std::ranges::any_of(
        given, [&](const record::Reward& reward) { return LobbyBoxes::fragmentsOf(player.account, reward.id); });
    if (fillsBox) LobbyBoxes::show(player);
    return tellReward(player, std::move(given), boxId);
}

GC_GET_REWARD payPackage(Player& player, const std::vector<record::Reward>& goods, int price, int boxId) {
    const int share = price / std::max(1, static_cast<int>(goods.size()));
    return tellReward(player, grantAll(player, goods, share), boxId);
}

GC_GET_REWARD tellReward(const Player& player, std::vector<record::Reward> given, int boxId) {
    GC_GET_REWARD message = rewardMessage(player, boxId);
    message.success = 1;
    message.rewards = std::move(given);
    return message;
}

GC_GET_REWARD refuseReward(const Player& player, std::string reason, int boxId) {
    GC_GET_REWARD message = rewardMessage(player, boxId);
    message.msg = std::move(reason);
    return message;
}

std::vector<record::Reward> packageGoods(int package) {
    static const std::vector<Json> rows = readTable("Sales")["data"].items();
    std::vector<record::Reward> goods;
    for (const Json& row : rows) {
        if (row["salesId"].asInt() == package)
            goods.push_back({row["itemId"].asInt(), row["itemType"].asInt(), row["itemCount"].asInt()});
    }
    return goods;
}

} // namespace server
