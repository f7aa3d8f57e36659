// The six parts of equipment that the followed player wears, in a row that takes no touches.
#pragma once

#include <map>

#include "engine/Node.h"

class Sprite;
class UILanguageLabel;
struct CarriedItem;

class FittingIcon : public Node {
public:
    static std::shared_ptr<FittingIcon> Create() { return std::make_shared<FittingIcon>(); }

    FittingIcon();

    // What an item of that kind gives, as a short text; "" for nothing.
    static std::string _ConverValue(int kind, float value);

private:
    struct Icon {
        std::shared_ptr<Sprite> item;
        std::shared_ptr<UILanguageLabel> level;
        std::shared_ptr<UILanguageLabel> name;
    };

    // Null for a part that isn't worn.
    void _Update(int kind, const CarriedItem* item);
    void _ShowFollowed();

    std::map<int, Icon> _icons; // by item type
};
