#include "app/layer/result/battle/BattleResultLayer.h"

namespace classic {

BattleResultLayer::BattleResultLayer() {}
BattleResultLayer::~BattleResultLayer() = default;

} // namespace classic
