// The tutorial's line of advice at the foot of the screen, and the arrow on what it speaks of.
#pragma once

#include "engine/Node.h"

class GameGuideModule;
class UILanguageLabel;

class GuideHints : public Node {
public:
    enum class Target { None, Door, SkillButton };

    explicit GuideHints(const GameGuideModule& guide);

private:
    void _OnStep(int step);
    void _PlaceArrow();

    const GameGuideModule& _guide;
    Target _target = Target::None;
    std::shared_ptr<Node> _plate;
    std::shared_ptr<UILanguageLabel> _text;
    std::shared_ptr<Node> _arrow;
};
