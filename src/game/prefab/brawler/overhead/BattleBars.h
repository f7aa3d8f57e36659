// The bars over a battle player: the hit points, with a level badge and a mark at every 200, or the stamina while the
// player is down.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class ProgressBar;

class BrawlerBattleHpBar : public OverheadElement {
public:
    BrawlerBattleHpBar() : OverheadElement("BrawlerBattleHpBar") {}

private:
    void _Build() override;
    void AddBattleUI();
    void createClipNumRuler(int max);

    std::shared_ptr<Node> _bar; // hidden without hit points
    std::shared_ptr<ProgressBar> _fill;
    std::shared_ptr<Node> _marks;
};

class BrawlerBattleStaminaBar : public OverheadElement {
public:
    BrawlerBattleStaminaBar() : OverheadElement("BrawlerBattleStaminaBar") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _Build() override;

    std::shared_ptr<Node> _bar; // hidden while the player stands
};
