#include "app/scenes/guide/GameGuideDefined.h"

#include <array>

#include "engine/Platform.h"

namespace classic::GameGuideDefined {
namespace {

constexpr std::array MoveTips{
    "<div fontsize=24 fontcolor=#1f6098>通过<div fontsize=24 "
    "fontcolor=#de7611>左下方摇杆</div>，可以控制人物进行移动</div>",
    "<div fontsize=24 fontcolor=#1f6098>通过<div fontsize=24 "
    "fontcolor=#de7611>左下方摇杆</div>，可以控制人物进行移动</div>",
};
constexpr std::array ShootingTips{
    "<div fontsize=24 fontcolor=#1f6098>点击<div fontsize=24 "
    "fontcolor=#de7611>武器按钮</div>，通过自动瞄准对敌人造成伤害</div>",
    "<div fontsize=24 fontcolor=#1f6098>攻击后将消耗<div fontsize=24 fontcolor=#de7611>1发</div>弹药</div>",
    "<div fontsize=24 fontcolor=#1f6098><div fontsize=24 "
    "fontcolor=#de7611>长按</div>武器按钮后，可以进行手动瞄准</div>",
};
constexpr std::array ClipTips{
    "<div fontsize=24 fontcolor=#1f6098>点击<div fontsize=24 fontcolor=#de7611>弹夹按钮</div>，装填弹药</div>",
};
constexpr std::array HealthyTips{
    "<div fontsize=24 fontcolor=#1f6098>急救包可以<div fontsize=24 "
    "fontcolor=#de7611>恢复生命值</div>，但会被伤害打断恢复效果。</div>",
};
constexpr std::array PropTips{
    "<div fontsize=24 fontcolor=#1f6098>通过移动拾取手雷，拾取到的手雷会出现在道具栏中</div>",
    "<div fontsize=24 fontcolor=#1f6098><div fontsize=24 "
    "fontcolor=#de7611>点击手雷</div>，会对一定范围内的敌人自动进行攻击</div>",
    "<div fontsize=24 fontcolor=#1f6098><div fontsize=24 "
    "fontcolor=#de7611>长按手雷</div>，出现攻击范围，拖动小摇杆手动进行攻击</div>",
};
constexpr std::array FlashTips{
    "<div fontsize=24 fontcolor=#1f6098>点击<div fontsize=24 "
    "fontcolor=#de7611>闪现</div>后，玩家会立刻根据面朝方向移动一段距离</div>",
    "<div fontsize=24 fontcolor=#1f6098>闪现可以<div fontsize=24 "
    "fontcolor=#de7611>穿过</div>一些障碍物，缩短或增大与敌人之间的距离</div>",
};

// For a player with keyboard and mouse.
constexpr std::array MoveKeys{"TutorialMoveKeys", "TutorialMoveKeys"};
constexpr std::array ShootingKeys{"TutorialShootMouse", ShootingTips[1], "TutorialAimMouse"};
constexpr std::array ClipKeys{"TutorialReloadKey"};
constexpr std::array HealthyKeys{"TutorialHealKey"};
constexpr std::array PropKeys{"TutorialPickUp", "TutorialThrowKey", "TutorialThrowAim"};
constexpr std::array FlashKeys{"TutorialBlinkKey", FlashTips[1]};

struct Lesson {
    std::span<const char* const> tips;
    const char* task;
};
struct Step {
    const char* title;
    Lesson byTouch;
    Lesson byKeys;
    const char* done;
};
constexpr const char* ReachTheMark = "拖动摇杆，使人物到达指定地点";
constexpr const char* ThrowTheGrenade = "拾取手雷，并用手雷对敌人造成伤害";
constexpr std::array Steps{
    Step{"移动训练", {MoveTips, ReachTheMark}, {MoveKeys, ReachTheMark}, "完成移动训练"},
    Step{
        "射击训练", {ShootingTips, "点击武器按钮，对敌人造成伤害"}, {ShootingKeys, "TutorialShootNow"}, "完成射击训练"},
    Step{"换弹训练", {ClipTips, "点击弹夹按钮，装填弹药"}, {ClipKeys, "TutorialReloadNow"}, "完成换弹训练"},
    Step{"生命回复", {HealthyTips, "点击急救包，回复生命值"}, {HealthyKeys, "TutorialHealNow"}, "完成急救训练"},
    Step{"道具使用", {PropTips, ThrowTheGrenade}, {PropKeys, ThrowTheGrenade}, "完成道具使用训练"},
    Step{"闪现", {FlashTips, "点击闪现按钮，进行闪现"}, {FlashKeys, "TutorialBlinkNow"}, "完成闪现训练"},
};

const Step* find(GuideTypes step) {
    const auto index = static_cast<size_t>(step) - 1; // `None` becomes the largest number
    return index < Steps.size() ? &Steps[index] : nullptr;
}

const Lesson& lessonOf(const Step& step) { return Platform::isDesktop() ? step.byKeys : step.byTouch; }

} // namespace

std::optional<PageData> PageOf(GuideTypes step) {
    const Step* found = find(step);
    return found ? std::optional(PageData{found->title, lessonOf(*found).tips}) : std::nullopt;
}

const char* GameTip(GuideTypes step) {
    if (step == GuideTypes::End) return "相信你已经了解了，快来实战体验一下吧";
    const Step* found = find(step);
    return found ? lessonOf(*found).task : "";
}

const char* DoneTip(GuideTypes step) {
    const Step* found = find(step);
    return found ? found->done : "";
}

} // namespace classic::GameGuideDefined
