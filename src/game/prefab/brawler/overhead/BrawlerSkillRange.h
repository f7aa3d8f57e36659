// The circles that show, while the skill button is held, how far the own hero's skill reaches and where it will land.
// It also tells the skill the aimed point of the map, and which team mate benefits.
#pragma once

#include "game/esc/BaseElement.h"

class BaseSkill;
struct GameSkillRange;

class BrawlerSkillRange : public BaseElement {
public:
    BrawlerSkillRange() : BaseElement("BrawlerSkillRange") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnStateChange(const GameSkillRange& event);
    void _OnBegan(Node* stick);
    void _ThrowAutoSight(Node* stick);
    void _MoveSight(Vec2 offset);
    void ConverToWordSightPoint(Vec2 offset);
    void _CheckGainBrawler();
    BaseSkill& skill() const;

    std::shared_ptr<Node> _sight;
    std::shared_ptr<Node> _circle;
    std::optional<Vec2> _lock; // the automatic aim, until the stick leaves it
};
