// Covers the lobby while the hub's step guide runs. If a step demands one control, this layer highlights it, blocks all
// other touches and locks the move stick. The main menu opens it on CREADE_GUIDE_LAYER.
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
    // Shows the current step. Runs by itself whenever the step changes.
    void UpdateView();

protected:
    bool onTouchBegan(const Touch& touch) override;
    void onEnter() override;
    void onExit() override;

private:
    bool _isTouchInside(Vec2 world) const;
    void _StopRings(float scale, int opacity);
    // The first lets rings grow out of the highlighted control; the second lets them shrink towards it after a touch
    // elsewhere.
    void tipAniNodePlayAction1();
    void tipAniNodePlayAction2();

    std::shared_ptr<Node> _lit;
    std::shared_ptr<Node> _bBox; // where touches go through
    std::array<std::shared_ptr<Sprite>, 3> _TipAniNodeArray;
};
