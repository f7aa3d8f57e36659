#include "app/layer/fight/GameResultLayer.h"

namespace classic {

GameResultLayer::GameResultLayer() {}
GameResultLayer::~GameResultLayer() = default;
void GameResultLayer::SetData(const GC_GAME_OVER&) {}

} // namespace classic
