// A guide that points at the controls of a page: it cuts a hole into the dark mask around each, and puts a hand and a
// description beside them. During a step without controls, the page can be used freely.
#pragma once

#include "app/layer/guide/view/BaseGuideLayer.h"

class PointGuideLayer : public BaseGuideLayer {
public:
    void play() override;
    // The controls lie below the dark mask, and show through its holes.
    void addTriggerNode(Node& node, ClickFunc clickFunc = {}, int z = 0) override;

protected:
    using BaseGuideLayer::BaseGuideLayer;

    // At least one control is lifted, the first at `lit`.
    virtual void onStep(int step, Vec2 lit) = 0;
    // Called when nothing is left to show.
    virtual void onEnd() { finish(false); }

    // --- For `onStep`.

    void addHole(Vec2 at, float radius, bool isPulsing = true);
    void pointAt(Vec2 at, bool isMirrored = false);
    // `anchor` is the point of the label that is placed at `at`, as far as the screen has room.
    void describe(const LocalText& desc, Vec2 at, Vec2 anchor = Anchor::Center);

private:
    void setPageFree(bool isFree);
};
