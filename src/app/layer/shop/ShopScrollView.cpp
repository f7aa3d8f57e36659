#include "app/layer/shop/ShopScrollView.h"

namespace {
constexpr float SectionGap = 25;
constexpr float EndMargin = 30;
} // namespace

ShopScrollView::ShopScrollView(Size viewSize) : ScrollView(viewSize) {}

void ShopScrollView::addContent(std::shared_ptr<Node> node, int tag) {
    _contents.push_back({container().addChild(std::move(node)), tag});
    updateSize();
}

void ShopScrollView::removeContent(Node& node) {
    if (std::erase_if(_contents, [&](const Content& content) { return content.node.get() == &node; }) == 0) return;
    node.removeFromParent();
    updateSize();
    jumpToTop();
}

void ShopScrollView::clear() {
    _contents.clear();
    container().removeAllChildren();
    updateSize();
}

void ShopScrollView::scrollToTagPos(int tag, float duration) {
    const auto content = std::ranges::find(_contents, tag, &Content::tag);
    if (content == _contents.end()) return;
    const float top = container().height() - content->node->boundingBox().top();
    scrollTo(std::min(top - SectionGap, maxDistance()), duration);
}

void ShopScrollView::updateSize() {
    Nodes nodes;
    for (const Content& content : _contents) nodes.push_back(content.node);
    const Size line = lineUp(nodes, Direction::Vertical, SectionGap, width());
    for (const auto& node : nodes) node->setPosition(node->position() + Vec2{0, EndMargin});
    setContainerSize({line.width, line.height + 2 * EndMargin});
}
