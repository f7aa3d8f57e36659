#include "app/layer/box/BaseOpenButton.h"

#include "app/i18n/i18n.h"
#include "app/layer/box/BoxGetInfo.h"
#include "app/layer/box/BuyOpenTimesDialog.h"
#include "app/layer/main/mode/MovingIcon.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/ui/Tips.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/ui/Progress.h"
#include "game/ui/Popup.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr Vec2 BarPlace{10, -62};
constexpr float CountTime = 0.6f, CountStep = 0.06f;
} // namespace

BaseOpenButton::BaseOpenButton(MMainFragmentBox& box, const Look& look, std::function<void()> onTap)
    : _vm(box), _look(look) {
    const auto track = addChild(Sprite::create("#main_box_p1.png"), BarPlace, 1);
    _bar = track->addChild(ProgressBar::create("#main_box_p2.png"), track->size().center());
    _number = track->addChild(UINumbericalLabel::create({.font = NumberFont, .format = "%d/0"}),
                              {.at = track->size().at({0.55f, 0.5f}), .scale = 0.45f});
    track->addChild(Sprite::create(look.icon), {.at = track->size().at({0, 0.5f}), .scale = 0.8f});
    _box = addChild(ButtonFactory::pictureButton(look.picture, std::move(onTap)), {.scale = look.scale});
    _badge = addChild(Sprite::create("#main_tipbg_green.png"), {.at = Vec2{54, 48}, .z = 2});
    _count = _badge->addChild(UINumbericalLabel::create({.font = NumberFont}),
                              {.at = _badge->size().center(), .scale = 0.5f});
    _badge->setVisible(false);
    addChild(BoxGetInfo::Create(_vm), Vec2{0, 88});
    keep(_vm.now.connect([this] { _OnChange(); }));
    keep(_vm.update.connect([this] { _UpdateAll(); }));
    if (_vm.UpdateTimes() > 0) _UpdateAll();
}

void BaseOpenButton::onEnter() { PullBoxInfo(); }

void BaseOpenButton::SetData(const BoxInfo& info) {
    if (_vm.Box() == MMainFragmentBox::Cups) {
        _vm.SetFragments(info.cupboxFragmentNum, info.cupboxFragmentLimit);
    } else {
        _vm.SetFragments(info.boxFragmentNum, info.boxFragmentLimit);
    }
}

void BaseOpenButton::_UpdateAll() {
    _lastTimes = _vm.Times();
    _number->setFormat(fmt::format("%d/{}", _vm.Capacity()));
    _UpdateNumber();
    _CheckOpen();
}

void BaseOpenButton::_UpdateNumber() {
    _count->setNumber(_vm.Times(), false);
    _number->setNumber(_vm.ShowNumber(), false);
    _SetOpenState(_vm.Times() > 0);
    _badge->setVisible(_isOpen);
    _bar->stopAllActions();
    _bar->setPercent(_vm.ShowPercentage());
}

void BaseOpenButton::_SetOpenState(bool isOpen) {
    if (std::exchange(_isOpen, isOpen) != isOpen) _bar->setPicture(isOpen ? "#main_box_p3.png" : "#main_box_p2.png");
}

void BaseOpenButton::_CheckOpen() {
    using namespace Actions;
    _badge->setPicture(_vm.Price() > 0 ? "#main_tipbg_red.png" : "#main_tipbg_green.png");
    if (_isOpen && _isPulsing) return;
    _box->stopAllActions();
    _box->setScale(_look.scale);
    _isPulsing = _isOpen;
    if (!_isOpen) return;
    const auto to = [this](float size) { return scaleTo(0.2f, size * _look.scale); };
    _box->runAction(forever(sequence({to(0.8f), to(1.1f), to(0.8f), to(1), delay(_look.pause)})));
}

void BaseOpenButton::_OnChange() {
    if (_vm.Add() > 0) return _Fly();
    _UpdateNumber();
    _CheckOpen();
    _lastTimes = _vm.Times();
}

// The fragments or cups start in the middle of the screen, where the player's hero stands.
void BaseOpenButton::_Fly() {
    const bool isCups = _vm.Box() == MMainFragmentBox::Cups;
    if (!isCups) playEffect(localSound("effect_add_fragment"));
    addChild(MovingIcon::create({.count = _vm.Add(),
                                 .type = isCups ? MovingIcon::Type::Cup : MovingIcon::Type::BoxPiece,
                                 .startPos = toLocal(Director::center()),
                                 .callBack = [this](int) { _OnArrival(); },
                                 .startMaxRange = isCups ? 50 : 200}),
             2);
}

void BaseOpenButton::_OnArrival() {
    using namespace Actions;
    _number->setTimes(CountTime, CountStep);
    const int times = _vm.Times();
    if (times > std::exchange(_lastTimes, times)) {
        _number->setNumber(_vm.Capacity());
        _bar->runAction(sequence({progressTo(CountTime, 99), call([this] { _ShowCompletion(); })}));
    } else {
        _number->setNumber(_vm.ShowNumber());
        _bar->runAction(progressTo(CountTime, _vm.ShowPercentage()));
    }
    after(2, [this] { _CheckOpen(); });
}

void BaseOpenButton::_ShowCompletion() {
    using namespace Actions;
    _SetOpenState(true);
    _number->setNumber(0, false);
    _number->setNumber(_vm.ShowNumber());
    _bar->runAction(progressFromTo(CountTime, 0, _vm.ShowPercentage()));
    _count->setNumber(_vm.Times(), false);
    _badge->setVisible(true);
    _badge->runAction(sequence({scaleTo(0.1f, 1.4f), scaleTo(0.1f, 1)}));
}

void BaseOpenButton::OnClick() {
    if (_vm.Times() <= 0) {
        return showIntroduction(GetWorldPos() + Vec2{64, 100}, i18n::text(_look.tip), *Director::runningScene());
    }
    if (_vm.Price() <= 0) {
        _Send();
        return;
    }
    const auto dialog = BuyOpenTimesDialog::Create(_vm);
    dialog->RegisterClickBuy([button = Weak(this)] { return button && button->_Send(); });
    Popup::Enqueue(dialog);
}

// The next change of the box restarts the pulse.
bool BaseOpenButton::_Send() {
    if (!_vm.Open()) return false;
    _isPulsing = false;
    _box->stopAllActions();
    _box->setScale(_look.scale);
    if (_onOpen) _onOpen();
    return true;
}
