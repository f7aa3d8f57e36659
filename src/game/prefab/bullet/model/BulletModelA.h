// A flying bullet whose picture turns into the direction of flight.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"

class BulletModelA : public BulletModel {
public:
    static std::shared_ptr<BulletModelA> Create() { return std::make_shared<BulletModelA>(); }
    BulletModelA() : BulletModel("BulletModelA") {}

    void SetPos(float x, float y) override;
    void SetRad(float rad) override;
    void PlayShow() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void Update(float tick) override;
};
