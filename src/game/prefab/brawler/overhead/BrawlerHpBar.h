// The life bar over a player or an ordinary monster in a dungeon. For a downed player it shows the durability instead.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class BrawlerData;
class ProgressBar;

class BrawlerHpBar : public OverheadElement {
public:
    BrawlerHpBar() : OverheadElement("BrawlerHpBar") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _Build() override;
    void _AddHpFill(BrawlerData& brawler, std::string_view background, std::string_view fill);
    void _AddDurabilityFill(BrawlerData& brawler);

    std::shared_ptr<ProgressBar> _hpFill;
    std::shared_ptr<ProgressBar> _durabilityFill; // players only
};
