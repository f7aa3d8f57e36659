#include "app/messages_cn/AccountRecords.h"
#include "app/ui/PersonLevelIcon.h"
#include "app/ui/TopBar.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/BlueDialog.h"
#include "game/ui/dialog/HelpDialog.h"
#include "game/ui/dialog/HeroLvUpDialog.h"
#include "game/ui/dialog/NativeShareDialog.h"
#include "game/ui/dialog/RewardDialog.h"

namespace DebugScreens {

namespace {
const RewardEntry Gold{ItemType::GOLD, 0, Largest};
const RewardEntry Ore{ItemType::ORE, 0, 999'999};
const RewardEntry Pieces{ItemType::WEAPONS_PIECE, 10017, 9999};

void openManyRewards() {
    using namespace ItemType;
    const std::vector<RewardEntry> rewards{
        Gold, Ore, Pieces, {EQUIP, 10011012, 1}, {FLAG, 8001, 2}, {SKIN_PIECE, 1, 30}, {HERO, 2, 1}, {GEM, 0, 5}};
    showRewards(rewards);
}

void openWheelReward() {
    Popup::Enqueue(RewardDialog::Create({.showMulti = true, .rewards = {Pieces}, .renewChip = [](int, int) {}}));
}

void showTopBar() {
    Node& stage = plainStage();
    stage.addChild(TopBar::create(), Director::size().at(Anchor::TopRight) - Vec2{20, 40});
    stage.addChild(PersonLevelIcon::create(126), Director::center());
}

constexpr Row CommonRows[] = {
    {"gems", [] { Popup::Enqueue(BlueDialog::Create()); }, Developers},
    {"help", [] { Popup::Enqueue(HelpDialog::Create()); }},
    {"help_markup", [] { Popup::Enqueue(HelpDialog::Create(HelpDialog::Body::Markup)); }, Developers},
    {"hero_level", [] { Popup::Enqueue(HeroLvUpDialog::Create({.weaponId = 10017, .level = 100})); }},
    {"share", [] { Popup::Enqueue(NativeShareDialog::Create()); }, Developers},
    {"reward",
     [] {
         showRewards({Gold, Ore, Pieces});
     }},
    {"reward_many", openManyRewards},
    {"reward_wheel", openWheelReward},
    {"top_bar", showTopBar, Developers},
};
} // namespace

std::span<const Row> commonRows() { return CommonRows; }

Node& plainStage() {
    Scene& scene = *Director::runningScene();
    scene.addChild(ColorRect::create(Color::hex(0x45607a)));
    return scene;
}

} // namespace DebugScreens
