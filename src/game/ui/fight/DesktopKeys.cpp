#include "game/ui/fight/DesktopKeys.h"

#include <algorithm>
#include <map>

#include "engine/Actions.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Reach.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Control.h"

namespace {
constexpr Color LetterColor{46, 40, 72};
constexpr int MouseTag = 7301;
constexpr float MouseTime = 0.25f;

struct Passed {
    std::vector<Weak<Node>> controls;
};

constexpr std::pair<Key, char> LetterKeys[] = {{Key::W, 'W'}, {Key::A, 'A'}, {Key::S, 'S'},
                                               {Key::D, 'D'}, {Key::E, 'E'}, {Key::F, 'F'},
                                               {Key::Q, 'Q'}, {Key::R, 'R'}, {Key::V, 'V'}};

std::string captionOf(Key key) {
    for (const auto& [letterKey, letter] : LetterKeys) {
        if (letterKey == key) return Platform::letterOn(letter);
    }
    static const std::map<Key, std::string> captions{{Key::Back, "Esc"}, {Key::One, "1"},       {Key::Two, "2"},
                                                     {Key::Three, "3"},  {Key::Up, "↑"},        {Key::Left, "←"},
                                                     {Key::Right, "→"},  {Key::Space, "Space"}, {Key::Enter, "Enter"}};
    const auto found = captions.find(key);
    return found == captions.end() ? std::string() : found->second;
}

// Runs the action that `change` returns, whenever the player changes between mouse and touch.
void changeWithMouse(Node& part, std::function<Action(bool isPointing, float time)> change) {
    if (Input::isPointing()) part.runAction(change(true, 0), MouseTag);
    part.keep(Input::onPointing([&part, change = std::move(change)](bool isPointing) {
        part.stopActionByTag(MouseTag);
        part.runAction(change(isPointing, MouseTime), MouseTag);
    }));
}

Node& addPicture(Node& control, std::string_view picture, Vec2 at) {
    return *control.addChild(Sprite::create(picture), {.at = at, .z = DesktopKeys::CapZ, .name = "keyCap"});
}

Node& addKeyPicture(Node& control, Key key, Vec2 at) {
    if (key == Key::MouseRight) return addPicture(control, "#key_mouse_right.png", at);
    const std::string caption = captionOf(key);
    const bool isWord = caption.size() > 1 && static_cast<unsigned char>(caption[0]) < 0x80; // an arrow has three bytes
    Node& cap = addPicture(control, isWord ? "#key_cap_wide.png" : "#key_cap.png", at);
    cap.addChild(Label::create({.text = caption, .size = 20, .color = LetterColor}),
                 Vec2{cap.width() / 2, cap.height() / 2 + 2});
    return cap;
}
} // namespace

TextOptions DesktopKeys::Letters() {
    TextOptions names;
    for (const auto& [key, letter] : LetterKeys) names.emplace_back(std::string(1, letter), Platform::letterOn(letter));
    return names;
}

bool DesktopKeys::AreHeardBy(const Node& control) {
    return Platform::isDesktop() && Input::reaches(control, control.worldBox().center());
}

void DesktopKeys::Bind(Node& control, std::initializer_list<Key> keys, std::function<void(bool)> handler) {
    LeaveClicks(control);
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
    if (Platform::isDesktop()) addKeyPicture(control, key, at);
}

void DesktopKeys::AddMoveCaps(Node& stick, Vec2 middle, float reach, bool inFight) {
    if (!Platform::isDesktop()) return;
    struct Place {
        Key key;
        Vec2 onRing;
        Vec2 onKeyboard;
    };
    constexpr float Pitch = 42;
    constexpr Place Places[] = {{Key::W, {0, 1}, {0, 0.5f}},
                                {Key::A, {-1, 0}, {-1, -0.5f}},
                                {Key::S, {0, -1}, {0, -0.5f}},
                                {Key::D, {1, 0}, {1, -0.5f}}};
    for (const Place& place : Places) {
        const Vec2 apart = middle + place.onRing * reach, together = middle + place.onKeyboard * Pitch;
        Node& cap = addKeyPicture(stick, place.key, apart);
        if (!inFight) continue;
        changeWithMouse(cap, [apart, together](bool isPointing, float time) {
            return Actions::moveTo(time, isPointing ? together : apart);
        });
    }
}

void DesktopKeys::AddShortcut(Node& control, Key key, Vec2 cap, std::function<void()> onPress) {
    AddCap(control, key, cap);
    AddShortcut(control, key, std::move(onPress));
}

void DesktopKeys::AddShortcut(Node& control, Key key, std::function<void()> onPress) {
    Bind(control, {key}, [onPress = std::move(onPress)](bool pressed) {
        if (pressed) Control::answerTap(onPress);
    });
}

void DesktopKeys::AddLeftButtonCap(Node& control, Vec2 at) {
    LeaveClicks(control);
    if (Platform::isDesktop()) addPicture(control, "#key_mouse_left.png", at);
}

void DesktopKeys::LeaveClicks(Node& control) {
    auto& controls = Modules::get<Passed>().controls;
    std::erase_if(controls, [](const Weak<Node>& passed) { return !passed; });
    controls.emplace_back(&control);
}

bool DesktopKeys::LeavesClicks(const Node& node) {
    return std::ranges::any_of(Modules::get<Passed>().controls, [&node](const Weak<Node>& passed) {
        return passed && (passed == &node || node.isBelow(*passed));
    });
}

void DesktopKeys::StepBack(Node& part, int opacity) {
    if (!Platform::isDesktop()) return;
    changeWithMouse(
        part, [opacity](bool isPointing, float time) { return Actions::fadeTo(time, isPointing ? opacity : 255); });
}
