#include "app/dialog/BaseDialog.h"

#include <algorithm>

#include "app/i18n/i18n.h"
#include "app/manager/DialogManager.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/UIScrollView.h"

namespace {
constexpr Size DefaultFrame{560, 370};
constexpr Size RowButtonSize{214, 76};
constexpr float SmallestShrink = 0.8f;

// Gives the label back its full size, in a scrolling window of the size `box`.
std::shared_ptr<Node> makeScrolling(const std::shared_ptr<Label>& label, Size box) {
    label->setDimensions({box.width - 20, 0});
    auto window = UIScrollView::create(box);
    window->addContent(label);
    return window;
}
} // namespace

BaseDialog::BaseDialog(DialogData data) : _data(std::move(data)) {
    setSize(Director::size());
    _blackLayer = addChild(ColorRect::create(Palette::shade(0.8f)));
    _shieldBtn = addChild(ButtonFactory::touchFullScreenButton(), Director::center());
    _bg = addChild(DialogFrame::create({}), Director::center());
    setBg(DefaultFrame);
    onBackKey(*this, [this] { onBack(); });
}

void BaseDialog::onBack() {
    if (_cancelBtn) return cancelCallback();
    if (_closeBtn) return closeCallback();
    if (_sureBtn) sureCallback();
}

void BaseDialog::setBg(Size size) {
    _bg->setSize(size);
    _bgSize = size;
    _cx = size.width / 2;
    _cy = size.height / 2;
}

void BaseDialog::setTitle(const LocalText& title, float offsetY) {
    DialogFrame::addTitle(*_bg, title, _titleFontSize, offsetY);
}

void BaseDialog::setContent(const LocalText& content) {
    if (content.empty()) return;
    const float middle = 0.51f * _bgSize.height;
    const float buttonsTop = _btnHeight + RowButtonSize.height / 2 + 14;
    const Size box{0.8f * _bgSize.width, std::max(2 * (middle - buttonsTop), 40.f)};
    const auto label = Label::create({.text = content.resolve(),
                                      .size = _contentFontSize,
                                      .color = Colors::Black,
                                      .align = Align::Center,
                                      .valign = VAlign::Center,
                                      .dimensions = box});
    if (label->shownFontSize() >= SmallestShrink * _contentFontSize) {
        _bg->addChild(label, {.at = Vec2{_cx, middle}, .anchor = Anchor::Center, .name = "content"});
        return;
    }
    constexpr float Margin = 8;
    const float bottom = buttonsTop + Margin;
    const float room = _cy + DialogFrame::field(_bgSize).top() - Margin - bottom;
    _bg->addChild(makeScrolling(label, {box.width, room}),
                  {.at = Vec2{_cx, bottom + room / 2}, .anchor = Anchor::Center, .name = "content"});
}

void BaseDialog::setCloseBtn() {
    _closeBtn = DialogFrame::addClose(*_bg, [this] { closeCallback(); });
}

void BaseDialog::setSureBtn() {
    _sureBtn =
        _bg->addChild(ButtonFactory::createNormalYellowLabelButton(RowButtonSize, "ok", [this] { sureCallback(); }),
                      {.at = Vec2{_cx, _btnHeight}, .name = "sure"});
    if (_cancelBtn) placePair(*_cancelBtn, *_sureBtn);
}

void BaseDialog::setCancelBtn() {
    _cancelBtn =
        _bg->addChild(ButtonFactory::createNormalBlueLabelButton(RowButtonSize, "cancel", [this] { cancelCallback(); }),
                      {.at = Vec2{_cx, _btnHeight}, .name = "cancel"});
    if (_sureBtn) placePair(*_cancelBtn, *_sureBtn);
}

void BaseDialog::placePair(Node& left, Node& right) const {
    left.setPosition({0.3f * _bgSize.width, _btnHeight});
    right.setPosition({0.7f * _bgSize.width, _btnHeight});
}

void BaseDialog::HideBlackLayer() { _blackLayer->setVisible(false); }

void BaseDialog::closeShieldBtn() { _shieldBtn->setVisible(false); }

void BaseDialog::closeCallback() { DialogManager::closeDialog(this); }

void BaseDialog::cancelCallback() {
    if (_data.cancelCallback) _data.cancelCallback();
    closeCallback();
}

void BaseDialog::sureCallback() {
    if (_data.sureCallback) _data.sureCallback(*this);
    if (!_data.needShowSureBtn) closeCallback();
}

void BaseDialog::onExit() { _eventListeners.clear(); }
