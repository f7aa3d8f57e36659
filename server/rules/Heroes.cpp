// The dungeon heroes: who is in use, what a level costs, and how a new one joins.
#include "server/rules/Heroes.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Find.h"
#include "server/rules/Power.h"
#include "server/rules/Tasks.h"
#include "server/rules/World.h"

namespace server {
namespace {

record::UserOwnWeapon* findWeapon(Account& account, int weaponId) {
    auto& weapons = account.info.ownedWeapons;
    return findIn(weapons, weaponId, &record::UserOwnWeapon::weaponId);
}

// To be called after a change of the hero in use or of its level.
void noteWeaponInUse(Player& player) {
    record::UserInfo& info = player.account.info;
    const record::UserOwnWeapon& weapon = weaponOf(player.account);
    info.equipWeaponId = weapon.weaponId;
    info.equipWeaponLevel = weapon.level;
    updateForce(player.account);
    player.world.showAnew(player);
}

// A player who uses or raises one of several weapons wants to fight with it.
void noteChoice(Account& account) {
    if (std::ranges::count(account.info.ownedWeapons, 1, &record::UserOwnWeapon::isOwn) > 1) account.choseWeapon = 1;
}

void chooseWeapon(Player& player, const CG_SET_USER_WEAPON& request) {
    Account& account = player.account;
    const record::UserOwnWeapon* wanted = findWeapon(account, request.weaponId);
    if (!wanted || !wanted->isOwn)
        return player.send(GC_SET_USER_WEAPON{"NotOwned", request.weaponId, 0, account.info.force});
    for (record::UserOwnWeapon& weapon : account.info.ownedWeapons) weapon.state = weapon.weaponId == request.weaponId;
    noteChoice(account);
    noteWeaponInUse(player);
    player.send(GC_SET_USER_WEAPON{"", request.weaponId, 1, account.info.force});
}

std::string refusalOfHeroLevel(const Account& account, const record::UserOwnWeapon* weapon) {
    if (!weapon || !weapon->isOwn) return "NotOwned";
    if (weapon->level >= static_cast<int>(tables().heroes.at(weapon->weaponId).size())) return "top_level";
    const Tables::Hero& level = tables().hero(weapon->weaponId, weapon->level);
    if (weapon->pieceNum < level.fragmentCost) return "NotEnoughFragments";
    return account.info.gold < level.goldCost ? "NotEnoughGold" : "";
}

void raiseHeroLevel(Player& player, const CG_USER_WEAPON_UP_LV& request) {
    record::UserInfo& info = player.account.info;
    record::UserOwnWeapon* weapon = findWeapon(player.account, request.weaponId);
    const std::string refusal = refusalOfHeroLevel(player.account, weapon);
    if (refusal.empty()) {
        const Tables::Hero& price = tables().hero(weapon->weaponId, weapon->level);
        weapon->pieceNum -= price.fragmentCost;
        info.gold -= price.goldCost;
        ++weapon->level;
        if (weapon->state) {
            noteChoice(player.account);
            noteWeaponInUse(player);
        }
        noteDeed(player, Deed::GunLevel);
    }
    player.send(GC_USER_WEAPON_UP_LV{.errMsg = refusal,
                                     .userWeapon = weapon ? *weapon : record::UserOwnWeapon{request.weaponId},
                                     .gold = toInt(info.gold),
                                     .gems = toInt(info.gems),
                                     .force = info.force});
}

void answerUnlock(Player& player, const std::string& refusal, const record::UserOwnWeapon& weapon) {
    const record::UserInfo& info = player.account.info;
    player.send(GC_UNLOCK_USER_WEAPON{refusal, weapon, toInt(info.gold), toInt(info.gems)});
}

bool canJoin(const record::UserOwnWeapon& weapon) {
    return weapon.pieceNum >= tables().hero(weapon.weaponId, 1).fragmentCost;
}

void join(Player& player, record::UserOwnWeapon& weapon) {
    weapon.pieceNum -= tables().hero(weapon.weaponId, 1).fragmentCost;
    weapon.isOwn = 1;
    answerUnlock(player, "", weapon);
}

void unlock(Player& player, const CG_UNLOCK_USER_WEAPON& request) {
    record::UserOwnWeapon* weapon = findWeapon(player.account, request.weaponId);
    if (!weapon) return answerUnlock(player, "NotOwned", {request.weaponId});
    if (weapon->isOwn) return answerUnlock(player, "AlreadyOwned", *weapon);
    if (!canJoin(*weapon)) return answerUnlock(player, "NotEnoughFragments", *weapon);
    join(player, *weapon);
}

// A hero whose shards are complete joins at the player's first step in the village: before that the client may still be
// on a screen where nobody would see it.
void welcomeHeroes(Player& player, const CG_SCENE_MOVE& move) {
    if (move.isFirst) return;
    for (record::UserOwnWeapon& weapon : player.account.info.ownedWeapons) {
        if (!weapon.isOwn && canJoin(weapon)) join(player, weapon);
    }
}

// A hero without a price in adverts can't be unlocked this way, and keeps its progress of 0.
void countAdvert(Player& player, const CG_WATCH_ADV_UNLOCK_WEAPON& request) {
    record::UserOwnWeapon* weapon = findWeapon(player.account, request.weaponId);
    const int price = weapon ? tables().unlockAdverts.at(weapon->weaponId) : 0;
    const bool counts = weapon && !weapon->isOwn && weapon->unlockRate < price;
    if (counts) ++weapon->unlockRate;
    player.send(GC_WATCH_ADV_UNLOCK_WEAPON{request.advId, request.weaponId, weapon ? weapon->unlockRate : 0});
    if (!counts || weapon->unlockRate < price) return;
    weapon->isOwn = 1;
    answerUnlock(player, "", *weapon);
}

} // namespace

bool Heroes::hasAllShards(const record::UserOwnWeapon& gun) {
    const auto& levels = tables().heroes.at(gun.weaponId);
    int needed = 0;
    for (size_t level = std::max(1, gun.level); level <= levels.size(); ++level)
        needed += levels[level - 1].fragmentCost;
    return gun.isOwn && gun.pieceNum >= needed;
}

std::vector<int> Heroes::lackingShards(const Account& account) {
    std::vector<int> guns;
    for (const record::UserOwnWeapon& gun : account.info.ownedWeapons) {
        if (!hasAllShards(gun)) guns.push_back(gun.weaponId);
    }
    return guns;
}

bool Heroes::canRise(const Account& account) {
    return std::ranges::any_of(account.info.ownedWeapons, [](const record::UserOwnWeapon& gun) {
        return gun.isOwn && gun.level < static_cast<int>(tables().heroes.at(gun.weaponId).size());
    });
}

void answerHeroes(World& world) {
    world.on<CG_SET_USER_WEAPON>(chooseWeapon);
    world.on<CG_USER_WEAPON_UP_LV>(raiseHeroLevel);
    world.on<CG_UNLOCK_USER_WEAPON>(unlock);
    world.on<CG_WATCH_ADV_UNLOCK_WEAPON>(countAdvert);
    world.on<CG_SCENE_MOVE>(welcomeHeroes);
}

} // namespace server
