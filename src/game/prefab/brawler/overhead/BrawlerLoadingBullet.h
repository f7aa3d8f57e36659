// A ring over the brawler that fills while the gun reloads, beside three bobbing rounds. When the ring is full, it ends
// the reload.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class ProgressRing;

class BrawlerLoadingBullet : public OverheadElement {
public:
    BrawlerLoadingBullet() : OverheadElement("BrawlerLoadingBullet") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _Build() override;
    void runLoadingAnim();
    void _OnStop();
    void _OnUpdateClip();

    std::shared_ptr<Node> _root; // only visible during a reload
    std::shared_ptr<ProgressRing> _ring;
    float _loading = 2; // the reload time of the last gun, in seconds
};
