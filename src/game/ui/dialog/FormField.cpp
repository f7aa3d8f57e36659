#include "game/ui/dialog/FormField.h"

std::shared_ptr<InputPanel> createFormField(const FormField& field) {
    return getEditBox({.size = {field.width, 58},
                       .fontSize = field.fontSize,
                       .color = Colors::Black,
                       .returnType = field.returnKey,
                       .inputMode = field.keyboard,
                       .placeHolder = field.placeholder.resolve(),
                       .maxLength = field.maxLength,
                       .opacity = 255,
                       .position = Vec2{},
                       .endCallback = field.onEnded});
}

std::shared_ptr<UILanguageLabel> createFormLabel(const LocalText& text, float size, Color color) {
    return UILanguageLabel::create({.text = text, .size = size, .color = color, .outline = {Colors::Black, 2}});
}

std::shared_ptr<UILanguageLabel> createFormTip() {
    const auto tip = createFormLabel({}, 22, {255, 120, 105});
    tip->shrinkToWidth(560);
    return tip;
}
