#include "game/ui/main/ViewManager.h"

#include "engine/Modules.h"

namespace G_ViewManager {
namespace {

struct State {
    bool controllerEnabled = true;
};
State& state() { return Modules::get<State>(); }

} // namespace

void EnableController(bool enabled) { state().controllerEnabled = enabled; }
bool IsControllerEnabled() { return state().controllerEnabled; }

} // namespace G_ViewManager
