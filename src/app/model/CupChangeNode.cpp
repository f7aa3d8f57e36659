#include "app/model/CupChangeNode.h"

#include <fmt/format.h>

#include "engine/text/Label.h"

std::shared_ptr<Node> CupChangeNode::getCupChangeNodeByNum(const CupNode::Data& cups, int change, Alignment align) {
    auto node = Node::create();
    const auto pair = node->addChild(Node::create());
    const float changeX = pair->addChild(CupNodeManager::getCupNodeByNum(cups))->getContentSize().width + 5;
    const Color color = change >= 0 ? Color{197, 116, 37} : Colors::Red;
    const auto label = pair->addChild(Label::create({.text = fmt::format("({:+})", change), .color = color}),
                                      {.at = Vec2{changeX, 0}, .anchor = Anchor::Left});
    if (align == CENTER) pair->setX(-(changeX + label->width()) / 2);
    return node;
}
