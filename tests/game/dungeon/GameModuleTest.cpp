#include "app/events/GameEvents.h"
#include "app/events/VideoEvents.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Audio.h"
#include "engine/Pictures.h"
#include "engine/skeleton/Skeleton.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/dungeon/GameResModule.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/map/exp/MapAllExp.h"
#include "game/tables/GameData.h"
#include "tests/game/dungeon/DungeonTest.h"
#include "varogame/MVC.h"

using G_GameDefined::CleanTaskTypes;
using GameModuleTest = DungeonTest;

TEST_F(GameModuleTest, TheFlowRefusesAStepOutOfTurnAndOpensTheDoorWhenNothingIsOffered) {
    enter();
    const auto& tasks = heard<GameCleanTask>();
    const auto& doors = heard<GameOpenDoor>();
    game().Flow(CleanTaskTypes::PickUpExp, 5);
    game().Flow(CleanTaskTypes::ExpAdd);
    EXPECT_TRUE(logged("[GameFlow] 异常状态: 3"));
    EXPECT_TRUE(tasks.empty());

    game().Flow(CleanTaskTypes::Clean);
    offer({}, 20);
    ASSERT_TRUE(waitUntil([&] { return doors.size() == 1; }));
    ASSERT_EQ(tasks.size(), 3u);
    EXPECT_EQ(tasks[1].taskType, CleanTaskTypes::PickUpExp);
    EXPECT_EQ(tasks[1].exp, 20);

    goToRoom(nextLevel(2));
    game().Flow(CleanTaskTypes::GrowPopup);
    EXPECT_EQ(doors.size(), 1u) << "every level starts the chain afresh";
}

TEST_F(GameModuleTest, TheLastRoomOffersTheWayOutAndTheEndlessRooms) {
    const auto doors = [this](std::string_view name) {
        const auto all = nodes();
        return std::count_if(all.begin(), all.end(), [&](Node* node) { return node->name() == name; });
    };
    const int last = G_Utility::MapLevelsCount(Forest);
    enter();
    EXPECT_EQ(doors("overDoor"), 0);
    goToRoom(nextLevel(last));
    EXPECT_EQ(doors("exitDoor"), 1);
    EXPECT_EQ(doors("overDoor"), 1);

    goToRoom(nextLevel(last + 1));
    EXPECT_EQ(doors("overDoor"), 0);
    EXPECT_TRUE(shown(fmt::format("DungeonEndlessRoom|{}", last + 1)));

    start.raidsId = GameGuideModule::GuideIndex;
    start.levelId = G_Utility::MapLevelsCount(start.raidsId);
    enter();
    EXPECT_EQ(doors("exitDoor"), 0);
    EXPECT_EQ(doors("overDoor"), 1);
    EXPECT_EQ(Audio::currentMusic(), "");
}

TEST_F(GameModuleTest, TheMusicPlaysOnFromRoomToRoomUntilABossComes) {
    enter();
    EXPECT_EQ(Audio::currentMusic(), "music/raidsId_music_forest.ogg");
    Audio::clearHistory();
    goToRoom(nextLevel(2));
    for (const auto& played : Audio::history()) EXPECT_FALSE(played.loop) << played.file;

    auto boss = nextLevel(3);
    boss.isBossRoom = 1;
    goToRoom(boss);
    EXPECT_EQ(Audio::currentMusic(), "music/bgm_boss_1.ogg");
}

TEST_F(GameModuleTest, AnAdvertsReviveIsAskedForUntilTheRunEnds) {
    enter();
    EventManager::dispatchEvent(VIDEO_RESURGENCE{{.result = true, .isClose = false}});
    EXPECT_TRUE(sent<CG_WATCH_ADV_REVIVE>().empty());
    EventManager::dispatchEvent(VIDEO_RESURGENCE{{.result = false, .isClose = true}});
    frames(20);
    EXPECT_EQ(sent<CG_WATCH_ADV_REVIVE>().size(), 1u);
    frames(22);
    EXPECT_EQ(sent<CG_WATCH_ADV_REVIVE>().size(), 3u);

    EventManager::dispatchEvent(VIDEO_RESURGENCE_TOPON{{.result = false}});
    EXPECT_EQ(sent<CG_FINISH_NOW>().size(), 1u);
    frames(50);
    EXPECT_EQ(sent<CG_WATCH_ADV_REVIVE>().size(), 3u);
    deliver(result());
    EXPECT_TRUE(isIn("GameOverView"));
}

TEST_F(GameModuleTest, TheResultEndsTheRequestsForARevive) {
    enter();
    EventManager::dispatchEvent(VIDEO_RESURGENCE_TOPON{{.result = true}});
    deliver(result(2));
    frames(50);
    EXPECT_EQ(sent<CG_WATCH_ADV_REVIVE>().size(), 1u);
}

TEST_F(GameModuleTest, AResultThatComesBetweenTwoRoomsIsShown) {
    enter();
    deliver(nextLevel(2));
    frames(5);
    ASSERT_TRUE(isIn("GameNextLoadView"));
    deliver(result(2));
    wait(2);
    EXPECT_TRUE(shown("backToTown"));
    EXPECT_FALSE(game().IsRuning());
}

TEST_F(GameModuleTest, TheRoomStateTakesTheControlsOnlyWhileALevelRuns) {
    std::vector<bool> orders;
    openScene();
    const Connection listener = MVC::receive<controller::Enable>(
        G_GameDefined::MsgHead::Controller, [&](const auto& order) { orders.push_back(order.enable); });
    game().OnUpdateRealState(3);
    EXPECT_EQ(game().SyncData().sceneState, 3);
    ASSERT_TRUE(waitUntil([] { return game().IsRuning(); }));
    game().OnUpdateRealState(3);
    game().OnUpdateRealState(2);
    EXPECT_EQ(orders, (std::vector{true, false, true}));
}

TEST_F(GameModuleTest, ALateJoinerGetsRoomExperienceAndMonstersBeforeTheRoomCanPassForCleared) {
    enter();
    auto own = hero();
    own.choiseExp = 90;
    own.teamSupportState = 4;
    own.playerCombatInfo.x = 600;
    deliver(GC_SYN_BATTLE_ROOM{.levelId = 3, .mapId = OtherRoom, .group = 1, .maxGroup = 1, .pvePlayerInfo = own});
    clearSent();
    wait(1.2f);
    EXPECT_FALSE(game().IsRuning());
    ASSERT_FALSE(sent<CG_BATTLE_STATE>().empty());
    EXPECT_EQ(sent<CG_BATTLE_STATE>().back().raidsLevel, 3);

    deliver(
        GC_SYN_PVE_PLAYER{.curState = 9, .levelId = 3, .group = 1, .maxGroup = 1, .playerInfos = {own, monster(-7)}});
    wait(1);
    EXPECT_TRUE(game().GetBrawler(-7));
    EXPECT_TRUE(sent<CG_PVE_BATTLE_BUFF>().empty());
    EXPECT_EQ(game().GetBrawler()->position().x, 600);
    EXPECT_EQ(game().SupportState(), 4);
    EXPECT_EQ(game().SyncData().playerState, 9);
    EXPECT_EQ(find("level")->shownText(), "3");
}

TEST_F(GameModuleTest, AShakeIsNotRestartedAndEndsWhereItBegan) {
    enter();
    const Node& root = *G_GameDefined::slots().PrefabActionRoot;
    game().ShockScreen();
    game().ShockScreen();
    EXPECT_EQ(root.runningActions(), 1);
    frames(2);
    EXPECT_NE(root.position(), Vec2());
    frames(6);
    EXPECT_EQ(root.position(), Vec2());
}

TEST_F(GameModuleTest, ARoomKeepsOnlyItsOwnMonstersLoadedAndSkinsArePooled) {
    enter();
    GameResModule& res = game().Res();
    EXPECT_TRUE(res.LoadTextureDict().empty());
    const int model = start.monsters.front();
    const auto skin = res.GetBrawler(model);
    ASSERT_TRUE(skin);
    res.PutBrawler(model, skin);
    EXPECT_NE(res.GetBrawler(model, true), skin);
    EXPECT_EQ(res.GetBrawler(model), skin);

    res.LoadAllMonsters({});
    EXPECT_FALSE(res.RemoveTextureDict().empty());
    EXPECT_TRUE(Pictures::isSheetLoaded("plist/ui_game_grow"));
    game().Exit();
    EXPECT_FALSE(Pictures::isSheetLoaded("plist/ui_game_grow"));
}

TEST_F(GameModuleTest, TheTutorialFollowsItsFourRooms) {
    UserInfo::setUserId(Me);
    const auto& drops = heard<GC_ADD_EQUIP>();
    using Hook = void (*)(GameGuideModule&);
    const Hook enters = [](auto& guide) { guide.OnEnterLevel(1); };
    const Hook meets = [](auto& guide) { guide.AddMonster(); };
    const Hook casts = [](auto& guide) { guide.ReceiveSkill(); };
    const Hook opens = [](auto& guide) { guide.OpenDoor(); };
    const Hook leaves = [](auto& guide) { guide.OnExitLevel(); };
    const std::pair<Hook, int> story[] = {{enters, 1}, {meets, 1},   {opens, 1},   {leaves, 2}, {enters, 3}, {meets, 4},
                                          {meets, 4},  {opens, 5},   {leaves, 6},  {enters, 7}, {meets, 8},  {casts, 9},
                                          {opens, 10}, {leaves, 11}, {enters, 12}, {opens, 13}};

    GameGuideModule guide;
    GameGuideModule elsewhere;
    guide.Start({.raidsId = GameGuideModule::GuideIndex});
    elsewhere.Start(start);
    for (const auto& [hook, step] : story) {
        hook(guide);
        hook(elsewhere);
        EXPECT_EQ(guide.Step(), step);
        EXPECT_EQ(guide.VisibleSkill(), step >= 8);
        EXPECT_EQ(guide.IsGod(), step < 12);
        EXPECT_TRUE(elsewhere.Step() == 0 && elsewhere.VisibleSkill() && !elsewhere.IsGod());
    }

    GameGuideModule unskilled;
    unskilled.Start({.raidsId = GameGuideModule::GuideIndex});
    unskilled.OnEnterLevel(3);
    EXPECT_TRUE(unskilled.IsGod());
    unskilled.OnEnterLevel(4);
    EXPECT_FALSE(unskilled.IsGod()) << "the last room hurts everybody";

    guide.DeadMonster(std::nullopt);
    for (int x = 1; x <= 4; ++x) {
        guide.DeadMonster(Vec2{x, 0});
        elsewhere.DeadMonster(Vec2{x, 0});
    }
    ASSERT_EQ(drops.size(), 1u);
    EXPECT_EQ(drops[0].items.at(0).x, 3);

    GC_PVE_GAME_OVER over{.raidsId = 1};
    guide.GameOver(over);
    EXPECT_EQ(std::exchange(over.raidsId, 1), 6001001);
    guide.OnExitLevel();
    guide.GameOver(over);
    EXPECT_EQ(over.raidsId, 1);

    // Who restarts the client comes back into a later room, or into its fight, with the steps before behind.
    for (const auto& [level, wave, step] : {std::tuple(2, 0, 3), {2, 1, 4}, {3, 0, 7}, {3, 1, 8}, {4, 1, 12}}) {
        GameGuideModule again;
        again.Start({.raidsId = GameGuideModule::GuideIndex, .levelId = level, .group = wave});
        again.AddMonster(); // while the room is loaded
        again.OnEnterLevel(level);
        EXPECT_EQ(again.Step(), step);
    }
}

TEST_F(GameModuleTest, ANewMonsterWearsTheSkeletonOfADeadOneAsGoodAsNew) {
    const auto spineOf = [](int64_t id) { return &BrawlerBaseModel::Of(game().GetBrawler(id)->Entity())->Spine(); };
    const int model = start.monsters.front();
    enter();
    spawn({monster(-1), monster(-2)});
    const Skeleton* first = spineOf(-1);
    setHp(-1, 1);
    setHp(-1, 0);
    ASSERT_TRUE(waitUntil([&] { return game().Res().BrawlerSize(model) == 1; }));
    spawn({monster(-3)});
    ASSERT_EQ(spineOf(-3), first);
    EXPECT_TRUE(first->isOnStage());
    EXPECT_EQ(first->opacity(), 255);
    EXPECT_EQ(first->currentAnimation(), "await");

    setHp(-3, 0);
    wait(1);
    game().Res().LoadAllMonsters({});
    EXPECT_EQ(game().Res().BrawlerSize(model), 0u);
}

TEST_F(GameModuleTest, APartnerWhoDiedWhileTheClientWasARoomBehindIsNotLeftStanding) {
    start.gameType = G_GameDefined::GameTypes::M_Dungeon;
    enter({hero(), hero(Partner)});
    auto dead = hero(Partner);
    dead.playerCombatInfo.hp = 0;
    deliver(GC_SYN_BATTLE_ROOM{.levelId = 2, .mapId = OtherRoom, .maxGroup = 1, .pvePlayerInfo = hero()});
    deliver(GC_SYN_PVE_PLAYER{.curState = 9, .levelId = 2, .maxGroup = 1, .playerInfos = {hero(), dead}});
    ASSERT_TRUE(waitUntil([] { return game().IsRuning(); }));
    EXPECT_FALSE(game().GetBrawler(Partner));
    EXPECT_TRUE(waitUntil([] { return !EntityManager::GetBrawlerEntity(Partner); }));
}

TEST_F(GameModuleTest, MessagesThatTheResultOvertookLeaveItStanding) {
    enter();
    deliver(result(2));
    setHp(Me, 0);
    deliver(nextLevel(2));
    wait(2);
    EXPECT_TRUE(shown("backToTown"));
}
