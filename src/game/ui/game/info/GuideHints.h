// The tutorial's line of advice at the foot of the screen, and the arrow that points to what it is about.
#pragma once

#include "engine/Node.h"

class GameModule;
class UILanguageLabel;

class GuideHints : public Node {
public:
    enum class Target { None, Door, SkillButton };

    explicit GuideHints(GameModule& game);

private:
    void _Refresh();
    void _PlaceArrow();

    const GameModule& _game;
    int _openLevel = 0;    // the latest whose door has opened
    std::string_view _key; // of the advice shown
    Target _target = Target::None;
    std::shared_ptr<Node> _plate;
    std::shared_ptr<UILanguageLabel> _text;
    std::shared_ptr<Node> _arrow;
};
