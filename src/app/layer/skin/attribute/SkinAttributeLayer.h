// A hero's three ratings, from none to five squares each. A tap shows the exact values. Placed by its center.
#pragma once

#include <array>
#include <vector>

#include "app/layer/BaseLayer.h"

class SkinItemData;

class SkinAttributeLayer : public BaseLayer {
public:
    static constexpr Size BoxSize{275, 135};

    SkinAttributeLayer();

    void setData(std::shared_ptr<SkinItemData> hero);
    // Shows what the hero has now, and what the next level would add.
    void showSkinAttributeInfo();
    void showLevelUpState();

private:
    using Squares = std::vector<std::shared_ptr<Node>>;
    Squares addLine(int number, const char* caption);

    std::shared_ptr<SkinItemData> _hero;
    std::array<Squares, 3> _lines;
};
