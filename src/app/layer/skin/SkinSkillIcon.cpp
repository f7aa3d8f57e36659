#include "app/layer/skin/SkinSkillIcon.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr const char* Bubble = "skillBubble";
constexpr Size BubbleSize{360, 150};
constexpr int BubbleOrder = 8000;
constexpr float ReadingTime = 3;
} // namespace

SkinSkillIcon::SkinSkillIcon(const SkinSkill& skill) : _skill(skill) {
    setSize(IconSize);
    setAnchor(Anchor::Center);
    addChild(Sprite::create("#skin_skill_slot.png"), IconSize.center());
    addChild(ButtonFactory::pictureButton(fmt::format("#skin_skill_{}.png", _skill.getId()), [this] { autoShow(); }),
             IconSize.center());
}

void SkinSkillIcon::autoShow() {
    using namespace Actions;
    Scene& scene = *Director::runningScene();
    scene.removeChildByName(Bubble);
    const Rect area = Director::safeArea();
    const Vec2 half = BubbleSize.center();
    const Vec2 above = toWorld(IconSize.at(Anchor::Top)) + Vec2{0, half.y + 8};
    const auto bubble = scene.addChild(NineSlice::create("#main_panel.png", BubbleSize),
                                       {.at = Vec2{std::clamp(above.x, area.x + half.x, area.right() - half.x),
                                                   std::min(above.y, area.top() - half.y)},
                                        .z = BubbleOrder,
                                        .name = Bubble});
    bubble->addChild(column({label(ReadyText(_skill.getName()), Style::Body.in(Palette::Gold), BubbleSize.width - 40),
                             paragraph(ReadyText(_skill.getDescribe()), Style::Note, {BubbleSize.width - 40, 80})},
                            8),
                     pinTo(*bubble, Anchor::Center));
    bubble->cascadeOpacityThroughout();
    bubble->runAction(sequence({delay(ReadingTime), fadeOut(0.3f), removeSelf()}));
}
