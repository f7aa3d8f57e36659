// A yoyo on a rope. It turns back at its end, and at the first thing that it touches.
#pragma once

#include "game/prefab/skills/SkillElement.h"

struct ContactRecord;

class YoyoSkillElement : public SkillElement {
public:
    YoyoSkillElement() : SkillElement("YoyoSkillElement", Takes::AtOnce) {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    bool _IsRunning() const override { return _running; }
    void _OnLauncher() override;

    void _OnCreateBullet(BaseBulletPrefab& bullet);
    void _OnContact(const ContactRecord& record);
    void _OnDestroyBullet();

    void _GrowRope(float distance);
    void _ShrinkRope();

    bool _running = false;
    Ref<component::Launcher> _launcherC;
    Ref<component::RevertLine> _revertC; // of the yoyo that is out
    Weak<Node> _rope;
};
