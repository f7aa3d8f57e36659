#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "game/Enums.h"
#include "game/tables/RankDefined.h"
#include "server/rules/Backpack.h"
#include "server/rules/Terms.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

using AccountRules = RulesTest;

TEST_F(AccountRules, AnAccountOutlivesTheServerButASessionDoesNot) {
    Caller& first = visitor("phone");
    const int64_t userId = first.userId();
    const std::string token = first.token();
    first.send(CG_UPDATE_NEW_GUIDE{R"({"step": 3})"});
    const int other = playerOf(first).account.info.sex == 1 ? 2 : 1;
    for (int i = 0; i < 2; ++i) { // the first answer may have got lost
        EXPECT_EQ(ask<GC_RESET_ROLE_NAME>(first, CG_RESET_ROLE_NAME{"Ann"}).money, 1000 - RenamePrice);
        EXPECT_EQ(ask<GC_RESET_SEX>(first, CG_RESET_SEX{other}).success, 1);
    }
    EXPECT_EQ(ask<GC_RESET_SEX>(first, CG_RESET_SEX{3 - other}).errMsg, "SexChangedBefore");

    restartServer();
    Caller& again = stranger();
    EXPECT_EQ(ask<GC_RECONNECT>(again, CG_RECONNECT{token}).success, 0);
    const auto reply = ask<GC_REQUEST_LOGIN>(again, CG_REQUEST_LOGIN{.deviceId = "phone"});
    EXPECT_EQ(reply.userInfo.userId, userId);
    EXPECT_EQ(reply.userInfo.nickName, "Ann");
    EXPECT_EQ(reply.newGuide, R"({"step": 3})");
    EXPECT_NE(visitor("tablet").userId(), userId);
}

TEST_F(AccountRules, WhatCantBeReadOfTheFileStaysInACopy) {
    const std::string file = world().rules.accountsFile + ".old";
    std::string copy = file + ".damaged";
    for (const std::string text : {"[{", R"([{"info": {"userId": 100007}}])"}) {
        ASSERT_TRUE(Files::write(file, text));
        Accounts accounts(file);
        accounts.create();
        EXPECT_TRUE(accounts.save());
        EXPECT_EQ(Files::read(copy), text);
        copy = file + ".damaged2";
    }
}

TEST_F(AccountRules, AFileThatCantBeReadIsNeverReplaced) {
    const std::string file = world().rules.accountsFile + ".old";
    std::filesystem::create_symlink(file, file); // no user can read it, not even root
    Accounts accounts(file);
    EXPECT_FALSE(accounts.areRead());
    accounts.create();
    EXPECT_FALSE(accounts.save());
    EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST_F(AccountRules, WhatTheTablesHaveLostOrGainedSinceIsGoneOrThere) {
    constexpr int Unknown = 99, FirstGun = 10024;
    Caller& ann = visitor("ann");
    ask<GC_GET_TURNTABLE_INFO>(ann, CG_GET_TURNTABLE_INFO{});
    Account& stored = playerOf(ann).account;
    record::UserInfo& info = stored.info;
    for (auto& gun : info.ownedWeapons) gun.isOwn = gun.state = 0;
    info.ownedWeapons.front() = {.weaponId = Unknown, .isOwn = 1, .level = 1, .state = 1};
    info.ownedHeros.front() = {.heroId = Unknown, .isOwn = 1, .state = 1};
    stored.equips.push_back({.id = "1-1", .equipId = Unknown});
    stored.guns.push_back({.id = Unknown, .level = 1});
    stored.wheels.board.front().packageId = stored.wheels.boxes.front().boxId = Unknown;
    restartServer();

    Caller& again = visitor("ann");
    const Account& account = playerOf(again).account;
    EXPECT_EQ(weaponOf(account).weaponId, FirstGun);
    EXPECT_EQ(account.info.equipWeaponId, FirstGun);
    EXPECT_EQ(heroOf(account).heroId, 1);
    EXPECT_EQ(account.info.photo, "1");
    EXPECT_TRUE(account.equips.empty());
    for (const AnyMessage& request : {AnyMessage(CG_GET_ROLE_LIST{}), AnyMessage(CG_GET_USER_EQUIP_LIST{}),
                                      AnyMessage(CG_GET_USER_WEAPONS{}), AnyMessage(CG_GET_SHOPPING_ITEMS{})})
        again.send(request);
    EXPECT_EQ(ask<GC_TURNING_TABLE>(again, CG_TURNING_TABLE{}).errMsg, "");
}

TEST_F(AccountRules, WhatAnOlderVersionStoredForATimeGoesOn) {
    const std::string file = world().rules.accountsFile + ".old";
    const int64_t since = Clock::nowSeconds() - 100, until = since + 1000;
    const auto term = [&](const char* sinceKey, const char* untilKey) {
        return Json::object({{sinceKey, since}, {untilKey, until}});
    };
    Json account = MessageJson::toJson(playerOf(visitor("ann")).account, MessageJson::Secrets::Kept);
    Json trial = term("since", "until");
    account.set("sales", term("weekSince", "weekUntil"));
    account.set("backpack",
                term("doubleGoldSince", "doubleGoldUntil").set("trials", Json::array({trial.set("weaponId", 7)})));
    ASSERT_TRUE(Files::write(file, Json::array({account}).dump()));

    Accounts accounts(file);
    const Account& read = accounts.all().begin()->second;
    EXPECT_EQ(endOf(read.sales.weekCard), until);
    EXPECT_EQ(endOf(read.sales.monthCard), 0);
    EXPECT_EQ(cardFactor(read, ItemType::GOLD_CARD), 2);
    EXPECT_TRUE(isOnTrial(read, 7));
}

TEST_F(AccountRules, AnOlderVersionsLastDayCountsOnTheRankingsAndItsTicketsKeepTheirWorth) {
    const std::string file = world().rules.accountsFile + ".old";
    constexpr int LastDay = 20000, Partner = 100002;
    const Json score = Json::object({{"rankType", +RankTypes::Intimacy}, {"partner", Partner}, {"count", 40}});
    Json account = MessageJson::toJson(playerOf(visitor("ann")).account, MessageJson::Secrets::Kept);
    account.set("boards", Json::object({{"day", LastDay}, {"scores", Json::array({score})}}));
    account.set("range", Json::object({{"silver", 45}}));
    ASSERT_TRUE(Files::write(file, Json::array({account}).dump()));

    for (int start = 0; start < 2; ++start) { // the second reads what the first has saved
        Accounts accounts(file);
        const Account& ann = accounts.all().begin()->second;
        EXPECT_EQ(ann.range.silver, 180);
        const auto& scores = ann.boards.scores;
        ASSERT_EQ(scores.size(), 2u);
        EXPECT_EQ(scores[0].day, LastDay);
        EXPECT_EQ(scores[1].rankType, RankTypes::Power);
        EXPECT_EQ(scores[1].day, LastDay);
    }
}

TEST_F(AccountRules, PlayersFindOneMailWhenNothingCanBeSaved) {
    Caller& ann = visitor("ann");
    const std::string file = world().rules.accountsFile;
    for (int time = 0; time < 2; ++time) {
        ASSERT_TRUE(Files::remove(file) && Files::createFolder(file));
        ann.inbox.clear();
        playerOf(ann).account.info.gems += 1;
        wait(5);
        only<GC_NO_READ_MAIL>(ann);
        EXPECT_EQ(playerOf(ann).account.mails.back().title, "CannotSaveMailTitle");
        ASSERT_TRUE(Files::remove(file));
        wait(2);
        EXPECT_TRUE(Files::exists(file));
    }
}

TEST_F(AccountRules, ASessionMovesToANewLinkWithItsOrderIdsUntilItExpires) {
    Caller& caller = visitor("phone");
    const int64_t before = ask<GC_FRIEND_LIST>(caller, CG_FRIEND_LIST{}).orderId;
    caller.connect();
    caller.inbox.clear();
    caller.send(CG_FRIEND_LIST{});
    wait();
    EXPECT_TRUE(caller.inbox.empty()) << "a link that has shown no token is nobody's";
    EXPECT_EQ(ask<GC_RECONNECT>(caller, CG_RECONNECT{""}).success, 0);
    const auto back = ask<GC_RECONNECT>(caller, CG_RECONNECT{caller.token()});
    EXPECT_EQ(back.success, 1);
    EXPECT_GT(back.orderId, before);

    caller.hangUp();
    wait(World::SessionLife + 1);
    caller.connect();
    EXPECT_EQ(ask<GC_RECONNECT>(caller, CG_RECONNECT{caller.token()}).success, 0);
}

TEST_F(AccountRules, ASecondLoginTakesTheAccountFromTheFirst) {
    Caller& first = visitor("phone");
    visitor("phone");
    only<GC_OTHER_SIDE_LOGIN>(first);
    EXPECT_EQ(ask<GC_RECONNECT>(first, CG_RECONNECT{first.token()}).success, 0);
}

TEST_F(AccountRules, APlatformLoginBindsTheVisitorAndThenWorksOnAnyDevice) {
    const int64_t userId = visitor("phone").userId();
    Caller& caller = stranger();
    CG_REQUEST_LOGIN login{.deviceId = "phone", .boundId = "open-1", .channel = "wechat"};
    ask<GC_NEED_BOUND>(caller, login);
    login.isBound = 1;
    EXPECT_EQ(ask<GC_REQUEST_LOGIN>(caller, login).userInfo.userId, userId);
    login = {.deviceId = "tablet", .boundId = "open-1", .channel = "wechat"};
    EXPECT_EQ(ask<GC_REQUEST_LOGIN>(stranger(), login).userInfo.userId, userId);
    EXPECT_EQ(ask<GC_ACCOUNT_BOUND_RESULT>(visitor("other"), CG_ACCOUNT_BOUND{"open-1", "wechat"}).errMsg,
              "BoundElsewhere");
}

TEST_F(AccountRules, ARefusedNameCostsNothing) {
    const std::string taken = playerOf(visitor("other")).account.info.nickName;
    Caller& caller = visitor("phone");
    const std::pair<std::string, std::string> cases[] = {{taken, "NameTaken"},
                                                         {"Perry", "NameTaken"},
                                                         {"Zelda May", "NameTaken"}, // has no account yet
                                                         {"", "NameCannotBeNull"},
                                                         {" \t\u00A0\u3000", "NameCannotBeNull"},
                                                         {std::string(17, 'a'), "NameLength"},
                                                         {"TheAdmin", "BlockedWord"},
                                                         {"a#b", "BlockedWord"}};
    for (const auto& [name, refusal] : cases) {
        const auto reply = ask<GC_RESET_ROLE_NAME>(caller, CG_RESET_ROLE_NAME{name});
        EXPECT_EQ(reply.errMsg, refusal) << name;
        EXPECT_EQ(reply.money, 1000);
    }
    EXPECT_EQ(ask<GC_RESET_ROLE_NAME>(caller, CG_RESET_ROLE_NAME{"星河乐园里的老朋友们"}).errMsg, "");
    playerOf(caller).account.info.gold = RenamePrice - 1;
    EXPECT_EQ(ask<GC_RESET_ROLE_NAME>(caller, CG_RESET_ROLE_NAME{"Ann"}).errMsg, "NotEnoughGold");
}

TEST_F(AccountRules, ANewcomerIsOfferedNamesThatAreFree) {
    const auto offer = [this](const char* device) {
        return ask<GC_NEED_REGISTER>(stranger(), CG_REQUEST_LOGIN{.deviceId = device}).nameList;
    };
    const std::string first = offer("ann").at(0);
    EXPECT_EQ(ask<GC_RESET_ROLE_NAME>(visitor("ann"), CG_RESET_ROLE_NAME{first}).errMsg, "");
    EXPECT_NE(offer("bob").at(0), first);
}

TEST_F(AccountRules, AnybodysCardIsShownButNobodyElsesPurse) {
    Caller& ann = visitor("ann");
    Caller& bob = visitor("bob");
    playerOf(ann).account.equips = {{.id = "1", .used = 1}, {.id = "2"}};
    const auto cardOf = [&](int64_t userId) { return ask<GC_USER_INFO>(bob, CG_GET_USER_INFO{userId}).user; };

    const record::UserInfo card = cardOf(ann.userId());
    EXPECT_EQ(card.nickName, playerOf(ann).account.info.nickName);
    EXPECT_EQ(card.identity, 2);
    EXPECT_EQ(card.gold + card.gems + card.totalPay, 0);
    EXPECT_EQ(card.ownedEquips.size(), 1u);
    EXPECT_EQ(cardOf(bob.userId()).identity, 0);

    const int64_t stroller = ask<GC_ADD_PLAYER_SCENE>(bob, CG_SCENE_MOVE{1, 928, 655}).players.back().userId;
    EXPECT_EQ(cardOf(stroller).userId, stroller);
    EXPECT_EQ(cardOf(1).userId, 0) << "an unknown id has to be answered too";
}

TEST_F(AccountRules, ASignInPaysEachDayOnce) {
    Caller& caller = visitor("phone");
    const auto states = [&] {
        std::vector<int> all;
        for (const auto& day : ask<GC_ROOKIE_EVENT>(caller, CG_ASK_ROOKIE_EVENT{1}).rewards) all.push_back(day.state);
        return all;
    };
    EXPECT_EQ(states(), (std::vector{3, 1, 1, 1, 1, 1, 1}));
    EXPECT_EQ(ask<GC_ROOKIE_STATE>(caller, CG_GET_ROOKIE_REWARD{}).reward.state, 2);
    EXPECT_EQ(playerOf(caller).account.ore, only<GC_GET_REWARD>(caller).rewards.at(0).count);
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_ONE_ROOKIE_REWARD{1}).msg, "AlreadyClaimed");
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_ONE_ROOKIE_REWARD{2}).msg, "NotYet");
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_ONE_ROOKIE_REWARD{99}).success, 0);
    EXPECT_EQ(playerOf(caller).account.ore, 60);

    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_PERDAY_REWARD{0}).success, 1);
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_PERDAY_REWARD{0}).success, 0);
    Clock::advance(86400);
    Caller& nextDay = visitor("phone");
    EXPECT_EQ(ask<GC_GET_REWARD>(nextDay, CG_GET_ONE_ROOKIE_REWARD{2}).success, 1);
    EXPECT_EQ(ask<GC_GET_REWARD>(nextDay, CG_GET_PERDAY_REWARD{0}).success, 1);
}

TEST_F(AccountRules, TheIdentityCheckPaysAnAdultOnce) {
    Caller& caller = visitor("phone");
    const auto check = [&](const char* number) {
        return ask<GC_IDCARD_VALIDATE>(caller, CG_IDCARD_VALIDATE{1, "Li", number});
    };
    EXPECT_EQ(check("110105194912310021").errMsg, "WrongIdentity");
    EXPECT_EQ(check("110105201512310023").errMsg, "UnderAge");
    EXPECT_EQ(check("11010519491231002X").age, 76);
    EXPECT_EQ(only<GC_GET_REWARD>(caller).currentGold, 1000 + tables().validateGold);
    EXPECT_EQ(check("11010519491231002X").success, 1);
    EXPECT_EQ(playerOf(caller).account.info.gold, 1000 + tables().validateGold);
}

TEST_F(AccountRules, EquipmentComesInPages) {
    Caller& caller = visitor("phone");
    EXPECT_EQ(ask<GC_GET_USER_EQUIP_LIST>(caller, CG_GET_USER_EQUIP_LIST{0}).totlePage, 1);
    playerOf(caller).account.equips.resize(31);
    const auto last = ask<GC_GET_USER_EQUIP_LIST>(caller, CG_GET_USER_EQUIP_LIST{1});
    EXPECT_EQ(last.totlePage, 2);
    EXPECT_EQ(last.userEquip.size(), 1u);
}

TEST_F(AccountRules, EachSwitchSpoilsOneMessage) {
    Caller& caller = visitor("phone");
    Switches& switches = world().switches;
    const auto answers = [&] {
        caller.inbox.clear();
        caller.send(CG_FRIEND_LIST{});
        wait();
        return caller.inbox.size();
    };
    switches.lose("GC_FRIEND_LIST");
    switches.repeat("GC_FRIEND_LIST");
    switches.delay("GC_FRIEND_LIST", 2);
    EXPECT_EQ(answers(), 0u);
    EXPECT_EQ(answers(), 2u);
    EXPECT_EQ(answers(), 0u);
    wait(2);
    EXPECT_EQ(caller.inbox.size(), 1u);
    switches.silent = true;
    EXPECT_EQ(answers(), 0u);
    switches.silent = false;
    EXPECT_EQ(answers(), 1u);

    switches.refuse("CG_RESET_ROLE_NAME", GC_RESET_ROLE_NAME{0, "ServerBusy"});
    EXPECT_EQ(ask<GC_RESET_ROLE_NAME>(caller, CG_RESET_ROLE_NAME{"Ann"}).errMsg, "ServerBusy");
    EXPECT_NE(playerOf(caller).account.info.nickName, "Ann");
}

} // namespace
