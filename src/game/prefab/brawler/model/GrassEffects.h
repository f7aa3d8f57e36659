// How a battle player is drawn in grass: a viewer is translucent; any other player is invisible, unless a viewer is
// near or the player fights. BattleGreenSystem adds the effects and decides who sees whom. The states InGrass, InView,
// OutView and GrassAction belong to these effects alone.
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
    // Without `animated` the change is immediate, because another effect is already fading the player.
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

    // Called when a viewer is near, and when no viewer is near.
    void InView() { _SetSeen(true); }
    void OutView() { _SetSeen(false); }

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _RefreshState(bool animated) override;
    void _SetSeen(bool isSeen);
    void _OnActionFinish();

    Ref<component::Delay> _reveal; // ends the moment in which a hit or an attack shows the player
};
