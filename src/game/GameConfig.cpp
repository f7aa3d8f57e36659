#include "game/GameConfig.h"

#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Platform.h"

namespace G_GAME_CONFIG {
namespace {
struct State {
    Size mapSize;
};
} // namespace

float OFFSET() { return Platform::kind() == Platform::Kind::Mac ? 0 : 0.5f; }

Size VIEW() { return Director::size(); }

Vec2 VIEW_CENTER() { return VIEW().center(); }

Size MAP_SIZE() { return Modules::get<State>().mapSize; }

void SetMapSize(Size size) { Modules::get<State>().mapSize = size; }

} // namespace G_GAME_CONFIG
