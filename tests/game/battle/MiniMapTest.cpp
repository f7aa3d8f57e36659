// The minimap, as the server's messages and the players on the field change it.
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Sprite.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/ui/battle/map/BattleMiniMap.h"
#include "tests/support/BattleTest.h"

namespace {

class MiniMapTest : public BattleTest {
protected:
    MiniMapTest() {
        enter();
        show(BattleMiniMap::Create(), {.at = Vec2{20, 530}});
        frames(2);
    }

    std::shared_ptr<TestPrefab> addPlayer(Vec2 at) {
        auto player = spawn(at);
        player->AddComponent<component::MiniTag>();
        player->AddComponent<component::StateSender>();
        frames();
        return player;
    }

    // The visible sprite with this picture, or null.
    const Node* sign(std::string_view picture) const {
        for (const Node* node : nodes()) {
            const auto* sprite = dynamic_cast<const Sprite*>(node);
            if (sprite && sprite->frame() && sprite->frame()->name.find(picture) != std::string::npos &&
                sprite->isVisibleAll())
                return node;
        }
        return nullptr;
    }
};

TEST_F(MiniMapTest, TheSharedSignPassesFromAFallenPlayerToTheNextOneWatched) {
    ASSERT_TRUE(sign("my_sign"));
    EXPECT_TRUE(near(sign("my_sign")->position(), {100, 100}));
    const auto partner = addPlayer({4400, 4000});
    partner->AddComponent<component::PartnerTag>(2);
    frames(2);
    ASSERT_TRUE(sign("parter_sign"));
    EXPECT_TRUE(near(sign("parter_sign")->position(), {110, 100}));
    partner->GetComponent<component::StateSender>()->Push(AllStateIndex::Dead);
    frames(2);
    EXPECT_FALSE(sign("parter_sign"));
    EXPECT_TRUE(sign("dead_sign"));

    const auto watched = addPlayer({6000, 2000});
    watched->AddComponent<component::EnemyTag>(-3);
    frames(2);
    ASSERT_TRUE(sign("parter_sign"));
    EXPECT_TRUE(near(sign("parter_sign")->position(), {150, 50}));
    watched->Destroy();
    partner->Destroy();
    frames(2);
    EXPECT_FALSE(sign("parter_sign"));
}

TEST_F(MiniMapTest, AnEarlierBombingDoesNotHideALaterOne) {
    deliver(GC_BOMB_AREA_READY{.x = 2000, .y = 4000, .radius = 800, .countDown = 1, .bombNumber = 1});
    wait(5);
    deliver(GC_BOMB_AREA_READY{.x = 6000, .y = 4000, .radius = 800, .countDown = 1, .bombNumber = 1});
    wait(3);
    ASSERT_TRUE(sign("white_circle"));
    EXPECT_TRUE(near(sign("white_circle")->position(), {150, 100}));
    wait(4);
    EXPECT_FALSE(sign("white_circle"));
}

TEST_F(MiniMapTest, GasAndAirDropAreWhereTheServerSays) {
    deliver(GC_GAS_SPREAD{.spreadTotalTime = 10,
                          .lastCenterX = 4000,
                          .lastCenterY = 4000,
                          .lastRadius = 3500,
                          .curCenterX = 4600,
                          .curCenterY = 4200,
                          .curRadius = 1200});
    deliver(GC_START_AIRBOX{
        .beginPointX = 0, .beginPointY = 1000, .boxPointX = 6000, .boxPointY = 5000, .planeSpeed = 800});
    wait(4);
    picture("minimap");
    ASSERT_TRUE(sign("mini_safe_2"));
    EXPECT_TRUE(near(sign("mini_safe_2")->position(), {115, 105}));
    EXPECT_TRUE(sign("airdrop_sign"));
    wait(6);
    EXPECT_FALSE(sign("airdrop_sign")) << "the box has dropped";
    EXPECT_TRUE(sign("airdrop_plane"));
    wait(8);
    EXPECT_FALSE(sign("airdrop_plane"));
}

} // namespace
