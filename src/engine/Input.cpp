#include "engine/Input.h"

#include <map>
#include <set>

#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "engine/Reach.h"
#include "engine/Scene.h"
#include "engine/ui/LatestTap.h"

namespace {
using Nodes = std::vector<Weak<Node>>;
using Phase = std::function<void(const Touch&)> TouchHandler::*;

struct FollowedTouch {
    Touch touch;
    Nodes followers;
    bool ending = false;
};

struct TextReceiver : Connection::Link {
    std::function<void(std::string_view)> receive;
};

struct ClickAim : Connection::Link {
    std::function<bool()> isAimed;
    std::function<bool(const Node&)> passes;
};

struct State {
    std::map<int, FollowedTouch> touches;
    std::set<Key> keysDown;
    Signal<TouchPhase, const Touch&> watchers;
    Signal<const KeyEvent&> keys;
    std::optional<Vec2> pointer;
    bool pointing = false;
    Signal<bool> pointingChanged;
    std::optional<Input::Release> release;
    int releases = 0;
    std::shared_ptr<ClickAim> aim;
    std::shared_ptr<TextReceiver> text;
};

State& state() { return Modules::lasting<State>(); }

// With a location, nodes that a clip hides there are left out.
void collectFrontToBack(Node& node, std::optional<Vec2> location, Nodes& found) {
    if (!node.isVisible() || (location && !node.letsTouchIn(*location))) return;
    const auto& children = node.children();
    auto child = children.rbegin();
    for (; child != children.rend() && (*child)->z() >= 0; ++child) collectFrontToBack(**child, location, found);
    if (location ? node.touchHandler() != nullptr : node.keyHandler() != nullptr) found.emplace_back(&node);
    for (; child != children.rend(); ++child) collectFrontToBack(**child, location, found);
}

// The nodes that listen to touches at the location or, without a location, to keys.
Nodes listeners(std::optional<Vec2> location) {
    Nodes found;
    if (Scene* scene = Director::runningScene()) collectFrontToBack(*scene, location, found);
    return found;
}

void setPointing(bool pointing) {
    if (std::exchange(state().pointing, pointing) != pointing) state().pointingChanged.emit(pointing);
}

bool isOnStage(const Weak<Node>& node) { return node && node->isOnStage(); }

void tell(const Node& node, Phase phase, const Touch& touch) {
    const auto handler = node.touchHandler();
    if (*handler.*phase) (*handler.*phase)(touch);
}

FollowedTouch* followed(int id) { return findIn(state().touches, id); }

FollowedTouch* move(int id, Vec2 location) {
    FollowedTouch* entry = followed(id);
    if (entry) entry->touch.previous = std::exchange(entry->touch.location, location);
    return entry;
}

// Followers leave the list one at a time, so that each hears exactly one end, whatever the handlers do.
void finish(int id, Phase phase) {
    const bool ended = phase == &TouchHandler::ended;
    const int number = ++state().releases;
    const auto noteRelease = [ended, number](const Weak<Node>& node, const Touch& touch) {
        if (ended) state().release = {node, touch.location, number};
    };
    if (FollowedTouch* entry = followed(id); entry && !std::exchange(entry->ending, true)) {
        noteRelease({}, entry->touch);
        state().watchers.emit(ended ? TouchPhase::Ended : TouchPhase::Cancelled, Touch(entry->touch));
    }
    for (FollowedTouch* entry = followed(id); entry && !entry->followers.empty(); entry = followed(id)) {
        const Weak<Node> node = entry->followers.front();
        entry->followers.erase(entry->followers.begin());
        noteRelease(node, entry->touch);
        if (node) tell(*node, phase, Touch(entry->touch));
    }
    state().release.reset();
    state().touches.erase(id);
}

bool unfollow(int id, const Node& node) {
    FollowedTouch* entry = followed(id);
    return entry && std::erase(entry->followers, &node) > 0;
}
} // namespace

Connection Input::onTouch(std::function<void(TouchPhase, const Touch&)> listener) {
    return state().watchers.connect(std::move(listener));
}

Connection Input::onKey(std::function<void(const KeyEvent&)> listener) {
    return state().keys.connect(std::move(listener));
}

bool Input::isDown(Key key) { return !isCapturingText() && state().keysDown.contains(key); }

std::optional<Vec2> Input::pointer() { return state().pointer; }

bool Input::isPointing() { return state().pointing; }

Connection Input::onPointing(std::function<void(bool)> listener) {
    return state().pointingChanged.connect(std::move(listener));
}

Connection Input::aimClicks(std::function<bool()> isAimed, std::function<bool(const Node&)> passes) {
    state().aim = std::make_shared<ClickAim>(ClickAim{{}, std::move(isAimed), std::move(passes)});
    return Connection(state().aim);
}

bool Input::areClicksAimed() {
    const auto aim = state().aim;
    return aim && aim->connected && aim->isAimed();
}

Connection Input::captureText(std::function<void(std::string_view)> receiver) {
    state().text = std::make_shared<TextReceiver>(TextReceiver{{}, std::move(receiver)});
    return Connection(state().text);
}

bool Input::isCapturingText() { return state().text && state().text->connected; }

bool Input::reaches(const Node& node, Vec2 location) {
    for (const Weak<Node>& listener : listeners(location)) {
        if (listener == &node || listener->isBelow(node)) return true;
        const auto handler = listener->touchHandler();
        if (handler->wheel && handler->wheel(location, 0)) return false;
    }
    return false;
}

const std::optional<Input::Release>& Input::currentRelease() { return state().release; }

void Input::noteAsked() {
    if (state().release) Modules::get<LatestTap>().noteAsked();
}

void Input::claim(const Touch& touch, const Node& owner) {
    const FollowedTouch* entry = followed(touch.id);
    if (!entry) return;
    for (const Weak<Node>& node : Nodes(entry->followers)) {
        if (node && node != &owner && unfollow(touch.id, *node)) tell(*node, &TouchHandler::cancelled, touch);
    }
}

void Input::touchBegan(int id, Vec2 location) {
    finish(id, &TouchHandler::cancelled);
    const Touch touch{id, location, location, location};
    state().touches[id] = {touch};
    if (touch.isMouse()) pointerMoved(location);
    setPointing(touch.isMouse());
    state().watchers.emit(TouchPhase::Began, touch);

    Nodes asked = listeners(location);
    if (touch.isMouse() && areClicksAimed()) {
        std::erase_if(asked, [aim = state().aim](const auto& node) { return aim->passes(*node); });
    }
    std::stable_partition(asked.begin(), asked.end(), [](const auto& node) { return !node->touchHandler()->last; });
    const Node* swallower = nullptr;
    for (const Weak<Node>& node : asked) {
        if (!isOnStage(node)) continue;
        const auto handler = node->touchHandler();
        if (swallower && !(handler->overhears && swallower->isBelow(*node))) continue;
        if (!handler->began || !handler->began(touch)) continue;
        if (handler->swallow && !swallower) swallower = &*node;
        if (FollowedTouch* entry = followed(id); entry && node->isOnStage()) {
            entry->followers.push_back(node);
        } else {
            // The node's own handler has removed it or ended the touch, but a node that took one must hear an end.
            tell(*node, &TouchHandler::cancelled, touch);
        }
    }
}

void Input::touchMoved(int id, Vec2 location) {
    if (id == MouseId) pointerMoved(location);
    const FollowedTouch* entry = move(id, location);
    if (!entry) return;
    const FollowedTouch before = *entry;
    state().watchers.emit(TouchPhase::Moved, before.touch);
    for (const Weak<Node>& node : before.followers) {
        entry = followed(id);
        const bool follows = entry && node && std::count(entry->followers.begin(), entry->followers.end(), &*node) > 0;
        if (follows) tell(*node, &TouchHandler::moved, before.touch);
    }
}

void Input::touchEnded(int id, Vec2 location) {
    if (move(id, location)) finish(id, &TouchHandler::ended);
}

void Input::pointerMoved(Vec2 location) {
    if (std::exchange(state().pointer, location) != location) setPointing(true);
}

void Input::wheelTurned(Vec2 location, float steps) {
    for (const Weak<Node>& node : listeners(location)) {
        if (!isOnStage(node)) continue;
        const auto handler = node->touchHandler();
        if (handler->wheel && handler->wheel(location, steps)) return;
    }
}

void Input::keyChanged(const KeyEvent& event) {
    if (event.pressed) {
        state().keysDown.insert(event.key);
    } else {
        state().keysDown.erase(event.key);
    }
    for (const Weak<Node>& node : listeners(std::nullopt)) {
        const KeyHandler handler = isOnStage(node) ? node->keyHandler() : nullptr;
        if (handler && handler(event)) return;
    }
    state().keys.emit(event);
}

void Input::textTyped(std::string_view text) {
    if (const auto receiver = state().text; isCapturingText()) receiver->receive(text);
}

void Input::releaseAll() {
    while (!state().touches.empty()) finish(state().touches.begin()->first, &TouchHandler::cancelled);
    for (const Key key : std::set(state().keysDown)) keyChanged({.key = key, .pressed = false});
}

void Input::cancelTouchesOf(const Node& node) {
    for (const auto& [id, entry] : std::map(state().touches)) {
        if (unfollow(id, node)) tell(node, &TouchHandler::cancelled, entry.touch);
    }
}
