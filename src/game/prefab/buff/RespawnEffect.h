// The flash of a player who has come back to life.
#pragma once

#include "game/esc/BaseElement.h"

class Sprite;

// In a dungeon the player then stays translucent for as long as the protection lasts.
class RespawnEffect : public BaseElement {
public:
    RespawnEffect() : BaseElement("RespawnEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};

// A battle player always has this element. It plays on the state Respawn, and clears the state afterwards.
class BattleRespawnEffect : public BaseElement {
public:
    BattleRespawnEffect() : BaseElement("BattleRespawnEffect") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

    // These act on the flash.
    void SetOpacity(int opacity) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopAllActions() override;
    void StopFadeTo() override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    std::shared_ptr<Sprite> _flash;
};
