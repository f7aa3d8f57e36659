// A screen of the second generation's view tree. It is constructed once for each scene and shows nothing until the
// route enters it; every entry builds a fresh root node, and every exit removes it.
//
//     PayView::PayView() : ViewContext("PayView") {}
//     void PayView::OnEnterContext(const ViewArgs& args) {
//         ViewContext::OnEnterContext(args);
//         Add(Sprite::create("bg/pay.png"), {.at = Director::center()});
//         Listen<CHANGE_GEM>(this, &PayView::_Refresh);
//     }
//
// The screen outlives its nodes, so it keeps them as `Weak` pointers.
#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/manager/EventManager.h"
#include "engine/Node.h"

class ViewRoute;

// What `GoTo` hands to its target: any one value, or nothing.
class ViewArgs {
public:
    ViewArgs() = default;
    template <class T>
    requires(!std::is_same_v<T, ViewArgs>) ViewArgs(T value) : _value(std::move(value)) {}

    bool empty() const { return !_value.has_value(); }
    // Null unless the value has exactly this type. Valid only during `OnEnterContext`. A screen that asks and gets null
    // is reported as an error, so a screen that can do without arguments checks `empty` first.
    template <class T>
    const T* get() const {
        const T* value = std::any_cast<T>(&_value);
        if (value) {
            _answered = true;
        } else {
            _wanted = &typeid(T);
        }
        return value;
    }
    // The type that was asked for but not given; null when all is well.
    const std::type_info* missing() const { return _answered ? nullptr : _wanted; }

private:
    std::any _value;
    mutable const std::type_info* _wanted = nullptr;
    mutable bool _answered = false;
};

class ViewContext {
public:
    using List = std::vector<std::shared_ptr<ViewContext>>;

    static std::shared_ptr<ViewContext> Create(std::string key, const List& headers = {});

    // Header children are entered and exited together with this context.
    explicit ViewContext(std::string key, const List& headers = {});
    ViewContext(const ViewContext&) = delete;
    ViewContext& operator=(const ViewContext&) = delete;
    virtual ~ViewContext();

    const std::string& Key() const { return _key; }
    // Null while the context isn't entered.
    Node* Root() const { return _root.get(); }
    ViewContext* Parent() const { return _parent; }
    bool IsActive() const { return _isAcitve; }
    // The root node's order within the parent's.
    void SetZOrder(int z) { _zOrder = z; }
    int ZOrder() const { return _zOrder; }
    const List& RootArray() const { return _rootArray; }

    // False if a child with that key is there already.
    bool AddChild(std::shared_ptr<ViewContext> context);
    void Print(std::string_view text) const;

    // --- Only while the context is entered; what these start ends with the root node.

    template <class T>
    std::shared_ptr<T> Add(std::shared_ptr<T> node, const Placement& placement = {}) {
        return _root->addChild(std::move(node), placement);
    }
    template <class T>
    std::shared_ptr<T> Add(std::shared_ptr<T> node, int z) {
        return _root->addChild(std::move(node), z);
    }
    void Keep(Connection connection) { _root->keep(std::move(connection)); }
    // A function, or an object and its method.
    template <class Event, class... Listener>
    void Listen(Listener... listener) {
        Keep(EventManager::addEventListener<Event>(std::move(listener)...));
    }
    void Pos(Vec2 position) { _root->setPosition(position); }
    ActionId RunAction(const Action& action, int tag = 0) { return _root->runAction(action, tag); }
    void StopAction(ActionId action) { _root->stopAction(action); }
    void StopActionByTag(int tag) { _root->stopActionByTag(tag); }
    void StopAllActions() { _root->stopAllActions(); }
    // Repeats every `delay` seconds.
    ActionId Schedule(float delay, std::function<void()> callback) { return _root->every(delay, std::move(callback)); }
    // Calls `_OnUpdate` every frame.
    void ScheduleUpdate();

    // --- Called only by the route. An override calls the base's function, and on entering does so first.

    virtual void OnEnterContext(const ViewArgs& args);
    virtual void OnExitContext();
    void ChildEnter(std::string_view key, const ViewArgs& args = {});
    void ChildExit(std::string_view key);

protected:
    virtual void _OnUpdate(float /*dt*/) {}

private:
    friend class ViewRoute;

    // Registers everything below this context with the route.
    void _Join(ViewRoute& route);
    void _Enter(ViewContext& child, const ViewArgs& args);

    std::string _key;
    int _zOrder = 0;
    bool _isAcitve = false;
    std::shared_ptr<Node> _root;
    ViewContext* _parent = nullptr;
    ViewRoute* _route = nullptr;
    List _allArray;
    List _rootArray;   // the header children
    List _activeArray; // the other children that are entered
};
