// A row of spikes that runs towards the target, until a wall stops it.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class GroundFissureElement : public SkillElement {
public:
    GroundFissureElement() : SkillElement("GroundFissureElement", Takes::AtOnce) {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    // Raises the next spike.
    void _OnLauncher() override;
    void _OnContact(const ContactRecord& record);
    void _Stop();

    Ref<component::Launcher> _launcherC;
    Vec2 _point; // of the last spike
    int _times = 0;
};
