// Lies over the lobby while the hub's step guide runs: where a step demands one control, it lights that, keeps every
// other touch away and holds the move stick still. The main menu opens it on CREADE_GUIDE_LAYER.
#pragma once

#include <array>

#include "varogame/TouchLayer.h"

class Sprite;

class GuideLayerView : public TouchLayer {
public:
    static std::shared_ptr<GuideLayerView> Create();

    GuideLayerView();

    // On the running game scene.
    void addToScene();
    // Shows the present step; it follows every change by itself.
    void UpdateView();

protected:
    bool onTouchBegan(const Touch& touch) override;
    void onEnter() override;
    void onExit() override;

private:
    bool _isTouchInside(Vec2 world) const;
    void _StopRings(float scale, int opacity);
    // Rings that grow out of the lit control, and those that close in on it after a touch elsewhere.
    void tipAniNodePlayAction1();
    void tipAniNodePlayAction2();

    std::shared_ptr<Node> _lit;
    std::shared_ptr<Node> _bBox; // where touches go through
    std::array<std::shared_ptr<Sprite>, 3> _TipAniNodeArray;
};
