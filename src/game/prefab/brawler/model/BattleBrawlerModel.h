// The skin of a landed player in battle mode.
#pragma once

#include "game/prefab/brawler/model/BrawlerSkin.h"

class BattleBrawlerModel : public BrawlerSkin {
public:
    explicit BattleBrawlerModel(const element::Brawler& data);

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void PlayDeadCallBack() override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    void _UpdateDirection();
    void _OnStateSet(AllStateIndex state);
    void _OnAnimationComplete(const SkeletonEvent& event);
    // Plays the body's animation for the current states Move and Dying.
    void _PlayBody();
    void _PlayDead();
    void _PlayInjured();
};
