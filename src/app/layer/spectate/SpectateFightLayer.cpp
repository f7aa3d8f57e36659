#include "app/layer/spectate/SpectateFightLayer.h"

namespace classic {

SpectateFightLayer::SpectateFightLayer() {}
SpectateFightLayer::~SpectateFightLayer() = default;

void SpectateFightLayer::OnUpdate(float, const Player*) {}
void SpectateFightLayer::_OnReceivePlayerDead(const GC_KILL_PLAYER&) {}

} // namespace classic
