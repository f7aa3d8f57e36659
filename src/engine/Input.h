// Touches, the mouse and keys: what nodes hear of them, and where the window and the test harness feed them in.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/Signal.h"

class Node;

// A finger, or the mouse while its left button is down. Places are screen points.
struct Touch {
    int id = 0;
    Vec2 location;
    Vec2 previous;
    Vec2 start;

    Vec2 delta() const { return location - previous; }
    bool isMouse() const;
};

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// Given to `Node::setTouchHandler`. Nodes in front are asked first, hidden ones not at all.
struct TouchHandler {
    // Asked about touches anywhere on the screen (see `Node::hit`). True takes the touch, and only then do the other
    // phases follow.
    std::function<bool(const Touch&)> began;
    std::function<void(const Touch&)> moved;
    std::function<void(const Touch&)> ended;
    // The system or another node took the touch away, or the node left the stage.
    std::function<void(const Touch&)> cancelled;
    // Positive steps scroll up; true keeps the wheel from the nodes below, as a shield must.
    std::function<bool(Vec2 location, float steps)> wheel;
    // A touch that this node takes isn't passed to the nodes below.
    bool swallow = true;
    // The node is also asked if one of its descendants has swallowed the touch. Lists need this.
    bool overhears = false;
    // The node is asked after all others, wherever it is drawn. Joysticks need this.
    bool last = false;
};

// Letters and digits are known by their place on the keyboard, whatever its layout. `Back` is Escape on a desktop.
enum class Key {
    Back,
    W,
    A,
    S,
    D,
    E,
    F,
    Q,
    R,
    V,
    One,
    Two,
    Three,
    Space,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    MouseRight
};

struct KeyEvent {
    Key key;
    bool pressed = true;
    bool repeated = false; // sent again because the key is held
};

// Given to `Node::setKeyHandler`; true keeps the key from the nodes below and from `Input::onKey`.
using KeyHandler = std::function<bool(const KeyEvent&)>;

namespace Input {
inline constexpr int MouseId = -1;

// Hears every touch before the nodes do, whichever of them takes it.
Connection onTouch(std::function<void(TouchPhase, const Touch&)> listener);
// Hears the keys that no node has consumed, in every scene.
Connection onKey(std::function<void(const KeyEvent&)> listener);
// False for every key while a field captures text.
bool isDown(Key key);
// Where the mouse points; nothing without a mouse.
std::optional<Vec2> pointer();
// Whether the mouse has been moved or clicked since a finger last touched the screen.
bool isPointing();
Connection onPointing(std::function<void(bool isPointing)> listener);
// For a fight, in which clicks are aimed. While `isAimed` returns true, clicks skip the nodes for which `passes`
// returns true, and the click that brings the window to the front counts too. Only the latest call is in effect.
Connection aimClicks(std::function<bool()> isAimed, std::function<bool(const Node&)> passes);
bool areClicksAimed();
// Opens the keyboard and sends what is typed (UTF-8) to `receiver`, in place of any earlier one.
Connection captureText(std::function<void(std::string_view)> receiver);
bool isCapturingText();
// Makes `owner` the only node that follows this touch; the others hear `cancelled`.
void claim(const Touch& touch, const Node& owner);

void touchBegan(int id, Vec2 location);
void touchMoved(int id, Vec2 location);
void touchEnded(int id, Vec2 location);
void pointerMoved(Vec2 location);
void wheelTurned(Vec2 location, float steps);
void keyChanged(const KeyEvent& event);
void textTyped(std::string_view text);
// Cancels every touch and releases every key, as when the window loses the focus.
void releaseAll();
// Tells a node that leaves the stage that its touches are over.
void cancelTouchesOf(const Node& node);
} // namespace Input

inline bool Touch::isMouse() const { return id == Input::MouseId; }
