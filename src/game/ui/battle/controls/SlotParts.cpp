#include "game/ui/battle/controls/SlotParts.h"

#include "app/ui/JoystickCDTimer.h"
#include "engine/ui/Progress.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/fight/DesktopKeys.h"

std::shared_ptr<Node> SlotParts::face(std::shared_ptr<Node> icon) {
    const auto ground = Sprite::create("#slot_bg_small.png");
    const auto slot = Node::create(ground->size());
    const Vec2 centre = slot->size().center();
    DesktopKeys::StepBack(*slot->addChild(Sprite::create("#slot_shadow_small.png"), centre));
    DesktopKeys::StepBack(*slot->addChild(ground, centre));
    if (icon) slot->addChild(std::move(icon), centre);
    return slot;
}

std::shared_ptr<JoystickCDTimer> SlotParts::coolDown(float seconds) {
    const auto timer =
        JoystickCDTimer::CreateBySprite({.time = "#battle_circular.png",
                                         .label = Label::Params{.size = 32, .outline = {Colors::Black, 2}},
                                         .cd = seconds});
    timer->Timer()->setColor({37, 51, 122});
    timer->Timer()->setOpacity(178);
    return timer;
}

std::shared_ptr<Sprite> SlotParts::cancelMark() {
    const auto mark = Sprite::create("#slot_bg_big.png");
    mark->addChild(BattleWidgets::words("cancel"), {.at = mark->size().center(), .scale = 0.8f});
    mark->setName("cancelMark");
    return mark;
}
