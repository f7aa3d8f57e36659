#include "app/layer/debug/DebugEditBox.h"

#include <limits>

#include "engine/Json.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr Size FieldSize{100, 41};
constexpr size_t Digits = 8;
} // namespace

DebugEditBox::DebugEditBox(const LocalText& text, std::function<bool()> isAddFunc, std::function<int()> onClickFunc)
    : _isAddFunc(std::move(isAddFunc)),
      _onClickFunc(std::move(onClickFunc)),
      _title(UIButton::create([this] { _OnClick(); })),
      _field(EditBox::create({.size = FieldSize,
                              .background = "#pb_ui_dialog_bottom.png",
                              .fontSize = Style::Body.size,
                              .placeholder = LocalText("填写数字").resolve(),
                              .placeholderSize = Style::Note.size,
                              .maxLength = Digits})) {
    _title->initLabel({.text = text, .size = Style::Body.size});
    _field->setName(fmt::format("{}field", text.key));
    const auto parts = addChild(row({_title, _field}, 8));
    setSize(parts->size());
    parts->setPosition(size().center());
}

void DebugEditBox::_OnClick() {
    const int value = _onClickFunc();
    const bool isOn = _isAddFunc();
    _title->getLabel()->setColor(isOn ? Palette::Red : Colors::White);
    if (!isOn) return _field->setText("");
    if (!getNumber()) _field->setText(std::to_string(value));
}

std::optional<int> DebugEditBox::getNumber() const {
    using Range = std::numeric_limits<int16_t>;
    const std::optional<double> number = Json(_field->text()).toNumber();
    if (!number) return std::nullopt;
    return static_cast<int>(std::clamp<double>(*number, Range::min(), Range::max()));
}
