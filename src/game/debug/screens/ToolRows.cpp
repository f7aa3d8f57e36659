// What only developers see.
#include "config.h"
#include "engine/Director.h"
#include "game/GameSceneDeprecated.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {
// The lobby with the developers' tree. Every lobby and match until the client ends is like that.
void openTools() {
    DEBUG = 1;
    Director::replaceScene(GameSceneDeprecated::Create());
}

constexpr Row ToolRows[] = {
    {"tools", openTools},
};
} // namespace

std::span<const Row> toolRows() { return ToolRows; }

} // namespace DebugScreens
