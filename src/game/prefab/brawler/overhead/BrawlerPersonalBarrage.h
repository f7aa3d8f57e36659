// The bubble over a player on the hub that shows what the player has just said to all.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class NineSlice;
class RichLabel;

class BrawlerPersonalBarrage : public OverheadElement {
public:
    BrawlerPersonalBarrage() : OverheadElement("BrawlerPersonalBarrage") {}

    // As the player typed it. Replaces what is shown.
    void SetDescLabel(std::string_view text);

private:
    void _Build() override;
    void resetUI();
    void setUI(std::string_view text);
    void RunShowAni();

    std::shared_ptr<Node> _label; // hidden until the first text
    std::shared_ptr<NineSlice> _bubble;
    std::shared_ptr<RichLabel> _text;
};
