#include "game/ui/main/ViewManager.h"

#include "engine/Modules.h"

namespace G_ViewManager {
namespace {

struct State {
    bool controllerEnabled = true;
    Signal<> holds; // never emitted: it only counts them
};
State& state() { return Modules::get<State>(); }

} // namespace

void EnableController(bool enabled) { state().controllerEnabled = enabled; }
Connection HoldController() {
    return state().holds.connect([] {});
}
bool IsControllerEnabled() { return state().controllerEnabled && state().holds.size() == 0; }

} // namespace G_ViewManager
