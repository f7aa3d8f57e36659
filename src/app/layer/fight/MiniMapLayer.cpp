#include "app/layer/fight/MiniMapLayer.h"

namespace classic {

MiniMapLayer::MiniMapLayer() {}
MiniMapLayer::~MiniMapLayer() = default;
void MiniMapLayer::Respawn() {}

} // namespace classic
