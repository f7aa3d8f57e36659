// Opens a hole that pulls everybody in, and hurts those who are inside.
#pragma once

#include "game/prefab/skills/BlackHolePull.h"
#include "game/prefab/skills/HitArea.h"
#include "game/prefab/skills/SkillElement.h"

class BulletAnim;

class BlackHoleSkillElement : public SkillElement {
public:
    BlackHoleSkillElement() : SkillElement("BlackHoleSkillElement") {}

    void OnUpdate(float tick, float dt) override;

private:
    static constexpr int HitInterval = 30;

    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnFinish() override;
    void _OnExit() override { _OnFinish(); }

    Vec2 _offset;
    Ref<component::Point> _point; // null while there is no hole
    std::shared_ptr<Node> _warn;
    std::shared_ptr<BulletAnim> _hole;
    HitArea _area{*this, HitInterval};
    BlackHolePull _pull;
};
