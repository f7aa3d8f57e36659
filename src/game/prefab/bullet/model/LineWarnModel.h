// The warning of a straight shot: a red bar that fades in along its path.
#pragma once

#include "game/prefab/bullet/model/BulletOrnament.h"

class LineWarnModel : public BulletOrnament {
public:
    static std::shared_ptr<LineWarnModel> Create() { return std::make_shared<LineWarnModel>(); }
    LineWarnModel() : BulletOrnament("LineWarnModel") {}

    void Start() override;

private:
    void OnJoin() override;
};
