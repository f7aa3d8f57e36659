#include "app/events/LobbyEvents.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/box/layer/CurrencyCards.h"
#include "app/layer/box/layer/GetRewardLayer.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

using OpenBoxDefined::ItemTypes;
using record::Reward;

constexpr int OpenShotgun = 10005, OpenBow = 10008;
constexpr int Gems = 1, Gold = 2, Weapon = 10, Flag = 15, Dance = 17, Energy = 21, Doubles = 23, Unknown = 99;
constexpr float UntilTheLid = 0.9f, Flood = 1.6f, TimeToLook = 0.6f;

GC_GET_REWARD granted(std::vector<Reward> rewards) {
    return {.success = 1, .boxId = 90001, .currentGold = 700, .currentGems = 80, .rewards = std::move(rewards)};
}

std::vector<ItemTypes> kinds(const std::vector<OpenBoxDefined::RewardItem>& items) {
    std::vector<ItemTypes> types;
    for (const auto& item : items) types.push_back(item.type);
    return types;
}

class OpenBoxTest : public ClientTest {
protected:
    OpenBoxTest() {
        WeaponRow rifle{.id = OpenShotgun, .level = 3, .quality = 3, .energy = 10};
        WeaponRow bow{.id = OpenBow, .level = 0, .quality = 5};
        rifle.weaponLevels = bow.weaponLevels = {{.level = 1}, {.level = 4, .unlockEnergy = 60}};
        DataManager::setWeaponTable({rifle, bow});
        GetWeaponModuleInstance().Load();
        UserInfo::setEquipSkin(100001);
    }

    void tapScreen() { tapAt(Director::center()); }
};

TEST_F(OpenBoxTest, JoinsEqualRewardsAndSetsTheBonusApart) {
    const auto data = OpenBoxDefined::CreateItemsData(granted({{1, Gems, 5},
                                                               {8001, Flag, 1},
                                                               {2, Gold, 100},
                                                               {0, Doubles, 3},
                                                               {2, Gold, 50},
                                                               {OpenBow, Weapon, 1},
                                                               {OpenBow, Weapon, 1}}));
    using enum ItemTypes;
    EXPECT_EQ(kinds(data.all),
              (std::vector{Coins, ItemTypes::Weapon, ItemTypes::Weapon, ItemTypes::Gems, Doubleler, ItemTypes::Flag}));
    EXPECT_EQ(kinds(data.normal), (std::vector{Coins, ItemTypes::Weapon, ItemTypes::Weapon, ItemTypes::Flag}));
    EXPECT_EQ(kinds(data.bonus), (std::vector{Doubleler, ItemTypes::Gems}));
    EXPECT_EQ(data.all.front().count, 150);
}

TEST_F(OpenBoxTest, ABoxOpensOnceAndEndsWithItsSummary) {
    std::vector<ItemTypes> cards;
    int ends = 0;
    const Weak<OpenBoxLayer> page = [&] {
        const auto layer = OpenBoxLayer::Create(1, granted({{2, Gold, 200}, {7, Unknown, 1}, {1, Gems, 50}}));
        layer->SetClickCallFunc([&](const auto* item) { item ? cards.push_back(item->type) : void(++ends); });
        G_ViewManager::Push(layer);
        return layer.get();
    }();
    tapScreen();
    wait(UntilTheLid);
    EXPECT_TRUE(cards.empty());
    tapScreen();
    EventManager::dispatchEvent(OPEN_BOX{});
    wait(Flood);
    EventManager::dispatchEvent(OPEN_BOX{});
    EXPECT_EQ(cards, std::vector{ItemTypes::Coins});
    EXPECT_TRUE(logged("type: 99"));
    tapScreen(); // two taps at once close one card
    tapScreen();
    wait(Flood);
    EXPECT_EQ(cards, (std::vector{ItemTypes::Coins, ItemTypes::Gems}));
    tapScreen();
    wait(TimeToLook);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(shown("您获得了"));
    tapScreen();
    wait(0.1f);
    EXPECT_FALSE(page);
}

TEST_F(OpenBoxTest, ABoxOpensAlsoForWhatHasNoCardWhichAListThenShows) {
    constexpr int Shards = 37, Glove = 10022;
    OpenBoxLayer::Open(90003, granted({{2, Gold, 200}, {Glove, Shards, 8}}));
    EXPECT_EQ(G_ViewManager::ViewName(), "OpenBoxLayer");
    wait(UntilTheLid);
    tapScreen();
    wait(Flood);
    EXPECT_EQ(G_ViewManager::Top(), nullptr);
    EXPECT_TRUE(shown("+8"));
    EXPECT_TRUE(shown("+200"));
}

TEST_F(OpenBoxTest, AnEmptyRewardGivesTheScreenBack) {
    G_ViewManager::Push(GetRewardLayer::Create(granted({{7, Unknown, 1}})));
    G_ViewManager::Push(OpenBoxLayer::Create(0, granted({})));
    wait(0.1f);
    EXPECT_EQ(G_ViewManager::Top(), nullptr);
}

} // namespace
