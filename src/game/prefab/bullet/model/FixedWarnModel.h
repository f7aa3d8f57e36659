// The warning of a strike: a pulsing ring, which a red disc fills by the time the strike falls.
#pragma once

#include "game/prefab/bullet/model/BulletOrnament.h"

class FixedWarnModel : public BulletOrnament {
public:
    static std::shared_ptr<FixedWarnModel> Create() { return std::make_shared<FixedWarnModel>(); }
    FixedWarnModel() : BulletOrnament("FixedWarnModel") {}

    void Start() override;

private:
    void OnJoin() override;
    void DelayFinish();
};
