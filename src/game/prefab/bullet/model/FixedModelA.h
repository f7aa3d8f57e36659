// The blast of a strike at a chosen point. It hits everybody inside once, until the bullet's life is over. Its picture
// is on the prefab root, and plays to its own end.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"

class FixedModelA : public BulletModel {
public:
    static std::shared_ptr<FixedModelA> Create() { return std::make_shared<FixedModelA>(); }
    FixedModelA() : BulletModel("FixedModelA") {}

    void PlayShow() override;
    void Destroy() override {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;
    void ShowBlast(const element::FixedBullet& data);

    std::shared_ptr<BulletAnim> _endlessAnim;
};
