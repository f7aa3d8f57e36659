// The gas over the field, with the round hole that is still safe. BattleSingleM writes its entity's GasCircle, Point,
// Move and MoveToLine; this draws them.
#pragma once

#include <functional>

#include "game/esc/BasePrefab.h"

class GasPicture;

class GasPrefab : public BasePrefab {
public:
    // Add it with G_Utility::AddToRoof, above the houses' roofs: the air root doesn't zoom.
    static constexpr int Z = 10;

    static std::shared_ptr<GasPrefab> Create();
    GasPrefab();

    void Load(const std::function<void()>& finishCallBack);
    // Call it with the first gas message; later calls do nothing. From then on the entity has its components.
    void Start();

    void OnUpdate(float tick, float dt) override;

private:
    std::shared_ptr<GasPicture> _picture;
};
