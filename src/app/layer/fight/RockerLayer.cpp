#include "app/layer/fight/RockerLayer.h"

namespace classic {

RockerLayer::RockerLayer(Node* scene) : BaseLayer(scene) {}
RockerLayer::~RockerLayer() = default;
void RockerLayer::setPrepare() {}
void RockerLayer::setJump() {}
void RockerLayer::setFight() {}
void RockerLayer::Syn() {}
void RockerLayer::EnableAttack(bool) {}
void RockerLayer::Stop() {}

} // namespace classic
