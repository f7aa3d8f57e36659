#include "game/shooting/ShootingTestModule.h"

#include "app/events/ShopEvents.h"
#include "app/layer/guide/GuideManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/utility/AskServer.h"
#include "engine/Log.h"
#include "game/debug/KestDebug.h"

void ShootingTestModule::Start() {
    _isRuning = true;
    _cd = LeftTimes;
    _shootingEnable = true;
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
    if (cleared == LevelCount()) return level.set(0);
    _levelArray[cleared]->SetTarget();
    level.set(cleared + 1);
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
    askServer<GC_BUY_RODEO_LIFE_MESSAGE>(CG_BUY_RODEO_LIFE_MESSAGE{.index = Level()}, onReply,
                                         {.onGivenUp = [this] { SendResult(Level() - 1); }});
}

void ShootingTestModule::OnReceiveBuyLife(const GC_BUY_RODEO_LIFE_MESSAGE& data) {
    _buyLifePrice = data.buylifeCost;
    ++_buyTimes;
    const size_t known = std::min(_levelArray.size(), data.rodeoInfos.size());
    for (size_t i = 0; i < known; ++i) _levelArray[i]->SetMiss(data.rodeoInfos[i].canBiHit);
}

void ShootingTestModule::SendResult(int lv) {
    const auto onReply = [this, request = ++_request](const GC_GET_RODEO_REWARD_MESSAGE& reply) {
        KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingResult");
        const bool paid = reply.errorMessage.empty();
        if (!paid) logError("[ShootingTestModule] not settled: code {}, {}", reply.errorCode, reply.errorMessage);
        if (request == _request) paid ? EventManager::dispatchEvent(SHOOT_RESULT{}) : GiveUp();
    };
    // The server settles a duel once, and says so again.
    askServer<GC_GET_RODEO_REWARD_MESSAGE>(CG_GET_RODEO_REWARD_MESSAGE{.maxIndex = lv}, onReply,
                                           {.isRepeatable = true, .onGivenUp = [this] { GiveUp(); }});
}

void ShootingTestModule::GiveUp() {
    ++_request;
    EventManager::dispatchEvent(SHOOTING_CLOSE{});
}
