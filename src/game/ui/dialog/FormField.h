// The look of a field in the account dialogs.
#pragma once

#include "app/ui/InputPanel.h"
#include "varogame/Look.h"

struct FormField {
    float width = 440;
    float fontSize = 24;
    LocalText placeholder;
    size_t maxLength = 0; // 0 is no limit
    EditBox::Keyboard keyboard = EditBox::Keyboard::Any;
    EditBox::ReturnKey returnKey = EditBox::ReturnKey::Send;
    std::function<void()> onEnded;
};

std::shared_ptr<InputPanel> createFormField(const FormField& field);
// The line that says what is wrong with the input; empty at first.
std::shared_ptr<UILanguageLabel> createFormTip();
