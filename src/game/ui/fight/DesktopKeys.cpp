#include "game/ui/fight/DesktopKeys.h"

#include <algorithm>
#include <map>

#include "engine/Platform.h"
#include "engine/Reach.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Control.h"

namespace {
constexpr int CapZ = 10;
constexpr Color LetterColor{46, 40, 72};

std::string captionOf(Key key) {
    static const std::map<Key, std::string> captions{
        {Key::W, "W"},  {Key::A, "A"},    {Key::S, "S"},     {Key::D, "D"},         {Key::E, "E"},
        {Key::F, "F"},  {Key::Q, "Q"},    {Key::R, "R"},     {Key::One, "1"},       {Key::Two, "2"},
        {Key::Up, "↑"}, {Key::Left, "←"}, {Key::Right, "→"}, {Key::Space, "Space"}, {Key::Enter, "Enter"}};
    const auto found = captions.find(key);
    return found == captions.end() ? std::string() : found->second;
}

Node& addPicture(Node& control, std::string_view picture, Vec2 at) {
    return *control.addChild(Sprite::create(picture), {.at = at, .z = CapZ, .name = "keyCap"});
}
} // namespace

bool DesktopKeys::AreHeardBy(const Node& control) {
    return Platform::isDesktop() && Input::reaches(control, control.worldBox().center());
}

void DesktopKeys::Bind(Node& control, std::initializer_list<Key> keys, std::function<void(bool)> handler) {
    const auto held = std::make_shared<std::optional<Key>>();
    control.keep(Input::onKey([&control, held, handler, keys = std::vector(keys)](const KeyEvent& event) {
        if (event.repeated || std::count(keys.begin(), keys.end(), event.key) == 0) return;
        if (!event.pressed && *held == event.key) {
            held->reset();
            handler(false);
        } else if (!*held && Input::isDown(event.key) && AreHeardBy(control)) {
            *held = event.key;
            handler(true);
        }
    }));
}

void DesktopKeys::AddCap(Node& control, Key key, Vec2 at) {
    if (!Platform::isDesktop()) return;
    if (key == Key::MouseRight) {
        addPicture(control, "#key_mouse_right.png", at);
        return;
    }
    const std::string caption = captionOf(key);
    // An arrow is one letter of three bytes.
    const bool isWord = caption.size() > 3;
    Node& cap = addPicture(control, isWord ? "#key_cap_wide.png" : "#key_cap.png", at);
    cap.addChild(Label::create({.text = caption, .size = 20, .color = LetterColor}),
                 Vec2{cap.width() / 2, cap.height() / 2 + 2});
}

void DesktopKeys::AddShortcut(Node& control, Key key, Vec2 cap, std::function<void()> onPress) {
    AddCap(control, key, cap);
    Bind(control, {key}, [onPress = std::move(onPress)](bool pressed) {
        if (pressed) Control::answerTap(onPress);
    });
}

void DesktopKeys::AddLeftButtonCap(Node& control, Vec2 at) {
    if (Platform::isDesktop()) addPicture(control, "#key_mouse_left.png", at);
}
