#include "app/layer/chat/PlayerChatLayer.h"

namespace classic {

PlayerChatLayer::PlayerChatLayer() {}
PlayerChatLayer::~PlayerChatLayer() = default;

void PlayerChatLayer::Show() {}
void PlayerChatLayer::Hide() {}

} // namespace classic
