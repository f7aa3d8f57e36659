// A flying bullet that stays upright and faces left or right, sorted among the brawlers like one of them.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"

class BulletModelB : public BulletModel {
public:
    static std::shared_ptr<BulletModelB> Create() { return std::make_shared<BulletModelB>(); }
    BulletModelB() : BulletModel("BulletModelB") {}

    void SetPos(float x, float y) override;
    void SetRad(float rad) override;
    void PlayShow() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void Update(float tick) override;
    void Face();

    std::shared_ptr<BulletAnim> _anim;
};
