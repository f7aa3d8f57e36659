// What lies on the first generation's field: where it is placed, and what the local player takes of it.
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/controls/RockerLayer.h"
#include "app/layer/fight/info/FightInfoEmotes.h"
#include "app/layer/fight/info/FightInfoPartners.h"
#include "app/layer/fight/info/FightInfoPickup.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerGear.h"
#include "game/tables/RoomRandom.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

TEST(RoomRandomTest, EveryClientOfARoomDrawsTheSame) {
    const auto draw = [](int roomId, int min, int max) {
        classic::RoomRandom random(roomId);
        return std::array{random.draw(min, max), random.draw(min, max), random.draw(min, max)};
    };
    EXPECT_EQ(draw(0, 0, 10), (std::array{2, 7, 5}));
    EXPECT_EQ(draw(1, 0, 10), (std::array{2, 5, 3}));
    EXPECT_EQ(draw(123456, 50, 4200), (std::array{1996, 3243, 1594}));
    EXPECT_EQ(draw(-100, 0, 10)[0], 2);
}

TEST(RoomRandomTest, NoPointHoldsTwoThings) {
    const std::map<int, std::vector<Rect>> points{{5001, {{1, 0, 0, 0}, {2, 0, 0, 0}, {3, 0, 0, 0}}}};
    std::vector<record::MapItemCreateEntity> wanted{{4001, 4}, {5001, 2}, {5001, 5}};
    classic::RoomRandom random(7);
    std::set<float> places;
    std::vector<int> keys;
    for (const classic::PlacedItem& item : classic::placeItems(points, wanted, random)) {
        places.insert(item.box.x);
        keys.push_back(item.key);
    }
    EXPECT_EQ(places.size(), 3U);
    EXPECT_EQ(keys, (std::vector{100, 101, 102}));
    EXPECT_EQ(wanted[0].num, 4);
    EXPECT_EQ(wanted[2].num, 1) << "as many as were left";
}

class MapItemsTest : public ClassicMatchTest {
protected:
    MapItemsTest() {
        GameManager::setMapId(1001);
        EXPECT_TRUE(GameManager::preloadMap());
        map().setFight();
        add(player(Me));
    }
    void lay(int key, int id, float away) {
        deliver(GC_ADD_ITEMS{.item = {{.id = id,
                                       .key = key,
                                       .x = static_cast<int16_t>(Middle.x + away),
                                       .y = static_cast<int16_t>(Middle.y),
                                       .number = 1,
                                       .level = 1}}});
    }
};

TEST_F(MapItemsTest, AGunInHandIsNoOfferAndDoesNotHideWhatLiesBehindIt) {
    const auto& offers = heard<SHOW_PICKUP_BTN>();
    lay(1001, 10002, 10);
    lay(1002, 4001, 60);
    wait(1);
    EXPECT_TRUE(offers.empty());
    ASSERT_FALSE(sent<CG_PICK_UP_ITEM>().empty());
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>()[0].key, 1002);
    lay(1003, 10003, 5);
    wait(1);
    EXPECT_FALSE(offers.empty());
}

TEST_F(MapItemsTest, TheOfferThePropsAndTheEmotesTakeTurnsAtTheirCommonPlace) {
    show(std::make_shared<classic::RockerLayer>());
    show(std::make_shared<classic::FightInfoPickup>());
    show(std::make_shared<classic::FightInfoEmotes>(*show(std::make_shared<classic::FightInfoPartners>())));
    frames(2);
    for (const int prop : {5022, 5021, 5019})
        GameManager::getPlayers().at(Me)->Gear().equipItem({.id = prop, .number = 1}, true);
    lay(1003, 10003, 5);
    wait(1);
    const auto seen = [this] {
        return std::array{shown("pickup"), shown("#item_icon_5019.png"), shown("This hero has no emotes yet")};
    };
    EXPECT_EQ(seen(), (std::array{true, false, false}));
    tap("#joystick_btn.png");
    EXPECT_EQ(seen(), (std::array{false, true, false}));
    tap("emotes");
    EXPECT_EQ(seen(), (std::array{false, false, true}));
    tap("#joystick_btn.png");
    EXPECT_EQ(seen(), (std::array{false, true, false}));
    tap("emotes");
    tap("emotes");
    EXPECT_EQ(seen(), (std::array{true, false, false}));
}

} // namespace
