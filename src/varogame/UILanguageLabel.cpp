#include "varogame/UILanguageLabel.h"

#include "varogame/NewlineByCount.h"

std::shared_ptr<UILanguageLabel> UILanguageLabel::create(const Params& params) {
    return std::make_shared<UILanguageLabel>(params);
}

UILanguageLabel::UILanguageLabel(const Params& params)
    : Label({.size = params.size,
             .color = params.color,
             .align = params.align,
             .valign = params.valign,
             .dimensions = params.dimensions,
             .maxSize = params.maxSize,
             .outline = params.outline,
             .shadow = params.shadow}),
      _maxEms(params.maxEms) {
    setStringByKey(params.text);
}

void UILanguageLabel::setString(std::string_view text) {
    _unbroken = text;
    Label::setString(_maxEms > 0 ? newlineByCount(_unbroken, _maxEms) : _unbroken);
}
