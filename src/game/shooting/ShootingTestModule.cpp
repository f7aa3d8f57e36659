#include "game/shooting/ShootingTestModule.h"

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/guide/GuideManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameMarks.h"
#include "engine/Log.h"
#include "game/debug/KestDebug.h"
#include "game/ui/Announcements.h"

void ShootingTestModule::Start() {
    _isRuning = true;
    _cd = LeftTimes;
    _shootingEnable = true;
    Note();
}

// The field shows the 0 for a frame before the attempt fails.
void ShootingTestModule::OnUpdate(float dt) {
    if (!_isRuning) return;
    if (_cd >= 0) {
        _cd -= dt;
        return;
    }
    _cd = 0;
    logInfo("[ShootingTestModule] 到时间了, 闯关失败");
    Fail();
}

void ShootingTestModule::Fail() {
    Stop();
    EventManager::dispatchEvent(PopUpShootingTestBuyDialog{});
}

void ShootingTestModule::Hit() {
    Stop();
    Success();
}

void ShootingTestModule::Success() {
    _cd = LeftTimes;
    const int cleared = Level();
    if (cleared < 1 || cleared > LevelCount()) return;
    _levelArray[cleared - 1]->SetBeat();
    const bool isWon = cleared == LevelCount();
    if (!isWon) _levelArray[cleared]->SetTarget();
    level.set(isWon ? 0 : cleared + 1);
    if (GameInfo::getOpenDuel()) Note();
}

// Once the lives are used up, the server expects the lost level, not the last cleared one.
void ShootingTestModule::Note() {
    const int cleared = Level() > 0 ? Level() - 1 : LevelCount();
    GameInfo::setOpenDuel(_buyTimes < _buyMax ? cleared : std::min(cleared + 1, LevelCount()));
}

int ShootingTestModule::CDTimes() const { return std::max(0, static_cast<int>(std::ceil(_cd))); }

const ShootingLevelData* ShootingTestModule::LevelData() const {
    return Level() >= 1 && Level() <= LevelCount() ? _levelArray[Level() - 1].get() : nullptr;
}

bool ShootingTestModule::IsMiss() const { return LevelData() && LevelData()->IsMiss(); }

void ShootingTestModule::SetMiss(bool miss) {
    if (LevelData()) _levelArray[Level() - 1]->SetMiss(!miss);
}

bool ShootingTestModule::_OnReceiveGameStart(const GC_RODEO_START_MESSAGE& data) {
    Levels levels;
    for (const record::RodeoInfo& info : data.rodeoInfos) levels.push_back(ShootingLevelData::Create(info));
    if (levels.empty() || std::ranges::count(levels, nullptr) > 0) return false;
    Stop();
    _cd = LeftTimes;
    ++_request;
    _buyLifePrice = data.buylifeCost;
    _buyMax = data.lifeTimes;
    _buyTimes = GuideManager::IsGuideShooting() ? _buyMax : 0;
    _levelArray = std::move(levels);
    _levelArray.front()->SetTarget();
    level.set(1);
    return true;
}

void ShootingTestModule::SendBuyTimes() {
    const auto onReply = [this, request = ++_request](const GC_BUY_RODEO_LIFE_MESSAGE& reply) {
        KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingBuyLeft");
        const bool bought = reply.errorMessage.empty();
        if (!bought) logError("[ShootingTestModule] no life: code {}, {}", reply.errorCode, reply.errorMessage);
        if (request != _request) return; // too late for the duel
        if (bought) OnReceiveBuyLife(reply);
        EventManager::dispatchEvent(SHOOT_LIFE{.bought = bought});
    };
    const auto onGivenUp = [this, request = _request] {
        if (request == _request) askForDuel();
    };
    askServer<GC_BUY_RODEO_LIFE_MESSAGE>(CG_BUY_RODEO_LIFE_MESSAGE{.index = Level()}, onReply,
                                         {.onGivenUp = onGivenUp});
}

// It isn't known whether the life was bought. If the duel is open, the server sends it again, with the lives that are
// left.
void ShootingTestModule::askForDuel() {
    const auto onReply = [this, request = ++_request](const GC_RODEO_START_MESSAGE& reply) {
        if (request != _request) return;
        if (reply.rodeoInfos.size() != _levelArray.size()) return SendResult(Level() - 1);
        const bool bought = reply.lifeTimes < _buyMax - _buyTimes;
        if (bought) OnReceiveBuyLife({.buylifeCost = reply.buylifeCost, .rodeoInfos = reply.rodeoInfos});
        EventManager::dispatchEvent(SHOOT_LIFE{.bought = bought});
    };
    const auto onGivenUp = [this, request = _request] {
        if (request == _request) SendResult(Level() - 1);
    };
    askServer<GC_RODEO_START_MESSAGE>(CG_RODEO_START_MESSAGE{}, onReply,
                                      {.isRepeatable = true, .onGivenUp = onGivenUp});
}

void ShootingTestModule::OnReceiveBuyLife(const GC_BUY_RODEO_LIFE_MESSAGE& data) {
    _buyLifePrice = data.buylifeCost;
    ++_buyTimes;
    const size_t known = std::min(_levelArray.size(), data.rodeoInfos.size());
    for (size_t i = 0; i < known; ++i) _levelArray[i]->SetMiss(data.rodeoInfos[i].canBiHit);
}

void ShootingTestModule::SendResult(int lv) {
    ++_request;
    const auto onReply = [this](const GC_GET_RODEO_REWARD_MESSAGE& reply) {
        reply.errorMessage.empty() ? EventManager::dispatchEvent(SHOOT_RESULT{}) : GiveUp();
    };
    askForPrizes(lv, onReply, {.onGivenUp = [this] { GiveUp(); }});
}

void ShootingTestModule::Settle() {
    Stop();
    const std::optional<int> levels = GameInfo::getOpenDuel();
    if (!levels || AskServer::isAwaited(GC_GET_RODEO_REWARD_MESSAGE::Name)) return;
    ++_request; // whatever the duel still asks for comes too late
    const auto onReply = [](const GC_GET_RODEO_REWARD_MESSAGE& reply) {
        if (reply.rewardIndex <= 0) return;
        Announcements::showInLobby([won = reply.rewardIndex] { Toast::show({"DuelPaid", {won}}, Toast::LENGTH_LONG); });
    };
    askForPrizes(*levels, onReply, {.isQuiet = true});
}

void ShootingTestModule::askForPrizes(int lv, std::function<void(const GC_GET_RODEO_REWARD_MESSAGE&)> onReply,
                                      AskOptions options) {
    options.isRepeatable = true; // the server settles a duel only once, and then repeats its reply
    const auto settle = [this, onReply, request = _request](const GC_GET_RODEO_REWARD_MESSAGE& reply) {
        KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingResult");
        if (!reply.errorMessage.empty())
            logError("[ShootingTestModule] not settled: code {}, {}", reply.errorCode, reply.errorMessage);
        if (request != _request) return;
        GameInfo::setOpenDuel({});
        SendCG_GET_RODEO_INFO_MESSAGE(); // an open duel counts as a try
        onReply(reply);
    };
    askServer<GC_GET_RODEO_REWARD_MESSAGE>(CG_GET_RODEO_REWARD_MESSAGE{.maxIndex = lv}, settle, std::move(options));
}

void ShootingTestModule::GiveUp() {
    ++_request;
    EventManager::dispatchEvent(SHOOTING_CLOSE{});
}
