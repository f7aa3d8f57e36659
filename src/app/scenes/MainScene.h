// The first generation's lobby: a stack of pages whose root is `classic::MainLayer`. `./play classic` ends the login in
// it. While it runs, `Globe::get<classic::MainScene>()` is not null.
//
// Its stack is `G_ViewManager`'s, so a page may use either. Screens of the view tree open above the stack with
// `ViewRoute::current().GoTo(key)`, as in the hub.
#pragma once

#include <memory>
#include <string_view>

#include "app/scenes/BaseScene.h"

class StackView;
class ViewRoute;

namespace classic {

class MainScene : public BaseScene {
public:
    // Takes the lobby's global slots over at once: make it only to replace the running scene by it.
    static std::shared_ptr<MainScene> Create();
    // Leaves the hub for it.
    static void Open();

    MainScene();

    // --- The stack of pages. The root never leaves it.
    void pushLayer(std::shared_ptr<StackView> layer);
    void popLayer();
    void replaceLayer(std::shared_ptr<StackView> layer);
    void popToRootLayer();
    StackView* topLayer() const;
    // By the name of the page's class; null when there is none.
    StackView* getLayer(std::string_view name) const;
    bool isExistenceLayer(std::string_view name) const { return getLayer(name) != nullptr; }

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    void _Build();

    std::shared_ptr<ViewRoute> _route;
};

} // namespace classic
