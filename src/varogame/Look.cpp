#include "varogame/Look.h"

std::shared_ptr<UILanguageLabel> label(const LocalText& text, const TextStyle& style, float width) {
    auto line = UILanguageLabel::create({.text = text,
                                         .size = style.size,
                                         .color = style.color,
                                         .align = Align::Center,
                                         .outline = {style.rim, style.outline}});
    line->shrinkToWidth(width);
    return line;
}

std::shared_ptr<UILanguageLabel> paragraph(const LocalText& text, const TextStyle& style, Size room, Align align) {
    return UILanguageLabel::create({.text = text,
                                    .size = style.size,
                                    .color = style.color,
                                    .align = align,
                                    .maxSize = room,
                                    .outline = {style.rim, style.outline}});
}
