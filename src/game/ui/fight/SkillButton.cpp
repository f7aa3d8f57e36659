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
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/UILanguageLabel.h"

using State = Joystick::State;

namespace {
constexpr Vec2 CancelCentre{80, 180};
constexpr float CancelReach = 50; // on either axis
constexpr Vec2 TimerCentre{0, 3};
constexpr Outline NumberOutline{Colors::Black, 2};

// Looked up each time: the skill belongs to the brawler, and a revived brawler has a new one.
BaseSkill* ownSkill() {
    BrawlerData* data = ControllerMove::ControlledData();
    return data ? &data->GetSkill() : nullptr;
}

bool tutorialHidesSkill() {
    const auto* game = GameObject::Current<DungeonGame>();
    return game && !game->Guide().VisibleSkill();
}

std::shared_ptr<Node> pressRing() {
    auto ring = Sprite::create("#skill_press.png");
    ring->setZ(-1);
    return ring;
}

std::shared_ptr<Node> cancelButton() {
    auto button = Sprite::create("#skill_btn.png");
    button->addChild(UILanguageLabel::create({.text = "cancel", .size = 24}), button->size().center());
    return button;
}

bool lacksCharge(const BaseSkill& skill) { return skill.MaxPower() > 0 && skill.PowerCount() < 1; }
bool poolHasRoom(const BaseSkill& skill) { return skill.PowerCount() < skill.MaxPower(); }
} // namespace

std::shared_ptr<SkillButton> SkillButton::Create() { return std::make_shared<SkillButton>(); }

SkillButton::SkillButton()
    : AimStick({.radius = Radius, .press = pressRing(), .cancel = cancelButton()}, {Key::MouseRight, Key::Space}) {
    setName("skillButton");
    DesktopKeys::StepBack(*addChild(Sprite::create("#skill_btn.png")));
    _icon = addChild(Sprite::create()); // the art is round, and needs no mask
    DesktopKeys::StepBack(*_icon, DesktopKeys::BehindIcon);
    addTimers();
    SetCancelPos(CancelCentre.x, CancelCentre.y);
    DesktopKeys::AddCap(*this, Key::MouseRight, {74, 26});
    DesktopKeys::AddCap(*this, Key::Space, {92, -22});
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

void SkillButton::Enable(bool v) {
    if (tutorialHidesSkill()) OnDying();
    v ? AimStick::Enable() : AimStick::Disable();
}

void SkillButton::OnDying() {
    Reset();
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
    ShowMarks(false);
}

void SkillButton::OnUpdateCD(float seconds) {
    if (seconds <= 0 && _cdTimer->Runing()) _cdTimer->Finish();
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

bool SkillButton::CanBegin() { return !tutorialHidesSkill() && isCastable(); }

void SkillButton::OnBegin() {
    if (BaseSkill* skill = ownSkill(); skill->IsSight()) skill->SetSight(0, 0);
    EventManager::dispatchEvent(
        GameSkillRange{.visible = true, .touchType = State::Began, .color = Colors::White, .node = this});
}

void SkillButton::OnAim(Vec2 offset) {
    BaseSkill* skill = ownSkill();
    if (!skill) return;
    if (skill->IsSight()) skill->SetSight(offset.x, offset.y);
    EventManager::dispatchEvent(GameSkillRange{.visible = true, .touchType = State::Moved, .node = this});
}

bool SkillButton::IsOnCancel(Vec2 offset) const {
    return std::abs(offset.x) <= CancelReach && std::abs(offset.y) <= CancelReach;
}

void SkillButton::OnCancelChange(bool onCancel) {
    const Color color = onCancel ? Colors::Red : Colors::White;
    EventManager::dispatchEvent(GameSkillRange{.visible = true, .touchType = State::None, .color = color});
}

void SkillButton::OnEnd() { EventManager::dispatchEvent(GameSkillRange{.visible = false, .touchType = State::Ended}); }

void SkillButton::OnRelease() {
    if (BaseSkill* skill = ownSkill()) skill->SendReleaseMsg();
}

float SkillButton::Reach() const {
    const BaseSkill* skill = ownSkill();
    return skill && skill->IsSight() ? skill->RangeRadius() : 0;
}
