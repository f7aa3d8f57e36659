#include "app/ui/NameLabel.h"

std::shared_ptr<UILanguageLabel> nameLabel(std::string name, const TextStyle& style, float width) {
    constexpr float SmallestScale = 0.75F;
    const auto isContinued = [](char byte) { return (byte & 0xC0) == 0x80; };
    const auto line = label(ReadyText(name), style);
    while (line->width() * SmallestScale > width && !name.empty()) {
        while (name.size() > 1 && isContinued(name.back())) name.pop_back();
        name.pop_back();
        line->setMyString(ReadyText(name + "…"));
    }
    line->shrinkToWidth(width);
    return line;
}
