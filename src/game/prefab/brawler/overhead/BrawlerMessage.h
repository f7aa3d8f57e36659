// The bubble in which a downed player calls for help, or says thanks during the rescue. In a battle its words are a
// picture.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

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

class BattleBrawlerMsg : public OverheadElement {
public:
    BattleBrawlerMsg() : OverheadElement("BattleBrawlerMsg") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _Build() override;
    void _OnAnimationComplete();

    std::shared_ptr<Node> _help;
    std::shared_ptr<Sprite> _bg;
    std::shared_ptr<Sprite> _msg;
};
