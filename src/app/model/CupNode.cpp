#include "app/model/CupNode.h"

#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

CupNode::CupNode(const Data& data) {
    const auto icon = addChild(Sprite::create("#main_honor_trophy.png"), {.scale = 0.32f});
    _iconSize = icon->size() * icon->scale();
    icon->setX(_iconSize.width / 2);
    icon->setRotation(-20);
    _number =
        addChild(BitmapLabel::create(
                     {.text = data.text.text, .font = NumberFont, .color = data.color, .maxWidth = data.maxLineWidth}),
                 {.at = Vec2{_iconSize.width + 3, 0}, .anchor = Anchor::Left, .scale = 0.4f});
}

void CupNode::setCupNum(const ReadyText& count) { _number->setString(count.text); }

void CupNode::setLabelColor(Color color) { _number->setColor(color); }

Size CupNode::getContentSize() const { return {_iconSize.width + _number->width() + 5, _iconSize.height}; }

std::shared_ptr<CupNode> CupNodeManager::getCupNodeByNum(const CupNode::Data& data) {
    return std::make_shared<CupNode>(data);
}
