// The trail of a flying bullet. It stays where the bullet started.
#pragma once

#include "game/prefab/bullet/model/BulletOrnament.h"

class TailModel : public BulletOrnament {
public:
    static std::shared_ptr<TailModel> Create() { return std::make_shared<TailModel>(); }
    TailModel() : BulletOrnament("TailModel") {}

    void Start() override;

private:
    void OnJoin() override;
    void _OnPlay();

    Vec2 _start;
    float _rad = 0;
};
