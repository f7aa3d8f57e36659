// The object that is thrown at the point of a strike. It flies there in an arc, and triggers the strike when it lands.
#pragma once

#include "game/prefab/bullet/model/BulletOrnament.h"

class ThrowModelB : public BulletOrnament {
public:
    static std::shared_ptr<ThrowModelB> Create() { return std::make_shared<ThrowModelB>(); }
    ThrowModelB() : BulletOrnament("ThrowModelB") {}

private:
    void OnJoin() override;
    void DelayFinish();
    void Land();
};
