#include "app/layer/fight/FightInfoLayer.h"

namespace classic {

FightInfoLayer::FightInfoLayer() {}
FightInfoLayer::~FightInfoLayer() = default;
void FightInfoLayer::setPrepare() {}
void FightInfoLayer::setJump() {}
void FightInfoLayer::setFight() {}
void FightInfoLayer::GameStart() {}
void FightInfoLayer::OnUpdate(float, float) {}
void FightInfoLayer::UpdateDungeonInfo(const GC_ADD_ROLE&) {}
int FightInfoLayer::GetMonsterTimes() const { return {}; }
void FightInfoLayer::ShowRespawnTips(const RespawnOffer&) {}
void FightInfoLayer::changeObserveInfo() {}
void FightInfoLayer::exitObserveCallback() {}

} // namespace classic
