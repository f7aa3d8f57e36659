#include "app/layer/result/battle/BattleResultLayer.h"

namespace classic {

BattleResultLayer::BattleResultLayer() {}
BattleResultLayer::~BattleResultLayer() = default;

void BattleResultLayer::registerRemoveEvent(std::function<void()> callback) { whenExited(std::move(callback)); }

} // namespace classic
