// The bubble in which a downed player of a dungeon calls for help, or says thanks.
#pragma once

#include "game/esc/BaseElement.h"

class Sprite;
class UILanguageLabel;

class BrawlerMessage : public BaseElement {
public:
    BrawlerMessage() : BaseElement("BrawlerMessage") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void build();
    void play();
    void _OnAnimationComplete();

    // They exist while the player is down.
    Weak<Node> _root;
    Weak<Sprite> _bubble;
    Weak<UILanguageLabel> _label;
};
