#include "app/layer/map/MapLayer.h"
#include "app/layer/spectate/DebugSpectateRoom.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/model/player/Player.h"
#include "app/scenes/MainScene.h"
#include "server/rules/Matches.h"
#include "tests/support/PlayedGame.h"

namespace {

class PlayedWatch : public PlayedGame {};

TEST_F(PlayedWatch, APersonIsFoundByIdAndWatchedToTheEnd) {
    constexpr int SoloBattle = 3;
    world().rules.waitingTime = 4;
    server::Bot& star = gameServer().addBot({.name = "Star", .device = "star"});
    start();
    logIn();
    classic::MainScene::Open();
    ASSERT_TRUE(waitUntil([&] { return star.userId() != 0; }, 10));
    server::Player& played = *world().player(star.userId());
    star.caller().send(CG_GET_USER_ADDITION{});
    star.caller().send(CG_MATCH_MAKING{SoloBattle});
    const auto match = [&] { return world().matches().classicOf(played); };
    ASSERT_TRUE(waitUntil([&] { return match(); }, 20));
    star.caller().send(CG_REAL_ADD_TO_BATTLE{star.userId()});
    ASSERT_TRUE(waitUntil([&] { return match()->canBeWatched(); }, 30));

    for (int greeting = 0; greeting < 2; ++greeting) {
        wait(1);
        press(Key::Back);
    }
    wait(1);
    Director::runningScene()->addChild(classic::DebugSpectateRoom::Create(), 100);
    frames();
    tap("userId");
    type(std::to_string(star.userId()));
    tap("Spectate");
    await("exitObserve");
    EXPECT_EQ(GameManager::GetSpectateUserId(), star.userId());
    // Other players land earlier, but the view must stay with the plane.
    bool hasFlown = false, hasLeftPlane = false;
    ASSERT_TRUE(waitUntil(
        [&] {
            const classic::Player* shownPlayer = GameManager::getDisplayPlayer();
            const bool isHigh = GameManager::getMapLayer()->scaleX() < GameManager::getMapMaxScale() / 2;
            hasFlown |= isHigh;
            hasLeftPlane |= hasFlown && !shownPlayer && !isHigh;
            return shownPlayer && shownPlayer->UserId() == star.userId();
        },
        60));
    EXPECT_TRUE(hasFlown);
    EXPECT_FALSE(hasLeftPlane);

    // A landing during a silence is reported afterwards.
    const auto hasLanded = [] { return GameManager::getDisplayPlayer()->IsDown(); };
    world().switches.battleSilent = true;
    wait(15);
    EXPECT_FALSE(hasLanded());
    world().switches.battleSilent = false;
    EXPECT_TRUE(waitUntil(hasLanded, 15));
    match()->leave(played);
}

} // namespace
