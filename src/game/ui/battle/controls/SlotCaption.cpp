#include "game/ui/battle/controls/SlotCaption.h"

#include "engine/Platform.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/Look.h"

namespace {
constexpr float SlotWidth = 76;
} // namespace

SlotCaption::SlotCaption(const LocalText& emptyName, Key key, Vec2 cap)
    : _onEmpty(addChild(Node::create())), _onFilled(addChild(Node::create())) {
    setZ(DesktopKeys::CapZ);
    if (Platform::isDesktop()) _onEmpty->addChild(label(emptyName, Style::Note, SlotWidth));
    for (const auto& group : {_onEmpty, _onFilled}) DesktopKeys::AddCap(*group, key, cap);
    _onEmpty->cascadeOpacityThroughout();
    DesktopKeys::StepBack(*_onEmpty);
    setEmpty(true);
}

void SlotCaption::setEmpty(bool isEmpty) {
    _onEmpty->setVisible(isEmpty);
    _onFilled->setVisible(!isEmpty);
}
