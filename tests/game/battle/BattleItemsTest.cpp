// What lies on the ground of a battle, what a player takes from it, and the props that he carries.
#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Pictures.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleBaseItem.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/battle/system/BattleItemsSystem.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/tables/GameData.h"
#include "tests/support/Fighters.h"
#include "tests/support/MatchTest.h"
#include "varogame/Globe.h"

namespace {

namespace Loot {
constexpr int Bandage = 4001, Remains = 4002, AirBox = 4004, Helmet1 = 5010, Helmet2 = 5011, Helmet3 = 5012;
constexpr int Clip2 = 5005, Shoes3 = 5018, Grenade = 5019, Trap = 5022, Shield = 5023, Pistol = 10002, Rifle = 10005;
} // namespace Loot

record::MapItem mapItem(int id, int key, Vec2 at = {2000, 2000}, int number = 1) {
    return {.id = id,
            .key = key,
            .x = static_cast<int16_t>(at.x),
            .y = static_cast<int16_t>(at.y),
            .number = static_cast<int16_t>(number)};
}

class BattleItemsTest : public MatchTest {
protected:
    static constexpr Vec2 Here{400, 300};

    BattleItemsTest() {
        Pictures::loadSheet("plist/battle_equip");
        Globe::set<GameObject>(battle);
        map->AddComponent<component::MapItems>();
        auto& itemsC = own->AddComponent<component::EquipItems>();
        itemsC.userId = OwnUserId;
        G_SlotUtility::AddElement(element::TriggerBody{}, *own->GetComponent<component::Slot>());
        systems.Add<ContactSystem>();
        systems.Add<PrefabSystem>();
        systems.Add<BattleItemsSystem>();
    }

    component::MapItems& lists() const { return *map->GetComponent<component::MapItems>(); }
    BattleBaseItem* item(int key) const {
        const auto found = lists().prefabMap.find(key);
        return found == lists().prefabMap.end() ? nullptr : static_cast<BattleBaseItem*>(found->second.get());
    }
    void add(const record::MapItem& item) { deliver(GC_ADD_ITEMS{.item = {item}}); }
    void equip(int id, int number = 1, int64_t userId = OwnUserId) {
        deliver(GC_EQUIP_ITEM{.userId = userId, .item = mapItem(id, 1, {}, number)});
    }
    // Lays an item at the local player's feet, where he sees it.
    void lay(int id, int key) {
        add(mapItem(id, key, Here));
        frames();
        see(*item(key));
        frames(3);
    }
    // Lays an item for a while; true if the player asks for it.
    bool isTaken(int id, int key) {
        const size_t before = sent<CG_PICK_UP_ITEM>().size();
        lay(id, key);
        deliver(GC_REMOVE_ITEM{.key = key});
        wait(0.5f);
        const auto requests = sent<CG_PICK_UP_ITEM>();
        return requests.size() > before && requests.back().key == key;
    }
    void see(BattleBaseItem& item, bool visible = true) {
        auto& states = *item.GetComponent<component::StateSender>();
        states.CleanState(AllStateIndex::ViewHide);
        visible ? states.Push(AllStateIndex::ViewShow) : states.CleanState(AllStateIndex::ViewShow);
    }

    std::shared_ptr<BattleGameModule> battle = BattleGameModule::Create();
    BattleItemModule& items = battle->Items();
    std::shared_ptr<TestPrefab> map = spawn();
    std::shared_ptr<BattleBrawlerPrefab> own = Fighters::addBattlePlayer(OwnUserId, Here, BodyCategoryTypes::Hero);
};

TEST_F(BattleItemsTest, ItemsArePlacedAFewAtATimeAndARemovalReachesThoseThatStillWait) {
    items.OnEnter();
    GC_ADD_ITEMS many;
    for (int key = 1000; key < 1008; ++key) many.item.push_back(mapItem(Loot::Helmet1, key));
    many.item.push_back(mapItem(Loot::Helmet2, 1000)); // lies there already
    many.item.push_back(mapItem(77, 1010));            // no such thing
    deliver(many);
    EXPECT_EQ(items.SynItemState(), 7);

    frames();
    EXPECT_EQ(lists().prefabMap.size(), 3u);
    for (const int key : {1000, 1007, 4711}) deliver(GC_REMOVE_ITEM{.key = key});
    EXPECT_EQ(items.SynItemState(), 10);
    frames(3);
    EXPECT_EQ(lists().prefabMap.size(), 6u);
    EXPECT_FALSE(item(1000) || item(1007));

    deliver(GC_SYN_ITEMS{.curState = 10, .removedItems = {1001}});
    deliver(GC_SYN_ITEMS{.curState = 50, .removedItems = {1002}, .addedItems = {mapItem(Loot::Pistol, 1020)}});
    frames();
    EXPECT_TRUE(item(1001) && item(1020) && !item(1002));
    EXPECT_EQ(items.SynItemState(), 50);
}

TEST_F(BattleItemsTest, WhatCameWhileLoadingIsThereAtTheStartWithoutWhatWasTakenMeanwhile) {
    std::vector<std::string> heard;
    scene().keep(EventManager::addEventListener<BattleAddAirBox>(
        [&](const BattleAddAirBox& box) { heard.push_back(fmt::format("box {} {}", box.key, box.isSyn)); }));
    scene().keep(EventManager::addEventListener<BattlePickupItem>(
        [&](const BattlePickupItem& event) { heard.push_back(fmt::format("item {}", event.data->item.id)); }));
    items.OnLoadAddItems({.item = {mapItem(Loot::Helmet1, 1)}}); // before the first list, which will have it
    items.OnLoadSynItems({.curState = 5, .addedItems = {mapItem(Loot::Helmet1, 1000), mapItem(Loot::AirBox, 1001)}});
    items.OnLoadAddItems(
        {.item = {mapItem(Loot::Helmet1, 1000), mapItem(Loot::AirBox, 1002), mapItem(Loot::Pistol, 1003)}});
    for (const int key : {1002, 1000}) items.OnLoadRemoveItems({.key = key});
    items.OnLoadSynEquipItems(
        {.playerEquips = {{.userId = OwnUserId, .items = {mapItem(Loot::Bandage, 1)}}, {.userId = 8}}, .curState = 3});
    items.OnLoadEquip({.userId = OwnUserId, .item = mapItem(Loot::Grenade, 2, {}, 4)});
    items.OnLoadEquip({.userId = 8, .item = mapItem(Loot::Helmet1, 3)}); // counts only for that player
    items.OnLoadSynEquipLv({.equipLvState = 8, .playerEquipLvs = {{.userId = OwnUserId, .equipLv = 6}}});

    items.OnEnter();
    frames();
    EXPECT_EQ(heard, (std::vector<std::string>{"box 1001 true", "item 4001", "item 5019"}));
    EXPECT_EQ(lists().prefabMap.size(), 2u);
    EXPECT_EQ(std::tuple(items.SynItemState(), items.SynEquipState(), items.SynEquipLvState()), std::tuple(9, 4, 8));
    EXPECT_EQ(own->GetComponent<component::EquipItems>()->lv, 6);
    EXPECT_EQ(items.Props().GetProp(Loot::Grenade)->Count(), 4);
}

TEST_F(BattleItemsTest, EquipmentChangesItsWearerAndOnlyTheFollowedPlayersCounts) {
    items.OnEnter();
    auto& moveC = *own->GetComponent<component::Move>();
    moveC.baseSpeed = 300;
    std::vector<int> levels, clips;
    scene().keep(EventManager::addEventListener<BattleTeammateLv>(
        [&](const BattleTeammateLv& event) { levels.push_back(event.lv); }));
    scene().keep(EventManager::addEventListener<BattleUpdateClipMax>(
        [&](const BattleUpdateClipMax& event) { clips.push_back(event.max); }));

    for (const int id : {Loot::Helmet3, Loot::Pistol, Loot::Clip2, Loot::Shoes3, Loot::Helmet1}) equip(id);
    EXPECT_EQ(levels, (std::vector{3, 5, 8, 6}));
    const auto& clipC = *own->GetComponent<GunManager>()->Primary()->Entity()->Get<component::Clip>();
    EXPECT_EQ(clips, std::vector{clipC.max});
    EXPECT_EQ(std::pair(clipC.max, clipC.now), std::pair(26, 17));
    EXPECT_FLOAT_EQ(moveC.shoesSpeed, 0.2f);
    EXPECT_EQ(std::pair(items.SynEquipState(), items.SynEquipLvState()), std::pair(4, 3));

    const auto other = Fighters::addBattlePlayer(8, {}, BodyCategoryTypes::Enemy);
    other->AddComponent<component::EquipItems>();
    equip(Loot::Helmet2, 1, 8);
    own->GetComponent<component::StateSender>()->Push(AllStateIndex::Dead);
    equip(Loot::Helmet2);
    equip(Loot::Helmet2, 1, 4711);
    EXPECT_EQ(std::pair(items.SynEquipState(), items.SynEquipLvState()), std::pair(4, 4));
}

TEST_F(BattleItemsTest, AFullListLeavesTheHeldGunItsRoundsAndEndsWhatIsUsedUp) {
    items.OnEnter();
    equip(Loot::Pistol);
    equip(Loot::Bandage, 3);
    equip(Loot::Grenade, 2);
    own->GetComponent<GunManager>()->Primary()->Entity()->Get<component::Clip>()->now = 5;
    items.SynEquips({{.userId = OwnUserId, .items = {mapItem(Loot::Pistol, 1), mapItem(Loot::Shield, 2)}}});
    EXPECT_EQ(own->GetComponent<GunManager>()->Primary()->Entity()->Get<component::Clip>()->now, 5);
    auto& itemsC = *own->GetComponent<component::EquipItems>();
    EXPECT_EQ(itemsC.GetItem(BattleGameDefined::ItemTypes::Bandage)->count, 0);
    EXPECT_EQ(itemsC.GetProp(Loot::Grenade)->count, 0);
    EXPECT_FALSE(items.Props().GetProp(Loot::Grenade));
    EXPECT_TRUE(items.Props().GetProp(Loot::Shield));
}

TEST_F(BattleItemsTest, AFullListLeavesThePropsTheirSlotsAndCoolDowns) {
    items.OnEnter();
    equip(Loot::Trap, 2);
    equip(Loot::Grenade, 2);
    deliver(GC_CREATE_GRENADE_ZONE{.userId = OwnUserId, .id = Loot::Trap, .grenadeNumber = 1});
    items.SynEquips({{.userId = OwnUserId, .items = {mapItem(Loot::Grenade, 2, {}, 2), mapItem(Loot::Trap, 1)}}});
    EXPECT_EQ(std::pair(items.Props().SlotA(), items.Props().SlotB()), std::pair(Loot::Trap, Loot::Grenade));
    EXPECT_TRUE(items.Props().GetProp(Loot::Trap)->IsCD());
}

TEST_F(BattleItemsTest, APlayerTakesOnlyWhatIsBetterOrWhatHeHasRoomFor) {
    items.OnEnter();
    EXPECT_TRUE(isTaken(Loot::Helmet1, 1000));
    equip(Loot::Helmet2);
    EXPECT_FALSE(isTaken(Loot::Helmet1, 1001));
    EXPECT_FALSE(isTaken(Loot::Helmet2, 1002));
    EXPECT_TRUE(isTaken(Loot::Helmet3, 1003));

    equip(Loot::Grenade, 10);
    EXPECT_FALSE(isTaken(Loot::Grenade, 1004));
    EXPECT_TRUE(isTaken(Loot::Trap, 1005));

    // What lies under his feet is taken as soon as there is room.
    equip(Loot::Bandage, 5);
    lay(Loot::Bandage, 1006);
    const size_t before = sent<CG_PICK_UP_ITEM>().size();
    deliver(GC_START_HEAL{.errMsg = "no", .bandageNum = 1});
    frames(3);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().size(), before);
    deliver(GC_START_HEAL{.bandageNum = 4});
    frames(3);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>().size(), before + 1);
}

TEST_F(BattleItemsTest, AGunIsOfferedWhileThePlayerStandsOnIt) {
    items.OnEnter();
    std::vector<std::string> offers;
    scene().keep(EventManager::addEventListener<BattleGunArea>([&](const BattleGunArea& event) {
        offers.push_back(fmt::format("{} {} {}", event.state, event.gunId, event.key));
    }));
    lay(Loot::Rifle, 1000);
    deliver(GC_REMOVE_ITEM{.key = 1000});
    wait(0.5f);
    EXPECT_EQ(offers, (std::vector<std::string>{"1 10005 1000", "0 10005 1000"}));
}

TEST_F(BattleItemsTest, ABoxOpensForWhoStandsStillLongEnough) {
    items.OnEnter();
    std::vector<float> bars; // the seconds of each bar, and 0 when it is hidden
    scene().keep(EventManager::addEventListener<BattleOpenBox>(
        [&](const BattleOpenBox& event) { bars.push_back(event.state ? event.max : 0); }));
    auto& states = *own->GetComponent<component::StateSender>();
    lay(Loot::Remains, 1000);
    wait(1);
    EXPECT_EQ(sent<CG_OPEN_BOX_START>().size(), 1u);
    states.Push(AllStateIndex::Move);
    wait(2);
    states.CleanState(AllStateIndex::Move);
    EXPECT_TRUE(sent<CG_OPEN_BOX>().empty());
    wait(1.6f);
    EXPECT_TRUE(sent<CG_OPEN_BOX>().empty());
    wait(0.2f);
    EXPECT_EQ(sent<CG_OPEN_BOX>().size(), 1u);
    EXPECT_EQ(bars, (std::vector{1.5f, 1.5f, 0.f}));

    deliver(
        GC_OPEN_BOX{.key = 1000, .success = 1, .items = {mapItem(Loot::Helmet1, 1001), mapItem(Loot::Bandage, 1002)}});
    wait(1);
    EXPECT_TRUE(!item(1000) && item(1001) && item(1002));
    EXPECT_EQ(items.SynItemState(), 2);
}

TEST_F(BattleItemsTest, WhoIsOnABoxGoesOnOpeningItAfterARescueAndAfterAnOutage) {
    items.OnEnter();
    auto& states = *own->GetComponent<component::StateSender>();
    lay(Loot::Remains, 1000);
    wait(1);
    states.Push(AllStateIndex::Dying);
    wait(2);
    EXPECT_TRUE(sent<CG_OPEN_BOX>().empty());
    states.CleanState(AllStateIndex::Dying);
    wait(2);
    EXPECT_EQ(sent<CG_OPEN_BOX>().size(), 1u);
    EventManager::dispatchEvent(BattleLinkBack{});
    wait(2);
    EXPECT_EQ(sent<CG_OPEN_BOX>().size(), 2u);
}

TEST_F(BattleItemsTest, AnAirDropLandsOnItsMark) {
    items.OnEnter();
    deliver(GC_START_AIRBOX{.boxPointX = 1500.7f, .boxPointY = 1300.2f, .dropCount = 2});
    frames();
    ASSERT_TRUE(item(302));
    add(mapItem(Loot::AirBox, 1000, {1501, 1300}));
    frames();
    EXPECT_TRUE(item(302));
    add(mapItem(Loot::AirBox, 1001, {1500, 1300}));
    frames();
    EXPECT_FALSE(item(302));
}

TEST_F(BattleItemsTest, AnItemHoldsPicturesOnlyWhileItIsSeen) {
    items.OnEnter();
    add(mapItem(Loot::Helmet1, 1000));
    frames();
    const size_t bare = item(1000)->children().size();
    see(*item(1000));
    EXPECT_EQ(item(1000)->children().size(), bare + 3);
    const Node* icon = item(1000)->children().back().get();
    see(*item(1000), false);
    EXPECT_EQ(item(1000)->children().size(), bare);
    EXPECT_EQ(battle->Resource().GetItemIcon(Loot::Helmet1).get(), icon);
}

TEST_F(BattleItemsTest, BothMapsAreLoadedBeforeTheMatch) {
    BattleResModule resources;
    for (const int map : {MapTables::WaitingArea, MapTables::BattleField}) resources.CheckMap(*MapTables::Layout(map));
    resources.LoadBrawlers();
    std::set<std::string> paths;
    for (const auto& resource : resources.LoadTextureDict()) paths.insert(resource.path);
    for (const char* path : {"map/img", "map/map_1001_floor", "plist/battle_equip", "plist/battle_bullet",
                             "spine/player/1000011", "spine/weapon/10007"}) {
        EXPECT_TRUE(paths.contains(path)) << path;
    }
}

class BattlePropsTest : public MatchTest {
protected:
    void carry(int id, int count) { props.PickUp({.id = id, .count = count}, {.id = id}); }
    void use(int id) { props.OnReceiveUseProp({.id = static_cast<int16_t>(id)}); }
    std::tuple<int, int, int> shown() const { return {props.SlotA(), props.SlotB(), props.TypesNum()}; }

    BattlePropsModule props;
};

TEST_F(BattlePropsTest, TheSlotsShowTwoKindsAndAnEmptyOneMakesRoomForTheNext) {
    carry(Loot::Grenade, 1);
    carry(Loot::Shield, 2);
    carry(Loot::Trap, 1);
    EXPECT_EQ(shown(), std::tuple(Loot::Grenade, Loot::Shield, 3));
    props.Change(props.GetProp(Loot::Grenade));
    EXPECT_EQ(shown(), std::tuple(Loot::Trap, Loot::Shield, 3));
    use(Loot::Trap);
    use(Loot::Trap); // confirmed twice
    EXPECT_EQ(shown(), std::tuple(Loot::Grenade, Loot::Shield, 2));
    use(Loot::Grenade);
    EXPECT_EQ(shown(), std::tuple(0, Loot::Shield, 1));
    carry(Loot::Trap, 3);
    EXPECT_EQ(shown(), std::tuple(Loot::Trap, Loot::Shield, 2));
    use(4711);
    props.Clean();
    EXPECT_EQ(shown(), std::tuple(0, 0, 0));
}

TEST_F(BattlePropsTest, AUseIsAskedForAndCoolsDownOnceTheServerConfirmsIt) {
    carry(Loot::Grenade, 2);
    carry(Loot::Shield, 2);
    BattlePropData& grenade = *props.GetProp(Loot::Grenade);
    BattlePropData& shield = *props.GetProp(Loot::Shield);
    grenade.SendUsePropMsg(); // at nobody
    EXPECT_TRUE(sent<CG_THROW_GRENADE>().empty());
    grenade.SetThrowPoint(0, 12.7f);
    grenade.SendUsePropMsg();
    shield.SendUsePropMsg();
    const auto requests = sent<CG_THROW_GRENADE>();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(std::pair(requests[0].bombType, requests[0].bombY), std::pair(std::string("grenade_0"), 12.f));
    EXPECT_EQ(requests[1].bombType, "grenade_4");
    EXPECT_EQ(std::pair(grenade.Count(), grenade.IsCD()), std::pair(2, false));

    std::vector<int> seconds;
    const Connection watch = grenade.cdTimer.bind([&](int left) { seconds.push_back(left); });
    use(Loot::Grenade);
    for (int i = 0; i < 9; ++i) props.OnUpdate(0.5f);
    EXPECT_EQ(seconds, (std::vector{4, 3, 2, 1, 0}));
    EXPECT_EQ(std::pair(grenade.Count(), grenade.IsCD()), std::pair(1, false));
}

} // namespace
