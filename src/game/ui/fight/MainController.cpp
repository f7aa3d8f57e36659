#include "game/ui/fight/MainController.h"

#include "game/ControllerMessages.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/MoveJoystick.h"
#include "game/ui/fight/TriggerButton.h"

std::shared_ptr<MainController> MainController::Create() { return std::make_shared<MainController>(); }

MainController::MainController() {
    using namespace controller;
    MoveJoystick* move = addChild(MoveJoystick::Create(true), Vec2{200, 200}).get();
    TriggerButton* trigger = addChild(TriggerButton::Create()).get();

    keep(receive<Enable>([=](const Enable& message) {
        trigger->Enable(message.enable);
        move->Enable(message.enable);
    }));
    keep(receive<moveJoystickEnable>([=](const moveJoystickEnable& message) { move->Enable(message.enable); }));
    keep(receive<MoveStickUpdate>(
        [](const MoveStickUpdate& message) { ControllerMove::UpdateFollow(message.rad, message.point); }));
    keep(receive<TrggerIn>([=](const TrggerIn& message) { trigger->InType(message.type); }));
    keep(receive<TrggerOut>([=](const TrggerOut& message) { trigger->OutType(message.type); }));
    keep(receive<TrggerHide>([=](const TrggerHide&) { trigger->setVisible(false); }));
    keep(receive<TrggerShow>([=](const TrggerShow&) { trigger->setVisible(true); }));
}
