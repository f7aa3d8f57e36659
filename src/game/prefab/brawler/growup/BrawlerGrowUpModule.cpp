#include "game/prefab/brawler/growup/BrawlerGrowUpModule.h"

#include "app/events/GameEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/DungeonGame.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/tables/GameData.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"

namespace {
constexpr std::string_view NormalDialog = "GrowUpDialog";
constexpr std::string_view AdDialog = "GrowUpDialogAD";
} // namespace

BrawlerGrowUpModule::BrawlerGrowUpModule(DungeonGame& game, BrawlerManager& brawlerManager)
    : _game(game), _brawlerManager(brawlerManager) {}

void BrawlerGrowUpModule::Start() {
    using EventManager::addEventListener;
    Stop();
    _unanswered.clear();
    _events += addEventListener<GameControllerRefresh>(this, &BrawlerGrowUpModule::_OnRevived);
    _events += addEventListener<GC_CHOICE_BUFF>(this, &BrawlerGrowUpModule::_OnReceiveChoice);
    _events += addEventListener<GC_SYN_BATTLE_BUFF>(this, &BrawlerGrowUpModule::_OnReceiveSyn);
    _events += addEventListener<GC_SYN_OTHERS_BUFFS>(this, &BrawlerGrowUpModule::_OnReceiveSynOthers);
    _events += addEventListener<GC_COST_ADV_ADD_BUFF>(this, &BrawlerGrowUpModule::_OnReceiveCost);
}

void BrawlerGrowUpModule::ExitGame() {
    _offers.clear();
    _synCounter = 0;
}

const GrowData* BrawlerGrowUpModule::Get(int id) const {
    const auto& table = G_Utility::AllGrowData();
    const auto record = table.find(id);
    if (record != table.end()) return &record->second;
    logInfo("[BrawlerGrowUpModule] Get({}) not find!", id);
    return nullptr;
}

BrawlerData* BrawlerGrowUpModule::BrawlerGrow(std::optional<int64_t> userId) const {
    const BrawlerPrefab* brawler = _brawlerManager.Get(userId);
    return brawler ? &brawler->Data() : nullptr;
}

void BrawlerGrowUpModule::LoadGrowUpToCache(const GC_PVE_BATTLE_BUFF& data) {
    _synCounter = data.curState;
    _SetOffers(data.buffArr);
}

void BrawlerGrowUpModule::ShowGrowUpDialog() {
    if (_game.OverData() || _offers.empty()) return _Finish();
    _unanswered = _offers;
    // A dead player chooses after the revive.
    if (!_game.ControlledBrawler()) return _Finish();
    Popup::PopAll();
    ViewRoute::current().GoTo(_showType == ShowTypes::Normal ? NormalDialog : AdDialog, std::exchange(_offers, {}));
}

void BrawlerGrowUpModule::_OnReceiveChoice(const GC_CHOICE_BUFF& message) {
    if (message.userId == UserInfo::getUserId()) {
        playEffect("music/select_growup.wav");
        _synCounter = message.buffState;
        _GoOnWith(message.buffs);
    }
    if (BrawlerData* brawler = BrawlerGrow(message.userId)) brawler->AddGrowUp(message.buffState, Get(message.buff.id));
}

void BrawlerGrowUpModule::_OnReceiveSyn(const GC_SYN_BATTLE_BUFF& message) {
    if (message.levelId != _game.Level() || message.curState == _synCounter) {
        logInfo("[BrawlerGrowUpModule] sync of level {}, state {} discarded", message.levelId, message.curState);
        return;
    }
    _synCounter = message.curState;
    BrawlerData* brawler = BrawlerGrow();
    if (!brawler) return;
    // If the reply to a declined offer was lost, nothing is rebuilt, but the choice is over all the same.
    const bool rebuilt = brawler->SynGrowUp(message.curState, _Known(message.choiseArr));
    if (rebuilt || message.buffArr.empty()) _GoOnWith(message.buffArr);
}

void BrawlerGrowUpModule::_OnReceiveSynOthers(const GC_SYN_OTHERS_BUFFS& message) {
    for (const record::PlayerChoseBuffs& other : message.othersBuffds) {
        if (BrawlerData* brawler = BrawlerGrow(other.userId)) brawler->SynGrowUp(other.buffState, _Known(other.buffs));
    }
}

void BrawlerGrowUpModule::_OnReceiveCost(const GC_COST_ADV_ADD_BUFF& message) {
    if (!message.ErrMsg.empty()) Toast::show(LocalText(message.ErrMsg));
}

// The revive dialog has replaced the open choice. The choice must come back, because the door stays shut without it.
void BrawlerGrowUpModule::_OnRevived() {
    const std::string_view dialog = _showType == ShowTypes::Normal ? NormalDialog : AdDialog;
    if (!_unanswered.empty() && !ViewRoute::current().IsActive(dialog)) ViewRoute::current().GoTo(dialog, _unanswered);
}

void BrawlerGrowUpModule::_SetOffers(const std::vector<record::Buff>& buffs) {
    _showType = buffs.empty() || buffs.front().baseType == 0 ? ShowTypes::Normal : ShowTypes::AD;
    _offers.clear();
    for (const record::Buff& buff : buffs) _offers.push_back({buff.id, buff.buffType});
}

void BrawlerGrowUpModule::_GoOnWith(const std::vector<record::Buff>& offers) {
    _unanswered.clear();
    ViewRoute::current().Cancel(NormalDialog);
    ViewRoute::current().Cancel(AdDialog);
    if (offers.empty()) {
        controller::post(controller::Enable{.enable = true});
        _Finish();
    } else {
        _SetOffers(offers);
        ShowGrowUpDialog();
    }
}

void BrawlerGrowUpModule::_Finish() { _game.Flow(G_GameDefined::CleanTaskTypes::GrowPopup); }

std::vector<record::Buff> BrawlerGrowUpModule::_Known(std::vector<record::Buff> list) const {
    std::erase_if(list, [this](const record::Buff& buff) { return !Get(buff.id); });
    return list;
}
