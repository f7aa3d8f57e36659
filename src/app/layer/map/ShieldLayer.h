// Darkens the screen below the top of the house in which the followed player stands, and leaves the house itself clear.
// `MatchScene::addShieldLayer` puts it over a running match.
#pragma once

#include "app/layer/BaseLayer.h"

class ColorRect;

namespace classic {

class ShieldLayer : public BaseLayer {
public:
    explicit ShieldLayer(const Node& mapLayer);

protected:
    void update(float dt) override;

private:
    void enter(int house);
    void follow();

    const Node& _mapLayer; // of the same scene
    std::shared_ptr<ColorRect> _shade;
    std::shared_ptr<ColorRect> _stencil;
    std::optional<int> _house; // the one that is shown
    Rect _box;                 // around its floor, in map points
};

} // namespace classic
