// A beam that sweeps towards the target, and hurts everybody it touches.
#pragma once

#include "game/prefab/skills/HitArea.h"
#include "game/prefab/skills/LastingSkillElement.h"

class BulletAnim;

class LaserSkillElement : public LastingSkillElement {
public:
    LaserSkillElement() : LastingSkillElement("LaserSkillElement") {}

private:
    static constexpr int SpaceDt = 40;

    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnCast() override;
    void _RemoveEffect() override;

    const element::Laser* _Data() const;
    // Turns one step towards the target, in the shorter direction.
    void _UpdateRad(float step);
    void _UpdateMove();

    Vec2 _offset;
    float _rad = 0;
    std::shared_ptr<Node> _warn;
    std::shared_ptr<BulletAnim> _beam; // null while there is none
    HitArea _area{*this, SpaceDt};
    Weak<BaseDynamicBody> _line;
    Weak<BaseDynamicBody> _tip;
};
