#include "app/layer/guide/view/SkinGuidLayer.h"

#include <algorithm>

namespace {
struct SkinStep {
    Vec2 hand;
    const char* text = nullptr;
    Vec2 textPlace;
    Vec2 textAnchor;
    Vec2 hole;
};

// The hand comes from the left where it points at a tab of the right column.
constexpr Vec2 FromLeft{-68, -60}, BesideTab{-120, -60};
constexpr SkinStep SkinSteps[] = {
    {.hand = {68, -15}, .hole = {0, -15}},
    {{40, -56}, "在此可以查看人物技能介绍", {30, -120}, Anchor::TopLeft},
    {FromLeft, "此处可以查看已经获得的表情动作,\n动作表情可以在游戏中使用", BesideTab, Anchor::Right},
    {FromLeft, "在此可以查看并装备游戏中使用的降落伞", BesideTab, Anchor::Right},
    {FromLeft, "在此可以查看并装备游戏中使用的战旗外观", BesideTab, Anchor::Right},
    {.hand = {68, -60}},
    {.hand = FromLeft}, // also for all later steps
};
} // namespace

SkinGuidLayer::SkinGuidLayer(std::shared_ptr<GuideLayerVM> vm) : PointGuideLayer(std::move(vm)) { hideTouchMask(); }

void SkinGuidLayer::onStep(int step, Vec2 lit) {
    const SkinStep& row = SkinSteps[std::min<size_t>(step, std::size(SkinSteps) - 1)];
    addHole(lit + row.hole, 90);
    pointAt(lit + row.hand, row.hand.x < 0);
    if (row.text) describe(row.text, lit + row.textPlace, row.textAnchor);
}
