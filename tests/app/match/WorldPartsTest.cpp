// Parts of the first generation's match that its scenes don't use: the choice of the player whose view the map follows,
// and the bodies of map items.
#include "app/events/ClassicMapEvents.h"
#include "app/game/EntityFactory.h"
#include "app/game/prefab/map/items/MapItemFactory.h"
#include "app/game/system/WatchSystem.h"
#include "app/model/player/PlayerSight.h"
#include "app/prop/ItemNode.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using classic::ActiveComponents::WatchTarget;
using classic::ItemLogic::ItemTypes;
using classic::StaticComponents::Roof;

using WorldPartsTest = ClassicMatchTest;

TEST_F(WorldPartsTest, TheMapIsSeenFromWhoeverIsFollowed) {
    const Player& self = add(player(Me));
    const Player& enemy = add(player(Enemy, Middle + Vec2{200, 0}));
    classic::WatchSystem watch;
    watch.OnUpdate(0);
    ASSERT_EQ(watch.Watch(), self.GetEntity());

    const auto house = std::make_shared<classic::Entity>();
    house->AddComponent<Roof>().visible = false;
    auto* target = self.GetEntity()->GetComponent<WatchTarget>();
    target->roof = house;
    target->runing = false;
    enemy.Sight().setBeObserving();
    watch.OnUpdate(0);
    EXPECT_EQ(watch.Watch(), enemy.GetEntity());
    EXPECT_TRUE(house->GetComponent<Roof>()->visible);
    watch.OnUpdate(0);
    EXPECT_EQ(self.GetEntity()->GetComponent<WatchTarget>(), nullptr);
}

TEST_F(WorldPartsTest, ThingsAreKnownByTheirIds) {
    for (const auto& [id, type] : {std::pair{4004, ItemTypes::Box},
                                   {10001, ItemTypes::Weapon},
                                   {10321, ItemTypes::Other},
                                   {4001, ItemTypes::Tool},
                                   {4002, ItemTypes::Other},
                                   {5019, ItemTypes::Tool},
                                   {5030, ItemTypes::Other},
                                   {5018, ItemTypes::Equip},
                                   {5034, ItemTypes::Equip},
                                   {5079, ItemTypes::Other}})
        EXPECT_EQ(classic::MapItemFactory::GetItemTypeById(id), type) << id;
}

TEST_F(WorldPartsTest, AnAirDropIsAnnouncedAndAlwaysInView) {
    const auto& landed = heard<DELETE_AIRDROP_AREA>();
    const auto& tips = heard<ADD_AIRDROP_TIP>();
    const auto lay = [this](int id) {
        return bodies().addChild(classic::MapItemFactory::CreateItemBody({.id = id, .key = 7, .x = 6100, .y = 6000}));
    };
    const auto gun = lay(10002);
    EXPECT_TRUE(tips.empty());
    const auto box = lay(4004);
    ASSERT_EQ(tips.size(), 1u);
    EXPECT_EQ(std::tuple(tips[0].key, tips[0].x, landed.at(0).y), std::tuple(7, 6100, 6000));

    using classic::StaticComponents::MapItem;
    auto& laid = *gun->GetEntity().GetComponent<MapItem>();
    EXPECT_FALSE(laid.always);
    EXPECT_TRUE(box->GetEntity().GetComponent<MapItem>()->always);
    const auto picture = map().DynamicLayer().addChild(classic::MapItemFactory::CreateItemPrefab(laid), Middle);
    wait(0.5F);
    EXPECT_EQ(laid.prefab.get(), picture.get());
    EXPECT_TRUE(standIns().empty());
}

} // namespace
