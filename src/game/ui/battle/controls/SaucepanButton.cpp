#include "game/ui/battle/controls/SaucepanButton.h"

#include "engine/Sprite.h"
#include "game/battle/GunManager.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr float PanFaceScale = 1.35f;
// So that a mere tap swings once.
constexpr float SwingTail = 0.1f;
} // namespace

std::shared_ptr<SaucepanButton> SaucepanButton::Create() { return std::make_shared<SaucepanButton>(); }

SaucepanButton::SaucepanButton() {
    setName("pan");
    const auto face = SlotParts::face();
    face->setScale(PanFaceScale);
    const auto button = addChild(ButtonFactory::faceButton(face));
    button->addChild(Sprite::create("#slot_10001.png"), {.at = button->size().center(), .scale = 0.8f});
    button->registerBeganEventHandler([this](const Touch&) { _OnPress(); });
    button->registerEndEventHandler([this](const Touch&) { _OnRelease(); });
    button->registerCancelledEventHandler([this](const Touch&) { _OnRelease(); });
    DesktopKeys::AddCap(*this, Key::Q, {42, -42});
    DesktopKeys::Bind(*this, {Key::Q}, [this](bool pressed) { pressed ? _OnPress() : _OnRelease(); });
}

void SaucepanButton::_OnPress() {
    _clicked = true;
    stopAction(_tail);
    const auto* selfC = EntityManager::GetComponent<component::SelfTag>();
    if (!selfC) return;
    const auto* stateC = selfC->Entity()->Get<component::StateSender>();
    auto* guns = selfC->Entity()->Get<GunManager>();
    if (!stateC || !guns || stateC->HasState(AllStateIndex::DragAim)) return;
    guns->ChangeSecondary();
    guns->Attack();
    const Entity* pan = guns->GunEntity();
    _swing = pan ? pan->Get<component::AutoAttack>() : nullptr;
    if (_swing) _swing->run = true;
}

void SaucepanButton::_OnRelease() {
    if (_clicked) _tail = after(SwingTail, [this] { _StopSwing(); });
}

void SaucepanButton::_StopSwing() {
    if (_swing) _swing->run = false;
    const auto* guns = ControllerMove::Controlled<GunManager>();
    if (guns && guns->IsTriggerHeld()) PutAway();
}

void SaucepanButton::PutAway() {
    auto* guns = ControllerMove::Controlled<GunManager>();
    if (guns && std::exchange(_clicked, false)) guns->ChangePrimary();
}
