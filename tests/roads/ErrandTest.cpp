// One thing goes wrong while the player buys, claims, wears or strengthens something in the lobby. Nothing may be paid
// for twice or lost, and the same errand must succeed the next time.
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/utility/GameInfo.h"
#include "game/debug/DebugScreens.h"
#include "game/shooting/ShootingTest.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ViewManager.h"
#include "server/rules/Equipment.h"
#include "server/rules/Tables.h"
#include "tests/roads/MishapJourney.h"

using server::Account;

namespace Errands {

using Kind = MishapKind;

// How often an errand has been done, according to the account on the server.
using Tally = int64_t (*)(const Account& account);

struct Errand {
    std::string name;
    // The steps from the lobby on; the last one sends the request. "x,y" is a place on the screen, "hit" and "miss" are
    // shots, "open NAME" opens a screen from the table, "type TEXT" writes, "step" walks, "down" scrolls.
    std::vector<std::string> taps;
    std::string request, answer;
    Tally tally;
    // The errand can't be repeated, or only after a long wait.
    bool isOnce = false;
    // How often ten calm taps in the same place do the errand: more than once if the button stays there.
    int tenfold = 1;
};

constexpr int OtherHero = 7;
constexpr const char* NewName = "Robin";

template <class List, class Value>
int64_t total(const List& list, Value value) {
    int64_t sum = 0;
    for (const auto& entry : list) sum += std::invoke(value, entry);
    return sum;
}

int64_t soldBoxes(const Account& account) {
    constexpr int SmallBox = 90001, AtFirst = 2;
    const auto& items = account.backpack.items;
    const auto left = std::ranges::find(items, SmallBox, &record::StoredItem::id);
    return !account.backpack.welcomed ? 0 : left == items.end() ? AtFirst : AtFirst - left->count;
}
int64_t purchases(const Account& account) { return total(account.shop.bought, &record::StoredItem::count); }
int64_t enhancements(const Account& account) { return total(account.equips, &record::UserOwnEquip::level); }
int64_t levels(const Account& account) { return total(account.info.ownedWeapons, &record::UserOwnWeapon::level); }
int64_t draws(const Account& account) { return account.wheels.draws; }
int64_t tickets(const Account& account) { return total(account.range.purchases, &record::StoredRangePurchase::count); }
// The tries that are used up and settled.
int64_t duels(const Account& account) {
    const record::StoredRange& range = account.range;
    return -range.free - range.tries - !range.levels.empty();
}
int64_t lives(const Account& account) { return account.range.lives; }
// A piece can be worn or salvaged once.
int64_t worn(const Account& account) { return total(account.equips, &record::UserOwnEquip::used); }
int64_t salvages(const Account& account) { return account.equipsMade - std::ssize(account.equips); }
int64_t joined(const Account& account) { return total(account.info.ownedWeapons, &record::UserOwnWeapon::isOwn); }
int64_t gunLevels(const Account& account) {
    return total(account.guns, [](const record::StoredGun& gun) {
        return gun.level - server::tables().weapons.at(gun.id).level; // a gun is stored only from its first change on
    });
}
int64_t paints(const Account& account) {
    return total(account.guns, [](const record::StoredGun& gun) { return std::ssize(gun.boughtSkins); });
}
int64_t heroInCamp(const Account& account) { return server::heroOf(account).heroId == OtherHero; }
int64_t renames(const Account& account) { return account.info.nickName.ends_with(NewName); }
int64_t claims(const Account& account) { return std::ssize(account.road.claimed); }
int64_t tasks(const Account& account) { return std::ssize(account.tasks.claimed); }
int64_t signIns(const Account& account) {
    return std::ssize(account.signIns.newcomerDays) + std::ssize(account.signIns.weekDays);
}
int64_t spins(const Account& account) { return account.wheels.spins; }
int64_t exchanges(const Account& account) { return account.wheels.exchanges; }
int64_t cells(const Account& account) { return account.bagSize / 5; }
int64_t mails(const Account& account) { return account.mails.front().readState > 0; }

const std::vector<Errand> All{
    {"Coins", {"shop", "Gold", "1500", "buy"}, "CG_BUY_ITEM", "GC_BUY_ITEM", purchases},
    {"Gift", {"shop", "Free"}, "CG_BUY_ITEM", "GC_BUY_ITEM", purchases, true},
    {"Hero", {"shop", "down", "7000", "buy"}, "CG_BUY_ITEM", "GC_BUY_ITEM", purchases, true},
    {"Dance", {"shop", "down", "1200", "buy"}, "CG_BUY_ITEM", "GC_BUY_ITEM", purchases, true},
    {"Package", {"shop", "Starter Pack", "60", "buy"}, "CG_BUY_ITEM", "GC_BUY_ITEM", purchases, true},
    {"Forge", {"sign6", "761,550", "Enhance", "Enhance"}, "CG_STRENG_EQUIP", "GC_STRENG_EQUIP", enhancements, false, 2},
    {"Wear", {"sign6", "761,550", "Equip"}, "CG_USER_EQUIP_WEAR", "GC_USER_EQUIP_WEAR", worn, true},
    {"Salvage", {"sign6", "Salvage", "761,550", "salvage"}, "CG_RESOLVE_EQUIP", "GC_RESOLVE_EQUIP", salvages, true},
    {"Joining", {"step"}, "CG_SCENE_MOVE", "GC_UNLOCK_USER_WEAPON", joined, true},
    {"Gun",
     {"open weapons", "Plunger Gun", "upgrade", "upgradeBuy"},
     "CG_WEAPON_LEVEL_UP",
     "GC_WEAPON_LEVEL_UP",
     gunLevels,
     true},
    {"Paint", {"open weapons", "Plunger Gun", "left", "buy"}, "CG_BUY_WEAPON_SKIN", "GC_BUY_WEAPON_SKIN", paints, true},
    {"Camp", {"sign7", "Luna", "back"}, "CG_SET_USER_HERO", "GC_SET_USER_HERO", heroInCamp, true},
    {"Name",
     {"40,700", "edit", "nameBox", std::string("type ") + NewName, "agree"},
     "CG_RESET_ROLE_NAME",
     "GC_RESET_ROLE_NAME",
     renames,
     true},
    {"Road", {"open honor", "reward3"}, "CG_RECEIVE_CUPS_REWARD", "GC_RECEIVE_CUPS_REWARD", claims, true},
    {"Level", {"sign3", "upgrade", "levelUp"}, "CG_USER_WEAPON_UP_LV", "GC_USER_WEAPON_UP_LV", levels},
    {"Sale", {"PackageLayer", "sell"}, "CG_SELL_ITEM", "GC_SELL_ITEM_RESULT", soldBoxes, false, 2},
    {"Box", {"PackageLayer", "details", "openBox"}, "CG_USE_ITEM", "GC_USE_ITEM_RESULT", soldBoxes},
    {"Wheel", {"LuckyTurntableView", "Dungeon Wheel", "开始抽奖"}, "CG_TURNING_TABLE", "GC_TURNING_TABLE", draws, true},
    {"Spin", {"LuckyTurntableView", "Battle Wheel", "开始抽奖"}, "CG_ROTARYING_TABLE", "GC_ROTARYING_TABLE", spins},
    {"Prizes",
     {"LuckyTurntableView", "Dungeon Wheel", "New Prizes"},
     "CG_REFRESH_TABLE",
     "GC_REFRESH_TABLE",
     exchanges},
    {"Cells", {"sign6", "moreCells", "Watch"}, "CG_WATCH_ADV_ADD_GRID", "GC_WATCH_ADV_ADD_GRID", cells},
    {"Task", {"TaskLayer", "task11"}, "CG_GET_PROMOTION_REWARD", "GC_GET_REWARD", tasks, true},
    {"Activity", {"TaskLayer", "box701"}, "CG_GET_ACTIVE_BOX", "GC_GET_REWARD", tasks, true},
    {"Newcomer", {"PromotionLayer", "claim1"}, "CG_GET_ONE_ROOKIE_REWARD", "GC_GET_REWARD", signIns, true},
    {"Weekday", {"PromotionLayer", "Daily Gifts", "claim4"}, "CG_GET_PERDAY_REWARD", "GC_GET_REWARD", signIns, true},
    {"Mail", {"mail", "Welcome, Ranger!", "get"}, "CG_RECEIVE_MAIL_ITEM", "GC_GET_REWARD", mails, true},
    {"Tickets",
     {"Range", "Points Shop", "500", "buy"},
     "CG_BUY_RODEO_SHOPITEM_MESSAGE",
     "GC_BUY_RODEO_SHOPITEM_MESSAGE",
     tickets},
    {"Duel",
     {"Range", "start", "hit", "miss", "endDuel"},
     "CG_GET_RODEO_REWARD_MESSAGE",
     "GC_GET_RODEO_REWARD_MESSAGE",
     duels},
    {"Life",
     {"Range", "start", "miss", "buyLife"},
     "CG_BUY_RODEO_LIFE_MESSAGE",
     "GC_BUY_RODEO_LIFE_MESSAGE",
     lives,
     true},
};

struct Case {
    Errand errand;
    Kind kind;
    std::string message;
};

void PrintTo(const Case& tried, std::ostream* out) { *out << tried.errand.name; }

// How often the errand's last tap is made, and with how many seconds in between.
struct Haste {
    int taps = 1;
    float pause = 0;
};

class ErrandJourney : public MishapJourney {
protected:
    void furnish() {
        Account& account = world().accounts.create();
        account.deviceId = GameInfo::getDeviceId();
        account.info.gold = 20'000;
        account.info.gems = 500;
        account.info.cups = 62;
        account.ore = 500;
        account.matchTimes = 99;
        account.range.points = 500;
        for (record::UserOwnWeapon& gun : account.info.ownedWeapons) {
            if (gun.isOwn) gun.pieceNum = 500;
        }
    }

    // The hero joins at the next step in the village.
    void giveAllFragments() {
        constexpr int HairDryer = 10021, Needed = 10;
        for (record::UserOwnWeapon& hero : player()->account.info.ownedWeapons) {
            if (hero.weaponId == HairDryer) hero.pieceNum = Needed;
        }
        player()->send(GC_ADD_WEAPONPIECE_ENTITY{HairDryer, Needed});
    }

    bool isFree() {
        return isInHub() && player() && Popup::Count() == 0 && G_ViewManager::IsControllerEnabled() && !shown("back");
    }

    bool comeHome() {
        constexpr int Tries = 80;
        for (int i = 0; i < Tries; ++i) {
            if (travelUntil([this] { return isOver() && isFree(); }, 3)) return true;
            if (!isInHub()) continue;
            shown("sure") ? tap("sure") : tapAt({60, 600}); // any tap closes the page of a reward
        }
        return false;
    }

    bool shoot(bool hits) {
        const auto isMoment = [&] {
            const auto* duel = findOfType<ShootingTest>();
            return duel && duel->CanShoot() && duel->WouldHit() == hits;
        };
        if (!waitUntil(isMoment, 20)) return false;
        press(Key::Space);
        return true;
    }

    // Does the errand; false if the player didn't get as far as its request.
    bool run(const Errand& errand) {
        for (const std::string& what : errand.taps) {
            if (what == "hit" || what == "miss") {
                if (!shoot(what == "hit")) return false;
                continue;
            }
            if (what == "step") {
                hold(Key::D, 0.4f);
                continue;
            }
            if (what == "down") {
                drag({900, 200}, {900, 600});
                continue;
            }
            if (what.starts_with("open ")) {
                if (!DebugScreens::open(what.substr(5))) return false;
                wait(1.5f);
                continue;
            }
            if (what.starts_with("type ")) {
                type(what.substr(5));
                continue;
            }
            Vec2 point;
            const bool isPlace = std::sscanf(what.c_str(), "%f,%f", &point.x, &point.y) == 2;
            if (!isPlace && !waitUntil([&] { return shown(what); }, 8)) return false;
            wait(0.8f);
            if (!isPlace && !shown(what)) return false;
            if (!isPlace) point = find(what)->worldBox().center();
            tapAt(point);
            if (&what == &errand.taps.back()) {
                for (int i = 1; i < _haste.taps; ++i) {
                    wait(_haste.pause);
                    tapOnAt(point);
                }
            }
            wait(0.5f);
        }
        return true;
    }

    // From the start to the village, with all that the errand needs.
    void prepare(const Errand& errand) {
        _reachedLastRoom = true;
        start();
        ASSERT_TRUE(travelUntil([this] { return shown("visitor"); }));
        furnish();
        ASSERT_TRUE(comeHome()) << screenTexts();
        server::giveEquips(*player(), {10031011}, 0);
        if (errand.tally == joined) giveAllFragments();
        if (errand.tally == tasks) player()->account.tasks.dayActive = 40; // the first box is full
    }

    Haste _haste;
};

class ErrandMishap : public ErrandJourney, public testing::WithParamInterface<Case> {
protected:
    int64_t tally() { return GetParam().errand.tally(player()->account) - _before; }

    int64_t _before = 0;
};

TEST_P(ErrandMishap, SucceedsOnceMoreAndIsPaidOnce) {
    const auto& [errand, kind, message] = GetParam();
    ASSERT_NO_FATAL_FAILURE(prepare(errand));
    _before = errand.tally(player()->account);
    arm(kind, message);
    const bool isAsked = run(errand);
    if (!isAsked || !waitUntil([this] { return !isArmed(); }, 5)) {
        picture("never");
        FAIL() << "the message never came; the screen shows: " << screenTexts();
    }
    const auto comeBack = [this] {
        if (comeHome()) return true;
        picture("stuck");
        return false;
    };
    ASSERT_TRUE(comeBack()) << "stuck; the screen shows: " << screenTexts();
    EXPECT_TRUE(waitUntil([this] { return wrong().empty(); }, 40)) << wrong();

    waitUntil([this] { return player() && tally() > 0; }, 10); // a request that waited for a new link is sent soon
    const int64_t first = tally();
    EXPECT_LE(first, 1);
    if (!errand.isOnce || first == 0) {
        for (int tries = 0; tries < 2 && tally() == first; ++tries) {
            if (!run(errand)) picture("again");
            wait(1);
            ASSERT_TRUE(comeBack()) << "stuck; the screen shows: " << screenTexts();
        }
        EXPECT_EQ(tally(), first + 1);
    }
    // A late answer may have shown its reward since.
    ASSERT_TRUE(comeBack()) << "stuck; the screen shows: " << screenTexts();
    arrive();
}

struct Hurry {
    Errand errand;
    Haste haste;
};

class HurriedErrand : public ErrandJourney, public testing::WithParamInterface<Hurry> {};

TEST_P(HurriedErrand, IsRunOnceAndNothingElseIsDone) {
    const auto& [errand, haste] = GetParam();
    ASSERT_NO_FATAL_FAILURE(prepare(errand));
    const Account before = player()->account;
    _haste = haste;
    ASSERT_TRUE(run(errand)) << screenTexts();
    wait(1);
    picture(errand.name);
    for (const Errand& other : All) {
        const int64_t done = other.tally(player()->account) - other.tally(before);
        const int wanted = haste.taps == 10 ? errand.tenfold : 1;
        EXPECT_EQ(done, other.tally == errand.tally ? wanted : 0) << other.name;
    }
}

std::vector<Case> sweep() {
    std::vector<Case> cases;
    for (const Errand& errand : All) {
        // If this message comes twice, it means two rewards.
        if (errand.answer != "GC_GET_REWARD") cases.push_back({errand, Kind::Doubled, errand.answer});
        cases.push_back({errand, Kind::Late, errand.answer});
        for (const Kind kind : {Kind::LogicCut, Kind::Silence, Kind::LongSilence, Kind::ServerCrash, Kind::ClientCrash,
                                Kind::OtherLogin}) {
            cases.push_back({errand, kind, errand.request});
            cases.push_back({errand, kind, errand.answer});
        }
    }
    return cases;
}

std::vector<Case> chosen() {
    std::vector<Case> cases = sweep();
    std::erase_if(cases, [i = 0](const Case&) mutable { return i++ % 15 != 0; });
    return cases;
}

std::string nameOfCase(const testing::TestParamInfo<Case>& info) {
    const auto& [errand, kind, message] = info.param;
    return fmt::format("{}_{}_{}", errand.name, nameOf(kind), message);
}

INSTANTIATE_TEST_SUITE_P(Abuse, ErrandMishap, testing::ValuesIn(isSweep() ? sweep() : chosen()), nameOfCase);

std::vector<Hurry> hurries() {
    std::vector<Hurry> all;
    for (const Errand& errand : All) {
        for (const Haste haste : {Haste{2, 0.05f}, {2, 0.2f}, {10, 0.4f}}) all.push_back({errand, haste});
    }
    if (!isSweep()) std::erase_if(all, [i = 0](const Hurry&) mutable { return i++ % 5 != 2; });
    return all;
}

std::string nameOfHurry(const testing::TestParamInfo<Hurry>& info) {
    const auto& [errand, haste] = info.param;
    return fmt::format("{}_{}_{:.0f}", errand.name, haste.taps, 100 * haste.pause);
}

INSTANTIATE_TEST_SUITE_P(Abuse, HurriedErrand, testing::ValuesIn(hurries()), nameOfHurry);

} // namespace Errands
