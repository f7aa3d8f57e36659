#include "app/layer/fight/FightInfoLayer.h"

#include "app/layer/fight/FightInfoBuffs.h"
#include "app/layer/fight/FightInfoClip.h"
#include "app/layer/fight/FightInfoEmotes.h"
#include "app/layer/fight/FightInfoEquips.h"
#include "app/layer/fight/FightInfoExplain.h"
#include "app/layer/fight/FightInfoPartners.h"
#include "app/layer/fight/FightInfoPickup.h"
#include "app/layer/fight/FightInfoVoice.h"

namespace classic {

// What is added later is drawn above.
FightInfoLayer::FightInfoLayer() {
    _clip = addPart<FightInfoClip>();
    addPart<FightInfoBuffs>();
    addPart<FightInfoVoice>();
    const auto partners = addPart<FightInfoPartners>();
    addPart<FightInfoEmotes>(*partners);
    addPart<FightInfoPickup>();
    addPart<FightInfoEquips>();
    addPart<FightInfoExplain>();
}

FightInfoLayer::~FightInfoLayer() = default;

void FightInfoLayer::enterPhase(FightInfoPart::Phase phase) {
    for (const auto& part : _parts) part->enterPhase(phase);
}

void FightInfoLayer::setPrepare() { enterPhase(FightInfoPart::Phase::Prepare); }
void FightInfoLayer::setJump() { enterPhase(FightInfoPart::Phase::Jump); }
void FightInfoLayer::setFight() { enterPhase(FightInfoPart::Phase::Fight); }
void FightInfoLayer::GameStart() { _clip->RemoveThrowArea(); }
void FightInfoLayer::OnUpdate(float /*dt*/, float mapScale) { _clip->UpdateArea(mapScale); }
void FightInfoLayer::UpdateDungeonInfo(const GC_ADD_ROLE&) {}
int FightInfoLayer::GetMonsterTimes() const { return {}; }
void FightInfoLayer::ShowRespawnTips(const RespawnOffer&) {}
void FightInfoLayer::changeObserveInfo() {}
void FightInfoLayer::exitObserveCallback() {}
void FightInfoLayer::setGuide() {}

} // namespace classic
