// Levels and prices are those of the weapon table, which the client reads as well.
#include "server/rules/Guns.h"

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Find.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Matches.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

using record::StoredGun;

const WeaponRow* weaponRow(int id) { return findIn(tables().weapons, id); }

// Null if there is no such gun.
StoredGun* gunOf(Account& account, int id) {
    const WeaponRow* row = weaponRow(id);
    if (!row) return nullptr;
    const auto gun = std::ranges::find(account.guns, id, &StoredGun::id);
    if (gun != account.guns.end()) return &*gun;
    return &account.guns.emplace_back(StoredGun{id, row->level, row->energy, row->equipSkinId});
}

const WeaponSkinRow* skinRow(const WeaponRow& row, int id) { return findIn(row.skinList, id, &WeaponSkinRow::id); }

bool ownsSkin(const StoredGun& gun, const WeaponSkinRow& skin) {
    const bool unlocked = skin.unlockType == WeaponSkinRow::ByLevel && gun.level >= skin.cost;
    return skin.owned || unlocked || std::ranges::find(gun.boughtSkins, skin.id) != gun.boughtSkins.end();
}

std::vector<int> skinsUnlockedBetween(const WeaponRow& row, int from, int to) {
    std::vector<int> ids;
    for (const WeaponSkinRow& skin : row.skinList) {
        if (skin.unlockType == WeaponSkinRow::ByLevel && skin.cost > from && skin.cost <= to) ids.push_back(skin.id);
    }
    return ids;
}

GC_WEAPON_LEVEL_UP levelMessage(const Account& account, const StoredGun& gun, int levelBefore) {
    return {.weaponId = gun.id,
            .level = gun.level,
            .energy = gun.energy,
            .cup = gun.cupsWon,
            .gold = toInt(account.info.gold),
            .gems = toInt(account.info.gems),
            .unlockSkinId = skinsUnlockedBetween(*weaponRow(gun.id), levelBefore, gun.level)};
}

std::string refusalOfLevel(const Account& account, const StoredGun* gun) {
    if (!gun || gun->level <= 0) return "NotOwned";
    const WeaponLevelRow* next = weaponRow(gun->id)->levelRow(gun->level + 1);
    if (!next) return "WeaponTopLevel";
    if (gun->energy < next->unlockEnergy) return "NotEnoughEnergy";
    return account.info.gold < next->unlockGold ? "NotEnoughGold" : "";
}

void levelUp(Player& player, const CG_WEAPON_LEVEL_UP& request) {
    Account& account = player.account;
    StoredGun* gun = gunOf(account, request.weaponId);
    const std::string refusal = refusalOfLevel(account, gun);
    if (!refusal.empty()) return player.send(GC_WEAPON_LEVEL_UP{.msg = refusal, .weaponId = request.weaponId});
    const WeaponLevelRow& next = *weaponRow(gun->id)->levelRow(++gun->level);
    gun->energy -= next.unlockEnergy;
    account.info.gold -= next.unlockGold;
    noteDeed(player, Deed::GunLevel);
    player.send(levelMessage(account, *gun, gun->level - 1));
    player.world.teams().showAnew(player);
}

void wearSkin(Player& player, const CG_SETUP_WEAPON_SKIN& request) {
    StoredGun* gun = gunOf(player.account, request.weaponId);
    const WeaponSkinRow* skin = gun ? skinRow(*weaponRow(gun->id), request.skin) : nullptr;
    const bool isUsable = gun && (gun->level > 0 || isOnTrial(player.account, gun->id));
    const bool owned = skin && isUsable && ownsSkin(*gun, *skin);
    if (owned) {
        // Taking a gun in hand also sets the skin that it has: this doesn't count.
        const int before = std::exchange(gun->skin, request.skin);
        noteDeed(player, Deed::GunSkin, request.skin != (before ? before : gun->id));
    }
    player.send(GC_SETUP_WEAPON_SKIN{owned ? "" : "NotOwned", request.weaponId, request.skin});
    if (owned) player.world.teams().showAnew(player);
}

std::string refusalOfSkin(const Account& account, const StoredGun* gun, const WeaponSkinRow* skin) {
    if (!skin || skin->unlockType != WeaponSkinRow::ByGems) return "InvalidRequest";
    if (ownsSkin(*gun, *skin)) return "AlreadyOwned";
    return account.info.gems < skin->cost ? "NotEnoughGems" : "";
}

GC_BUY_WEAPON_SKIN skinMessage(const Account& account, int weaponId, int skin) {
    return {.weaponId = weaponId, .skin = skin, .gold = toInt(account.info.gold), .gems = toInt(account.info.gems)};
}

void buySkin(Player& player, const CG_BUY_WEAPON_SKIN& request) {
    Account& account = player.account;
    StoredGun* gun = gunOf(account, request.weaponId);
    const WeaponSkinRow* skin = gun ? skinRow(*weaponRow(gun->id), request.skin) : nullptr;
    GC_BUY_WEAPON_SKIN reply = skinMessage(account, request.weaponId, request.skin);
    reply.msg = refusalOfSkin(account, gun, skin);
    if (reply.msg.empty()) {
        gun->boughtSkins.push_back(skin->id);
        noteDeed(player, Deed::Purchase);
        account.info.gems -= skin->cost;
        reply.gems = toInt(account.info.gems);
    }
    player.send(reply);
}

// Whether more energy is needed for the top level.
bool lacksEnergy(const StoredGun& gun, const WeaponRow& row) {
    int needed = 0;
    for (const WeaponLevelRow& level : row.weaponLevels) {
        if (level.level > gun.level) needed += level.unlockEnergy;
    }
    return gun.energy < needed;
}

} // namespace

bool Guns::serve(const Player& player) { return player.world.matches().isClassicPlayer(player); }

bool Guns::owns(Account& account, int id) {
    const int number = numberOf(id);
    const StoredGun* gun = gunOf(account, number);
    return gun && (id == number ? gun->level > 0 : ownsSkin(*gun, *skinRow(*weaponRow(number), id)));
}

int Guns::numberOf(int id) {
    if (tables().weapons.contains(id)) return id;
    for (const auto& [gun, row] : tables().weapons) {
        if (skinRow(row, id)) return gun;
    }
    return 0;
}

StoredGun Guns::inHand(Account& account) {
    constexpr int FirstGun = 10003;
    const StoredGun* gun = gunOf(account, account.gunInHand);
    if (!gun) return *gunOf(account, FirstGun);
    if (gun->level > 0) return *gun;
    if (isOnTrial(account, gun->id)) return {.id = gun->id, .level = 1};
    gunOf(account, FirstGun);
    return *std::ranges::max_element(account.guns, {}, &StoredGun::level);
}

void Guns::takeInHand(Player& player, int id) {
    const StoredGun* gun = gunOf(player.account, id);
    if (!gun || (gun->level <= 0 && !isOnTrial(player.account, id)))
        return player.send(GC_EQUIP_WEAPON{"NotOwned", id});
    player.account.gunInHand = id;
    player.send(GC_EQUIP_WEAPON{"", id});
    player.world.teams().showAnew(player);
}

void Guns::describeInHand(Account& account, record::PartnerInfo& info) {
    const StoredGun gun = inHand(account);
    info.weaponId = gun.skin ? gun.skin : gun.id;
    info.weaponLevel = gun.level;
    info.weapCups = gunOf(account, gun.id)->cupsWon;
    info.weaponGrade = weaponGradeAt(info.weapCups);
}

void Guns::winCups(Account& account, int cups) { gunOf(account, inHand(account).id)->cupsWon += cups; }

void Guns::showInHand(Player& player) {
    const StoredGun gun = inHand(player.account);
    player.send(GC_EQUIP_WEAPON{"", gun.id});
    if (gun.skin) player.send(GC_SETUP_WEAPON_SKIN{"", gun.id, gun.skin});
}

bool Guns::give(Account& account, int id) {
    const int number = numberOf(id);
    StoredGun* gun = gunOf(account, number);
    if (!gun || owns(account, id)) return false;
    id == number ? void(gun->level = 1) : gun->boughtSkins.push_back(id);
    return true;
}

void Guns::buy(Player& player, const CG_BUY_ROLE_ITEM& request) {
    enum Outcome { Bought, NoGems, Failed = 3 };
    record::UserInfo& info = player.account.info;
    const auto answer = [&](Outcome code, const char* reason) {
        player.send(GC_BUY_ROLE_ITEM{request.itemId, request.itemType, request.number, code, reason, toInt(info.gold),
                                     toInt(info.gems)});
    };
    const WeaponRow* row = weaponRow(request.itemId);
    if (!row || request.number != 1 || owns(player.account, request.itemId)) return answer(Failed, "InvalidRequest");
    const WeaponPrice price = row->price();
    const bool isGems = price.currency == ItemType::GEM;
    int64_t& balance = isGems ? info.gems : info.gold;
    if (balance < price.amount) return answer(isGems ? NoGems : Failed, isGems ? "NotEnoughGems" : "NotEnoughGold");
    balance -= price.amount;
    give(player.account, request.itemId);
    noteDeed(player, Deed::Purchase);
    answer(Bought, "");
}

bool Guns::addEnergy(Account& account, int id, int energy) {
    StoredGun* gun = gunOf(account, id);
    if (gun) gun->energy += energy;
    return gun != nullptr;
}

std::vector<int> Guns::missing(Account& account) {
    std::vector<int> ids;
    for (const auto& [id, row] : tables().weapons) {
        if (!owns(account, id)) ids.push_back(id);
    }
    return ids;
}

std::vector<int> Guns::upgradable(Account& account) {
    constexpr int FryingPan = 10001; // stays as it is
    std::vector<int> ids;
    for (const auto& [id, row] : tables().weapons) {
        if (id != FryingPan && owns(account, id) && lacksEnergy(*gunOf(account, id), row)) ids.push_back(id);
    }
    return ids;
}

bool Guns::canRise(Account& account) {
    return std::ranges::any_of(tables().weapons, [&account](const auto& entry) {
        const StoredGun* gun = gunOf(account, entry.first);
        return gun->level > 0 && entry.second.levelRow(gun->level + 1);
    });
}

void Guns::show(Player& player) {
    const Account& account = player.account;
    for (const StoredGun& gun : account.guns) {
        const WeaponRow* row = weaponRow(gun.id);
        if (!row) continue;
        if (gun.level > row->level) player.send(levelMessage(account, gun, row->level));
        // At a new level the client works out the energy itself. At the same level it takes over the message's energy.
        player.send(levelMessage(account, gun, gun.level));
        for (const int skin : gun.boughtSkins) player.send(skinMessage(account, gun.id, skin));
    }
    if (weaponRow(account.gunInHand)) player.send(GC_EQUIP_WEAPON{"", inHand(player.account).id});
    for (const StoredGun& gun : account.guns) {
        if (gun.skin) player.send(GC_SETUP_WEAPON_SKIN{"", gun.id, gun.skin});
    }
}

void Guns::unlock(Player& player) {
    GC_UNLOCK_WEAPON unlocked;
    for (const auto& [id, row] : tables().weapons) {
        if (row.openLevel == 0 || row.openLevel > player.account.info.level || !give(player.account, id)) continue;
        unlocked.weaponIdList.push_back(id);
    }
    if (!unlocked.weaponIdList.empty()) player.send(unlocked);
}

void answerGuns(World& world) {
    world.on<CG_GET_USER_WEAPONS>([](Player& player, auto&) {
        GC_WEAPON_TABLE table;
        for (const auto& [id, row] : tables().weapons) table.weaponTable.push_back({id});
        player.send(table);
        Guns::show(player);
    });
    world.on<CG_WEAPON_LEVEL_UP>(levelUp);
    world.on<CG_EQUIP_WEAPON>(
        [](Player& player, const CG_EQUIP_WEAPON& request) { Guns::takeInHand(player, request.weaponId); });
    world.on<CG_SETUP_WEAPON_SKIN>(wearSkin);
    world.on<CG_BUY_WEAPON_SKIN>(buySkin);
}

} // namespace server
