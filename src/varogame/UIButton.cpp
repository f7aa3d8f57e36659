#include "varogame/UIButton.h"

#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"

namespace {
constexpr float PressedScale = 0.94f;
constexpr float PressSpeed = 1.2f; // scale a second
constexpr float LabelMargin = 10;
// A caption farther from the center than this share of the face's size stands beside the face and needn't fit it.
constexpr float BesideTheFace = 0.45f;
} // namespace

TapHandler::TapHandler(std::function<void()> handler) {
    if (handler) _call = [handler = std::move(handler)](UIButton&) { handler(); };
}

void TapHandler::operator()(UIButton& button) const {
    if (const auto call = _call) call(button);
}

std::shared_ptr<UIButton> UIButton::create(TapHandler onTap) {
    auto button = std::make_shared<UIButton>();
    button->registerControlEventHandler(std::move(onTap));
    return button;
}

UIButton::UIButton() {
    _content = addChild(Node::create());
    _content->setCascadeOpacity(true);
    _content->setCascadeColor(true);
}

void UIButton::initSprite(std::string_view picture, Vec2 offset) {
    initNode(Sprite::create(picture));
    _normal->setPosition(offset);
}

void UIButton::init9Sprite(std::string_view picture, Size size, Rect centre) {
    initNode(NineSlice::create(picture, size, centre));
}

void UIButton::initSpriteLabel(std::string_view picture, const ButtonLabel& label) {
    initSprite(picture);
    _label = addLabel(*_content, {}, label);
}

void UIButton::init9SpriteLabel(std::string_view picture, Size size, const ButtonLabel& label) {
    init9Sprite(picture, size);
    _label = addLabel(*_content, {}, label);
}

void UIButton::initLabel(const ButtonLabel& label) {
    auto face = UILanguageLabel::create(
        {.text = label.text, .size = label.size, .color = label.color, .outline = label.outline});
    initNode(face);
    face->setPosition(label.offset);
    _label = std::move(face);
}

void UIButton::initNode(std::shared_ptr<Node> face) { initMuchNode(std::move(face), nullptr); }

void UIButton::initMuchNode(std::shared_ptr<Node> normal, std::shared_ptr<Node> pressed) {
    _content->removeAllChildren();
    _label.reset();
    _normal = std::move(normal);
    _selected = std::move(pressed);
    for (const auto& face : {_normal, _selected}) {
        if (!face) continue;
        face->detach();
        _content->addChild(face, {.at = Vec2{}, .anchor = Anchor::Center});
        face->setCascadeOpacity(true);
        face->setCascadeColor(true);
    }
    if (_normal && !_normal->boundingBox().empty()) setSize(_normal->boundingBox().size());
    showFace();
}

void UIButton::initMuchSprite(std::string_view normal, std::string_view pressed) {
    initMuchNode(Sprite::create(normal), Sprite::create(pressed));
}

std::shared_ptr<UILanguageLabel> UIButton::addNormalLabel(const ButtonLabel& label) {
    Node& face = _normal ? *_normal : *_content;
    return _label = addLabel(face, face.size().center(), label);
}

std::shared_ptr<UILanguageLabel> UIButton::addSelectLabel(const ButtonLabel& label) {
    Node& face = _selected ? *_selected : *_content;
    return addLabel(face, face.size().center(), label);
}

std::shared_ptr<UILanguageLabel> UIButton::addLabel(Node& parent, Vec2 centre, const ButtonLabel& label) {
    auto node = UILanguageLabel::create({.text = label.text,
                                         .size = label.size,
                                         .color = label.color,
                                         .align = Align::Center,
                                         .outline = label.outline});
    const bool onTheFace =
        std::abs(label.offset.x) < width() * BesideTheFace && std::abs(label.offset.y) < height() * BesideTheFace;
    if (onTheFace) node->shrinkToWidth(std::max(width() - 2 * (LabelMargin + std::abs(label.offset.x)), width() / 2));
    return parent.addChild(std::move(node), centre + label.offset);
}

void UIButton::setSpriteFrame(std::string_view picture) {
    if (auto* slices = dynamic_cast<NineSlice*>(_normal.get())) {
        slices->changePicture(picture);
    } else if (auto* sprite = dynamic_cast<Sprite*>(_normal.get())) {
        sprite->setPicture(picture);
    }
}

void UIButton::setMyString(const LocalText& text) {
    if (!_label) return;
    _label->setStringByKey(text);
    if (_label == _normal) setSize(_label->size());
}

void UIButton::enableOutline(Color color, float width) {
    if (_label) _label->enableOutline(color, width);
}

void UIButton::setSize(Size size) {
    Control::setSize(size);
    _content->setPosition(size.center());
}

void UIButton::setNodeScale(float scale) { _content->setScale(scale); }

bool UIButton::covers(Vec2 world) const { return hit(world) && (!_touchParent || _touchParent->hit(world)); }

void UIButton::showFace() {
    if (!_normal || !_selected) return;
    _selected->setVisible(showsSecondFace());
    _normal->setVisible(!showsSecondFace());
}

void UIButton::pressChanged() {
    showFace();
    setAnimated(true);
}

void UIButton::touchDown(const Touch& touch) {
    if (const auto handler = _onBegan) handler(touch);
}

void UIButton::touchMoved(const Touch& touch) {
    if (_inList && touch.location.distanceTo(touch.start) > DragLimit) forfeitTap();
    if (const auto handler = _onMoved) handler(touch);
}

void UIButton::touchUp(const Touch& touch, Release release) {
    if (const auto handler = release == Release::Cancelled ? _onCancelled : _onEnded) handler(touch);
    if (release == Release::Inside) tapped();
}

// A button without a handler only keeps touches from what lies below, and is silent.
void UIButton::tapped() {
    if (_onTap) answerTap([this] { _onTap(*this); });
}

void UIButton::animate(float dt) {
    const float goal = isPressed() && _actionType == ActionType::Scale ? PressedScale : 1;
    _pressScale = std::clamp(goal, _pressScale - PressSpeed * dt, _pressScale + PressSpeed * dt);
    if (_pressScale == goal) setAnimated(false);
}

// The press shrinks only what is drawn, so the node's scale, its actions and its touch area are left alone.
void UIButton::drawContents(const DrawState& state) {
    const Vec2 shift = size().center() * (1 - _pressScale);
    Control::drawContents({state.world * Affine{_pressScale, 0, 0, _pressScale, shift.x, shift.y}, state.color});
}
