// What is thrown at the point of a strike: it flies there in an arc, and sets the strike off as it lands.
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
