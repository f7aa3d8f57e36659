#include "engine/ui/EditBox.h"

#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "engine/text/Font.h"
#include "engine/text/Utf8.h"
#include "engine/ui/ClipRect.h"

namespace {
constexpr float CaretWidth = 2;
constexpr float BlinkPeriod = 1;
// The limit of a field that sets none itself, against endless pastes.
constexpr size_t LongestText = 4000;
} // namespace

std::shared_ptr<EditBox> EditBox::create(Params params) { return std::make_shared<EditBox>(std::move(params)); }

EditBox::EditBox(Params params) : _params(std::move(params)) {
    setSize(_params.size);
    if (!_params.background.empty()) addChild(NineSlice::create(_params.background, size()), size().center());
    const Vec2 inset{_params.padding.x, _params.wraps ? _params.padding.y : 0};
    _window = addChild(ClipRect::create({width() - 2 * inset.x, height() - 2 * inset.y}), inset);
    _window->setCascadeOpacity(true);

    const Size wrapAt{_params.wraps ? _window->width() - CaretWidth : 0, 0};
    const auto addLabel = [&](float fontSize, Color color) {
        return _window->addChild(
            Label::create({.size = fontSize, .color = color, .align = _params.align, .dimensions = wrapAt}),
            {.anchor = Anchor::BottomLeft});
    };
    _placeholder =
        addLabel(_params.placeholderSize > 0 ? _params.placeholderSize : _params.fontSize, _params.placeholderColor);
    _placeholder->setMaxSize(_window->size());
    _label = addLabel(_params.fontSize, _params.color);
    _caret = _label->addChild(ColorRect::create(_params.color, {CaretWidth, _params.fontSize * Font::LineHeight}),
                              {.anchor = Anchor::TopLeft});
    setKeyHandler([this](const KeyEvent& event) { return keyChanged(event); });
    setPlaceholder(_params.placeholder);
    setText(_params.text);
}

void EditBox::setText(std::string_view text) {
    _params.text = Utf8::substr(text, 0, _params.maxLength > 0 ? _params.maxLength : LongestText);
    _caretIndex = Utf8::length(_params.text);
    show();
}

void EditBox::setPlaceholder(std::string_view placeholder) {
    _placeholder->setString(placeholder);
    show();
}

void EditBox::beginEditing() {
    if (_editing || !isOnStage()) return;
    _editing = true;
    _typing = Input::captureText([this](std::string_view typed) { insert(typed); });
    // Editing ends at the release, so that a panel which then moves back doesn't slip from under the finger.
    _touchesElsewhere = Input::onTouch([this](TouchPhase phase, const Touch& touch) {
        if (phase == TouchPhase::Ended && !hit(touch.start)) endEditing();
    });
    setAnimated(true);
    show();
    tell(Event::Began);
}

void EditBox::endEditing() {
    if (!_editing) return;
    releaseKeyboard();
    tell(Event::Ended);
}

void EditBox::releaseKeyboard() {
    _editing = false;
    _typing.disconnect();
    _touchesElsewhere.disconnect();
    setAnimated(false);
    show();
}

void EditBox::onExit() { releaseKeyboard(); }

void EditBox::touchUp(const Touch& touch, Release release) {
    if (release != Release::Inside) return;
    _caretIndex = _editing ? _label->caretIndexAt(_label->toLocal(touch.location)) : Utf8::length(text());
    show();
    beginEditing();
}

void EditBox::animate(float dt) {
    // Another field may have taken the keyboard.
    if (!isVisibleAll() || !isEnabled() || !_typing.connected()) return endEditing();
    _blinkTime = std::fmod(_blinkTime + dt, BlinkPeriod);
    _caret->setVisible(_blinkTime < BlinkPeriod / 2);
}

bool EditBox::accepts(char32_t character) const {
    const bool digit = character >= U'0' && character <= U'9';
    switch (_params.keyboard) {
        case Keyboard::Number:
            return digit;
        case Keyboard::Phone:
            return digit || character == U'+';
        case Keyboard::Any:
            break;
    }
    return character >= U' ' && character != 0x7F && character != Utf8::Replacement;
}

void EditBox::insert(std::string_view typed) {
    const size_t limit = _params.maxLength > 0 ? _params.maxLength : LongestText;
    std::u32string characters = Utf8::decode(text());
    const size_t before = characters.size();
    for (const char32_t character : Utf8::decode(typed)) {
        if (characters.size() < limit && accepts(character)) characters.insert(_caretIndex++, 1, character);
    }
    if (characters.size() == before) return;
    _params.text = Utf8::encode(characters);
    show();
    tell(Event::Changed);
}

void EditBox::erase(size_t index) {
    if (index >= Utf8::length(text())) return;
    _params.text = Utf8::substr(text(), 0, index) + Utf8::substr(text(), index + 1);
    _caretIndex = index;
    show();
    tell(Event::Changed);
}

bool EditBox::keyChanged(const KeyEvent& event) {
    if (!_editing) return false;
    if (event.key == Key::Back) {
        // Ends at the release, or the screen behind would react to it. An empty field leaves the key to that screen.
        if (!event.pressed) endEditing();
        return !text().empty();
    }
    if (!event.pressed) return false;
    const size_t length = Utf8::length(text());
    switch (event.key) {
        case Key::Enter:
            endEditing();
            tell(Event::Return);
            break;
        case Key::Backspace:
            if (_caretIndex > 0) erase(_caretIndex - 1);
            break;
        case Key::Delete:
            erase(_caretIndex);
            break;
        case Key::Left:
            _caretIndex -= _caretIndex > 0;
            break;
        case Key::Right:
            _caretIndex += _caretIndex < length;
            break;
        case Key::Home:
            _caretIndex = 0;
            break;
        case Key::End:
            _caretIndex = length;
            break;
        default:
            break;
    }
    show();
    return true;
}

// Places the text, shifted so that the caret is in the window.
void EditBox::show() {
    _label->setString(text());
    _placeholder->setVisible(text().empty());
    const Size room{_window->width() - CaretWidth, _window->height()};
    for (const auto& label : {_label, _placeholder}) {
        const Vec2 spare{std::max(0.f, room.width - label->width()), room.height - label->height()};
        label->setPosition({spare.x * static_cast<float>(_params.align) / 2, _params.wraps ? spare.y : spare.y / 2});
    }

    _blinkTime = 0;
    _caret->setVisible(_editing);
    _caret->setPosition(_label->caretPosition(_caretIndex));
    if (!_editing) return;
    const Vec2 caret = _label->position() + _caret->position();
    const Vec2 shift = _params.wraps ? Vec2{0, std::max(0.f, _caret->height() - caret.y)}
                                     : Vec2{std::min(0.f, room.width - caret.x), 0};
    _label->setPosition(_label->position() + shift);
}

void EditBox::tell(Event event) {
    if (const auto handler = _params.onEvent) handler(event);
}
