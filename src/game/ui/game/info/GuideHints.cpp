#include "game/ui/game/info/GuideHints.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Platform.h"
#include "game/GameDefined.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/dungeon/GameModule.h"
#include "game/tables/GameData.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 DoorMiddle{87, 40}; // from the door's corner
constexpr float ArrowGap = 90;
constexpr float TopBarHeight = 130;

struct Hint {
    std::string_view text;
    GuideHints::Target target = GuideHints::Target::None;
};

// The hints for the door and the last room depend on the run itself: the guide's steps fall behind it if the player
// never casts the skill, and return to SkillUsed with every cast.
Hint hintOf(const GameModule& game, bool isDoorOpen) {
    using enum GameGuideModule::Steps;
    using enum GuideHints::Target;
    const int step = game.Guide().Step();
    const bool isLastRoom = game.Level() == G_Utility::MapLevelsCount(game.RaidsId());
    if (isDoorOpen && step != FirstRoom) return {isLastRoom ? "GuideFinish" : "GuideDoor", Door};
    if (isLastRoom) return {"GuideLastRoom"};
    switch (step) {
        case FirstRoom:
            return {Platform::isDesktop() ? "GuideMoveKeys" : "GuideMoveTouch", Door};
        case SecondRoom:
        case ThirdRoom:
            return {"GuideAdvance"};
        case FirstFight:
            return {Platform::isDesktop() ? "GuideAttackMouse" : "GuideAttack"};
        case SkillOffered:
            return {Platform::isDesktop() ? "GuideSkillKeys" : "GuideSkill", SkillButton};
        case SkillUsed:
            return {"GuideSkillUsed"};
        default:
            return {};
    }
}
} // namespace

GuideHints::GuideHints(GameModule& game) : _game(game) {
    using namespace Actions;
    _plate = addChild(NineSlice::create("#game_panel.png"), Vec2{Director::center().x, 52});
    _plate->setVisible(false);
    _text = _plate->addChild(label({}, Style::Body));
    _arrow = addChild(Node::create());
    const auto bob = sequence({moveBy(0.35f, {0, 16}), moveBy(0.35f, {0, -16})});
    _arrow->addChild(Sprite::create("#main_targer_3.png"), {.name = "guideArrow"})->runAction(forever(bob));
    keep(game.Guide().step.watch([this](int) { _Refresh(); }));
    listen<GameOpenDoor>(this, [this] {
        _openLevel = _game.Level();
        _Refresh();
    });
    // Advice on fighting ends with the fight.
    listen<GameCleanTask>(this, [this] {
        if (_target == Target::None) _plate->setVisible(false);
    });
    scheduleUpdate([this](float) { _PlaceArrow(); });
}

void GuideHints::_Refresh() {
    const Hint hint = hintOf(_game, _openLevel == _game.Level());
    if (std::exchange(_key, hint.text) == hint.text) return;
    _target = hint.target;
    _text->setStringByKey(LocalText(hint.text, DesktopKeys::Letters()));
    _plate->setVisible(!hint.text.empty());
    _plate->setSize({_text->width() + 64, 72});
    _text->setPosition(_plate->size().center());
    _plate->stopAllActions();
    _plate->setScale(1);
    DungeonLook::popIn(*_plate);
    _PlaceArrow();
}

// The arrow comes from above to the button, and from below to the door. If the door is off the screen, the arrow points
// there from the screen's edge.
void GuideHints::_PlaceArrow() {
    const auto door = _game.Guide().DoorPoint();
    const Node* button = _game.Guide().SkillButton();
    const bool atDoor = _target == Target::Door && door;
    const bool atButton = _target == Target::SkillButton && button;
    _arrow->setVisible(atDoor || atButton);
    _arrow->setRotation(0);
    if (atButton) _arrow->setPosition(button->worldBox().center() + Vec2{0, ArrowGap});
    if (!atDoor) return;
    const Vec2 middle = *door + DoorMiddle + G_GameDefined::slots().RootPoint;
    const Size screen = Director::size();
    const Vec2 place{std::clamp(middle.x, ArrowGap, screen.width - ArrowGap),
                     std::min(middle.y - ArrowGap, screen.height - TopBarHeight)};
    _arrow->setPosition(place);
    _arrow->setRotation(270 - toDegrees((middle - place).angle()));
}
