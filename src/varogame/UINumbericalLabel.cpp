#include "varogame/UINumbericalLabel.h"

#include "engine/Actions.h"

namespace {
// The format may come from a text table, so it never goes to printf.
std::string formatted(std::string_view format, int64_t number) {
    std::string text;
    while (!format.empty()) {
        const bool isNumber = format.starts_with("%d");
        text += isNumber ? std::to_string(number) : std::string(1, format.front());
        format.remove_prefix(isNumber || format.starts_with("%%") ? 2 : 1);
    }
    return text;
}
} // namespace

std::shared_ptr<UINumbericalLabel> UINumbericalLabel::create(const Params& params) {
    return std::make_shared<UINumbericalLabel>(params);
}

UINumbericalLabel::UINumbericalLabel(const Params& params)
    : BitmapLabel({.font = params.font, .size = params.size, .color = params.color}),
      _format(params.format),
      _target(params.number) {
    if (params.outline.width > 0) enableOutline(params.outline.color, params.outline.width);
    show(_target);
}

void UINumbericalLabel::setNumber(int64_t number, bool animate) {
    stopAction(_counting);
    stopAction(_waiting);
    _target = number;
    if (number != _shown) pop();
    if (animate) {
        count();
    } else {
        show(number);
    }
}

void UINumbericalLabel::setNumberDelay(int64_t number, float delay) {
    stopAction(_waiting);
    _waiting = after(delay, [this, number] { setNumber(number); });
}

void UINumbericalLabel::setTimes(float total, float step) {
    _total = std::max(total, 0.f);
    _step = step;
}

void UINumbericalLabel::setFormat(std::string format) {
    _format = std::move(format);
    show(_shown);
}

void UINumbericalLabel::setString(std::string_view text) {
    stopAction(_counting);
    stopAction(_waiting);
    BitmapLabel::setString(text);
}

void UINumbericalLabel::setMyScale(float scale) {
    stopAction(_popping);
    setScale(scale);
}

void UINumbericalLabel::enabelScaleAction(float scale, float time) {
    _popScale = scale;
    _popTime = time;
}

void UINumbericalLabel::count() {
    using namespace Actions;
    const double steps = _step > 0 ? std::max(1.f, std::round(_total / _step)) : 1000;
    const auto advance = [this, steps, from = static_cast<double>(_shown)](Node&, float progress) {
        const double share = std::floor(progress * steps + 1e-4) / steps;
        show(share >= 1 ? _target : std::llround(std::lerp(from, static_cast<double>(_target), share)));
    };
    const auto arrive = [this] {
        show(_target);
        if (const auto handler = _onFinish) handler();
    };
    show(_shown);
    _counting = runAction(sequence({tween(_shown == _target ? 0 : _total, advance), call(arrive)}));
}

void UINumbericalLabel::pop() {
    using namespace Actions;
    if (_popTime <= 0) return;
    if (!isRunning(_popping)) _restScale = scale();
    stopAction(_popping);
    _popping = runAction(sequence({scaleTo(_popTime / 2, _restScale * _popScale), scaleTo(_popTime / 2, _restScale)}));
}

void UINumbericalLabel::show(int64_t number) {
    _shown = number;
    BitmapLabel::setString(formatted(_format, number));
}
