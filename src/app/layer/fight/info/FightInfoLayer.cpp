#include "app/layer/fight/info/FightInfoLayer.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/FightInfoBuffs.h"
#include "app/layer/fight/info/FightInfoClip.h"
#include "app/layer/fight/info/FightInfoCounters.h"
#include "app/layer/fight/info/FightInfoEmotes.h"
#include "app/layer/fight/info/FightInfoEquips.h"
#include "app/layer/fight/info/FightInfoExplain.h"
#include "app/layer/fight/info/FightInfoGas.h"
#include "app/layer/fight/info/FightInfoNews.h"
#include "app/layer/fight/info/FightInfoObserve.h"
#include "app/layer/fight/info/FightInfoPartners.h"
#include "app/layer/fight/info/FightInfoPickup.h"
#include "app/layer/fight/info/FightInfoStart.h"
#include "app/layer/fight/info/FightInfoVoice.h"
#include "app/layer/fight/info/FightInfoWaves.h"
#include "app/manager/GameManager.h"

namespace classic {

// Parts that are added later are drawn above the others.
FightInfoLayer::FightInfoLayer() {
    _counters = addPart<FightInfoCounters>();
    _clip = addPart<FightInfoClip>();
    _buffs = addPart<FightInfoBuffs>();
    addPart<FightInfoVoice>();
    const auto partners = addPart<FightInfoPartners>();
    _emotes = addPart<FightInfoEmotes>(*partners);
    addPart<FightInfoPickup>();
    _start = addPart<FightInfoStart>();
    addPart<FightInfoGas>();
    _equips = addPart<FightInfoEquips>();
    _observe = addPart<FightInfoObserve>([this] { exitObserveCallback(); });
    addPart<FightInfoExplain>();
    addPart<FightInfoNews>();
    if (GameManager::IsDungeon()) _waves = addPart<FightInfoWaves>();
    _revival = addPart<FightInfoRevival>();

    pushEventListener<SHOW_OBSERVE>(this, &FightInfoLayer::showObserve);
    pushEventListener<CHANGE_ALIVE_NUMBER>(this, &FightInfoLayer::receiveChangeAliveNumber);
}

FightInfoLayer::~FightInfoLayer() = default;

void FightInfoLayer::enterPhase(FightInfoPart::Phase phase) {
    for (const auto& part : _parts) part->enterPhase(phase);
}

void FightInfoLayer::GameStart() {
    if (_waves) _waves->GameStart();
    _clip->RemoveThrowArea();
}

void FightInfoLayer::OnUpdate(float /*dt*/, float mapScale) {
    _clip->UpdateArea(mapScale);
    _start->UpdateTip();
}

void FightInfoLayer::UpdateDungeonInfo(const GC_ADD_ROLE& wave) {
    if (_waves) _waves->UpdateDungeonInfo(wave);
}

int FightInfoLayer::GetMonsterTimes() const { return _waves ? _waves->GetMonsterTimes() : 1; }

void FightInfoLayer::ShowRespawnTips(const RespawnOffer& offer) { _revival->ShowRespawnTips(offer); }

void FightInfoLayer::setGuide() {
    setPrepare();
    _start->setGuide();
    for (const auto& part : {_counters, _emotes, _buffs, std::shared_ptr<FightInfoPart>(_equips)})
        part->setVisible(false);
}

// --- Watching the others after the local player's death.

void FightInfoLayer::showObserve() {
    GameManager::setObserving(true);
    for (const auto& part : _parts) part->enterObserve();
}

void FightInfoLayer::changeObserveInfo() { _observe->changeObserveInfo(); }

void FightInfoLayer::exitObserveCallback() {
    EventManager::dispatchEvent(EXIT_OBSERVE{});
    GameManager::exitObserve();
    setVisible(false);
}

// The last one alive has won, and there is nothing more to watch.
void FightInfoLayer::receiveChangeAliveNumber() {
    if (!GameManager::IsBrawlSolo() || !GameManager::isObserving() || GameManager::getAliveNumber() != 1) return;
    EventManager::dispatchEvent(EXIT_OBSERVE{});
    setVisible(false);
}

} // namespace classic
