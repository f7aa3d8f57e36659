#include "app/layer/guide/view/LobbyGuides.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/guide/GuideManager.h"
#include "app/manager/EventManager.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Scene.h"

namespace {
using Hand = GuideStep::Hand;
using Taps = GuideStep::Taps;

constexpr int OverTouchMask = 2;

constexpr GuideStep HonorSteps[] = {
    {.text = "点击进入荣誉之路，我们可以领取到丰富的奖励内容", .hand = Hand::AfterText, .isDark = false},
    {.isDark = false},
    {.text = "当玩家达到指定杯数时，可以领取对应的奖励内容", .hand = Hand::AfterText, .handOffset = {280, -60}},
    {.text = "点击开启宝箱", .hand = Hand::AfterText, .handOffset = {160, -100}, .isDark = false, .taps = Taps::Pass},
    {.isDark = false, .taps = Taps::Pass},
    {.text = "宝箱内产出的枪械能量，可以用于提升枪械的等级",
     .hand = Hand::AfterText,
     .handOffset = {160, -100},
     .isDark = false,
     .taps = Taps::Pass},
    {},
};

constexpr GuideSpeaker WeaponButtonSpeaker{{-1, 1}, {105, -130}, false, {-10, 0}};
constexpr GuideStep WeaponSteps[] = {
    {.text = "点击“枪械”按钮，进入到枪械界面",
     .speaker = WeaponButtonSpeaker,
     .hand = Hand::AfterText,
     .isDark = false},
    {.isDark = false},
    {.text = "当能量条变为绿色，表示枪械可进行升级", .hand = Hand::AtOnce, .handOffset = {110, 18}},
    {.text = "可以通过点击查看枪械相应的技能效果", .speaker = GuideStep::TopLeft, .hand = Hand::AfterText},
    {.text = "现在我们来升级一下枪械吧",
     .speaker = GuideStep::TopLeft,
     .hand = Hand::AfterText,
     .handOffset = {110, -30}},
    {.text = "通过升级可以提高武器的基础伤害,以及技能效果",
     .speaker = GuideStep::TopLeft,
     .hand = Hand::AfterText,
     .handOffset = {90, -60}},
    {},
};

constexpr int FreeItemStep = 2;
constexpr GuideStep ShopSteps[] = {
    {.text = "商城可以每天领取到免费奖励", .hand = Hand::AfterText, .isDark = false},
    {.isDark = false},
    {.text = "奖励内容会每天随机刷新，千万不要错过哦~！", .hand = Hand::AfterText, .handOffset = {0, -280}},
    {},
};

constexpr GuideStep FragmentBoxSteps[] = {
    {.text = "当收集了50枚金碎片后，就可以开启大型宝箱", .isDark = false, .taps = Taps::Shield},
    {.text = "点击领取", .hand = Hand::AtOnce, .handOffset = {}, .isDark = false, .taps = Taps::Shield},
    {.isDark = false, .taps = Taps::Advance},
    {.isDark = false, .taps = Taps::Shield},
};

constexpr GuideStep CupsSteps[] = {
    {.text = "通过提升杯数可以在荣誉之路中领取奖励",
     .hand = Hand::AfterText,
     .handOffset = {100, -80},
     .taps = Taps::Advance},
    {.taps = Taps::Advance},
};

constexpr GuideStep FragmentSteps[] = {
    {.text = "通过收集金色碎片，可以开启大型宝箱",
     .speaker = GuideStep::TopLeft,
     .hand = Hand::AfterText,
     .handOffset = {100, -80},
     .taps = Taps::Advance},
    {.taps = Taps::Advance},
};

constexpr GuideStep ShootingSteps[] = {
    {.text = "紧张刺激的射击决斗开始了！快来试试您的枪法！还有实物奖励可以赢取呦！",
     .speaker = {{1, 1}, {-505, -130}},
     .hand = Hand::AfterText},
    {.isDark = false, .taps = Taps::Shield},
    {.text = "击败敌人可以获得超值奖励，来看看你能否大获全胜吧！",
     .speaker = {{}, {-355, -130}},
     .hand = Hand::AfterText},
    {.isDark = false, .taps = Taps::Shield},
    {.text = "敌人走到我们枪口上了，击败他！", .speaker = {{}, {-150, -130}}, .hand = Hand::AfterText},
    {},
};

GuidedItem* itemOf(Node* node) { return dynamic_cast<GuidedItem*>(node); }
} // namespace

HonorGuidLayer::HonorGuidLayer(std::shared_ptr<GuideLayerVM> vm) : StepGuideLayer(std::move(vm), HonorSteps) {}

void HonorGuidLayer::onStep(int step, Node& lit) {
    constexpr int RewardStep = 2, BoxStep = 3;
    if (step == BoxStep) GuideManager::ForceSaveFinish();
    if (auto* reward = step == RewardStep ? itemOf(&lit) : nullptr) reward->PlayEffect();
}

// The guide is saved as done at the box's step, so a player who never gets there sees it again.
void HonorGuidLayer::onEnd() {
    logInfo("结束荣誉之路引导");
    finish(false);
}

WeaponGuidLayer::WeaponGuidLayer(std::shared_ptr<GuideLayerVM> vm) : StepGuideLayer(std::move(vm), WeaponSteps) {}

void WeaponGuidLayer::onStep(int step, Node&) { logInfo("addAllElement step: {}", step); }

ShopGuidLayer::ShopGuidLayer(std::shared_ptr<GuideLayerVM> vm) : StepGuideLayer(std::move(vm), ShopSteps) {}

void ShopGuidLayer::onStep(int step, Node& lit) {
    if (step == FreeItemStep) _freeItem = &lit;
}

void ShopGuidLayer::onEnd() {
    if (GuidedItem* item = itemOf(_freeItem.get())) item->BindData();
    _freeItem.reset();
    finish(true);
}

FragmentBoxGuide::FragmentBoxGuide(std::shared_ptr<GuideLayerVM> vm)
    : StepGuideLayer(std::move(vm), FragmentBoxSteps, OverTouchMask) {}

void FragmentBoxGuide::onEnd() {
    finish(true);
    EventManager::dispatchEvent(OPEN_BOX{});
}

void BattleResultGuide::addToScene() {
    Director::runningScene()->addChild(shared_from_this(), Director::center(), SceneOrder::Dialog + 1);
}

void BattleResultGuide::onStep(int step, Node&) {
    if (step == 0) GuideManager::ForceSaveFinish();
}

BattleResultCupsGuide::BattleResultCupsGuide(std::shared_ptr<GuideLayerVM> vm)
    : BattleResultGuide(std::move(vm), CupsSteps) {}

BattleResultFragmentGuide::BattleResultFragmentGuide(std::shared_ptr<GuideLayerVM> vm)
    : BattleResultGuide(std::move(vm), FragmentSteps) {}

ShootingGuideLayer::ShootingGuideLayer(std::shared_ptr<GuideLayerVM> vm)
    : StepGuideLayer(std::move(vm), ShootingSteps) {}
