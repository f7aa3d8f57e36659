#include "app/ui/JoystickCDTimer.h"

#include <fmt/format.h>

#include "engine/Actions.h"
#include "engine/ui/Progress.h"

namespace {
enum Order { BgOrder, SweepOrder, LabelOrder, HandOrder };
// The hand's picture points to the right; this turns it up, onto the mark.
constexpr float HandAtMark = 270;
} // namespace

std::shared_ptr<JoystickCDTimer> JoystickCDTimer::Create() { return std::make_shared<JoystickCDTimer>(); }

std::shared_ptr<JoystickCDTimer> JoystickCDTimer::CreateBySprite(const Params& params) {
    auto timer = Create();
    timer->SetBgSprite(params.bg);
    timer->SetTimeSprite(params.time);
    if (params.label) timer->SetLabel(*params.label);
    timer->SetCD(params.cd);
    timer->SetPointer(params.pointer);
    return timer;
}

template <class T>
void JoystickCDTimer::replacePart(std::shared_ptr<T>& part, std::shared_ptr<T> node, int z) {
    if (part) part->removeFromParent();
    part = addChild(std::move(node), z);
}

void JoystickCDTimer::SetBgSprite(std::string_view fileName) {
    if (!fileName.empty()) SetBgSprite(Sprite::create(fileName));
}

void JoystickCDTimer::SetBgSprite(std::shared_ptr<Node> node) {
    replacePart(_bg, std::move(node), BgOrder);
    _bg->setVisible(false);
}

void JoystickCDTimer::SetTimeSprite(std::string_view fileName) {
    if (!fileName.empty()) replacePart(_timer, ProgressRing::create(fileName, true), SweepOrder);
}

void JoystickCDTimer::SetLabel(const Label::Params& params) { replacePart(_label, Label::create(params), LabelOrder); }

void JoystickCDTimer::SetPointer(std::string_view fileName) {
    if (!fileName.empty()) SetPointer(Sprite::create(fileName));
}

void JoystickCDTimer::SetPointer(std::shared_ptr<Node> node) {
    replacePart(_pointer, std::move(node), HandOrder);
    replacePart<Node>(_mark, Sprite::create("#pb_rect_white.png"), HandOrder);
    _mark->setAnchor(Anchor::BottomLeft);
    _mark->setPosition({0, 4});
    _mark->setScale(0.2f, 4.5f);
    _mark->setOpacity(153);
    _pointer->setVisible(false);
    _mark->setVisible(false);
}

void JoystickCDTimer::ScaleTimer(float scale) {
    if (_timer) _timer->setScale(scale);
}

void JoystickCDTimer::Run(std::optional<float> cd) {
    if (_runing) return;
    const float time = cd.value_or(_cd);
    if (!(time > 0)) return Finish();

    _runing = true;
    const float percent = time < _cd ? time / _cd * 100 : 100;
    const auto showLeft = [=, this](float share) { showTime(percent * share, time * share); };
    showParts(true);
    showLeft(1);
    _countdown =
        runAction(Actions::sequence({Actions::tween(time, [showLeft](Node&, float done) { showLeft(1 - done); }),
                                     Actions::call([this] { Finish(); })}));
}

void JoystickCDTimer::SetLeftCD(float seconds) {
    if (seconds > 0) Run(seconds);
}

void JoystickCDTimer::Clean() {
    _runing = false;
    stopAction(_countdown);
    showParts(false);
    if (_timer) _timer->setPercent(0);
}

void JoystickCDTimer::Finish() {
    Clean();
    if (const auto callback = _finishCallBack) callback();
}

void JoystickCDTimer::Reset() {
    _cd = 0;
    Clean();
}

void JoystickCDTimer::showParts(bool shown) {
    for (Node* part : {_bg.get(), static_cast<Node*>(_label.get()), _pointer.get(), _mark.get()}) {
        if (part) part->setVisible(shown);
    }
}

void JoystickCDTimer::showTime(float percent, float secondsLeft) {
    if (_timer) _timer->setPercent(percent);
    if (_pointer) _pointer->setRotation(HandAtMark + 3.6f * (100 - percent));
    if (_label)
        _label->setString(
            fmt::format("{:.{}f}", _decimals ? secondsLeft : std::ceil(secondsLeft), _decimals.value_or(0)));
}
