// How a battle player is drawn in grass: a viewer translucent, anybody else not at all unless a viewer is near or it
// fights. BattleGreenSystem adds the effects and says who sees whom; the states InGrass, InView, OutView and
// GrassAction are theirs alone.
#pragma once

#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/model/HidingEffect.h"

class BaseGrassEffect : public HidingEffect {
public:
    // The player has left the grass. Ends all grass effects of the slot.
    void Out();

protected:
    using HidingEffect::HidingEffect;

    void AddElementCompoent(component::Element& elementC) override;
    // Without `animated` at once, for a change that others are just fading.
    virtual void _RefreshState(bool animated) = 0;
    void _Set(AllStateIndex state, bool value);

private:
    void _ForgetViewers();
};

class SelfGrassEffect : public BaseGrassEffect {
public:
    SelfGrassEffect() : BaseGrassEffect("SelfGrassEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _RefreshState(bool animated) override;
};

class OtherGrassEffect : public BaseGrassEffect {
public:
    OtherGrassEffect() : BaseGrassEffect("OtherGrassEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;

    // A viewer is near, or none is.
    void InView() { _SetSeen(true); }
    void OutView() { _SetSeen(false); }

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _RefreshState(bool animated) override;
    void _SetSeen(bool isSeen);
    void _OnActionFinish();

    Ref<component::Delay> _reveal; // for a moment, by a hit or an attack
};
