#include "game/ui/ViewRoute.h"

#include "engine/Log.h"
#include "engine/Pictures.h"
#include "varogame/Globe.h"

std::shared_ptr<ViewRoute> ViewRoute::Create() {
    auto route = std::make_shared<ViewRoute>();
    Globe::set(route);
    return route;
}

ViewRoute& ViewRoute::current() {
    if (!Globe::get<ViewRoute>()) Create();
    return *Globe::get<ViewRoute>();
}

void ViewRoute::Run(Node& scene, const RouteTable& table) {
    Exit();
    _allArray.clear();
    for (const std::string_view sheet : table.sheets) Pictures::loadSheet(sheet);
    _root = ViewContext::Create(std::string(RouteTable::RootKey));
    _root->_Join(*this);
    _root->OnEnterContext({});
    scene.addChild(_root->_root);
    for (const RouteRow& row : table.rows) {
        const auto parent = _allArray.find(row.parent);
        if (row.parent == RouteTable::RootKey) {
            _root->AddChild(row.create(row.key));
        } else if (parent != _allArray.end()) {
            parent->second->AddChild(row.create(row.key));
        } else {
            logError("[ViewRoute] {} stands before its parent {}", row.key, row.parent);
        }
    }
}

Node* ViewRoute::Root() const { return _root ? _root->Root() : nullptr; }

void ViewRoute::Exit() {
    if (!_root || !_root->IsActive()) return;
    _navigating = true;
    _root->OnExitContext();
    _navigating = false;
    _waiting.clear();
    _queue.clear();
    _activeArray.clear();
}

void ViewRoute::GoTo(std::string_view key, const ViewArgs& args) {
    _waiting.push_back({std::string(key), args});
    if (_navigating) {
        logError("ViewRoute:GoTo({}) Error! (OnEnterContext嵌套)", key);
        return;
    }
    _navigating = true;
    while (!_waiting.empty()) {
        for (const Navigation& navigation : std::exchange(_waiting, {})) _Navigate(navigation);
    }
    _navigating = false;
}

void ViewRoute::_Navigate(const Navigation& navigation) {
    const auto found = _allArray.find(navigation.key);
    if (found == _allArray.end()) {
        logInfo("[View]ViewRoute:GoTo({}) fail! (maybe not added to root)", navigation.key);
        logError("[ViewRoute] goto error! there is no screen {}", navigation.key);
        return;
    }
    logInfo("[View]ViewRoute:GoTo({})", navigation.key);
    std::vector<ViewContext*> chain;
    for (ViewContext* context = found->second; context; context = context->Parent()) {
        chain.insert(chain.begin(), context);
    }

    // Exiting the first context that isn't on the way also exits all those below it.
    for (ViewContext* context : _activeArray) {
        if (std::find(chain.begin(), chain.end(), context) != chain.end()) continue;
        logInfo("[View]ViewRoute:GoTo(key) exit: {}", context->Key());
        context->Parent()->ChildExit(context->Key());
        break;
    }

    for (ViewContext* context : chain) {
        if (context->IsActive()) continue;
        if (!context->Parent()) {
            logInfo("[View]ViewRoute:GoTo({}) fail! (don't have parent!)", context->Key());
            return;
        }
        Root()->setVisible(true);
        context->Parent()->ChildEnter(context->Key(), context == chain.back() ? navigation.args : ViewArgs{});
    }
    _queue.push_back(navigation.key);
}

bool ViewRoute::Cancel(std::string_view key) {
    const ViewContext* context = Get(key);
    if (!context || context->Parent() == _root.get()) return false;
    GoTo(context->Parent()->Key());
    return true;
}

void ViewRoute::Back() {
    if (_queue.empty()) return logInfo("[View]ViewRoute:Back() fail! (queue length is zero 1)");
    _queue.pop_back();
    if (_queue.empty()) return logInfo("[View]ViewRoute:Back() fail! (queue length is zero 2)");
    const std::string previous = _queue.back();
    _queue.pop_back();
    logInfo("[View]ViewRoute:Back() (show: {})", previous);
    GoTo(previous);
}

ViewContext* ViewRoute::Get(std::string_view key) const {
    const auto found = _allArray.find(key);
    if (found == _allArray.end()) {
        logInfo("[ViewRoute] Get({}) fail! (view == nil)", key);
        return nullptr;
    }
    if (!found->second->IsActive()) {
        logInfo("[ViewRoute] Get({}) fail! (IsActive() == false)", key);
        return nullptr;
    }
    return found->second;
}

bool ViewRoute::IsActive(std::string_view key) const {
    return std::any_of(_activeArray.begin(), _activeArray.end(),
                       [&](const ViewContext* context) { return context->Key() == key && context->IsActive(); });
}

std::string_view ViewRoute::ConverToStr(std::string_view key) {
    if (key == "BattleWaitingRoom") return "等待区视图";
    if (key == "BattleGameStartView") return "吃鸡战斗视图";
    return "未知";
}

void ViewRoute::AddTo(ViewContext& child) {
    if (!_allArray.emplace(child.Key(), &child).second) logInfo("ViewRoute:_AddTo(p, c) fail! key: {}", child.Key());
}

void ViewRoute::Active(ViewContext& context) { _activeArray.push_back(&context); }

void ViewRoute::Sleep(std::string_view key) {
    const auto found = std::find_if(_activeArray.begin(), _activeArray.end(),
                                    [&](const ViewContext* context) { return context->Key() == key; });
    if (found != _activeArray.end()) _activeArray.erase(found);
}
