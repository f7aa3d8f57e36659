#include "app/ui/IconAndLabel.h"

#include "engine/Shapes.h"
#include "engine/Sprite.h"

std::shared_ptr<IconAndLabel> IconAndLabel::create(const Params& params) {
    return std::make_shared<IconAndLabel>(params);
}

IconAndLabel::IconAndLabel(const Params& params) : _spacing(params.spacing) {
    setAnchor(Anchor::Center);
    _icon = addChild(Sprite::create(params.filename), {.scale = params.iconScale});
    _label = addChild(UILanguageLabel::create(params.label), {.anchor = Anchor::Left});
    if (params.prefixText) {
        UILanguageLabel::Params prefix = params.label;
        prefix.text = *params.prefixText;
        _prefix = addChild(UILanguageLabel::create(prefix), {.anchor = Anchor::Left});
    }
    if (params.drawLine) _line = addChild(Shapes::create());
    updateLayout();
}

void IconAndLabel::setString(const ReadyText& text) {
    _label->setMyString(text);
    updateLayout();
}

void IconAndLabel::updateLayout() {
    const Size icon = _icon->size() * _icon->scale();
    const float prefixWidth = _prefix ? _prefix->width() : 0;
    const float labelX = prefixWidth + icon.width + _spacing;
    setSize({labelX + _label->width(), std::max(icon.height, _label->height())});

    const float middle = height() / 2;
    if (_prefix) _prefix->setPosition({0, middle});
    _icon->setPosition({prefixWidth + icon.width / 2, middle});
    _label->setPosition({labelX, middle});
    if (!_line) return;
    _line->setPosition(_label->position());
    _line->clear();
    _line->addLine({-40, 0}, {40, 0}, {150, 0, 0}, 2);
    _line->addLine({0, 0}, {2 * (prefixWidth + icon.width), 0}, Colors::Red, 2);
}
