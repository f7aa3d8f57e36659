#include "app/layer/guide/GuideManager.h"

#include <algorithm>
#include <span>

#include "app/layer/guide/view/LobbyGuides.h"
#include "app/sdk/DeviceIds.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/ControllerMessages.h"
#include "game/ui/guide/GuideInSportsGame.h"

namespace {
using Types = GuideManager::Types;

constexpr std::string_view LockedKeys[] = {"dungeon", "shop", "team", "shooting"};
constexpr int CupsOfManager = 100;

struct CupsLock {
    int cups = 12; // until a GuideManager is created
};

struct Flag {
    Types type;
    bool GuideRecord::*done;
};
// The lobby guides come first, in their order.
constexpr Flag Flags[] = {
    {Types::Honor, &GuideRecord::honor},
    {Types::WeaponsEquip, &GuideRecord::weaponsEquip},
    {Types::GoToSports, &GuideRecord::goToSports},
    {Types::FragmentBox, &GuideRecord::fragmentBox},
    {Types::Shop, &GuideRecord::shop},
    {Types::Shooting, &GuideRecord::shooting},
    {Types::BattleResultCups, &GuideRecord::resultCups},
    {Types::BattleResultFragment, &GuideRecord::resultFragment},
};
constexpr size_t LobbyGuideCount = 6;

std::shared_ptr<BaseGuideLayer> createLayer(Types type) {
    const auto vm = GuideViewModule::createLayer(type);
    switch (type) {
        case Types::Honor:
            return std::make_shared<HonorGuidLayer>(vm);
        case Types::WeaponsEquip:
            return std::make_shared<WeaponGuidLayer>(vm);
        case Types::GoToSports:
            return GuideInSportsGame::Create();
        case Types::Shop:
            return std::make_shared<ShopGuidLayer>(vm);
        case Types::BattleResultCups:
            return std::make_shared<BattleResultCupsGuide>(vm);
        case Types::BattleResultFragment:
            return std::make_shared<BattleResultFragmentGuide>(vm);
        case Types::FragmentBox:
            return std::make_shared<FragmentBoxGuide>(vm);
        case Types::Shooting:
            return std::make_shared<ShootingGuideLayer>(vm);
        default:
            return nullptr;
    }
}
} // namespace

GuideManager& GetGuideInstance() { return Modules::get<GuideManager>(); }

// Replaces whatever was saved before: players get only the guide to the battle.
void GuideManager::Init() {
    _layer.reset();
    _record = {.honor = true,
               .weaponsEquip = true,
               .shop = true,
               .fragmentBox = true,
               .resultCups = true,
               .resultFragment = true,
               .goToSports = false,
               .shooting = true};
    Modules::get<CupsLock>().cups = CupsOfManager;
    GameInfo::setGuide(_record);
}

std::optional<Types> GuideManager::NextGuideType() {
    const GuideRecord& record = GetGuideInstance()._record;
    for (const Flag& flag : std::span(Flags).first<LobbyGuideCount>()) {
        if (!(record.*flag.done)) return flag.type;
    }
    return std::nullopt;
}

void GuideManager::CheckMain() {
    logInfo("GuideManager.CheckMain()");
    const auto type = NextGuideType();
    if (!type) return logInfo("type == nil");
    GetGuideInstance().guideByType(*type);
    logInfo("guide type: {}", static_cast<int>(*type));
    if (*type == Types::GoToSports) {
        controller::post(controller::TrggerShow{});
    } else if (*type != Types::FragmentBox) {
        controller::post(controller::TrggerHide{});
    }
}

void GuideManager::CheckBattle() {
    GuideManager& manager = GetGuideInstance();
    if (!manager._record.resultCups) {
        manager.guideByType(Types::BattleResultCups);
    } else if (!manager._record.resultFragment) {
        manager.guideByType(Types::BattleResultFragment);
    }
}

void GuideManager::NextStep() {
    if (BaseGuideLayer* guide = GetGuideInstance().NowGuide()) guide->nextStep();
}

void GuideManager::Play() {
    if (BaseGuideLayer* guide = GetGuideInstance().NowGuide()) guide->play();
}

bool GuideManager::IsRunning(Types type) {
    const BaseGuideLayer* guide = GetGuideInstance().NowGuide();
    return guide && guide->getType() == type;
}

void GuideManager::CacheWeaponNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::WeaponsEquip, step);
}
void GuideManager::CacheHonor(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::Honor, step);
}
void GuideManager::CacheShopNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::Shop, step);
}
void GuideManager::CacheBattleResultCupsNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::BattleResultCups, step);
}
void GuideManager::CacheBattleResultFragmentNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::BattleResultFragment, step);
}
void GuideManager::CacheFragmentBoxNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::FragmentBox, step);
}
void GuideManager::CacheShootingNode(Node* node, std::optional<int> step) {
    GetGuideInstance().CacheNode(node, Types::Shooting, step);
}
void GuideManager::cacheCustomButton(Node* node) {
    GetGuideInstance().CacheNode(node, Types::Custom, classic::GuideDefined::StepIDs::Custom_Enter);
}

void GuideManager::ForceSaveFinish() {
    GuideManager& manager = GetGuideInstance();
    if (const BaseGuideLayer* guide = manager.NowGuide()) manager.SaveFinish(guide->getType());
}

bool GuideManager::IsShowBackButton() { return UtilIsReview() || GetGuideInstance()._record.goToSports; }

void GuideManager::AutoCallBack(std::string_view type) {
    const bool isItsGuide = (type == "weapon" && IsGuideWeapon()) || (type == "shop" && IsGuideShop()) ||
                            (type == "honor" && IsGuideHonor());
    if (!isItsGuide) return;
    NextStep();
    Play();
}

bool GuideManager::CheckCupsLock(std::string_view key) {
    return UtilIsReview() ? CheckCupsLockReview(key) : CheckCupsLockNormal(key);
}

bool GuideManager::CheckCupsLockNormal(std::string_view key) {
    return CheckCupsLockReview(key) && UserInfo::getCups() < TeamLockCups();
}

bool GuideManager::CheckCupsLockReview(std::string_view key) {
    return std::find(std::begin(LockedKeys), std::end(LockedKeys), key) != std::end(LockedKeys);
}

int GuideManager::TeamLockCups() { return Modules::get<CupsLock>().cups; }

void GuideManager::guideByType(Types type) {
    const auto layer = createLayer(type);
    if (!layer) return logError("[GuideManager] there is no guide of type {}", static_cast<int>(type));
    startGuide(layer);
}

void GuideManager::startGuide(const std::shared_ptr<BaseGuideLayer>& layer) {
    _CloseGuide();
    layer->registerFinishEvent(
        [&guide = *layer](Types finished, bool isSave) { GetGuideInstance()._OnFinish(guide, finished, isSave); });
    layer->addToScene();
    _layer = layer;
}

// Shows the hub's trigger button again, which a guide may have hidden.
void GuideManager::_CloseGuide() {
    BaseGuideLayer* guide = NowGuide();
    _layer.reset();
    if (!guide) return;
    guide->close();
    controller::post(controller::TrggerShow{});
}

void GuideManager::_OnFinish(const BaseGuideLayer& layer, Types type, bool isSave) {
    if (NowGuide() != &layer) return;
    _CloseGuide();
    if (isSave) SaveFinish(type);
}

void GuideManager::SaveFinish(Types type) {
    for (const Flag& flag : Flags) {
        if (flag.type == type) _record.*flag.done = true;
    }
    GameInfo::setGuide(_record);
}

void GuideManager::CacheNode(Node* node, Types type, std::optional<int> step) {
    if (IsRunning(type)) cacheTriggerNode(node, step);
}

void GuideManager::addTriggerNode(Node* node, ClickFunc clickFunc) {
    if (node && IsGuideing()) NowGuide()->addTriggerNode(*node, std::move(clickFunc));
}

void GuideManager::cacheTriggerNode(Node* node, std::optional<int> step, ClickFunc clickFunc) {
    if (IsGuideing()) NowGuide()->cacheTriggerNode(node, step, std::move(clickFunc));
}

void GuideManager::resetAllNodes() {
    if (IsGuideing()) NowGuide()->resetAllNodes();
}
