// The circles of the own hero while the skill button is held. They also tell the skill the aimed point of the map, and
// which team mate benefits.
#pragma once

#include "game/prefab/brawler/overhead/AimRange.h"

class BaseSkill;
struct GameSkillRange;

class BrawlerSkillRange : public AimRange {
public:
    BrawlerSkillRange() : AimRange("BrawlerSkillRange", "skill") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnStateChange(const GameSkillRange& event);
    void _OnBegan(Node* stick);
    void _ThrowAutoSight(Node* stick);
    void ConverToWordSightPoint(Vec2 offset) override;
    void _CheckGainBrawler();
    BaseSkill& skill() const;
};
