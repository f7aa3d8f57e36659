#include "game/ui/ViewContext.h"

#include "app/utility/ClassName.h"
#include "engine/Log.h"
#include "game/ui/ViewRoute.h"

namespace {
std::shared_ptr<ViewContext> withKey(const ViewContext::List& contexts, std::string_view key) {
    const auto found = std::find_if(contexts.begin(), contexts.end(), [&](const auto& c) { return c->Key() == key; });
    return found == contexts.end() ? nullptr : *found;
}
} // namespace

std::shared_ptr<ViewContext> ViewContext::Create(std::string key, const List& headers) {
    return std::make_shared<ViewContext>(std::move(key), headers);
}

ViewContext::ViewContext(std::string key, const List& headers) : _key(std::move(key)) {
    if (_key.empty()) logError("ViewContext:Init() fail! (key == nil): ViewContext");
    for (const auto& header : headers) {
        if (AddChild(header)) _rootArray.push_back(header);
    }
}

// The nodes have handlers that point at this screen.
ViewContext::~ViewContext() {
    if (_root) _root->removeFromParent();
}

bool ViewContext::AddChild(std::shared_ptr<ViewContext> context) {
    if (withKey(_allArray, context->Key())) {
        Print(fmt::format("_IsExistContext(context): {} 已存在", context->Key()));
        return false;
    }
    context->_parent = this;
    _allArray.push_back(context);
    if (_route) {
        _route->AddTo(*context);
        context->_Join(*_route);
    }
    return true;
}

void ViewContext::Print(std::string_view text) const { logInfo("[{}] {}", _key, text); }

void ViewContext::ScheduleUpdate() {
    _root->scheduleUpdate([this](float dt) { _OnUpdate(dt); });
}

void ViewContext::OnEnterContext(const ViewArgs&) {
    Print("OnEnterContext() key: " + _key);
    _isAcitve = true;
    _root = Node::create();
    _root->setName(_key);
    for (const auto& header : _rootArray) _Enter(*header, {});
}

void ViewContext::OnExitContext() {
    Print("OnExitContext() key: " + _key);
    _isAcitve = false;
    for (const auto& child : std::exchange(_activeArray, {})) {
        child->OnExitContext();
        if (_route) _route->Sleep(child->Key());
    }
    for (const auto& header : _rootArray) header->OnExitContext();
    if (_root) _root->removeFromParent();
    _root.reset();
}

void ViewContext::ChildEnter(std::string_view key, const ViewArgs& args) {
    if (withKey(_activeArray, key)) return Print(fmt::format("ChildEnter(key) fail! ({} is active!)", key));
    const auto child = withKey(_allArray, key);
    if (!child || !_root) return Print(fmt::format("ChildEnter(key) fail! {} == nil", key));
    _Enter(*child, args);
    if (const auto* type = args.missing()) logError("[ViewRoute] {} opens without its {}", key, className(*type));
    _activeArray.push_back(child);
    if (_route) _route->Active(*child);
}

void ViewContext::ChildExit(std::string_view key) {
    const auto child = withKey(_activeArray, key);
    if (!child) return Print(fmt::format("ChildExit(key) fail! {} == nil", key));
    child->OnExitContext();
    std::erase(_activeArray, child);
    if (_route) _route->Sleep(child->Key());
}

void ViewContext::_Join(ViewRoute& route) {
    _route = &route;
    for (const auto& child : _allArray) {
        route.AddTo(*child);
        child->_Join(route);
    }
}

void ViewContext::_Enter(ViewContext& child, const ViewArgs& args) {
    child.OnEnterContext(args);
    _root->addChild(child._root, child._zOrder);
}
