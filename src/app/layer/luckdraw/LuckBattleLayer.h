// The sports wheel's part of the page: the host who presents it, and the buttons that spin it and add spins.
#pragma once

#include "varogame/Property.h"
#include "varogame/UIButton.h"

class BitmapLabel;

class LuckBattleLayer : public Node {
public:
    static std::shared_ptr<LuckBattleLayer> Create() { return std::make_shared<LuckBattleLayer>(); }

    LuckBattleLayer();

private:
    // The button is gray while `count` is 0.
    void addCountedButton(Node& column, const char* text, Vec2 place, const char* face, const Property<int>& count,
                          float delay, TapHandler onTap);
};
