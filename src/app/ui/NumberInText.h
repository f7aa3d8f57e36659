// A sentence with a number in its run of blanks: "Back in         seconds". The whole stays centered on its place.
#pragma once

#include "varogame/Look.h"

class UIBMLabel;

class NumberInText : public Node {
public:
    struct NumberStyle {
        float size;
        Color color;
    };

    NumberInText(const LocalText& text, const TextStyle& style, const NumberStyle& number);

    void setNumber(int number);

private:
    std::shared_ptr<Node> _before;
    std::shared_ptr<UIBMLabel> _number;
    std::shared_ptr<Node> _after;
};
