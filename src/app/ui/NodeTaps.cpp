#include "app/ui/NodeTaps.h"

#include "engine/Input.h"
#include "engine/Node.h"
#include "engine/ui/Control.h"

bool hitTest(const Node& node, Vec2 point) { return node.hit(point); }

void addOnClick(Node& node, std::function<void(const Touch&)> callback) {
    addEventInScroll(node, [&node, callback = std::move(callback)](const Touch& touch) {
        if (node.hit(touch.location)) Control::answerTap([&] { callback(touch); });
    });
}

void addEventInScroll(Node& node, std::function<void(const Touch&)> callback) {
    node.setTouchHandler(
        {.began = [&node](const Touch& touch) { return node.hit(touch.location); }, .ended = std::move(callback)});
}
