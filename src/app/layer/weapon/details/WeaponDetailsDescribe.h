// A box with a text that may carry the rich label's markup; it scrolls when the text is longer than the box. Placed by
// its lower-left corner.
#pragma once

#include <string>

#include "engine/ui/ScrollView.h"

class WeaponDetailsDescribe : public ScrollView {
public:
    // The text is as wide as the box at first.
    WeaponDetailsDescribe(const std::string& text, Size boxSize, Color color, float fontSize);

    void setMaxWidth(float width);
    // A narrower text ends at the box's right edge; this moves it from there, to the right.
    void setOffsetX(float distance);

private:
    void arrange();

    std::string _text;
    Color _color;
    float _fontSize;
    float _maxWidth;
    float _offsetX = 0;
};
