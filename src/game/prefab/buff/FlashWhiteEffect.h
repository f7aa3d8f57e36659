// A player blinded by a flash grenade: sparks over the head, and for the local player a white screen without automatic
// aim.
#pragma once

#include "game/esc/Ref.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/buff/BattleBuffEffect.h"

class FlashWhiteEffect : public BattleBuffEffect {
public:
    static constexpr int BuffId = 700101;

    FlashWhiteEffect() : BattleBuffEffect("FlashWhiteEffect") {}

private:
    void _OnPlay() override;
    void _OnExit() override;
    // Only for the local player.
    void _SetWhiteScreen(bool isShow);

    Ref<component::AutoAim> _gunAimC;
    bool _isWhiteScreen = false;
};
