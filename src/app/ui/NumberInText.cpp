#include "app/ui/NumberInText.h"

#include "engine/ui/Arrange.h"
#include "varogame/UIBMLabel.h"

NumberInText::NumberInText(const LocalText& text, const TextStyle& style, const NumberStyle& number) {
    constexpr std::string_view Gap = "   ";
    const std::string sentence = text.resolve();
    const size_t begin = std::min(sentence.find(Gap), sentence.size());
    const size_t end = std::min(sentence.find_first_not_of(' ', begin), sentence.size());
    setAnchor(Anchor::Center);
    _before = addChild(label(ReadyText(sentence.substr(0, begin)), style));
    _number = addChild(UIBMLabel::Create({.size = number.size, .color = number.color}));
    _after = addChild(label(ReadyText(sentence.substr(end)), style));
}

void NumberInText::setNumber(int number) {
    constexpr float Space = 8;
    _number->Set(number);
    setSize(lineUp({_before, _number, _after}, Direction::Horizontal, Space));
}
