// A lobby guide whose steps are rows of a table: what the character says, where the hand points, what can be tapped.
#pragma once

#include <span>

#include "app/layer/guide/view/BaseGuideLayer.h"

// Where the guide character stands.
struct GuideSpeaker {
    Vec2 corner; // in halves of the screen, from its center
    Vec2 inset;
    bool isLeft = false; // the side of the bubble
    Vec2 textShift;
};

struct GuideStep {
    enum class Hand { None, AfterText, AtOnce };
    // What a tap beside the lit control does; `Shield` also covers controls that are lifted no higher than 1.
    enum class Taps { Stopped, Pass, Shield, Advance };

    static constexpr GuideSpeaker TopRight{{1, 1}, {-105, -130}, true, {-30, 0}};
    static constexpr GuideSpeaker TopLeft{{-1, 1}, {105, -130}};

    const char* text = nullptr;
    GuideSpeaker speaker = TopRight;
    Hand hand = Hand::None;
    Vec2 handOffset{60, -60}; // from the lit control
    bool isDark = true;
    Taps taps = Taps::Stopped;
};

class StepGuideLayer : public BaseGuideLayer {
public:
    // Steps beyond the last row use that row.
    StepGuideLayer(std::shared_ptr<GuideLayerVM> vm, std::span<const GuideStep> steps, int liftDepth = 1);

    void play() override;

protected:
    void onClick() override;
    virtual void onStep(int /*step*/, Node& /*lit*/) {}
    // Called when nothing is left to show.
    virtual void onEnd() { finish(true); }

private:
    const GuideStep& row() const;
    void _SetMasks(bool isLit);
    void _Draw(const GuideStep& step, Vec2 lit);

    std::span<const GuideStep> _steps;
    int _liftDepth;
};
