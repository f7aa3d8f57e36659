#include "app/layer/fight/controls/CancelZone.h"

#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace classic {

CancelZone::CancelZone() : _field(addChild(Sprite::create("#slot_bg_small.png"))) {
    addChild(label("cancel", {24}, 84));
    setVisible(false);
}

void CancelZone::Show() {
    _field->setColor(Colors::White);
    setVisible(true);
}

void CancelZone::Hide() { setVisible(false); }

bool CancelZone::Handle(Vec2 world) {
    const bool isOver = isVisible() && _field->hit(world);
    _field->setColor(isOver ? Colors::Red : Colors::White);
    return isOver;
}

} // namespace classic
