#include "server/rules/Camp.h"

#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

constexpr int DanceItem = ShopDefined::ItemTypes::Dance;
constexpr int FirstDance = 9002, LastDance = 9020;
constexpr size_t DancesInUse = 6;

record::UserOwnHero* heroNamed(Account& account, int heroId) {
    for (record::UserOwnHero& hero : account.info.ownedHeros) {
        if (hero.heroId == heroId) return &hero;
    }
    return nullptr;
}

record::UserOwnFlags* flagNamed(Account& account, int flagId) {
    for (record::UserOwnFlags& flag : account.camp.flags) {
        if (flag.itemId == flagId) return &flag;
    }
    return nullptr;
}

bool holdsId(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }

void giveItem(Account& account, int itemType, int id, int count) {
    if (itemType == ItemType::FLAG) {
        record::UserOwnFlags* flag = flagNamed(account, id);
        flag ? void(flag->count += count) : account.camp.flags.push_back({id, itemType, count});
    } else if (itemType == ItemType::HERO) {
        heroNamed(account, id)->isOwn = 1;
    } else {
        (itemType == DanceItem ? account.camp.dances : account.camp.parachutes).push_back(id);
    }
}

void chooseHero(Player& player, const CG_SET_USER_HERO& request) {
    record::UserInfo& info = player.account.info;
    if (!Camp::owns(player.account, ItemType::HERO, request.heroId))
        return player.send(GC_SET_USER_HERO{"NotOwned", request.heroId, 0, info.force});
    for (record::UserOwnHero& hero : info.ownedHeros) hero.state = hero.heroId == request.heroId;
    info.photo = std::to_string(request.heroId);
    info.equipSkinId = RoleIds + request.heroId;
    noteDeed(player, Deed::HeroChoice);
    player.send(GC_SET_USER_HERO{"", request.heroId, 1, info.force});
    player.world.showAnew(player);
}

// The answer always names what is worn now, even if the request was refused.
void wearItem(Player& player, const CG_WEAR_NEW_EQUIPMENTS& request) {
    record::StoredCamp& camp = player.account.camp;
    const bool isFlag = request.equipType == ItemType::FLAG;
    int& worn = isFlag ? camp.usingFlag : camp.usingParachute;
    if ((isFlag || request.equipType == ItemType::SKYDIVING) &&
        Camp::owns(player.account, request.equipType, request.newequipment))
        worn = request.newequipment;
    player.send(GC_WEAR_NEW_EQUIPMENTS{worn, request.equipType});
}

std::vector<record::UserOwnParachutes> parachutesOf(const Account& account) {
    std::vector<record::UserOwnParachutes> list;
    for (const int id : account.camp.parachutes)
        list.push_back({.itemId = id, .itemType = ItemType::SKYDIVING, .isOwned = 1, .isEnable = 1});
    return list;
}

void listPackage(Player& player, const CG_GET_USER_PACKAGE&) {
    const record::StoredCamp& camp = player.account.camp;
    player.send(
        GC_GET_USER_PACKAGE{camp.usingParachute, camp.usingFlag, parachutesOf(player.account), camp.flags, camp.props});
}

// Every hero has the same dances, and at first the same ones in use.
std::vector<record::RoleAnimation> dancesOf(const record::StoredCamp& camp, int roleId) {
    std::vector<int> used(camp.dances.begin(), camp.dances.begin() + std::min(camp.dances.size(), DancesInUse));
    for (const record::StoredDances& set : camp.danceSets) {
        if (set.roleId == roleId) used = set.animations;
    }
    std::vector<record::RoleAnimation> list;
    for (const int dance : camp.dances) list.push_back({.animation = dance, .isUsing = holdsId(used, dance)});
    return list;
}

std::string skillsOf(int heroId) {
    std::string ids;
    for (const int skill : tables().heroSkills.at(heroId)) ids += (ids.empty() ? "" : ",") + std::to_string(skill);
    return ids;
}

void listRoles(Player& player, const CG_GET_ROLE_LIST& request) {
    const record::StoredCamp& camp = player.account.camp;
    GC_ROLE_LIST reply{.roleId = request.roleId,
                       .usingFlag = camp.usingFlag,
                       .usingParachute = camp.usingParachute,
                       .ownFlags = camp.flags,
                       .ownParachutes = parachutesOf(player.account)};
    for (const record::UserOwnHero& hero : player.account.info.ownedHeros) {
        const int roleId = RoleIds + hero.heroId;
        reply.roleList.push_back({.itemId = roleId,
                                  .itemType = ItemType::HERO,
                                  .isOwned = hero.isOwn,
                                  .isUsing = hero.state,
                                  .ownAnimations = dancesOf(camp, roleId),
                                  .skills = skillsOf(hero.heroId)});
    }
    player.send(reply);
}

bool canDance(Account& account, const CG_SAVE_ROLE_ANIMATION& request) {
    const std::set<int> dances(request.animations.begin(), request.animations.end());
    return request.roleId > RoleIds && heroNamed(account, request.roleId - RoleIds) && !dances.empty() &&
           dances.size() <= DancesInUse && dances.size() == request.animations.size() &&
           std::all_of(dances.begin(), dances.end(), [&](int dance) { return Camp::owns(account, DanceItem, dance); });
}

void saveDances(Player& player, const CG_SAVE_ROLE_ANIMATION& request) {
    const bool allowed = canDance(player.account, request);
    if (allowed) {
        auto& sets = player.account.camp.danceSets;
        std::erase_if(sets, [&](const record::StoredDances& set) { return set.roleId == request.roleId; });
        sets.push_back({request.roleId, request.animations});
    }
    player.send(GC_SAVE_ROLE_ANIMATION_RESULT{allowed});
}

// The price of one in gems; 0 if it isn't sold.
int64_t roleItemPrice(int itemType, int id) {
    if (itemType == DanceItem) return Camp::isDance(id) ? 30 : 0;
    const auto found = tables().campGoods.find({itemType, id});
    if (found == tables().campGoods.end()) return 0;
    return found->second * (itemType == ItemType::HERO ? 120 : itemType == ItemType::SKYDIVING ? 40 : 8);
}

void buyRoleItem(Player& player, const CG_BUY_ROLE_ITEM& request) {
    if (request.itemType == ItemType::WEAPON) return Guns::buy(player, request);
    enum Outcome { Bought, NoGems, Failed = 3 };
    constexpr int MostFlags = 9999;
    Account& account = player.account;
    const auto answer = [&](Outcome code, const char* reason) {
        player.send(GC_BUY_ROLE_ITEM{request.itemId, request.itemType, request.number, code, reason,
                                     toInt(account.info.gold), toInt(account.info.gems)});
    };
    const bool isFlag = request.itemType == ItemType::FLAG;
    const int64_t price = roleItemPrice(request.itemType, request.itemId) * request.number;
    const bool isOwned = !isFlag && Camp::owns(account, request.itemType, request.itemId);
    if (price <= 0 || isOwned || request.number > (isFlag ? MostFlags : 1)) return answer(Failed, "InvalidRequest");
    if (price > account.info.gems) return answer(NoGems, "NotEnoughGems");
    account.info.gems -= price;
    giveItem(account, request.itemType, request.itemId, request.number);
    noteDeed(player, Deed::Purchase);
    answer(Bought, "");
}

} // namespace

record::StoredCamp Camp::starter() {
    record::StoredCamp camp{.usingParachute = 6001, .usingFlag = 8001, .parachutes = {6001, 6002, 6008}};
    for (const int flag : {8001, 8008, 8016}) camp.flags.push_back({flag, ItemType::FLAG, 50});
    camp.dances = {9002, 9003, 9004, 9006, 9007, 9008}; // a pack sells 9005
    return camp;
}

bool Camp::isDance(int id) { return id >= FirstDance && id <= LastDance; }

std::vector<int> Camp::dancesInUse(const Player& player, int heroId) {
    std::vector<int> dances;
    for (const record::RoleAnimation& dance : dancesOf(player.account.camp, RoleIds + heroId)) {
        if (dance.isUsing) dances.push_back(dance.animation);
    }
    return dances;
}

bool Camp::ownsFromTheStart(int heroId) { return heroId == 1 || heroId == 7; }

bool Camp::owns(Account& account, int itemType, int id) {
    switch (itemType) {
        case ItemType::HERO: {
            const record::UserOwnHero* hero = heroNamed(account, id);
            return hero && hero->isOwn;
        }
        case ItemType::FLAG:
            return flagNamed(account, id) != nullptr;
        case ItemType::SKYDIVING:
            return holdsId(account.camp.parachutes, id);
        default:
            return itemType == DanceItem && holdsId(account.camp.dances, id);
    }
}

bool Camp::give(Account& account, int itemType, int id, int count) {
    if (itemType == ItemType::PVP_PROP) {
        const auto owned = std::ranges::find(account.camp.props, id, &record::UserOwnBagItem::id);
        owned == account.camp.props.end() ? void(account.camp.props.push_back({id, itemType, count}))
                                          : void(owned->count += count);
        return true;
    }
    const bool isUnique = itemType != ItemType::FLAG;
    const bool exists = itemType == DanceItem ? isDance(id) : tables().campGoods.contains({itemType, id});
    if (!exists || (isUnique && Camp::owns(account, itemType, id))) return false;
    giveItem(account, itemType, id, count);
    return true;
}

int Camp::plantFlag(Account& account) {
    record::StoredCamp& camp = account.camp;
    record::UserOwnFlags* flag = flagNamed(account, camp.usingFlag);
    if (!flag) return 0;
    const int id = flag->itemId;
    if (--flag->count > 0) return id;
    std::erase_if(camp.flags, [id](const record::UserOwnFlags& used) { return used.itemId == id; });
    camp.usingFlag = 0;
    return id;
}

void Camp::takeProps(Account& account, const std::vector<int>& ids) {
    for (record::UserOwnBagItem& prop : account.camp.props)
        prop.count -= static_cast<int>(std::ranges::count(ids, prop.id));
    std::erase_if(account.camp.props, [](const record::UserOwnBagItem& prop) { return prop.count <= 0; });
}

void Camp::winPrize(Player& player, int rank) {
    constexpr int LastPrizedRank = 3;
    constexpr int Flags = 10;
    if (rank > LastPrizedRank) return;
    const int itemType = rank == 1 ? ItemType::SKYDIVING : ItemType::FLAG;
    std::vector<int> missing;
    for (const auto& [goods, level] : tables().campGoods) {
        if (goods.first == itemType && !Camp::owns(player.account, itemType, goods.second))
            missing.push_back(goods.second);
    }
    if (missing.empty()) return;
    const record::Reward prize{
        .id = player.world.chance.pick(missing), .itemType = itemType, .count = rank == 1 ? 1 : Flags};
    giveItem(player.account, itemType, prize.id, prize.count);
    player.account.camp.prizes.push_back(prize);
}

void Camp::handOver(Player& player) {
    const auto prizes = std::exchange(player.account.camp.prizes, {});
    if (prizes.empty()) return;
    player.send(tellReward(player, prizes));
    // The client adds them to a list that may hold them already: this one replaces it.
    listPackage(player, {});
}

void answerCamp(World& world) {
    world.on<CG_SET_USER_HERO>(chooseHero);
    world.on<CG_WEAR_NEW_EQUIPMENTS>(wearItem);
    world.on<CG_GET_USER_PACKAGE>(listPackage);
    world.on<CG_GET_ROLE_LIST>(listRoles);
    world.on<CG_SAVE_ROLE_ANIMATION>(saveDances);
    world.on<CG_BUY_ROLE_ITEM>(buyRoleItem);
}

} // namespace server
