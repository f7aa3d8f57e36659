#include "app/layer/weapon/details/WeaponDetailsDescribe.h"

#include "varogame/Look.h"
#include "varogame/RichLabel.h"

WeaponDetailsDescribe::WeaponDetailsDescribe(const std::string& text, Size boxSize, Color color, float fontSize)
    : ScrollView(boxSize), _text(text), _color(color), _fontSize(fontSize), _maxWidth(boxSize.width) {
    arrange();
}

void WeaponDetailsDescribe::setMaxWidth(float width) {
    _maxWidth = width;
    arrange();
}

void WeaponDetailsDescribe::setOffsetX(float distance) {
    _offsetX = distance;
    arrange();
}

void WeaponDetailsDescribe::arrange() {
    const auto text = RichLabel::create({.text = _text,
                                         .fontSize = _fontSize,
                                         .fontColor = _color,
                                         .maxWidth = _maxWidth,
                                         .lineSpace = 6,
                                         .outline = {Palette::Ink, 1}});
    const float height = std::max(text->height(), this->height());
    container().removeAllChildren();
    setContainerSize({width(), height});
    container().addChild(text, {.at = Vec2{width() - _maxWidth + _offsetX, height}, .anchor = Anchor::TopLeft});
    jumpToTop();
}
