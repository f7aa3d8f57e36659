// Calls OnUpdate of every prefab whose entity has a component::Prefab, enabled or not.
#pragma once

#include "game/esc/system/BaseSystem.h"

class PrefabSystem : public BaseSystem {
public:
    PrefabSystem() : BaseSystem("PrefabSystem") {}

    void OnUpdate(float tick, float dt) override;
    // The next update logs how much it had to do.
    void EnablePrint() { _isPrint = true; }

private:
    bool _isPrint = false;
};
