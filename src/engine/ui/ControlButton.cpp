#include "engine/ui/ControlButton.h"

#include "engine/NineSlice.h"

namespace {
constexpr Color PressedTint{200, 200, 200};
}

std::shared_ptr<ControlButton> ControlButton::create(Faces faces, Size size, std::function<void()> onTap) {
    auto button = std::make_shared<ControlButton>(std::move(faces), size);
    button->setHandler(Event::TouchUpInside, std::move(onTap));
    return button;
}

ControlButton::ControlButton(Faces faces, Size size) : _faces(std::move(faces)) {
    _face = addChild(NineSlice::create(_faces.normal, size), -1);
    ControlButton::setSize(_face->size());
}

void ControlButton::setHandler(Event event, std::function<void()> handler) {
    _handlers[static_cast<int>(event)] = std::move(handler);
}

void ControlButton::setFaces(Faces faces) {
    _faces = std::move(faces);
    showState();
}

void ControlButton::setSize(Size size) {
    Control::setSize(size);
    _face->setSize(size);
    _face->setPosition(size.center());
}

void ControlButton::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showState();
}

void ControlButton::showState() {
    const std::string& special = !isEnabled() ? _faces.disabled : isPressed() ? _faces.pressed : _faces.normal;
    _face->changePicture(special.empty() ? _faces.normal : special);
    _face->setGrey(special.empty() && !isEnabled());
    _face->setColor(special.empty() && isPressed() ? PressedTint : Colors::White);
}

void ControlButton::touchDown(const Touch&) { tell(Event::TouchDown); }

void ControlButton::touchUp(const Touch&, Release release) {
    tell(release == Release::Inside ? Event::TouchUpInside : Event::TouchUpOutside);
}

void ControlButton::tell(Event event) {
    const auto handler = _handlers[static_cast<int>(event)];
    if (event == Event::TouchUpInside) return answerTap(handler);
    if (handler) handler();
}
