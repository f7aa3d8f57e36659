// Short pictures of a hit or a gain. They are in front of everybody, and stay where the brawler stood at that moment.
#pragma once

#include "game/esc/BaseElement.h"

class SpotEffect : public BaseElement {
public:
    void _OnFinish() override;

protected:
    using BaseElement::BaseElement;

    virtual void _OnPlay() = 0;
    // Shows the picture, and removes it together with the effect after `duration`.
    void _Show(const std::shared_ptr<Node>& picture, Vec2 offset, float duration);
    // The picture hops aside and fades.
    void _PlayJump(const std::shared_ptr<Node>& picture);

private:
    void AddElementCompoent(component::Element& elementC) final;
    void _OnExit() override;

    Weak<Node> _picture;
};

// The spark of an admonition.
class AdmonitionEffect : public SpotEffect {
public:
    AdmonitionEffect() : SpotEffect("AdmonitionEffect") {}

private:
    void _OnPlay() override;
};

// The caption of a serious punch that kills.
class OnePunchKillEffect : public SpotEffect {
public:
    OnePunchKillEffect() : SpotEffect("OnePunchKillEffect") {}

private:
    void _OnPlay() override;
};

// The large number of a serious punch.
class OnePunchCriEffect : public SpotEffect {
public:
    OnePunchCriEffect() : SpotEffect("OnePunchCriEffect") {}

private:
    void _OnPlay() override;
};

// The green number of a heal.
class AddBloodEffect : public SpotEffect {
public:
    AddBloodEffect() : SpotEffect("AddBloodEffect") {}

private:
    void _OnPlay() override;
};
