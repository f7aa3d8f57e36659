// The clip of the local player's gun, a thin bar under the hit points. It is empty during a reload, and shakes when the
// player pulls the trigger meanwhile.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class ProgressBar;

class BrawlerClipBar : public OverheadElement {
public:
    BrawlerClipBar() : OverheadElement("BrawlerClipBar") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    // Once a second at most.
    void PlayAni();

private:
    void _Build() override;
    void _Draw(int now);

    std::shared_ptr<Node> _bar; // hidden until there is a primary gun
    std::shared_ptr<Node> _warning;
    std::shared_ptr<ProgressBar> _fill;
    int _now = 0;
    int _max = 0;
    ActionId _alarm{};
};
