#include "app/events/GameEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/scenes/LoadScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/tables/GameData.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/BindXingHeGame.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/dialog/real/RealNameRewards.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/game/hub/HubTest.h"

namespace {

constexpr int Tutorial = LevelViewModule::Tutorial;

class MainMenuTest : public HubTest {
protected:
    MainMenuTest() { enterLobby(); }

    void openList() {
        standAt(Entrance);
        stepInto(G_GameDefined::TriggerTypes::Dungeon);
        wait(0.6f);
        clearSent();
    }
    void answer(std::string_view button) {
        wait(0.6f);
        tap(button);
    }
    // For each search asked for: the mode, the dungeon, and whether a partner is wanted.
    std::vector<std::array<int, 3>> searches() const {
        std::vector<std::array<int, 3>> all;
        for (const auto& search : sent<CG_MATCH_MAKING>())
            all.push_back({search.matchMode, search.raidsId, search.matchPartner});
        return all;
    }
    static void reach(int number, int level) {
        LevelViewModule::get().SetData({.userInfo = {.maxRaidsId = Tutorial + number, .maxRaidsLv = level}});
    }
};

TEST_F(MainMenuTest, ShowsThePlayerAndLogsOutAfterAsking) {
    UserInfo::setLevel(7);
    UserInfo::setExp(40);
    UserInfo::setUserGold(1234);
    UserInfo::setUserGem(56);
    UserInfo::setMedicine(3);
    wait(1);
    for (const char* text : {"Wren", "Lv. 7", "1234", "56", "3"}) EXPECT_TRUE(shown(text)) << text;

    tap("logOut");
    answer("back");
    EXPECT_FALSE(findOfType<LoadScene>());
    wait(0.5f);
    tap("logOut");
    answer("agree");
    EXPECT_TRUE(findOfType<LoadScene>());
}

TEST_F(MainMenuTest, OffersThePartnerAppUntilItIsLinked) {
    tap("partnerApp");
    wait(0.6f);
    EXPECT_TRUE(findOfType<BindXingHeGame>());
    UserInfo::setBoundly(1);
    EventManager::dispatchEvent(MainMenuSideLayout{});
    frames(2);
    EXPECT_FALSE(shown("partnerApp"));
}

TEST_F(MainMenuTest, ANewcomerIsLedOnUntilTheFirstDungeonIsWon) {
    EXPECT_TRUE(shown("newcomerHint"));
    tap("comments");
    EXPECT_FALSE(shown("newcomerHint"));
    tap("comments");
    EXPECT_TRUE(shown("newcomerHint"));
    EXPECT_TRUE(shown("#main_portal_arrow.png"));

    reach(1, 2);
    wait(1);
    EXPECT_TRUE(shown("HubNextDungeon"));
    reach(2, 0);
    wait(1);
    EXPECT_FALSE(shown("newcomerHint"));
    EXPECT_FALSE(shown("#main_portal_arrow.png"));
}

TEST_F(MainMenuTest, AsksWhichTasksAreDoneWheneverAPageIsLeft) {
    for (const char* page : {"PackageLayer", "EquipmentMainView"}) {
        ViewRoute::current().GoTo(page);
        wait(1);
        clearSent();
        press(Key::Back);
        wait(1);
        EXPECT_EQ(sent<CG_PROMOTION_DETAIL>().size(), 2u) << page;
    }
}

TEST_F(MainMenuTest, TheWheelIsMarkedAsSoonAsItHasRestedAlsoIfItWasNotOpened) {
    UserInfo::setmatchTimes(MainViewModule::LuckDrawmatchTimes);
    deliver(GC_GET_TURNTABLE_INFO{.turnLimit = 12, .turnToday = 1, .turnCdTime = 3});
    EXPECT_FALSE(shown("#main_ui_new.png"));
    wait(4);
    EXPECT_TRUE(shown("#main_ui_new.png"));
}

TEST_F(MainMenuTest, InvitesToVerifyOnceALoginAndPaysTheReward) {
    GameInfo::setNeedValidate(true);
    for (const bool invited : {true, false}) {
        enterLobby();
        frames(2);
        EXPECT_EQ(findOfType<RealNameDialog>() != nullptr, invited);
    }
    deliver(GC_GET_REWARD{.success = 1, .boxType = 2});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(GC_GET_REWARD{.success = 1, .boxType = 1});
    EXPECT_TRUE(findOfType<RealNameRewards>());
}

TEST_F(MainMenuTest, AGrantedRewardIsShownAndCredited) {
    UserInfo::setUserGem(1);
    LoadingSign::show();
    deliver(GC_GET_REWARD{.success = 1, .boxType = 0, .rewards = {{.itemType = ItemType::GEM, .count = 30}}});
    wait(0.6f);
    EXPECT_TRUE(shown("+30"));
    EXPECT_EQ(UserInfo::getUserGem(), 31);
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(MainMenuTest, ThePartnersCardFollowsTheTeam) {
    deliver(teamWithHazel());
    EXPECT_TRUE(shown("YourPartner"));
    deliver(GC_PARTNER_STATE_CHANGE{Hazel, 1});
    deliver(GC_PARTNER_STATE_CHANGE{Bram, 0});
    EXPECT_TRUE(shown("InGame"));
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel)}});
    EXPECT_TRUE(shown("YourPartner"));

    tap("leaveTeam");
    answer("agree");
    EXPECT_EQ(sent<CG_LEAVE_TEAM_STATE>().size(), 1u);
    EXPECT_TRUE(shown("partner"));
    deliver(GC_LEAVE_TEAM_STATE{.userId = Me});
    EXPECT_FALSE(shown("partner"));
    EXPECT_FALSE(MainViewModule::get().Team().IsInTeammate(Me));
}

TEST_F(MainMenuTest, APartnersNameIsNoTextKeyAndNoMarkup) {
    for (const std::string name : {"Al|ex", "LoginInAnotherDevice|", "@nickname", "{1}"}) {
        deliver(GC_LEAVE_TEAM_STATE{.userId = Hazel, .nickname = name});
        EXPECT_TRUE(toasted(ReadyText(name + " has left the team"))) << name;
    }
}

TEST_F(MainMenuTest, EveryEndOfASearchClosesItsBox) {
    const AnyMessage ends[] = {GC_CANCEL_MATCH_MAKING{1}, GC_MATCH_TIME_OUT{}, GC_MATCH_OVER_TIME{},
                               GC_HAS_NO_MATCHING{}};
    for (const AnyMessage& end : ends) {
        deliver(GC_YOU_ARE_MATCHING{8});
        deliver(GC_YOU_ARE_MATCHING{8});
        wait(1.1f);
        EXPECT_EQ(findAll("0:01").size(), 1u);
        tap("cancelSearch");
        deliver(GC_CANCEL_MATCH_MAKING{0});
        EventManager::dispatchEvent(GameReConnect{});
        EXPECT_TRUE(shown("cancelSearch"));
        deliver(end);
        EXPECT_FALSE(shown("cancelSearch"));
    }
    EXPECT_EQ(sent<CG_CANCEL_MATCH_MAKING>().size(), 4u);
    EXPECT_EQ(sent<CG_MATCHING_STATE>().size(), 4u);
}

TEST_F(MainMenuTest, ASearchThatOutlivesItsLinkGoesOnWithoutAWord) {
    deliver(GC_YOU_ARE_MATCHING{8});
    EventManager::dispatchEvent(GameReConnect{});
    deliver(GC_YOU_ARE_MATCHING{8});
    EXPECT_TRUE(shown("cancelSearch"));
    EXPECT_FALSE(toasted("进入游戏中……"));
    deliver(GC_YOU_ARE_MATCHING{8});
    EXPECT_TRUE(toasted("进入游戏中……"));
}

TEST_F(MainMenuTest, ASearchLeavesTheButtonsOfAnOpenScreenFree) {
    deliver(GC_YOU_ARE_MATCHING{8});
    deliver(GC_MAIL_LIST{{{.id = 1, .title = "Hello", .items = {{ItemType::GOLD, ItemType::GOLD, 5}}}}});
    tap("mail");
    tap("Hello");
    tap("cancelSearch");
    EXPECT_EQ(sent<CG_CANCEL_MATCH_MAKING>().size(), 1u);
    tap("get");
    EXPECT_EQ(sent<CG_RECEIVE_MAIL_ITEM>().size(), 1u);
}

TEST_F(MainMenuTest, TheListLeadsANewcomerToTheTutorialAndKeepsLockedDungeonsShut) {
    openList();
    EXPECT_TRUE(shown("StartHere"));
    EXPECT_FALSE(shown("duo"));
    const Vec2 place = placeOf(Me);
    hold(Key::S, 0.3f);
    EXPECT_EQ(placeOf(Me), place);
    tap("DungeonStart");

    tap("dungeon2");
    EXPECT_FALSE(shown("solo"));
    tap("dungeon1");
    tap("duo");
    EXPECT_EQ(searches(), (std::vector<std::array<int, 3>>{{7, Tutorial, 0}, {8, Tutorial + 1, 1}}));

    deliver(GC_YOU_ARE_MATCHING{8});
    EXPECT_FALSE(shown("duo"));
    hold(Key::S, 0.3f);
    EXPECT_LT(placeOf(Me).y, place.y);
}

TEST_F(MainMenuTest, ATeamStartsTogetherWhenThePartnerIsThere) {
    reach(8, 2);
    deliver(teamWithHazel());
    openList();
    EXPECT_TRUE(shown("dungeon8"));
    EXPECT_FALSE(shown("solo"));
    deliver(GC_PARTNER_STATE_CHANGE{Hazel, 0});
    tap("duo");
    EXPECT_TRUE(toasted("PartnerNotReady"));
    deliver(GC_PARTNER_STATE_CHANGE{Hazel, 3});
    tap("duo");
    EXPECT_EQ(searches(), (std::vector<std::array<int, 3>>{{8, Tutorial + 8, 0}}));

    deliver(GC_LEAVE_TEAM_STATE{.userId = Hazel});
    EXPECT_TRUE(shown("solo"));
    press(Key::Back);
    EXPECT_FALSE(shown("solo"));
}

TEST_F(MainMenuTest, FitsEveryScreenWithAllItsArt) {
    reach(3, 4);
    for (const auto& [name, pixels] :
         {std::pair<std::string, Size>{"16x9", {1334, 750}}, {"4x3", {1024, 768}}, {"20x9", {1600, 720}}}) {
        useScreen(pixels);
        enterLobby();
        deliver(teamWithHazel());
        deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, {800, 600})}});
        deliver(GC_YOU_ARE_MATCHING{8});
        wait(1);
        picture("hub_" + name);
        EXPECT_EQ(standIns(), Names{});
        EXPECT_LT(find("partner")->worldBox().right(), find("#main_gold.png")->worldBox().x);
        deliver(GC_CANCEL_MATCH_MAKING{1});
        openList();
        picture("dungeons_" + name);
        EXPECT_EQ(standIns(), Names{});
        EXPECT_LE(find("duo")->worldBox().right(), Director::size().width);
    }
}

TEST_F(ClientTest, DungeonProgressFollowsTheRuns) {
    struct Run {
        int number, lastLevel, rank, reportedNumber;
        int best, recommended;
        bool isLastCleared = false; // the player left at its door
    };
    const int levels = G_Utility::MapLevelsCount(Tutorial + 1);
    const Run runs[] = {
        {0, 2, 2, 1, 1, 0}, // the tutorial, given up
        {0, 4, 1, 1, 4, 1}, // its result names the first dungeon, which stays uncleared
        {1, 4, 2, 1, 3, 1},
        {1, 1, 2, 1, 3, 1}, // a worse run takes nothing away
        {1, 4, 2, 1, 4, 1, true},
        {1, levels, 1, 1, levels, 2},
        {1, levels + 3, 1, 1, levels + 2, 2}, // the endless levels
    };
    LevelViewModule& model = LevelViewModule::get();
    model.SetData({});
    for (const Run& run : runs) {
        deliver(GC_SWITCH_TO_BATTLE_GROUND{.raidsId = Tutorial + run.number, .levelId = 1});
        deliver(GC_NEXT_LEVEL{.levelId = run.lastLevel});
        deliver(GC_NEXT_LEVEL{.errorCode = 1, .levelId = 99});
        if (run.isLastCleared)
            EventManager::dispatchEvent(GameCleanTask{.taskType = G_GameDefined::CleanTaskTypes::Clean});
        model.UpdateLevel({.raidsId = Tutorial + run.reportedNumber, .rank = run.rank});
        EXPECT_EQ(model.Dungeons()[run.number].best, run.best);
        EXPECT_EQ(model.Recommended(true), Tutorial + run.recommended);
        EXPECT_EQ(model.Dungeons()[2].locked, run.recommended < 2);
    }
}

} // namespace
