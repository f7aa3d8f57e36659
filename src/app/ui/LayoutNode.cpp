#include "app/ui/LayoutNode.h"

#include "engine/Actions.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"

namespace {
Vec2 placeOf(const Json& entry, Vec2 fallback) {
    return {entry["x"].asFloat(fallback.x), entry["y"].asFloat(fallback.y)};
}

Action motionOf(const Json& step, const Node& node, float duration) {
    using namespace Actions;
    std::vector<Action> moves{delay(duration)};
    if (step.has("x") || step.has("y")) moves.push_back(moveTo(duration, placeOf(step, node.position())));
    if (const auto scale = step["scale"].optFloat()) moves.push_back(scaleTo(duration, *scale));
    if (const auto degrees = step["rotation"].optFloat()) moves.push_back(rotateTo(duration, *degrees));
    if (const auto opacity = step["opacity"].optInt()) moves.push_back(fadeTo(duration, *opacity));
    return parallel(std::move(moves));
}
} // namespace

LayoutNode::LayoutNode(std::string_view file) {
    const Json layout = Json::readFile(file).value_or(Json());
    _sequences = layout["sequences"];
    addEntries(*this, layout["children"]);
}

void LayoutNode::addEntries(Node& parent, const Json& entries) {
    for (const Json& entry : entries.items()) {
        const std::string name = entry["name"].asString();
        const auto node = parent.addChild(nodeOf(entry),
                                          {.at = placeOf(entry, {}), .scale = entry["scale"].asFloat(1), .name = name});
        node->setRotation(entry["rotation"].asFloat());
        node->setOpacity(entry["opacity"].asInt(255));
        if (!name.empty()) _named.emplace(name, node);
        addEntries(*node, entry["children"]);
    }
}

std::shared_ptr<Node> LayoutNode::nodeOf(const Json& entry) {
    const std::string picture = entry["picture"].asString();
    if (const auto callback = entry["callback"].optString()) {
        return ButtonFactory::pictureButton(picture, [this, name = *callback] {
            if (const auto handler = _handlers[name]) handler();
        });
    }
    if (const auto text = entry["text"].optString()) {
        return UILanguageLabel::create({.text = LocalText(*text), .size = entry["size"].asFloat(Label::DefaultSize)});
    }
    if (picture.empty()) return Node::create();
    return Sprite::create(picture);
}

Node* LayoutNode::findNode(std::string_view name) const { return findIn(_named, name); }

bool LayoutNode::play(std::string_view sequence, std::function<void()> done) {
    if (!_sequences.has(sequence)) {
        logError("[LayoutNode] no sequence {}", sequence);
        return false;
    }
    for (const auto& [node, action] : std::exchange(_running, {})) {
        if (node) node->stopAction(action);
    }
    float length = 0;
    for (const Json& step : _sequences[sequence].items()) {
        Node* node = findNode(step["node"].asString());
        if (!node) continue;
        const float start = step["start"].asFloat(), duration = step["duration"].asFloat();
        const Action action = Actions::sequence({Actions::delay(start), motionOf(step, *node, duration)});
        _running.emplace_back(node, node->runAction(action));
        length = std::max(length, start + duration);
    }
    if (done) _running.emplace_back(this, after(length, std::move(done)));
    return true;
}
