// The blast where a bullet has ended. It hits everybody inside once, and lasts as long as its picture.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"

class ExplodeModel : public BulletModel {
public:
    static std::shared_ptr<ExplodeModel> Create() { return std::make_shared<ExplodeModel>(); }
    ExplodeModel() : BulletModel("ExplodeModel") {}

    void SetPos(float x, float y) override;
    void PlayShow() override;
    void Destroy() override {}

private:
    void AddElementCompoent(component::Element& elementC) override;
};
