// A window onto a larger container, which scrolls by dragging (with inertia and bounce) and by the mouse wheel.
// Placed by its lower-left corner. A drag that starts on a button inside scrolls the view and gives no tap.
#pragma once

#include "engine/ui/Arrange.h"
#include "engine/ui/ClipRect.h"

// A touch that has moved further, in points, is a drag and not a tap.
inline constexpr float DragLimit = 5;

class ScrollView : public ClipRect {
public:
    static std::shared_ptr<ScrollView> create(Size viewSize, Direction direction = Direction::Vertical);

    explicit ScrollView(Size viewSize, Direction direction = Direction::Vertical);

    // Nodes that are to scroll are added here.
    Node& container() const { return *_container; }
    // The view stays as far from the top (or left) of the content as it was.
    void setContainerSize(Size size);
    // The container then holds only this node: centered across the view, `margin` from both ends, shown from its start.
    void setContent(std::shared_ptr<Node> content, float margin = 0);
    void setSize(Size viewSize) override;
    Direction direction() const { return _direction; }

    // The offset is the container's position: at `minOffset().y` the top shows, at `maxOffset().y` the bottom; at
    // `maxOffset().x` the left end shows. Content shorter than the view rests at its top or left.
    Vec2 offset() const { return _container->position(); }
    Vec2 minOffset() const;
    Vec2 maxOffset() const;
    // The offset is kept within those limits. With a duration, the view glides there.
    void setOffset(Vec2 offset, float duration = 0);

    // The same in one number: how far the view is from the top (or left), between 0 and `maxDistance`.
    float distance() const;
    float maxDistance() const;
    void scrollTo(float distance, float duration = 0);
    // Brings a node inside the container to the middle of the view, as far as the content reaches.
    void reveal(const Node& node, float duration = 0);
    void jumpToTop() { scrollTo(0); }
    void jumpToBottom() { scrollTo(maxDistance()); }

    void setTouchEnabled(bool enabled);
    // From the moment a touch becomes a drag until it ends.
    bool isDragging() const { return _dragging; }
    // Hears every change of the offset.
    Connection onScrolled(std::function<void()> listener) { return _scrolled.connect(std::move(listener)); }
    // Hears true when a drag begins and false when it ends.
    Connection onDrag(std::function<void(bool)> listener) { return _dragChanged.connect(std::move(listener)); }

protected:
    void animate(float dt) override;
    // Called after every change of the offset, before the listeners.
    virtual void scrolled() {}

private:
    struct Glide {
        float from, to, duration;
        float time = 0;
    };

    bool touchBegan(const Touch& touch);
    void touchMoved(const Touch& touch);
    void touchEnded();
    bool wheelTurned(Vec2 location, float steps);
    void coast(float dt);
    void moveTo(float distance);
    float overshoot() const;

    Direction _direction;
    std::shared_ptr<Node> _container;
    bool _touchEnabled = true;
    std::optional<int> _touchId;
    bool _dragging = false;
    float _draggedThisFrame = 0;
    float _velocity = 0; // of the distance
    std::optional<Glide> _glide;
    Signal<> _scrolled;
    Signal<bool> _dragChanged;
};
