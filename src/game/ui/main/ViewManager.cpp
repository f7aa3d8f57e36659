#include "game/ui/main/ViewManager.h"

#include "app/events/LobbyEvents.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Scene.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/StackView.h"

namespace G_ViewManager {
namespace {

// Above the main view's own parts, and below the sign of a running search.
constexpr int StackZ = 50;

struct State {
    Weak<Node> mainView;
    std::vector<Weak<StackView>> views; // the last is on top
    Weak<StackView> root;               // the first of them, where the lobby has one
    bool controllerEnabled = true;
    Signal<> holds; // never emitted: it only counts its connections
};
State& state() { return Modules::get<State>(); }

Node& holder() {
    if (state().mainView) return *state().mainView;
    return *Director::runningScene();
}

bool isRoot(const StackView* view) { return view && state().root == view; }

// In a lobby of pages, the screens of the view tree lie above all pages, so a page that one of them opens hides them.
void cover(Node& page) {
    Popup::Cover(page);
    Node* screens = state().root ? ViewRoute::current().Root() : nullptr;
    if (!screens || !screens->isVisible()) return;
    screens->setVisible(false);
    page.whenExited([screens = Weak<Node>(screens)] {
        if (screens) screens->setVisible(true);
    });
}

// The page that has come to the top.
void showTop() {
    if (StackView* view = Top()) {
        view->Show();
    } else {
        EventManager::dispatchEvent(CCY_BAR_TYPE{"main"});
    }
}

// Removes the page on top without telling the page below.
bool drop() {
    StackView* view = Top();
    if (!view || isRoot(view)) return false;
    state().views.pop_back();
    view->removeFromParent();
    return true;
}
} // namespace

void SetMainView(Node& view) {
    state().mainView = &view;
    state().views.clear();
    state().root.reset();
}

void Push(std::shared_ptr<StackView> view) {
    if (StackView* below = Top()) below->setVisible(false);
    if (!isRoot(view.get())) cover(*view);
    state().views.emplace_back(view.get());
    holder().addChild(view, StackZ);
    view->Show();
}

void PushRoot(std::shared_ptr<StackView> view) {
    state().root = view;
    Push(std::move(view));
}

void Pop() {
    if (drop()) showTop();
}

void Replace(std::shared_ptr<StackView> view) {
    drop();
    Push(std::move(view));
}

void PopToRoot() {
    if (!drop()) return;
    while (drop()) {
    }
    showTop();
}

void Forget(const StackView& view) {
    auto& views = state().views;
    const auto found = std::ranges::find_if(views, [&](const Weak<StackView>& page) { return page == &view; });
    if (found == views.end()) return;
    const bool wasOnTop = std::next(found) == views.end();
    views.erase(found);
    // If the page below isn't on the stage, the whole lobby is leaving.
    const StackView* below = Top();
    if (wasOnTop && (!below || below->isOnStage())) showTop();
}

void Add(std::shared_ptr<Node> dialog) { Popup::Add(std::move(dialog)); }

Node& ViewHead() {
    StackView* view = Top();
    return view ? *view : holder();
}

std::string ViewName() {
    const StackView* view = Top();
    return view ? className(typeid(*view)) : "";
}

StackView* Top() {
    auto& views = state().views;
    std::erase_if(views, [](const Weak<StackView>& view) { return !view; });
    return views.empty() ? nullptr : views.back().get();
}

StackView* Find(std::string_view className) {
    for (const Weak<StackView>& view : state().views) {
        if (view && ::className(typeid(*view)) == className) return view.get();
    }
    return nullptr;
}

void EnableController(bool enabled) { state().controllerEnabled = enabled; }
Connection HoldController() {
    const Entity* hero = EntityManager::GetBrawlerEntity();
    // Otherwise the building to which the hero walks would open over the screen.
    if (auto* path = hero ? hero->GetEnabled<component::AutoPath>() : nullptr) path->Disable();
    return state().holds.connect([] {});
}
bool IsControllerEnabled() { return state().controllerEnabled && state().holds.size() == 0; }

} // namespace G_ViewManager
