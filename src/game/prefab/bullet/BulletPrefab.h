// A bullet that flies. It begins to move when its show has begun.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class BulletPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<BulletPrefab> Create() { return std::make_shared<BulletPrefab>(); }
    BulletPrefab() : BaseBulletPrefab("BulletPrefab", {G_ELEMENT_TYPES::Bullet, G_ELEMENT_TYPES::Warn}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    void SetStart(float x, float y, float rad) override;
    void PlayShowEndCallBack() override;
};
