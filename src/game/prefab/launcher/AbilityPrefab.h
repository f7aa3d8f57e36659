// One special attack of a dungeon monster. When the server releases it, it plays the monster's attack, aims at the
// target and fires, at once or after the launcher's wind-up.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/esc/components/Launchers.h"

class BrawlerBaseModel;
class BrawlerData;

class AbilityPrefab : public BaseElement {
public:
    // The ability's launcher must be in the catalog.
    AbilityPrefab() : BaseElement("AbilityPrefab") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void OnUpdate(float tick, float dt) override;
    void _OnFinish() override;

protected:
    void AddElementCompoent(component::Element& elementC) override;

private:
    void _DelayRelease(float delay);
    void _Release();
    void _CheckSpine();
    void _AimRad();
    void _OnLauncher();
    BrawlerData& Monster() const;

    Ref<component::Launcher> _launcherC;
    Weak<BrawlerBaseModel> _model;
    bool _isRelease = false;
};
