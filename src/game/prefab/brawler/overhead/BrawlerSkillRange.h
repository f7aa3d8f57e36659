// The circles of the player's hero while the skill button is held. They also tell the skill the aimed point on the map,
// and which teammate benefits.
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
