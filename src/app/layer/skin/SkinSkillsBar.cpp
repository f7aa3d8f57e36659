#include "app/layer/skin/SkinSkillsBar.h"

#include "app/layer/skin/SkinSkillIcon.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr float FrameWidth = 117;
constexpr float IconHeight = 108;
constexpr float IconGap = 10;
constexpr Color FrameColor{0, 0, 0, 102};
} // namespace

SkinSkillsBar::SkinSkillsBar()
    : _frame(addChild(NineSlice::create("#public_white_fillet.png", {FrameWidth, FrameWidth}),
                      {.at = Vec2{}, .anchor = Anchor::Top})),
      _icons(addChild(Node::create())) {
    _frame->setColor(FrameColor);
    _frame->setOpacity(FrameColor.a);
    const auto title = addChild(Sprite::create("#skin_skill_title_bg.png"));
    title->addChild(label("hero_skill", {20}, 80), pinTo(*title, Anchor::Center, {0, 5}));
}

void SkinSkillsBar::setData(const SkinSkillsList& skills) {
    if (std::exchange(_shown, skills.getId()) == skills.getId()) return;
    _icons->removeAllChildren();
    const float count = static_cast<float>(skills.getList().size());
    const float height = count * IconHeight + (count - 1) * IconGap;
    float y = -height / 2 + IconHeight / 2;
    for (const SkinSkill& skill : skills.getList()) {
        _icons->addChild(std::make_shared<SkinSkillIcon>(skill), Vec2{0, y});
        y += IconHeight + IconGap;
    }
    _icons->setY(-height / 2 - 26);
    _frame->setSize({FrameWidth, height + 40});
}
