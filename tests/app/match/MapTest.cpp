#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/map/MapGas.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "engine/Audio.h"
#include "engine/Pictures.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using MapTest = ClassicMatchTest;

AnyMessage ordered(AnyMessage message, int64_t orderId) {
    message.setOrderId(orderId);
    return message;
}

TEST_F(MapTest, TheCameraFollowsWithinTheMapsEdges) {
    const Size screen = Director::size();
    const Vec2 end{120 * 128, 120 * 128};
    const Player& me = add(player(Me));
    for (const auto& [at, corner] : {std::pair{Vec2{5000, 6000}, Vec2{screen.width / 2 - 5000, 325 - 6000}},
                                     {Vec2{100, 100}, Vec2{0, 0}},
                                     {Vec2{15300, 15300}, Vec2{screen.width, screen.height} - end}}) {
        me.Movement().Place(at);
        wait(0.1F);
        EXPECT_TRUE(near(map().position(), corner));
    }
}

TEST_F(MapTest, AnEasedZoomReplacesTheLastOne) {
    EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = 0.5F, .isAction = true, .delay = 0.3F});
    wait(0.2F);
    EXPECT_EQ(map().scale(), 1);
    EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = 0.8F, .isAction = true});
    wait(1);
    EXPECT_FLOAT_EQ(map().scale(), 0.8F);
}

TEST_F(MapTest, NewsThatHasBeenOvertakenIsDropped) {
    const Player& enemy = add(player(Enemy));
    const auto& percents = heard<CHANGE_PARTNER_HP>();
    for (const auto& [order, hp] : {std::pair{7, 500}, {6, 900}, {7, 800}}) {
        deliver(ordered(GC_CHANGE_HP{.userId = Enemy, .curHp = hp, .maxHp = 1000}, order));
    }
    EXPECT_EQ(enemy.data.hp, 500);
    EXPECT_TRUE(percents.empty());

    add(player(Me));
    deliver(ordered(GC_CHANGE_HP{.userId = Me, .curHp = 0, .maxHp = 0}, 8));
    ASSERT_EQ(percents.size(), 1U);
    EXPECT_EQ(percents.front().percent, 0);

    deliver(ordered(GC_USE_GLASS{.state = 1, .userId = Enemy}, 3));
    deliver(ordered(GC_USE_GLASS{.state = 0, .userId = Enemy}, 3));
    EXPECT_FALSE(enemy.IsEyeing());
}

TEST_F(MapTest, AKillIsToldCountedAndFlagged) {
    auto mine = player(Me);
    mine.flagId = 8001;
    add(mine);
    for (const int64_t id : {11, 12, -7}) {
        auto victim = player(id);
        victim.isMonster = id < 0 ? 1 : 0;
        add(victim);
    }
    const auto& combos = heard<SHOW_COMBO_MESSAGE>();
    const auto& resets = heard<RESET_SLOT_CD>();
    const auto& lines = heard<SHOW_DEAD_MESSAGE>();
    const auto names = [this] { return findAll("Robin").size(); };
    const size_t before = names();
    Audio::clearHistory();
    deliver(GC_KILL_PLAYER{.userId = 0, .deadUserId = -7, .killWeaponId = 6001});
    deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = 11, .useFlag = 8001, .killNumber = 1});
    EXPECT_EQ(names() - before, 1U);
    deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = 12, .killNumber = 2});
    EXPECT_EQ(names() - before, 1U) << "there is no second flag";
    EXPECT_EQ(lines.size(), 3U);
    EXPECT_EQ(lines.back().left, "Robin");
    EXPECT_EQ(lines.back().right, "Player 12");
    ASSERT_EQ(combos.size(), 1U);
    EXPECT_EQ(combos.front().comboNumber, 2);
    EXPECT_EQ(resets.size(), 4U);
    EXPECT_TRUE(GameManager::getPlayer(12)->IsDead());
    const auto sounds = Audio::history();
    EXPECT_EQ(
        std::ranges::count_if(
            sounds, [](const Audio::Played& sound) { return sound.file.find("firstBlood") != std::string::npos; }),
        1);
}

TEST_F(MapTest, ADeathWithoutAKillerIsToldInAVerb) {
    constexpr int GasCircle = 6001, Bombs = 6002, Trap = 5022;
    const auto& lines = heard<SHOW_DEAD_MESSAGE>();
    for (int64_t id = Enemy; const auto& [weapon, verb] :
                             {std::pair{GasCircle, "diedradiation"}, {Bombs, "diedbombed"}, {Trap, "diedtrapped"}}) {
        add(player(++id));
        deliver(GC_KILL_PLAYER{.deadUserId = id, .killWeaponId = weapon});
        EXPECT_EQ(lines.back().center, i18n::text(verb));
    }
}

TEST_F(MapTest, TheGasClosesInAndRestsOnItsZone) {
    map().setFight();
    deliver(GC_GAS_SPREAD{.spreadTotalTime = 60,
                          .index = 2,
                          .lastCenterX = 5000,
                          .lastCenterY = 5000,
                          .lastRadius = 3000,
                          .curCenterX = 5600,
                          .curCenterY = 5000,
                          .curRadius = 1500});
    wait(10);
    ASSERT_TRUE(map().Gas());
    EXPECT_NEAR(map().Gas()->reached->radius, 2750, 2);
    EXPECT_NEAR(map().Gas()->reached->center.x, 5100, 2);
    wait(60);
    EXPECT_EQ(map().Gas()->reached->radius, 1500);
    EXPECT_EQ(map().Gas()->reached->center, (Vec2{5600, 5000}));
    EXPECT_EQ(GameManager::getGasState(), 1);
}

TEST_F(MapTest, ThePlaneCanBeLeftOnceItHasFlownFarEnough) {
    map().addPlane({.curPointX = 3000,
                    .curPointY = 1000,
                    .startPointX = 1000,
                    .startPointY = 1000,
                    .targetPointX = 9000,
                    .targetPointY = 1000,
                    .planeSpeed = 300});
    wait(1);
    EXPECT_FALSE(map().IsCanJump());
    wait(1);
    EXPECT_TRUE(map().IsCanJump());
    EXPECT_NEAR(map().GetPlane()->curPos.x, 3600, 10);
    map().removePlane();
    EXPECT_FALSE(map().IsCanJump());
    EXPECT_FALSE(map().GetPlane());
}

TEST_F(MapTest, BombsThatHitTheOwnPlayerAreReported) {
    const auto& ends = heard<REMOVE_BOOM_AREA>();
    add(player(Me));
    // So small an area that every bomb falls on one spot.
    deliver(GC_BOMB_AREA_READY{.x = Middle.x, .y = Middle.y - 50, .radius = 51, .countDown = 1, .bombNumber = 5});
    wait(0.9F);
    EXPECT_TRUE(sent<CG_BOMB_HIT>().empty());
    wait(6);
    EXPECT_EQ(sent<CG_BOMB_HIT>().size(), 5U);
    EXPECT_EQ(ends.size(), 1U);

    deliver(GC_BOMB_AREA_READY{.x = 100, .y = 100, .radius = 90, .countDown = 1});
    wait(1.1F);
    EXPECT_EQ(ends.size(), 2U);
}

TEST_F(MapTest, MinesThatWentOffUnseenAreGoneAfterAResynchronisation) {
    add(player(Me));
    const auto count = [&] { return map().DynamicLayer().children().size() + map().FloorLayer().children().size(); };
    const size_t before = count();
    for (const int64_t zone : {1, 2}) {
        deliver(GC_CREATE_GRENADE_ZONE{
            .userId = Me, .id = 5029, .zoneId = zone, .zoneX = 6100, .zoneY = 6100, .zoneR = 150, .zoneTriggerR = 90});
    }
    wait(2);
    EXPECT_EQ(count(), before + 4); // each with its ring
    deliver(GC_CREATE_GRENADE_ZONE{.userId = Me, .id = 5029, .zoneId = 3, .zoneX = 6100, .zoneY = 6100});
    deliver(GC_SYN_BOMB_ZONE{.zoneList = {{.id = 5029, .zoneId = 2, .zoneX = 6100, .zoneY = 6100}}, .curState = 9});
    EXPECT_EQ(count(), before + 2);
    EXPECT_EQ(GameManager::getBombZoneState(), 9);
    wait(2);
    EXPECT_EQ(count(), before + 4); // the one in the air has landed
    for (const int64_t zone : {2, 3}) deliver(GC_REMOVE_GRENADE_ZONE{.zoneID = zone, .zoneType = 10});
    wait(2);
    EXPECT_EQ(count(), before);
    EXPECT_EQ(GameManager::getBombZoneState(), 9) << "the server counts only what is laid";

    deliver(GC_CREATE_GRENADE_ZONE{.userId = Me, .id = 5029, .zoneId = 4, .zoneX = 6100, .zoneY = 6100});
    deliver(GC_GRENADE_ZONE_TRIGGER{.userId = Me, .zoneType = 10, .bombId = 5029, .zoneId = 4});
    wait(2);
    deliver(GC_REMOVE_GRENADE_ZONE{.zoneID = 4, .zoneType = 10});
    wait(2);
    EXPECT_EQ(count(), before) << "set off while it still flew";
}

// --- With the tiles of a map.

TEST_F(MapTest, PicturesThatWereReadAheadGoWithTheMap) {
    constexpr std::string_view Ground = "map_d/floor_1001.png";
    GameManager::setMapId(1001);
    GameManager::readMapAhead(*Director::runningScene());
    wait(0.1f);
    EXPECT_GT(Pictures::textureHolders(Ground), 0);
    ASSERT_TRUE(GameManager::preloadMap());
    EXPECT_GT(Pictures::textureHolders(Ground), 0);
    GameManager::unloadMap();
    EXPECT_EQ(Pictures::textureHolders(Ground), 0);
}

class FieldTest : public MapTest {
protected:
    FieldTest() {
        GameManager::setMapId(1001);
        EXPECT_TRUE(GameManager::preloadMap());
        map().setFight();
    }

    // The middle of a tile of grass with grass three tiles to its right, or of bare ground left of a tile of grass.
    Vec2 tile(bool isGrass) const {
        const auto& grass = GameManager::getMapInfo()->GrowthGrass();
        for (const auto& [key, kind] : grass) {
            const Vec2 cell = classic::TileOfGrass(key);
            const auto column = static_cast<int>(cell.x), row = static_cast<int>(cell.y);
            if (isGrass && !grass.contains(classic::GrassKey(column + 3, row))) continue;
            if (!isGrass && grass.contains(classic::GrassKey(column - 1, row))) continue;
            return GameManager::getTilePosition({isGrass ? column : column - 1, row}) + Vec2{64, 64};
        }
        ADD_FAILURE() << "no such grass";
        return {};
    }
};

TEST_F(FieldTest, GrassHidesWhomTheOwnSideDoesNotStandNextTo) {
    const Vec2 grass = tile(true);
    const Player& me = add(player(Me, grass));
    const Player& next = add(player(Enemy, grass + Vec2{128, 0}));
    const Player& far = add(player(3003, grass + Vec2{3 * 128, 0}));
    wait(1);
    EXPECT_EQ(sent<CG_MOVE_IN_GRASS>().size(), 1U);
    EXPECT_TRUE(next.Sight().InGrassVisible());
    EXPECT_FALSE(far.Sight().InGrassVisible());

    me.Movement().Place(grass + Vec2{3 * 128, 0});
    wait(1);
    EXPECT_FALSE(next.Sight().InGrassVisible());
    EXPECT_TRUE(far.Sight().InGrassVisible());
    EXPECT_EQ(sent<CG_MOVE_IN_GRASS>().size(), 1U);

    me.Movement().Place(tile(false));
    wait(1);
    EXPECT_FALSE(far.Sight().InGrassVisible());
    ASSERT_EQ(sent<CG_MOVE_IN_GRASS>().size(), 2U);
    EXPECT_EQ(sent<CG_MOVE_IN_GRASS>().back().state, 0);
}

TEST_F(FieldTest, ThingsAreTakenOfferedAndOpened) {
    const Vec2 here = tile(false);
    const Player& me = add(player(Me, here));
    const auto item = [&](int id, int key, std::string type) {
        return record::MapItem{.id = id,
                               .key = key,
                               .x = static_cast<int16_t>(here.x + 10),
                               .y = static_cast<int16_t>(here.y),
                               .itemType = std::move(type)};
    };
    const auto& offers = heard<SHOW_PICKUP_BTN>();
    const auto& boxes = heard<SHOW_OPENBOX_NOTICE>();
    const auto& tips = heard<ADD_AIRDROP_TIP>();
    deliver(GC_ADD_ITEMS{.item = {item(4001, 1, "bandage")}});
    deliver(GC_ADD_ITEMS{.item = {item(4001, 1, "bandage")}});
    wait(0.9F);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().size(), 1U);
    wait(1);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().size(), 2U); // asked again, as no answer came
    for (int i = 0; i < 2; ++i) deliver(GC_REMOVE_ITEM{.key = 1});
    EXPECT_EQ(GameManager::getItemState(), 1);

    deliver(GC_ADD_ITEMS{.item = {item(10003, 2, "gun")}});
    wait(1);
    EXPECT_FALSE(offers.empty());
    deliver(GC_REMOVE_ITEM{.key = 2});

    deliver(GC_ADD_ITEMS{.item = {item(4004, 3, "airdrop_box")}});
    EXPECT_EQ(tips.size(), 1U);
    wait(1);
    EXPECT_EQ(boxes.size(), 1U);
    EXPECT_TRUE(me.Boxes().Box());
    clearSent();
    deliver(GC_OPEN_BOX{.userId = Me, .key = 3, .success = 1, .items = {item(4001, 4, "bandage")}});
    EXPECT_FALSE(me.Boxes().Box());
    wait(3);
    EXPECT_EQ(boxes.size(), 1U);
    ASSERT_FALSE(sent<CG_PICK_UP_ITEM>().empty());
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().front().key, 4); // the item that was in the box
}

} // namespace
