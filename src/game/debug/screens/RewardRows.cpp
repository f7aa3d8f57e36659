#include "app/layer/box/layer/CurrencyCards.h"
#include "app/layer/box/layer/GetPowerPoints.h"
#include "app/layer/box/layer/GetRewardLayer.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/box/layer/OpenBoxResult.h"
#include "app/layer/result/main/GoldEggOpenLayer.h"
#include "app/layer/skin/GetRoleLayer.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int LargeCount = 9'999'999;
constexpr int RewardGun = 10002, RewardPaint = 10102, RewardHero = 100001, RewardDance = 9003, RewardFlag = 8001,
              RewardCanopy = 6005;

// One of each kind that the server sends.
OpenBoxDefined::RewardMessage everything() {
    OpenBoxDefined::RewardMessage message;
    message.rewards = {{0, 2, 1'000'000},    {RewardGun, 21, 12000}, {0, 1, 20000},       {0, 23, 500},
                       {RewardHero, 3, 1},   {RewardGun, 10, 1},     {RewardFlag, 15, 1}, {RewardCanopy, 16, 1},
                       {RewardDance, 17, 1}, {RewardPaint, 18, 1}};
    message.currentGold = UserInfo::getUserGold() + 1'000'000;
    message.currentGems = UserInfo::getUserGem() + 20000;
    return message;
}

// Chooses the hero who dances.
void dress() { UserInfo::setEquipSkin(RewardHero); }

void present(std::shared_ptr<Node> card) { Director::runningScene()->addChild(std::move(card), Director::center()); }

// The weapon must have the energy before its card comes.
void revealEnergy() {
    constexpr int Energy = 12000;
    GetWeaponModuleInstance().AddWeaponPower(RewardGun, Energy);
    present(GetPowerPoints::Create(RewardGun, Energy));
}

template <int boxType>
void openBox() {
    G_ViewManager::Push(OpenBoxLayer::Create(boxType, everything()));
}

constexpr std::string_view OpenedBox = "weapon/openbox.json";

template <int eggsLeft>
void openEgg() {
    if (const auto box = Fixtures::get<GC_OPEN_BIG_BOX>(OpenedBox))
        G_ViewManager::Push(GoldEggOpenLayer::create({box->curGold, eggsLeft, box->items}));
}

// The treasure of the older boxes.
void openTreasureBox() {
    constexpr int TreasureBox = 2;
    const auto box = Fixtures::get<GC_OPEN_BIG_BOX>(OpenedBox);
    if (!box) return;
    OpenBoxDefined::RewardMessage reward;
    for (const record::BoxItem& item : box->items)
        reward.rewards.push_back({.id = item.id, .itemType = item.itemType, .count = item.count});
    reward.currentGold = box->curGold;
    G_ViewManager::Push(OpenBoxLayer::Create(TreasureBox, reward));
}

constexpr Row RewardRowTable[] = {
    {"egg", openEgg<9999>},
    {"egg_last", openEgg<0>},
    {"new_role", [] { Director::runningScene()->addChild(std::make_shared<GetRoleLayer>(RewardHero)); }, Developers},
    {"reveal_gold", [] { present(GetCoins::Create(LargeCount)); }},
    {"reveal_gems", [] { present(GetGems::Create(LargeCount)); }},
    {"reveal_doubles", [] { present(GetDoubles::Create(LargeCount)); }},
    {"reveal_energy", revealEnergy},
    {"reveal_hero", [] { present(GetNewBrawlers::Create(8)); }},
    {"reveal_weapon", [] { present(GetNewWeapons::Create(RewardGun)); }},
    {"reveal_paint", [] { present(GetNewWeaponPaint::Create(RewardPaint)); }},
    {"reveal_dance",
     [] {
         dress();
         present(GetNewDance::Create(RewardDance));
     }},
    {"reveal_box_dance",
     [] {
         present(GetDance::Create({RewardHero, RewardDance}));
     }},
    {"reveal_flag", [] { present(GetNewFlag::Create(RewardFlag)); }},
    {"reveal_parachute", [] { present(GetNewParachute::Create(RewardCanopy)); }},
    {"reveal_chain", [] { G_ViewManager::Push(GetRewardLayer::Create(everything())); }},
    {"box_small", openBox<1>},
    {"box_large", openBox<2>},
    {"box_treasure", openTreasureBox},
    {"box_super", openBox<4>, Developers},
    {"box_result", [] { present(OpenBoxResult::Create(OpenBoxDefined::CreateItemsData(everything()), [] {})); }},
};
} // namespace

std::span<const Row> rewardRows() { return RewardRowTable; }

} // namespace DebugScreens
