// A ring over the brawler that fills while the gun reloads, beside three bobbing rounds. Its end ends the reload.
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

    std::shared_ptr<Node> _root; // hidden but for a reload
    std::shared_ptr<ProgressRing> _ring;
    float _loading = 2; // seconds, as the gun last held needs
};
