#include "app/ui/InputPanel.h"

#include "engine/Director.h"

InputPanel::InputPanel(Params params) : NineSlice(params.bg, params.size, {}), _params(std::move(params)) {
    _box = addChild(EditBox::create({.size = {width() - 20, 50},
                                     .fontSize = _params.fontSize,
                                     .color = _params.color,
                                     .placeholder = _params.placeHolder,
                                     .placeholderColor = _params.placeholderColor,
                                     .maxLength = _params.maxLength,
                                     .keyboard = _params.inputMode,
                                     .returnKey = _params.returnType,
                                     .onEvent = [this](EditBox::Event event) { tell(event); }}),
                    size().center());
    setOpacity(_params.opacity);
    setPosition(_params.position.value_or(Director::center()));
}

void InputPanel::tell(EditBox::Event event) const {
    if (event == EditBox::Event::Ended && _params.endCallback) _params.endCallback();
    if (event == EditBox::Event::Return && _params.returnCallback) _params.returnCallback();
    if (event == EditBox::Event::Changed && _params.changeCallback) _params.changeCallback();
}

std::string InputPanel::centred(const std::string& text, int fewerBlanks) const {
    const auto widthOf = [this](std::string_view sample) { return Label::measure(sample, _params.fontSize).width; };
    // A blank alone would measure as an empty line.
    const float spaceWidth = std::max(1.f, widthOf("| |") - widthOf("||"));
    const int blanks = static_cast<int>((_box->width() - widthOf(text)) / spaceWidth / 2) - fewerBlanks;
    return text.empty() || blanks <= 0 ? text : std::string(blanks, ' ') + text;
}

std::string InputPanel::adjustEditBoxText(bool isPlace) {
    if (isPlace) {
        const std::string placeholder = centred(_params.placeHolder, 2);
        _box->setPlaceholder(placeholder);
        return placeholder;
    }
    std::string trimmed = getText();
    trimmed.erase(trimmed.find_last_not_of(' ') + 1).erase(0, trimmed.find_first_not_of(' '));
    const std::string text = centred(trimmed, 0);
    if (text != trimmed) _box->setPlaceholder(text);
    // The blanks must not push the text past the limit of its length.
    _box->setMaxLength(0);
    setText(text);
    _box->setMaxLength(_params.maxLength);
    return text;
}
