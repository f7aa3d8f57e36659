#include "app/layer/shop/ShopScrollView.h"

#include "engine/Find.h"

namespace {
constexpr float SectionGap = 25;
constexpr float EndMargin = 30;
} // namespace

void ShopScrollView::addContent(std::shared_ptr<Node> node, int tag) {
    _contents.push_back({container().addChild(std::move(node)), tag});
    updateSize();
}

void ShopScrollView::removeContent(const Node& node) {
    removeContentsIf([&](const Node& content) { return &content == &node; });
}

void ShopScrollView::removeContentsIf(const std::function<bool(const Node&)>& isOver) {
    const Place before = place();
    const auto removed = std::erase_if(_contents, [&](const Content& content) {
        const bool leaves = isOver(*content.node);
        if (leaves) content.node->removeFromParent();
        return leaves;
    });
    if (removed == 0) return;
    updateSize();
    returnTo(before);
}

void ShopScrollView::clear() {
    removeContentsIf([](const Node&) { return true; });
}

// The scroll distance at which the content's upper edge is just below the top of the view.
float ShopScrollView::startOf(const Content& content) const {
    return container().height() - content.node->boundingBox().top() - SectionGap;
}

// The same, limited to how far the view can scroll.
float ShopScrollView::distanceOf(const Content& content) const {
    return std::clamp(startOf(content), 0.f, maxDistance());
}

void ShopScrollView::scrollToTagPos(int tag, float duration) {
    if (const Content* content = findIn(_contents, tag, &Content::tag)) scrollTo(distanceOf(*content), duration);
}

std::vector<int> ShopScrollView::tags() const {
    std::vector<int> tags;
    for (const Content& content : _contents) tags.push_back(content.tag);
    return tags;
}

int ShopScrollView::shownTag() const {
    int shown = 0;
    for (const Content& content : _contents) {
        if (shown == 0 || distanceOf(content) <= distance() + SectionGap) shown = content.tag;
    }
    return shown;
}

ShopScrollView::Place ShopScrollView::place() const {
    const Content* shown = findIn(_contents, shownTag(), &Content::tag);
    return shown ? Place{shown->tag, distance() - startOf(*shown)} : Place{};
}

void ShopScrollView::returnTo(Place place) {
    const Content* content = findIn(_contents, place.tag, &Content::tag);
    scrollTo(content ? startOf(*content) + place.depth : 0);
}

void ShopScrollView::updateSize() {
    Nodes nodes;
    for (const Content& content : _contents) nodes.push_back(content.node);
    const Size line = lineUp(nodes, Direction::Vertical, SectionGap, width());
    for (const auto& node : nodes) node->setPosition(node->position() + Vec2{0, EndMargin});
    setContainerSize({line.width, std::max(0.f, line.height) + 2 * EndMargin});
}
