#include "game/ui/main/ViewManager.h"

#include "app/events/LobbyEvents.h"
#include "app/utility/ClassName.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Scene.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/main/StackView.h"

namespace G_ViewManager {
namespace {

// Above what the main view holds by itself, and under a running search.
constexpr int StackZ = 50;

struct State {
    Weak<Node> mainView;
    std::vector<Weak<StackView>> views; // the last is on top
    bool controllerEnabled = true;
    Signal<> holds; // never emitted: it only counts them
};
State& state() { return Modules::get<State>(); }

Node& holder() {
    if (state().mainView) return *state().mainView;
    return *Director::runningScene();
}

// Null without one. A page may have gone by itself.
StackView* top() {
    auto& views = state().views;
    std::erase_if(views, [](const Weak<StackView>& view) { return !view; });
    return views.empty() ? nullptr : &*views.back();
}

} // namespace

void SetMainView(Node& view) { state().mainView = &view; }

void Push(std::shared_ptr<StackView> view) {
    if (StackView* below = top()) below->setVisible(false);
    state().views.emplace_back(view.get());
    holder().addChild(view, StackZ);
    view->Show();
}

void Pop() {
    StackView* view = top();
    if (!view) return;
    state().views.pop_back();
    view->removeFromParent();
    if (StackView* below = top()) {
        below->Show();
    } else {
        EventManager::dispatchEvent(CCY_BAR_TYPE{"main"});
    }
}

void Add(std::shared_ptr<Node> dialog, int z) { holder().addChild(std::move(dialog), StackZ + z); }

Node& ViewHead() {
    StackView* view = top();
    return view ? *view : holder();
}

std::string ViewName() {
    const StackView* view = top();
    return view ? className(typeid(*view)) : "";
}

void OnExit() {
    for (const Weak<StackView>& view : std::exchange(state().views, {})) {
        if (view) view->removeFromParent();
    }
}

void EnableController(bool enabled) { state().controllerEnabled = enabled; }
Connection HoldController() {
    const Entity* hero = EntityManager::GetBrawlerEntity();
    // Or the building that he walks to would open over the screen.
    if (auto* path = hero ? hero->GetEnabled<component::AutoPath>() : nullptr) path->Disable();
    return state().holds.connect([] {});
}
bool IsControllerEnabled() { return state().controllerEnabled && state().holds.size() == 0; }

} // namespace G_ViewManager
