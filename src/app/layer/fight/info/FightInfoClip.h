// The clip of the local player's gun, with its reload button and timer, and the area that a thrown weapon is aimed at.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class JoystickCDTimer;
class UIBMLabel;
class UIButton;
class UINumbericalLabel;
struct REFRESH_WEAPON_POWER;
struct SHOW_THROW_AREA;

namespace classic {

class FightInfoClip : public FightInfoPart {
public:
    FightInfoClip();

    void enterPhase(Phase phase) override;
    void enterObserve() override;
    // Keeps the throw area around the local player; called once a frame.
    void UpdateArea(float mapScale);
    void RemoveThrowArea();
    // Where the tutorial's hand points.
    Vec2 ClipPlace() const;

private:
    void _UpdateClipNumber(const REFRESH_WEAPON_POWER& clip);
    void pulseZero();
    void _OnClickReloading();
    void _Reloading();
    void _OnReloadingCallBack();
    void _ShowThrowArea(const SHOW_THROW_AREA& area);

    std::shared_ptr<Node> _clip;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<UINumbericalLabel> _clipNumber;
    std::shared_ptr<Node> _zero;
    std::shared_ptr<UIBMLabel> _clipMax;

    struct ThrowArea {
        std::shared_ptr<Node> root;
        std::shared_ptr<Node> sight;
        float radius = 0;
    };
    std::optional<ThrowArea> _area;
};

} // namespace classic
