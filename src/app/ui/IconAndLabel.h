// An icon with a text behind it, placed by its center: the prices of the buy dialogs.
// Nothing that runs uses it: Prices.h has the prices.
#pragma once

#include "varogame/UILanguageLabel.h"

class Shapes;

class IconAndLabel : public Node {
public:
    struct Params {
        std::string filename; // of the icon
        UILanguageLabel::Params label;
        float iconScale = 1;
        float spacing = 0;
        std::optional<LocalText> prefixText; // stands before the icon
        bool drawLine = false;               // strikes the price out
    };

    static std::shared_ptr<IconAndLabel> create(const Params& params);

    explicit IconAndLabel(const Params& params);

    void setString(const ReadyText& text);
    void updateLayout();

private:
    float _spacing;
    std::shared_ptr<Node> _prefix;
    std::shared_ptr<Node> _icon;
    std::shared_ptr<UILanguageLabel> _label;
    std::shared_ptr<Shapes> _line;
};
