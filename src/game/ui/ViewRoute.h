// The navigator of a second-generation scene. It builds the tree of screens that RouteTable.cpp lists and moves
// between them by key: `ViewRoute::current().GoTo("FriendChatLayer", record)`. It leaves dialogs alone.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/ui/RouteTable.h"
#include "game/ui/ViewContext.h"

class ViewRoute {
public:
    // The new route is the current one from now on.
    static std::shared_ptr<ViewRoute> Create();
    // If no scene has made a route: an empty one that knows no key.
    static ViewRoute& current();

    // Builds the tree and adds its root node to the scene.
    void Run(Node& scene, const RouteTable& table = gameRoutes());
    // The node that holds all screens; null before `Run`. If it is hidden, entering another screen shows it again.
    Node* Root() const;
    // Exits every screen; the scene calls it when it leaves.
    void Exit();

    // Enters that screen and its ancestors, and exits all other screens. A screen that is shown already doesn't get the
    // arguments. A call while screens are entering or exiting takes effect when they have finished.
    void GoTo(std::string_view key, const ViewArgs& args = {});
    // Goes from a shown screen to its parent; false if it isn't shown or is a top-level group.
    bool Cancel(std::string_view key);
    // Goes back to the screen before the current one.
    void Back();

    // Null unless the screen is entered.
    ViewContext* Get(std::string_view key) const;
    template <class T>
    T* Get(std::string_view key) const {
        return dynamic_cast<T*>(Get(key));
    }
    // Always false for a header child.
    bool IsActive(std::string_view key) const;
    static std::string_view ConverToStr(std::string_view key);

private:
    friend class ViewContext;

    struct Navigation {
        std::string key;
        ViewArgs args;
    };

    void AddTo(ViewContext& child);
    void Active(ViewContext& context);
    void Sleep(std::string_view key);
    void _Navigate(const Navigation& navigation);

    std::shared_ptr<ViewContext> _root; // outlives `Exit`, with all the screens it owns
    std::map<std::string, ViewContext*, std::less<>> _allArray;
    std::vector<ViewContext*> _activeArray; // one chain from a top-level group downwards
    std::vector<std::string> _queue;        // the history
    std::vector<Navigation> _waiting;
    bool _navigating = false;
};
