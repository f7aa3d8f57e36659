#include "engine/Node.h"

#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NodeExtras.h"
#include "engine/Stage.h"

namespace {
int nodesAlive = 0;
uint64_t arrivals = 0;

// Takes a copy, so that a callback may add further ones.
void callEach(const std::vector<std::function<void()>> callbacks) {
    for (const auto& callback : callbacks) callback();
}

// A node without owners is either still being built or being destroyed; only in the second case has it had an owner.
bool hasHadOwner(const std::weak_ptr<const Node>& self) {
    const std::weak_ptr<const Node> none;
    return self.owner_before(none) || none.owner_before(self);
}
} // namespace

WeakNode::WeakNode(const Node* node) {
    if (!node) return;
    // An alias: a pointer made from the node itself inside its constructor would become what shared_from_this gives.
    if (!node->_token) node->_token = {std::make_shared<char>(), node};
    _node = node->_token;
}

WeakNode::operator bool() const {
    const auto node = _node.lock();
    return node && (node->_onStage || node->isHeld());
}

std::shared_ptr<Node> Node::create(Size size) {
    auto node = std::make_shared<Node>();
    node->setSize(size);
    return node;
}

Node::Node() { ++nodesAlive; }

Node::~Node() {
    --nodesAlive;
    _token.reset();
    if (_tickSlot >= 0) Stage::instance().removeTicking(*this);
    for (const auto& child : _children) child->_parent = nullptr;
}

int Node::liveCount() { return nodesAlive; }

Node::Extras& Node::extras() {
    if (!_extras) _extras = std::make_unique<Extras>();
    return *_extras;
}

// Whether anything but the stage's parking keeps this node or one above it alive.
bool Node::isHeld() const {
    for (const Node* node = this; node; node = node->_parent) {
        const std::weak_ptr<const Node> self = node->weak_from_this();
        if (!hasHadOwner(self) || self.use_count() > node->_parked + (node->_parent ? 1 : 0)) return true;
    }
    return false;
}

void Node::adopt(std::shared_ptr<Node> child, const Placement& placement) {
    // A child whose exit handlers are running is still in its parent's list.
    if (!child || child.get() == this || isBelow(*child) || child->_leaving) {
        logError("[Node] '{}' can't take that child", _name);
        return;
    }
    child->detach();
    if (placement.at) child->setPosition(*placement.at);
    if (placement.anchor) child->setAnchor(*placement.anchor);
    if (placement.scale) child->setScale(*placement.scale);
    if (placement.z) child->_z = *placement.z;
    if (!placement.name.empty()) child->setName(placement.name);

    child->_parent = this;
    child->_arrival = ++arrivals;
    if (!_children.empty() && _children.back()->_z > child->_z) _sorted = false;
    _children.push_back(child);
    if (!_onStage) return;
    child->enter();
    if (_entered) child->finishEntering();
}

void Node::removeFromParent() { leaveParent(true); }

void Node::detach() { leaveParent(false); }

void Node::leaveParent(bool forGood) {
    if (!_parent || _leaving) return;
    _leaving = true;
    Stage::instance().park(shared_from_this());
    exit();
    if (forGood) cleanUp();
    if (_parent) {
        // Searched from the end: among thousands of children, the latest are mostly removed first.
        auto& siblings = _parent->_children;
        const auto found = std::find_if(siblings.rbegin(), siblings.rend(),
                                        [this](const auto& sibling) { return sibling.get() == this; });
        if (found != siblings.rend()) siblings.erase(std::next(found).base());
    }
    _parent = nullptr;
    _leaving = false;
}

void Node::removeAllChildren() {
    for (const auto& child : std::vector(_children)) {
        if (child->_parent == this) child->removeFromParent();
    }
}

void Node::removeChildByName(std::string_view name) {
    if (Node* child = childByName(name)) child->removeFromParent();
}

// The three functions below walk over copies, since any handler may add and remove nodes.

void Node::enter() {
    if (_onStage) return;
    _onStage = true;
    startTicking();
    onEnter();
    if (_extras) callEach(_extras->entered);
    for (const auto& child : std::vector(_children)) {
        if (_onStage && child->_parent == this) child->enter();
    }
}

void Node::finishEntering() {
    if (!_onStage || _entered) return;
    _entered = true;
    for (const auto& child : std::vector(_children)) {
        if (child->_parent == this) child->finishEntering();
    }
    if (_onStage) onEnterTransitionFinish();
}

void Node::exit() {
    if (!_onStage) return;
    _onStage = false;
    _entered = false;
    if (_tickSlot >= 0) Stage::instance().removeTicking(*this);
    if (_extras && _extras->touchHandler) Input::cancelTouchesOf(*this);
    for (const auto& child : std::vector(_children)) {
        if (child->_parent == this) child->exit();
    }
    onExit();
    if (_extras) callEach(_extras->exited);
}

void Node::cleanUp() {
    if (_extras) {
        stopAllActions();
        _extras->frameHandler.reset();
        _extras->kept.clear();
    }
    onRemoved();
    for (const auto& child : std::vector(_children)) {
        if (child->_parent == this) child->cleanUp();
    }
}

const std::vector<std::shared_ptr<Node>>& Node::children() const {
    if (!std::exchange(_sorted, true)) {
        std::sort(_children.begin(), _children.end(), [](const auto& a, const auto& b) {
            return a->_z != b->_z ? a->_z < b->_z : a->_arrival < b->_arrival;
        });
    }
    return _children;
}

Node* Node::childByName(std::string_view name) const {
    for (const auto& child : _children) {
        if (child->_name == name) return child.get();
    }
    return nullptr;
}

Node* Node::childByTag(int tag) const {
    for (const auto& child : _children) {
        if (child->_tag == tag) return child.get();
    }
    return nullptr;
}

bool Node::isBelow(const Node& ancestor) const {
    return _parent && (_parent == &ancestor || _parent->isBelow(ancestor));
}

void Node::setZ(int z) {
    if (std::exchange(_z, z) != z && _parent) _parent->_sorted = false;
}

void Node::setScale(float x, float y) {
    _scale = {x, y};
    updateLinear();
}

void Node::setRotation(float degrees) {
    _rotation = degrees;
    updateLinear();
}

void Node::setSkewX(float degrees) {
    _skewX = degrees;
    updateLinear();
}

void Node::updateLinear() {
    const Vec2 turn = _rotation == 0 ? Vec2{1, 0} : Vec2::fromAngle(-toRadians(_rotation));
    _linear = {turn.x * _scale.x, turn.y * _scale.x, -turn.y * _scale.y, turn.x * _scale.y};
    if (_skewX != 0) _linear = _linear * Affine{.c = std::tan(toRadians(_skewX))};
}

Affine Node::toParent() const {
    const Vec2 origin = _position - _linear.apply(_size.at(_anchor));
    return {_linear.a, _linear.b, _linear.c, _linear.d, origin.x, origin.y};
}

Affine Node::toWorld() const { return _parent ? _parent->toWorld() * toParent() : toParent(); }

bool Node::hit(Vec2 world) const {
    if (Rect{{}, _size}.contains(toLocal(world))) return true;
    const Rect box = worldBox();
    return !box.contains(world) && Director::reachOut(box).contains(world);
}

bool Node::isVisibleAll() const { return _visible && (!_parent || _parent->isVisibleAll()); }

void Node::setOpacity(int opacity) { _color.a = static_cast<uint8_t>(std::clamp(opacity, 0, 255)); }

void Node::cascadeOpacityThroughout() {
    _cascadeOpacity = true;
    for (const auto& child : _children) child->cascadeOpacityThroughout();
}

void Node::keep(Connection connection) { extras().kept += std::move(connection); }

void Node::whenEntered(std::function<void()> callback) { extras().entered.push_back(std::move(callback)); }

void Node::whenExited(std::function<void()> callback) { extras().exited.push_back(std::move(callback)); }

void Node::setTouchHandler(TouchHandler handler) {
    extras().touchHandler = std::make_shared<TouchHandler>(std::move(handler));
}

void Node::setKeyHandler(KeyHandler handler) { extras().keyHandler = std::move(handler); }

std::shared_ptr<const TouchHandler> Node::touchHandler() const { return _extras ? _extras->touchHandler : nullptr; }

KeyHandler Node::keyHandler() const { return _extras ? _extras->keyHandler : nullptr; }

void Node::visit(const DrawState& above) {
    if (!_visible) return;
    drawContents({above.world * toParent(), above.color == Colors::White ? _color : above.color * _color});
}

void Node::drawContents(const DrawState& state) {
    if (_children.empty()) return draw(state);

    const Color tint = _cascadeColor ? state.color : Colors::White;
    const DrawState passedOn{state.world, tint.withAlpha(_cascadeOpacity ? state.color.a : 255)};
    const auto& ordered = children();
    size_t next = 0;
    for (; next < ordered.size() && ordered[next]->_z < 0; ++next) ordered[next]->visit(passedOn);
    draw(state);
    for (; next < ordered.size(); ++next) ordered[next]->visit(passedOn);
}
