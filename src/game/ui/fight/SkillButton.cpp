#include "game/ui/fight/SkillButton.h"

#include <fmt/format.h>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/ui/JoystickCDTimer.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/ui/Progress.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/esc/Entity.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/MouseAim.h"
#include "varogame/UILanguageLabel.h"

using State = Joystick::State;

namespace {
constexpr Vec2 CancelCentre{80, 180};
constexpr float CancelReach = 50; // on either axis
constexpr Vec2 TimerCentre{0, 3};
constexpr Color White{255, 255, 255}, Red{255, 0, 0};
constexpr Outline NumberOutline{Colors::Black, 2};

// Asked for each time: the skill goes with its brawler, and a revived one has another.
BaseSkill* ownSkill() {
    BrawlerData* data = ControllerMove::ControlledData();
    return data ? &data->GetSkill() : nullptr;
}

bool tutorialHidesSkill() {
    const auto* game = GameObject::Current<DungeonGame>();
    return game && !game->Guide().VisibleSkill();
}

bool lacksCharge(const BaseSkill& skill) { return skill.MaxPower() > 0 && skill.PowerCount() < 1; }
bool poolHasRoom(const BaseSkill& skill) { return skill.PowerCount() < skill.MaxPower(); }
} // namespace

std::shared_ptr<SkillButton> SkillButton::Create() { return std::make_shared<SkillButton>(); }

SkillButton::SkillButton() {
    setName("skillButton");
    addChild(Sprite::create("#skill_btn.png"));
    _icon = addChild(Sprite::create()); // the art is round, and needs no mask
    addTimers();
    addAimParts();
    showAim(false);

    DesktopKeys::AddCap(*this, Key::MouseRight, {74, 26});
    DesktopKeys::AddCap(*this, Key::Space, {92, -22});
    DesktopKeys::Bind(*this, {Key::MouseRight, Key::Space}, [this](bool pressed) { _OnKey(pressed); });
    scheduleUpdate([this](float) { followPointer(); });
    listen<GameOnSkillRelease>(this, [this](const GameOnSkillRelease& event) { _OnSkillRelease(event.time); });

    // The tutorial hides the button until it points at it.
    if (const auto* game = GameObject::Current<DungeonGame>()) {
        keep(game->Guide().step.watch([this](int step) {
            if (step <= GameGuideModule::SkillOffered) OnNormal();
        }));
    }
    if (BrawlerData* data = ControllerMove::ControlledData()) Refresh(*data);
}

void SkillButton::addTimers() {
    _cdTimer = addChild(JoystickCDTimer::CreateBySprite(
        {.time = "#game_circular.png", .label = Label::Params{.size = 32, .outline = NumberOutline}}));
    _cdTimer->Timer()->setColor({37, 51, 122});
    _cdTimer->Timer()->setOpacity(178);
    _cdTimer->Timer()->setPosition(TimerCentre);
    _cdTimer->RegisterFinishCallBack([this] { _OnCDFinish(); });

    const auto pointer = Sprite::create("#skill_pointer.png");
    pointer->setBlend(Blend::Additive);
    pointer->setPosition(TimerCentre);
    _powerTimer = addChild(JoystickCDTimer::Create());
    _powerTimer->SetPointer(pointer);
    _powerTimer->RegisterFinishCallBack([this] { _AddPower(); });
    _powerLabel = addChild(Label::create({.size = 32, .outline = NumberOutline}), Vec2{0, -46});
}

void SkillButton::addAimParts() {
    _pressRing = addChild(Sprite::create("#skill_press.png"), -1);
    _sight = addChild(Sprite::create("#joystick_grenade_btn2.png"), {.scale = 0.6f});
    _cancel = addChild(Sprite::create("#skill_btn.png"), CancelCentre);
    _cancel->addChild(UILanguageLabel::create({.text = "cancel", .size = 24}),
                      Vec2{_cancel->width() / 2, _cancel->height() / 2});

    _joystick = addChild(Joystick::Create());
    _joystick->SetRadius(Radius);
    _joystick->RegisterUpdateToucheCallBack([this](State state, const Touch& touch) {
        if (!_keyAims) _OnTouchChange(state, touch.location);
    });
    // The place of the press is no aim: the automatic one holds until the finger moves.
    _joystick->RegisterUpdatePointCallBack([this](Vec2 point, float, float, State state) {
        if (!_keyAims && state == State::Moved) _OnUpdatePoint(point, state);
    });
}

void SkillButton::Enable(bool v) {
    _touchEnable = v;
    if (tutorialHidesSkill()) setVisible(false);
    if (!v || tutorialHidesSkill()) endAim();
}

void SkillButton::OnDying() {
    endAim();
    setVisible(false);
}

void SkillButton::OnNormal() { setVisible(!tutorialHidesSkill()); }

void SkillButton::Refresh(BrawlerData& brawlerData) {
    const BaseSkill& skill = brawlerData.GetSkill();
    const bool isFirst = !_buffId;
    if (isFirst) {
        _cdTimer->SetCD(skill.CD());
        _powerTimer->SetCD(skill.PowerCD());
    }
    _buffId = skill.Id();

    _cdTimer->Clean();
    _cdTimer->SetLeftCD(static_cast<float>(brawlerData.LeftCD()) / 1000);
    _powerTimer->Clean();
    if (isFirst && poolHasRoom(skill)) _powerTimer->SetLeftCD(skill.LeftPowerCD());
    showPower(skill);
    _CheckPower();
    SetLight(skill.MaxPower() > 0 ? !lacksCharge(skill) : !_cdTimer->Runing());
    showAim(false);
}

void SkillButton::OnUpdateCD(float seconds) {
    if (seconds <= 0 && _cdTimer->Runing()) _cdTimer->Finish();
}

void SkillButton::SetSight(float x, float y) {
    _sight->setPosition({x, y});
    _joystick->SetZero(x, y);
}

void SkillButton::SetLight(bool v) {
    if (_buffId > 0) _icon->setPicture(fmt::format("#skill_{}_{}.png", *_buffId, v ? 1 : 2));
}

// --- Cool-down and charges.

bool SkillButton::isCastable() const {
    const BaseSkill* skill = ownSkill();
    return skill && !_cdTimer->Runing() && !lacksCharge(*skill);
}

void SkillButton::_CheckPower() {
    const BaseSkill* skill = ownSkill();
    if (skill && poolHasRoom(*skill)) _powerTimer->Run();
}

void SkillButton::_AddPower() {
    BaseSkill* skill = ownSkill();
    if (!skill || !poolHasRoom(*skill)) return;
    if (skill->AddPower() == 1) SetLight(true);
    showPower(*skill);
    _CheckPower();
}

void SkillButton::_SubPower() {
    BaseSkill* skill = ownSkill();
    if (!skill || skill->PowerCount() < 1) return;
    if (skill->SubPower() < 1) SetLight(false);
    showPower(*skill);
    _CheckPower();
}

void SkillButton::showPower(const BaseSkill& skill) {
    _powerLabel->setString(fmt::format("x{}", skill.PowerCount()));
    _powerLabel->setVisible(skill.MaxPower() > 0);
}

void SkillButton::_OnCDFinish() {
    const BaseSkill* skill = ownSkill();
    if (!skill || skill->MaxPower() <= 0) SetLight(true);
}

void SkillButton::_OnSkillRelease(int64_t time) {
    const BaseSkill* skill = ownSkill();
    if (!skill) return;
    if (skill->MaxPower() > 0) {
        _SubPower();
    } else if (time > 0) {
        SetLight(false);
    }
    if (time > 0) {
        _cdTimer->Run();
    } else {
        playFlash();
    }
}

void SkillButton::playFlash() {
    const auto flash = addChild(Sprite::create("#game_cd_e1.png"), {.name = "skillFlash"});
    flash->setBlend(Blend::Additive);
    flash->runAction(Actions::sequence(
        {Actions::animate(Animation::numbered("game_cd_e%d.png", 0, 11, 0.04f)), Actions::removeSelf()}));
}

// --- Aiming.

void SkillButton::_OnTouchChange(State state, Vec2 location) {
    if (!isVisible() || !_touchEnable || tutorialHidesSkill()) return;
    if (state == State::Began) return beginAim();
    if (!_began) return;
    const bool onCancel = _CheckCancel(location);
    _pressRing->setColor(onCancel ? Red : White);
    if (state != State::Ended) return;
    endAim();
    if (BaseSkill* skill = ownSkill(); skill && !onCancel) skill->SendReleaseMsg();
}

void SkillButton::_OnUpdatePoint(Vec2 point, State state) {
    _sight->setPosition(point);
    BaseSkill* skill = ownSkill();
    if (!_began || !skill) return;
    if (skill->IsSight()) {
        const Vec2 offset = point * (skill->RangeRadius() / Radius);
        skill->SetSight(offset.x, offset.y);
    }
    EventManager::dispatchEvent(GameSkillRange{.visible = true, .touchType = state, .node = this});
}

void SkillButton::_OnKey(bool pressed) {
    const Vec2 location = Input::pointer().value_or(Vec2{});
    if (pressed && !_began) {
        _OnTouchChange(State::Began, location);
        _keyAims = _began;
        followPointer();
    } else if (!pressed && _keyAims) {
        followPointer();
        _OnTouchChange(State::Ended, location);
    }
}

// Reads the pointer as the stick would have to be pushed to aim there.
void SkillButton::followPointer() {
    if (!_keyAims) return;
    const std::optional<Vec2> target = MouseAim::PointerOnMap();
    const BaseSkill* skill = ownSkill();
    if (!target || !skill) return;
    _OnTouchChange(State::Moved, *Input::pointer());
    if (!skill->IsSight() || skill->RangeRadius() <= 0) return;
    const Vec2 offset = *target - ControllerMove::ControlledEntity()->Get<component::Point>()->Get();
    _OnUpdatePoint(offset * (Radius / std::max(offset.length(), skill->RangeRadius())), State::Moved);
}

void SkillButton::beginAim() {
    if (!isCastable()) return;
    _began = true;
    _onCancel = false;
    if (BaseSkill* skill = ownSkill(); skill->IsSight()) skill->SetSight(0, 0);
    _sight->setPosition({});
    _pressRing->setColor(White);
    showAim(true);
    EventManager::dispatchEvent(
        GameSkillRange{.visible = true, .touchType = State::Began, .color = White, .node = this});
}

void SkillButton::endAim() {
    _began = false;
    _keyAims = false;
    EventManager::dispatchEvent(GameSkillRange{.visible = false, .touchType = State::Ended});
    showAim(false);
}

void SkillButton::showAim(bool shown) {
    const BaseSkill* skill = ownSkill();
    _sight->setVisible(shown && skill && skill->IsSight());
    _pressRing->setVisible(shown);
    _cancel->setVisible(shown);
}

bool SkillButton::_CheckCancel(Vec2 location) {
    const Vec2 offset = toLocal(location) - CancelCentre;
    const bool onCancel = std::abs(offset.x) <= CancelReach && std::abs(offset.y) <= CancelReach;
    if (std::exchange(_onCancel, onCancel) != onCancel) {
        EventManager::dispatchEvent(
            GameSkillRange{.visible = true, .touchType = State::None, .color = onCancel ? Red : White});
    }
    return onCancel;
}
