#include "app/events/GameEvents.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Platform.h"
#include "engine/ui/Progress.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/tables/GameData.h"
#include "game/ui/game/ACECountDown.h"
#include "game/ui/game/GameView.h"
#include "game/ui/game/grow/GrowUpCards.h"
#include "game/ui/game/over/GameGoldReviveView.h"
#include "tests/game/dungeon/DungeonTest.h"

namespace {
const std::vector<record::Buff> Offers = {{5000001, 0, 2}, {5000025, 0, 110}, {5000017, 0, 107}};
const std::vector<record::Buff> ExtraOffers = {{5000023, 1, 108}, {5000011, 1, 101}, {5000015, 1, 105}};
} // namespace

class DungeonViewsTest : public DungeonTest {
protected:
    void fall() {
        setHp(Me, 0);
        wait(1.2f);
    }

    void respawn() {
        auto revived = hero();
        revived.playerCombatInfo.reLiveTimes = 1;
        deliver(GC_RESPAWN{.userId = Me, .player = revived});
    }

    bool canWalk() {
        const float before = game().GetBrawler()->position().x;
        hold(Key::A, 0.2f);
        return game().GetBrawler()->position().x < before;
    }
};

class WholeRunTest : public DungeonViewsTest, public testing::WithParamInterface<Size> {
protected:
    void look(const std::string& name) {
        picture(name + "_" + std::to_string(static_cast<int>(GetParam().width)));
        EXPECT_EQ(standIns(), Names()) << name;
    }
};

INSTANTIATE_TEST_SUITE_P(Screens, WholeRunTest, testing::Values(Size{1334, 750}, Size{1000, 750}, Size{1666, 750}));

TEST_P(WholeRunTest, LeadsFromTheLoadingViewThroughTwoRoomsToTheLobby) {
    useScreen(GetParam());
    UserInfo::setUserGold(100);
    openScene();
    wait(0.8f);
    look("load");
    EXPECT_TRUE(shown("Whispering Woods"));
    deliver(GC_ADD_PVE_ROLE{.level = 1, .maxGroup = 1, .playerInfos = {hero()}});
    ASSERT_TRUE(waitUntil([this] { return shown("leaveRun"); }));
    wait(0.6f);
    look("room");
    EXPECT_TRUE(canWalk());

    clearRoom(Offers, 50);
    look("choice");
    EXPECT_EQ(find("level")->shownText(), "2");
    EXPECT_EQ(find("exp")->shownText(), "15/50");
    EXPECT_FALSE(canWalk());
    tap("Thunder Orb");
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().at(0).index, 1);
    deliver(GC_CHOICE_BUFF{.userId = Me, .buffState = 2, .buffs = ExtraOffers, .buff = Offers[1]});
    wait(0.8f);
    look("extra");
    press(Key::Back);
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().at(1).index, -1);
    deliver(GC_CHOICE_BUFF{.userId = Me, .buffState = 3});
    EXPECT_TRUE(canWalk());
    EXPECT_TRUE(shown("DungeonDoorOpen"));

    auto next = nextLevel(2);
    next.isBossRoom = 1;
    auto boss = monster(-2);
    boss.playerCombatInfo.isBoss = 1;
    deliver(next);
    deliver(GC_ADD_PVE_ROLE{.level = 1, .group = 1, .maxGroup = 1, .playerInfos = {monster(-3)}});
    deliver(GC_ADD_PVE_ROLE{.level = 2, .group = 1, .maxGroup = 1, .playerInfos = {boss}});
    ASSERT_TRUE(waitUntil([this] { return shown("bossHp"); }));
    EXPECT_FALSE(game().GetBrawler(-3)) << "it belongs to the room that was left";
    wait(0.6f);
    setHp(-2, 600);
    setHp(Me, 700);
    frames(6);
    look("boss");
    EXPECT_EQ(static_cast<ProgressBar*>(find("bossHp"))->percent(), 60);
    EXPECT_TRUE(canWalk());

    tap("leaveRun");
    fall();
    EXPECT_FALSE(shown("DungeonLeaveTitle")) << "it would hide the offer";
    look("revive");
    tap("advert");
    wait(0.3f);
    look("reviving");
    respawn();
    wait(1);
    EXPECT_TRUE(canWalk());

    tap("leaveRun");
    wait(0.5f);
    look("leave");
    tap("agree");
    EXPECT_EQ(sent<CG_FINISH_NOW>().size(), 1u);
    deliver(result());
    deliver(result());
    wait(1.5f);
    look("result");
    press(Key::Back);
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().at(0).roomId, 77);
    EXPECT_EQ(scene().name(), "LoadGameScene");
    EXPECT_EQ(loggedErrors(), Names());
}

TEST_F(DungeonViewsTest, WhoPlaysALentWeaponReadsWhichOne) {
    SkinDataManager::getInstance().initData({{.weaponId = 10024, .isOwn = 1, .level = 3, .state = 1}});
    openScene();
    EXPECT_FALSE(shown("lentWeapon")) << "it is the own one";
    start.playerInfo.gunId = 10017;
    openScene();
    EXPECT_TRUE(shown("This dungeon lends you its Bat Staff"));
}

TEST_F(DungeonViewsTest, ALostRosterIsAskedForAndARoomWithoutWavesClearsItself) {
    start.raidsId = GameGuideModule::GuideIndex;
    start.maxGroup = 0;
    Platform::pretendKeyboard(U"qbcdefghijkl,noparstuvzxyw"); // a French one
    openScene();
    wait(2);
    EXPECT_TRUE(shown("DungeonWaiting"));
    EXPECT_FALSE(sent<CG_BATTLE_STATE>().empty());
    deliver(GC_SYN_PVE_PLAYER{.curState = 1, .levelId = 1, .playerInfos = {hero()}});
    const auto& doors = heard<GameOpenDoor>();
    offer({});
    EXPECT_TRUE(waitUntil([&] { return !doors.empty(); }));
    wait(2);
    picture("tutorial");
    EXPECT_TRUE(shownPart("Walk with Z, Q, S and D"));
    EXPECT_TRUE(shown("Z")) << "on its cap";
    EXPECT_TRUE(shown("guideArrow"));
    EXPECT_FALSE(shown("skillButton"));
}

TEST_F(DungeonViewsTest, APartnerWhoTakesTheDoorFirstIsFollowed) {
    start.gameType = G_GameDefined::GameTypes::M_Dungeon;
    enter({hero(), hero(Partner)});
    deliver(GC_CHANGE_HP{.userId = Partner, .offsetHp = -1, .curStay = 600});
    wait(1.5f);
    picture("pair");
    EXPECT_TRUE(find("1002"));

    const auto& tasks = heard<GameCleanTask>();
    game().Flow(G_GameDefined::CleanTaskTypes::Clean);
    offer(Offers, 50);
    ASSERT_TRUE(waitUntil([&] { return tasks.size() == 2; }));
    wait(0.4f);
    auto next = nextLevel(2);
    next.partnerInfos = {{.userId = Me, .x = 1}, {.userId = Partner, .x = 800, .y = 130}};
    goToRoom(next);
    wait(1);
    EXPECT_FALSE(shown("card0"));
    EXPECT_EQ(game().GetBrawler()->position(), Vec2(675, 120));
    EXPECT_EQ(game().GetBrawler(Partner)->position(), Vec2(800, 130));

    deliver(GC_PLAYER_LEAVE{.userId = Partner});
    wait(0.3f);
    picture("pair_left");
    EXPECT_TRUE(shown("HasLeft"));
    EventManager::dispatchEvent(GameOpenDoor{});
    ASSERT_TRUE(shown("partnerNews") && shown("announcement"));
    EXPECT_FALSE(find("partnerNews")->worldBox().intersects(find("announcement")->worldBox()));

    auto over = result(2);
    over.players[0].equipIds.resize(9, 10013023);
    over.players.push_back({.userId = Partner, .nickname = "Marian", .kills = 7, .gold = 9999});
    deliver(over);
    wait(1.5f);
    picture("pair_result");
    EXPECT_TRUE(shown("+5"));
    EXPECT_EQ(UserInfo::getUserGold(), 0) << "the way home asks for the purse";
}

TEST_F(DungeonViewsTest, AChoiceIsSentOnceAndMayBeMadeAgainWhenItGetsNoAnswer) {
    enter();
    clearRoom(Offers);
    tap("card0");
    press(Key::Three);
    wait(GrowUpCards::AnswerPatience);
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().size(), 1u);
    press(Key::Three);
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().at(1).index, 2);
}

TEST_F(DungeonViewsTest, AnExtraAbilityIsPaidForOnce) {
    enter();
    UserInfo::setUserGem(5);
    clearRoom(ExtraOffers);
    tap("payGold");
    EXPECT_TRUE(toasted("NotEnoughGold"));
    tap("card1");
    tap("payGems");
    ASSERT_EQ(sent<CG_COST_ADV_ADD_BUFF>().size(), 1u);
    EXPECT_EQ(sent<CG_COST_ADV_ADD_BUFF>()[0].Costtype, 1);
    deliver(GC_COST_ADV_ADD_BUFF{.ErrMsg = "NotEnoughGems"});
    EXPECT_TRUE(sent<CG_CHOICE_BUFF>().empty());

    tap("payGems");
    deliver(GC_COST_ADV_ADD_BUFF{});
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().at(0).index, 1);
    wait(GrowUpCards::AnswerPatience + 0.1f);
    EXPECT_FALSE(shown("payGems"));
    tap("take");
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().size(), 2u);
}

TEST_F(DungeonViewsTest, AnAdvertEarnsTheExtraAbility) {
    enter();
    clearRoom(ExtraOffers);
    tap("advert");
    ASSERT_EQ(sent<CG_WATCH_ADV_ADD_BUFF>().size(), 1u);
    wait(GrowUpCards::AnswerPatience + 0.1f);
    EXPECT_FALSE(shown("payGems"));
    tap("take");
    ASSERT_EQ(sent<CG_WATCH_ADV_ADD_BUFF>().size(), 2u);
    deliver(GC_WATCH_ADV_ADD_BUFF{});
    EXPECT_EQ(sent<CG_CHOICE_BUFF>().at(0).index, 0);
}

TEST_F(DungeonViewsTest, ARefusedOrUnansweredReviveLeadsBackToTheOffer) {
    auto own = hero();
    own.playerCombatInfo.relivePot = 2;
    enter({own});
    fall();
    tap("payGems");
    EXPECT_TRUE(sent<CG_NEWWATCH_SOLO_GEMS_REVIVE>().empty());

    tap("advert");
    deliver(GC_RESPAWN{.errMsg = "NoRevivesLeft"});
    wait(1.2f);
    EXPECT_EQ(sent<CG_WATCH_ADV_REVIVE>().size(), 1u);
    tap("potion");
    deliver(GC_NEWWATCH_SOLO_REVIVE{.errMsg = "NoPotion", .realiveNum = 2});
    EXPECT_TRUE(toasted("NoPotion"));
    wait(1.2f);
    tap("potion");
    wait(GameGoldReviveView::AnswerPatience + 1.2f);
    tap("potion");
    EXPECT_EQ(sent<CG_NEWWATCH_SOLO_REVIVE>().size(), 3u);
    respawn();
    deliver(GC_NEWWATCH_SOLO_REVIVE{.realiveNum = 1});
    EXPECT_FALSE(isIn("GameGoldReviveView"));
    EXPECT_EQ(UserInfo::getMedicine(), 1);
}

TEST_F(DungeonViewsTest, WhoComesBackFallenGetsTheOfferAndLeavesEvenIfNoResultComes) {
    auto own = hero();
    own.playerCombatInfo.hp = 0;
    own.playerCombatInfo.reLiveTimes = 5;
    enter({own});
    wait(9);
    EXPECT_TRUE(shown("NoRevivesLeft"));
    EXPECT_FALSE(shown("advert"));
    EXPECT_TRUE(sent<CG_FINISH_NOW>().empty());
    wait(2);
    EXPECT_EQ(sent<CG_FINISH_NOW>().size(), 1u);
    wait(GameView::ResultPatience);
    EXPECT_GT(sent<CG_FINISH_NOW>().size(), 1u);
    EXPECT_EQ(scene().name(), "LoadGameScene");
}

TEST_F(DungeonViewsTest, TheTeamCountdownRunsOnlyWhileNoPlayerLives) {
    enter();
    spawn({monster(-1)});
    const Weak<Node> cutShort = show(ACECountDown::Create(3));
    wait(0.9f);
    EXPECT_TRUE(cutShort);
    wait(0.2f);
    EXPECT_FALSE(cutShort);

    setHp(Me, 0);
    const Weak<Node> countdown = show(ACECountDown::Create(3), {.at = Director::center()});
    wait(0.1f);
    for (const char* frame : {"#game_countdown_2.png", "#game_countdown_1.png", "#game_countdown_0.png"}) {
        EXPECT_TRUE(shown(frame));
        wait(1);
    }
    EXPECT_FALSE(countdown);
}

TEST_F(DungeonViewsTest, WhoComesBackDownCanOnlyCallForHelpAndSeesThatThePartnerIsOffline) {
    start.gameType = G_GameDefined::GameTypes::M_Dungeon;
    auto own = hero();
    own.playerCombatInfo.hp = 0;
    own.playerCombatInfo.stay = 500;
    auto away = hero(Partner);
    away.playerCombatInfo.isOutLine = 1;
    enter({own, away});
    picture("pair_down");
    EXPECT_TRUE(shown("help"));
    EXPECT_FALSE(shown("skillButton"));
    EXPECT_TRUE(shown("Offline"));
    deliver(GC_TEAMMATE_RECONNECT{.userId = Partner});
    EXPECT_FALSE(shown("Offline"));
}

TEST_F(DungeonViewsTest, OnlyAHitOnTheOwnHeroReddensTheScreen) {
    enter();
    spawn({monster(-1)});
    setHp(-1, 500);
    EXPECT_FALSE(shown("hurt"));
    setHp(Me, 500);
    EXPECT_TRUE(shown("hurt"));
}

TEST_F(DungeonViewsTest, TheTutorialLeadsOnWhoNeverCastsTheSkill) {
    start.raidsId = GameGuideModule::GuideIndex;
    const int last = G_Utility::MapLevelsCount(start.raidsId);
    enter();
    for (int level = 2; level <= last; ++level) {
        goToRoom(nextLevel(level));
        spawn({monster(-level)});
        EXPECT_FALSE(shown("GuideDoor"));
        EXPECT_EQ(shown("GuideLastRoom"), level == last);
        EventManager::dispatchEvent(GameOpenDoor{});
        wait(0.5f);
        EXPECT_TRUE(shown(level == last ? "GuideFinish" : "GuideDoor")) << level;
    }
}
