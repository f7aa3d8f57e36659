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

std::shared_ptr<UILanguageLabel> createFormTip() { return label({}, Style::Body.in(Palette::Red), 560); }
