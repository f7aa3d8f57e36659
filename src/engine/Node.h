// The base of everything on the screen: a place in the tree, a transform, actions, a frame handler and listeners.
//
// The parent owns its children. A removed node lives to the end of the frame, so a handler may remove its own node
// or any above it and still use `this`.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Action.h"
#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/Input.h"
#include "engine/Signal.h"
#include "engine/Weak.h"

// Where `addChild` puts a node. Values that aren't given stay as they are.
struct Placement {
    std::optional<Vec2> at;
    std::optional<Vec2> anchor;
    std::optional<float> scale;
    std::optional<int> z;
    std::string_view name;
};

// What a node is drawn with.
struct DrawState {
    Affine world; // from the node's own space to screen points
    Color color;  // tint and opacity, with what the nodes above pass on
};

class Node : public std::enable_shared_from_this<Node> {
public:
    static std::shared_ptr<Node> create(Size size = {});

    Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    virtual ~Node();

    // --- The tree. Children are drawn by z, negative ones behind the parent; of equal z the later is in front.

    // Returns the child: `auto icon = addChild(Sprite::create("#gold.png"), {.at = Vec2{20, 30}, .z = 1});`
    template <class T>
    std::shared_ptr<T> addChild(std::shared_ptr<T> child, const Placement& placement = {}) {
        adopt(child, placement);
        return child;
    }
    template <class T>
    std::shared_ptr<T> addChild(std::shared_ptr<T> child, int z) {
        return addChild(std::move(child), Placement{.z = z});
    }
    template <class T>
    std::shared_ptr<T> addChild(std::shared_ptr<T> child, Vec2 at, int z = 0) {
        return addChild(std::move(child), Placement{.at = at, .z = z});
    }
    // Also ends the actions, frame handlers and kept connections of the node and all below it.
    void removeFromParent();
    // Takes the node off its parent, but only pauses its actions and handlers, for a node that moves to another parent.
    void detach();
    void removeAllChildren();
    void removeChildByName(std::string_view name);

    Node* parent() const { return _parent; }
    // In drawing order.
    const std::vector<std::shared_ptr<Node>>& children() const;
    Node* childByName(std::string_view name) const;
    Node* childByTag(int tag) const;
    bool isBelow(const Node& ancestor) const;
    // True between `onEnter` and `onExit`.
    bool isOnStage() const { return _onStage; }

    const std::string& name() const { return _name; }
    void setName(std::string_view name) { _name = name; }
    int tag() const { return _tag; }
    void setTag(int tag) { _tag = tag; }
    int z() const { return _z; }
    void setZ(int z);

    // --- Place and shape. Scaling and turning act about the anchor; rotation is in degrees, clockwise.

    Vec2 position() const { return _position; }
    void setPosition(Vec2 position) { _position = position; }
    void setX(float x) { _position.x = x; }
    void setY(float y) { _position.y = y; }
    Vec2 anchor() const { return _anchor; }
    void setAnchor(Vec2 anchor) { _anchor = anchor; }
    float scale() const { return _scale.x; }
    float scaleX() const { return _scale.x; }
    float scaleY() const { return _scale.y; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, _scale.y); }
    void setScaleY(float y) { setScale(_scale.x, y); }
    float rotation() const { return _rotation; }
    void setRotation(float degrees);
    float skewX() const { return _skewX; }
    void setSkewX(float degrees);
    Size size() const { return _size; }
    float width() const { return _size.width; }
    float height() const { return _size.height; }
    virtual void setSize(Size size) { _size = size; }

    Affine toParent() const;
    Affine toWorld() const;
    Vec2 toWorld(Vec2 local) const { return toWorld().apply(local); }
    Vec2 toLocal(Vec2 world) const { return toWorld().inverse().apply(world); }
    // The node's box in its parent's space, and on the screen.
    Rect boundingBox() const { return toParent().apply(Rect{{}, _size}); }
    Rect worldBox() const { return toWorld().apply(Rect{{}, _size}); }
    // Whether a screen point lies in the node's box, which `Director::reachOut` widens as it does the picture.
    bool hit(Vec2 world) const;

    // --- Looks. Children follow the opacity or color only if their parent passes it on.

    bool isVisible() const { return _visible; }
    // A hidden node and all below it take no touches; their actions go on.
    void setVisible(bool visible) { _visible = visible; }
    // Whether this node and all above it are visible.
    bool isVisibleAll() const;
    int opacity() const { return _color.a; }
    void setOpacity(int opacity);
    Color color() const { return _color.withAlpha(255); }
    // The alpha is ignored.
    virtual void setColor(Color color) { _color = color.withAlpha(_color.a); }
    void setCascadeOpacity(bool cascade) { _cascadeOpacity = cascade; }
    void setCascadeColor(bool cascade) { _cascadeColor = cascade; }
    // Makes this node and its present descendants pass their opacity on, so that one fade affects them all.
    void cascadeOpacityThroughout();

    // --- Time. All of it runs only while the node is on stage.

    ActionId runAction(const Action& action, int tag = 0);
    void stopAction(ActionId id);
    // Stops every action with this tag.
    void stopActionByTag(int tag);
    void stopAllActions();
    bool isRunning(ActionId id) const;
    int runningActions() const;
    // Timers; they are actions, and are stopped as such.
    ActionId after(float delay, std::function<void()> callback);
    ActionId every(float interval, std::function<void()> callback);
    // The node's one frame handler.
    void scheduleUpdate(std::function<void(float dt)> handler);
    void unscheduleUpdate() { scheduleUpdate({}); }

    // --- Listeners.

    // The listener or timer ends when the node is removed or freed.
    void keep(Connection connection);
    // For nodes without a class of their own; the callbacks stay for the node's life.
    void whenEntered(std::function<void()> callback);
    void whenExited(std::function<void()> callback);
    // These two handlers work whenever the node is on stage, also after it has been removed and added again.
    void setTouchHandler(TouchHandler handler);
    void setKeyHandler(KeyHandler handler);
    std::shared_ptr<const TouchHandler> touchHandler() const;
    KeyHandler keyHandler() const;
    // A node that clips returns false outside its window; no node below it is touched there.
    virtual bool letsTouchIn(Vec2 /*world*/) const { return true; }

    // The text that the node itself shows, by which tests and tools find it.
    virtual std::string shownText() const { return {}; }

    // Draws the node and all below it.
    void visit(const DrawState& above);
    // How many nodes exist, for tests that look for leaks.
    static int liveCount();

protected:
    // A parent's `onEnter` runs before its children's, the other two run after them. The versions in Node do nothing.
    virtual void onEnter() {}
    virtual void onEnterTransitionFinish() {}
    virtual void onExit() {}
    // After `onExit`, when the node or one above it is removed for good; not when it is only detached.
    virtual void onRemoved() {}

    // For nodes that move by themselves, such as a skeleton: called every frame on stage once `setAnimated(true)`.
    virtual void animate(float /*dt*/) {}
    void setAnimated(bool animated);

    // The node's own picture.
    virtual void draw(const DrawState& /*state*/) {}
    // Draws the picture and the children; a node that clips wraps this.
    virtual void drawContents(const DrawState& state);

private:
    friend class Stage;
    friend class WeakNode;
    struct Extras;

    Extras& extras();
    void adopt(std::shared_ptr<Node> child, const Placement& placement);
    void leaveParent(bool forGood);
    void enter();
    void finishEntering();
    void exit();
    void cleanUp();
    bool isHeld() const;
    void updateLinear();
    void startTicking();
    void advanceActions(float dt);
    void callFrameHandler(float dt);
    bool needsTicks() const;

    Vec2 _position;
    Vec2 _anchor;
    Vec2 _scale{1, 1};
    Size _size;
    Affine _linear; // scale, skew and rotation, without translation
    float _rotation = 0;
    float _skewX = 0;
    Color _color;
    bool _visible = true;
    bool _cascadeOpacity = false;
    bool _cascadeColor = false;
    bool _onStage = false;
    bool _entered = false;
    bool _leaving = false;
    mutable bool _sorted = true;
    int _z = 0;
    int _tag = 0;
    int _tickSlot = -1;
    int _parked = 0; // how often the stage holds it for the rest of the frame
    uint64_t _arrival = 0;
    Node* _parent = nullptr;
    mutable std::vector<std::shared_ptr<Node>> _children;
    std::unique_ptr<Extras> _extras;            // what most nodes never need
    mutable std::shared_ptr<const Node> _token; // owns nothing; weak pointers watch it
    std::string _name;
};
