// Nothing that runs uses this.
// A node whose content comes from a layout file (res/ccb), for screens that are laid out without code:
//
//     {"children": [{"name": "panel", "picture": "#dialog_bg.png", "x": 667, "y": 375, "scale": 0, "children": [
//                       {"text": "Tips", "size": 30, "x": 280, "y": 320},
//                       {"picture": "#pb_close.png", "callback": "onClose", "x": 540, "y": 350}]}],
//      "sequences": {"open": [{"node": "panel", "start": 0.1, "duration": 0.2, "scale": 1}]}}
//
// An entry with a `callback` is a button, one with a `text` a label. An entry's `x` and `y`, `scale`, `rotation` and
// `opacity` are also what a step of a sequence can move to.
#pragma once

#include <map>

#include "engine/Json.h"
#include "engine/Node.h"
#include "engine/Weak.h"

class LayoutNode : public Node {
public:
    // A file that is missing or broken is logged and leaves the node empty.
    explicit LayoutNode(std::string_view file);

    // What the buttons with this `callback` do.
    void bind(const std::string& callback, std::function<void()> handler) { _handlers[callback] = std::move(handler); }
    // At any depth; null when there is none.
    Node* findNode(std::string_view name) const;
    // In place of the sequence that is running, whose `done` is then never called. False for an unknown name.
    bool play(std::string_view sequence, std::function<void()> done = {});

private:
    void addEntries(Node& parent, const Json& entries);
    std::shared_ptr<Node> nodeOf(const Json& entry);

    Json _sequences;
    std::map<std::string, Weak<Node>, std::less<>> _named;
    std::map<std::string, std::function<void()>> _handlers;
    std::vector<std::pair<Weak<Node>, ActionId>> _running;
};
