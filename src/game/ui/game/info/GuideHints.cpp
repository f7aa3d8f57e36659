#include "game/ui/game/info/GuideHints.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Platform.h"
#include "game/GameDefined.h"
#include "game/GameGuideModule.h"
#include "game/ui/game/DungeonLook.h"

namespace {
constexpr Vec2 DoorMiddle{87, 40}; // from the door's corner
constexpr float ArrowGap = 90;
constexpr float TopBarHeight = 130;

struct Hint {
    std::string_view text;
    GuideHints::Target target = GuideHints::Target::None;
};

Hint hintOf(int step) {
    using enum GameGuideModule::Steps;
    using enum GuideHints::Target;
    switch (step) {
        case FirstRoom:
            return {Platform::isDesktop() ? "GuideMoveKeys" : "GuideMoveTouch", Door};
        case SecondRoom:
        case ThirdRoom:
            return {"GuideAdvance"};
        case FirstFight:
            return {Platform::isDesktop() ? "GuideAttackMouse" : "GuideAttack"};
        case FirstFightWon:
        case SecondFightWon:
            return {"GuideDoor", Door};
        case SkillOffered:
            return {Platform::isDesktop() ? "GuideSkillKeys" : "GuideSkill", SkillButton};
        case SkillUsed:
            return {"GuideSkillUsed"};
        case LastRoom:
            return {"GuideLastRoom"};
        case LastFightWon:
            return {"GuideFinish", Door};
        default:
            return {};
    }
}
} // namespace

GuideHints::GuideHints(const GameGuideModule& guide) : _guide(guide) {
    using namespace Actions;
    _plate = addChild(NineSlice::create("#game_panel.png"), Vec2{Director::center().x, 52});
    _text = _plate->addChild(DungeonLook::label({}, 25));
    _arrow = addChild(Node::create());
    const auto bob = sequence({moveBy(0.35f, {0, 16}), moveBy(0.35f, {0, -16})});
    _arrow->addChild(Sprite::create("#main_targer_3.png"), {.name = "guideArrow"})->runAction(forever(bob));
    keep(guide.step.watch([this](int step) { _OnStep(step); }));
    scheduleUpdate([this](float) { _PlaceArrow(); });
}

void GuideHints::_OnStep(int step) {
    const Hint hint = hintOf(step);
    _target = hint.target;
    _text->setStringByKey(hint.text);
    _plate->setVisible(!hint.text.empty());
    _plate->setSize({_text->width() + 64, 72});
    _text->setPosition(_plate->size().center());
    _plate->stopAllActions();
    _plate->setScale(1);
    DungeonLook::popIn(*_plate);
    _PlaceArrow();
}

// The arrow comes from above to the button, and from below to the door, which may lie beyond the screen's top.
void GuideHints::_PlaceArrow() {
    const auto door = _guide.DoorPoint();
    const Node* button = _guide.SkillButton();
    const bool atDoor = _target == Target::Door && door;
    const bool atButton = _target == Target::SkillButton && button;
    _arrow->setVisible(atDoor || atButton);
    _arrow->setRotation(atDoor ? 180 : 0);
    if (atButton) _arrow->setPosition(button->worldBox().center() + Vec2{0, ArrowGap});
    if (!atDoor) return;
    const Vec2 below = *door + DoorMiddle + G_GameDefined::slots().RootPoint - Vec2{0, ArrowGap};
    _arrow->setPosition({below.x, std::min(below.y, Director::size().height - TopBarHeight)});
}
