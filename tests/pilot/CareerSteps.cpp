// The steps that play dungeons one after the other, and spend the rewards of each run before the next. Their output is
// the measure for the balance of the local server.
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Equipment.h"
#include "server/rules/Goods.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Tasks.h"
#include "tests/pilot/Steps.h"

namespace steps {
namespace {

using server::Run;

struct Tally {
    bool won = false;
    int deaths = 0;
    // Without the boss rooms.
    int rooms = 0;
    double seconds = 0;
    // The seconds of each.
    std::string bosses;
    double bars = 0; // lost hit points, in full health bars
};

// Closes the pages about won rewards and new heroes.
void closeNews(Pilot& pilot) {
    pilot.wait(1);
    for (int tries = 0; tries < 40 && pilot.shown("tapclose"); ++tries) {
        pilot.press(Key::Back);
        pilot.wait(0.5f);
    }
}

bool enterDungeon(Pilot& pilot, int number) {
    const Rect portal = server::Hub::areaOf(server::Hub::DungeonPortal);
    closeNews(pilot);
    // A hero joins at the first step, and his page stops the walk.
    for (int walk = 0; walk < 2 && !pilot.shown("solo"); ++walk) {
        pilot.autopilot().walkTo(portal.center(), Patience, portal);
        closeNews(pilot);
    }
    for (const std::string& button : {fmt::format("dungeon{}", number), std::string("solo")}) {
        if (!pilot.waitUntil([&] { return pilot.shown(button); }, Patience)) return false;
        pilot.wait(0.6f);
        pilot.tap(button);
    }
    return pilot.waitUntil([&] { return pilot.autopilot().run() && pilot.shown("attackStick"); }, Patience);
}

// Uses the free revival, as long as there is one.
bool getUp(Pilot& pilot, Tally& tally) {
    ++tally.deaths;
    if (!pilot.waitUntil([&] { return pilot.shown("advert") || pilot.shown("giveUp"); }, 5)) return false;
    pilot.wait(1);
    if (!pilot.shown("advert")) return false;
    pilot.tap("advert");
    return pilot.waitUntil([&] { return pilot.autopilot().stands() && pilot.shown("attackStick"); }, Patience);
}

// False when there was no way to get up again.
bool clearRoom(Pilot& pilot, Tally& tally) {
    Autopilot& autopilot = pilot.autopilot();
    const std::vector<server::Monster>& monsters = autopilot.run()->monsters();
    while (monsters.empty() && autopilot.stands()) autopilot.fight(0.5f);
    const double start = Clock::now();
    const bool isBoss = monsters.front().plan.species->role == server::Species::Role::Boss;
    // He may fall together with the last monster.
    while (!autopilot.run()->isClear() || !autopilot.stands()) {
        if (!autopilot.fight() && !autopilot.stands() && !getUp(pilot, tally)) return false;
    }
    const double seconds = Clock::now() - start;
    if (isBoss) {
        tally.bosses += fmt::format(" {:.0f}", seconds);
    } else {
        ++tally.rooms;
        tally.seconds += seconds;
    }
    return true;
}

bool leaveRoom(Autopilot& autopilot, Autopilot::Door door) {
    const auto walkNear = [&](Vec2 point, float seconds) {
        autopilot.walkTo(autopilot.run()->floor().spotNear(point), seconds);
    };
    // Along the wall he would touch the door to the endless rooms first.
    if (door == Autopilot::Door::End) walkNear(autopilot.run()->floor().door() - Vec2{200, 200}, 8);
    if (autopilot.goThroughDoor(door)) return true;
    // Once more from elsewhere, if he was caught at a corner.
    if (const auto at = Autopilot::position()) walkNear(*at - Vec2{150, 100}, 5);
    return autopilot.goThroughDoor(door);
}

// Plays rooms until the run is won or lost.
Tally playRooms(Pilot& pilot, int levels) {
    Autopilot& autopilot = pilot.autopilot();
    const int64_t id = pilot.game().player()->id();
    const auto countBars = [&](Tally& tally) {
        const Run::Fighter& hero = *autopilot.run()->fighter(id);
        tally.bars = static_cast<double>(hero.damageTaken) / hero.stats.hp;
    };
    Tally tally;
    while (!tally.won && clearRoom(pilot, tally)) {
        countBars(tally);
        const int level = autopilot.run()->level();
        tally.won = level >= levels;
        chooseCard(pilot);
        // If he stands where the door opens, he is through already.
        const bool isThrough = autopilot.run()->level() != level;
        if (!isThrough && !leaveRoom(autopilot, tally.won ? Autopilot::Door::End : Autopilot::Door::Onward)) {
            pilot.fail("the hero did not get through the door");
            return tally;
        }
    }
    if (tally.won) return tally;
    countBars(tally);
    if (pilot.shown("giveUp")) pilot.tap("giveUp");
    return tally;
}

void playDungeon(Pilot& pilot, int number) {
    const int raidsId = server::TutorialDungeon + number;
    if (!server::tables().dungeons.contains(raidsId)) return pilot.fail("there is no such dungeon");
    if (!enterDungeon(pilot, number)) return pilot.fail("the run did not begin");
    const server::Player& player = *pilot.game().player();
    const server::Tables::Hero hero = pilot.autopilot().run()->fighter(player.id())->stats;
    const int64_t gold = player.account.info.gold;
    const double start = Clock::now();
    const Tally tally = playRooms(pilot, server::tables().dungeons.at(raidsId).levels);
    if (pilot.hasFailed()) return;
    const int seconds = static_cast<int>(Clock::now() - start);
    if (!pilot.waitUntil([&] { return pilot.shown("backToTown"); }, Patience)) return pilot.fail("no result came");
    pilot.wait(1);
    pilot.tap("backToTown");
    if (!pilot.waitUntil([&] { return pilot.shown("logOut"); }, Patience)) return pilot.fail("the lobby did not come");
    fmt::print(
        "dungeon {:2} {:4} {:2}:{:02} | deaths {} | {:4.1f} s a room, bosses{} s | lost {:.2f} bars of {} hp | "
        "{} attack | gold +{}\n",
        number, tally.won ? "won" : "lost", seconds / 60, seconds % 60, tally.deaths,
        tally.seconds / std::max(1, tally.rooms), tally.bosses, tally.bars, hero.hp, hero.power,
        pilot.game().player()->account.info.gold - gold);
    std::fflush(stdout);
}

// --- Between two runs.

// Sends a request and waits until the server has answered it.
template <class Send>
void ask(Pilot& pilot, const Send& send) {
    send();
    pilot.frames(4);
}

void claimGifts(Pilot& pilot, server::Player& player) {
    ask(pilot, [] { SendCG_GET_ROOKIE_REWARD(); });
    for (const record::Promotion& task : server::dailyTasks(player)) {
        if (task.state == 1) ask(pilot, [&] { SendCG_GET_PROMOTION_REWARD({.promotionId = task.id}); });
    }
    constexpr int FirstBox = 701, LastBox = 707;
    for (int box = FirstBox; box <= LastBox; ++box) ask(pilot, [&] { SendCG_GET_ACTIVE_BOX({.boxId = box}); });
}

// Wears the piece of each kind that gives the hero the most power, and salvages the others.
void wearTheBest(Pilot& pilot, server::Player& player) {
    std::vector<std::string> ids;
    for (const record::UserOwnEquip& equip : player.account.equips) ids.push_back(equip.id);
    for (const std::string& id : ids) {
        const int before = player.account.info.force;
        std::vector<std::string> worn;
        for (const record::UserOwnEquip& equip : player.account.equips) {
            if (equip.used) worn.push_back(equip.id);
        }
        if (std::ranges::count(worn, id)) continue;
        ask(pilot, [&] { SendCG_USER_EQUIP_WEAR({.id = id}); });
        if (player.account.info.force >= before) continue;
        for (const std::string& old : worn) ask(pilot, [&] { SendCG_USER_EQUIP_WEAR({.id = old}); });
    }
    CG_RESOLVE_EQUIP others;
    for (const record::UserOwnEquip& equip : player.account.equips) {
        if (!equip.used && !equip.lock) others.ids.push_back(equip.id);
    }
    if (!others.ids.empty()) ask(pilot, [&] { SendCG_RESOLVE_EQUIP(others); });
}

// Upgrades the worn pieces and the owned guns in turn, as long as the purse lasts. Returns how often it did each.
std::pair<int, int> raiseAll(Pilot& pilot, server::Player& player) {
    int pieces = 0, guns = 0;
    for (bool bought = true; std::exchange(bought, false);) {
        std::vector<std::string> worn;
        for (const record::UserOwnEquip& equip : player.account.equips) {
            if (equip.used) worn.push_back(equip.id);
        }
        const auto isPaid = [&](const auto& send) {
            const std::pair before{player.account.info.gold, player.account.ore};
            ask(pilot, send);
            const bool paid = before != std::pair{player.account.info.gold, player.account.ore};
            bought |= paid;
            return paid;
        };
        for (const record::UserOwnWeapon& gun : player.account.info.ownedWeapons)
            guns += gun.isOwn && isPaid([id = gun.weaponId] { SendCG_USER_WEAPON_UP_LV({.weaponId = id}); });
        for (const std::string& id : worn) pieces += isPaid([&] { SendCG_STRENG_EQUIP({.id = id}); });
    }
    return {pieces, guns};
}

void printPurse(const server::Account& account) {
    const record::UserInfo& info = account.info;
    int fragments = 0;
    for (const record::UserOwnWeapon& gun : info.ownedWeapons) fragments += gun.pieceNum;
    fmt::print("    purse: {} gold, {} gems, {} dust, {} fragments, {} pieces, power {}\n", info.gold, info.gems,
               account.ore, fragments, account.equips.size(), info.force);
}

void tellPurse(Pilot& pilot, const Words&) {
    const server::Player* player = pilot.game().player();
    if (!player) return pilot.fail("nobody is logged in");
    fmt::print("{}, with {} gold from the run:\n", Clock::format("%F %T", Clock::nowSeconds()),
               player->account.unfinishedRun.gold);
    printPurse(player->account);
}

// Buys a day's deal for gold; false if there is none left.
bool buyDeal(Pilot& pilot, server::Player& player, int itemType) {
    for (const server::Goods& goods : server::goodsFor(player)) {
        if (goods.itemType != itemType || goods.currency != server::Goods::Gold) continue;
        const int64_t gold = player.account.info.gold;
        ask(pilot, [&] { SendCG_BUY_ITEM({.pageType = goods.page, .id = goods.id, .number = 1}); });
        if (player.account.info.gold < gold) return true;
    }
    return false;
}

// Spends the gold: on dust and fragments, with which it upgrades, and then on other deals. Returns what was bought.
std::string shop(Pilot& pilot, server::Player& player, std::pair<int, int>& levels) {
    constexpr int LittleGold = 900;
    const std::pair<int, std::string_view> kinds[] = {{ItemType::ORE, "dust"},
                                                      {ItemType::WEAPONS_PIECE, "fragments"},
                                                      {ShopDefined::ItemTypes::Brawler, "hero"},
                                                      {ItemType::SKYDIVING, "parachute"}};
    std::string bought;
    for (const auto& [itemType, name] : kinds) {
        while (player.account.info.gold > LittleGold && buyDeal(pilot, player, itemType)) {
            bought += fmt::format(", {}", name);
            const auto [pieces, guns] = raiseAll(pilot, player);
            levels.first += pieces;
            levels.second += guns;
        }
    }
    return bought;
}

void outfit(Pilot& pilot, const Words&) {
    server::Player* player = pilot.game().player();
    if (!player) return pilot.fail("nobody is logged in");
    claimGifts(pilot, *player);
    wearTheBest(pilot, *player);
    printPurse(player->account);
    std::pair<int, int> levels = raiseAll(pilot, *player);
    const std::string goods = shop(pilot, *player, levels);
    fmt::print("    bought: {} levels of equipment, {} of guns{}; power {}; left: {} gold, {} dust\n", levels.first,
               levels.second, goods, player->account.info.force, player->account.info.gold, player->account.ore);
}

// The next dungeon that has not been won, again and again.
void career(Pilot& pilot, const Words& words) {
    const double start = Clock::now();
    for (int run = 1; run <= pilot.number(words[0]); ++run) {
        const server::Player* player = pilot.game().player();
        if (!player) return pilot.fail("nobody is logged in");
        fmt::print("run {:2} at {:3.0f} min: ", run, (Clock::now() - start) / 60);
        playDungeon(pilot, player->account.info.maxRaidsId - server::TutorialDungeon);
        if (pilot.hasFailed()) return;
        words.size() > 1 ? printPurse(player->account) : outfit(pilot, {});
    }
}

} // namespace

const std::vector<Pilot::Step>& ofTheCareer() {
    static const std::vector<Pilot::Step> all{
        {"dungeon", "NUMBER", [](Pilot& p, const Words& w) { playDungeon(p, static_cast<int>(p.number(w[0]))); }},
        {"outfit", "", outfit},
        {"purse", "", tellPurse},
        {"career", "RUNS [bare]", career},
    };
    return all;
}

} // namespace steps
