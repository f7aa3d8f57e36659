// A battle player's blink, as everybody sees it: the player vanishes, and shows up again where BattleFlashC says.
// Of the two heroes who blink their own way, one strikes like lightning and the other may blink back.
#pragma once

#include "game/esc/BaseElement.h"

class BattleFlashC;
class Sprite;

class FlashEffect : public BaseElement {
public:
    FlashEffect() : FlashEffect("FlashEffect") {}

protected:
    using BaseElement::BaseElement;

    void AddElementCompoent(component::Element& elementC) override;
    BattleFlashC& _FlashC() const;
    // The first is shown where the player vanishes, the second where the player reappears.
    std::shared_ptr<Sprite> _CreateFadeInEffect() const;
    virtual std::shared_ptr<Sprite> _CreateFadeOutEffect() const;

private:
    // The first is for the local player, whom the camera follows, the second for everybody else.
    void _OnSelf();
    void _OnOther();
    void _Vanish();
    void _Land();
    // How much this client sees of the player there, from 0 to 1.
    float _Clarity() const;
    bool _Has(AllStateIndex state) const;
};

class LightningFlashEffect : public FlashEffect {
public:
    static constexpr int HeroId = 11;

    LightningFlashEffect() : FlashEffect("LightningFlashEffect") {}

private:
    std::shared_ptr<Sprite> _CreateFadeOutEffect() const override;
};

class BackFlashEffect : public FlashEffect {
public:
    static constexpr int HeroId = 9;

    BackFlashEffect() : FlashEffect("BackFlashEffect") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
};
