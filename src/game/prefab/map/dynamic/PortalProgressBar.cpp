#include "game/prefab/map/dynamic/PortalProgressBar.h"

#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Actions.h"
#include "engine/ui/Progress.h"
#include "game/ClientConfig.h"
#include "game/GameDefined.h"
#include "game/battle/BattleOpenCheck.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/LobbySlots.h"

namespace portal {
namespace {

namespace GameTypes = G_GameDefined::GameTypes;

bool isPair() { return MainViewModule::get().Team().Number() == 2; }

void announce(bool isTaransfer) { EventManager::dispatchEvent(MAIN_VIEW_TRANSFER{.isTaransfer = isTaransfer}); }

// Reports the hero's position. The server starts a pair's battle only at the portal, and the regular reports come late.
void tellPlace() {
    const Entity* hero = EntityManager::GetBrawlerEntity();
    const auto* point = hero ? hero->Get<component::Point>() : nullptr;
    if (point) SendCG_SCENE_MOVE({.isFirst = 0, .x = point->x, .y = point->y});
}

void enterBattle() {
    if (G_ClientConfig::IsAudit()) return;
    const G_ClientConfig::Values& config = G_ClientConfig::values();
    switch (BattleOpenCheck::getInstance().GetOpenType()) {
        case BattleOpenCheck::OpenType::BeforeTime:
            return Toast::show({"吃鸡模式尚未开启，请%s-%s再来。", {config.BattleOpenTime, config.BattleEndTime}});
        case BattleOpenCheck::OpenType::PassedTime:
            return Toast::show("吃鸡模式已关闭，请明天再来。");
        case BattleOpenCheck::OpenType::Opnging:
            break;
    }
    G_Utility::SetGameType(isPair() ? GameTypes::M_Sports : GameTypes::S_Sports);
    if (isPair()) {
        NetworkManager::sendAsyncMessage(CG_MATCH_MAKING::Name, [] {
            tellPlace();
            SendCG_CHANGE_MATCH_MODLE({.matchMode = GameTypes::M_Sports, .raidsId = 0});
        });
    } else {
        NetworkManager::sendAsyncMessage(
            CG_MATCH_MAKING{.matchMode = GameTypes::S_Sports, .aiMode = 0, .matchPartner = 1, .raidsId = 0});
    }
}

void enterDungeon() {
    using Step = GuideLayerViewData::ViewStepID;
    const GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    const bool guided = !isPair() && guide.isNeedGuide();
    if (guided && !guide.checkCanStep(Step::AdventureStep2) && !guide.checkCurrentStep(Step::AdventureStep1)) return;
    ViewRoute::current().GoTo("LevelLayer");
}

} // namespace

ProgressBar::ProgressBar(int type) : _type(type) {
    const std::string number = std::to_string(type);
    _bar = addChild(::ProgressBar::create("#map_progress_bar" + number + ".png"));
    _bar->setVisible(false);
    addChild(Sprite::create(i18n::getSpriteName("#main_map_mode_" + number + ".png")));
}

void ProgressBar::Run() {
    announce(true);
    _bar->runAction(
        Actions::sequence({Actions::progressFromTo(Duration, 0, 100), Actions::call([this] { _OnFinish(); })}));
}

void ProgressBar::Stop() {
    _refusal.disconnect();
    _arrival.disconnect();
    _bar->stopAllActions();
    _bar->setPercent(0);
    announce(false);
}

void ProgressBar::_OnFinish() {
    announce(false);
    if (_type != G_GameDefined::TriggerTypes::Sports) return enterDungeon();
    if (isPair()) awaitPartner();
    enterBattle();
}

// A battle can't begin before both players are back home. If the player still stands here when the partner arrives, the
// search starts again by itself.
void ProgressBar::awaitPartner() {
    _refusal = EventManager::addEventListener<GC_MATCH_OVER_TIME>([this](const GC_MATCH_OVER_TIME&) {
        _arrival = MainViewModule::get().Team().OnChanged([this] {
            const MainTeammate* partner = MainViewModule::get().Team().GetTeammate();
            if (partner && partner->Where() != MainTeammate::Presence::Free) return;
            _arrival.disconnect();
            if (partner) enterBattle();
        });
    });
}

} // namespace portal
