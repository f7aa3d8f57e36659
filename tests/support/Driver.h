// Plays the offscreen client as a person would: waits, looks, taps, drags and types. Test fixtures and the pilot are
// built on it. What it can't do goes to `fail`.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Director.h"
#include "engine/Input.h"
#include "engine/Node.h"

class Driver {
public:
    Driver();
    virtual ~Driver() = default;

    // --- Time: frames on the hand-turned clock, of 1/60 s until a slower computer is wanted.

    void setFrameTime(float seconds) { _frameTime = seconds; }
    float frameTime() const { return _frameTime; }
    void frames(int count = 1);
    void wait(float seconds);
    // False if the condition hasn't come true within that much game time.
    bool waitUntil(const std::function<bool()>& condition, float seconds = 10);

    // --- Looking. `what` is a node's name, a text or its key, or "#" and the name of a sprite's frame.

    // The frontmost such node that can be seen: not hidden, faded out, clipped away or off the screen.
    Node* find(std::string_view what) const;
    std::vector<Node*> findAll(std::string_view what) const;
    // The frontmost node of this class on stage, seen or not.
    template <class T>
    T* findOfType() const {
        for (Node* node : nodes()) {
            if (auto* typed = dynamic_cast<T*>(node)) return typed;
        }
        return nullptr;
    }
    bool shown(std::string_view what) const { return find(what) != nullptr; }
    // Whether a text that can be seen holds this piece.
    bool shownPart(std::string_view piece) const;
    // Every text that can be seen, the frontmost first, in one line.
    std::string screenTexts() const;
    // The missing frames and files for which a stand-in is visible.
    std::vector<std::string> standIns() const;
    // Every node on stage, the frontmost first.
    std::vector<Node*> nodes() const;

    // --- Hands. Each takes a few frames, and what lies in front gets the touch, as on a real screen.

    void tap(std::string_view what);
    void tap(const Node& node) { tapAt(node.worldBox().center()); }
    void tapAt(Vec2 point);
    // Taps without looking at what has appeared there since the last tap, like a player in a hurry.
    void tapOnAt(Vec2 point);
    void drag(Vec2 from, Vec2 to, float seconds = 0.25f);
    // From now on with the mouse, or again with a finger.
    void takeMouse(bool taken) { _hand = taken ? Input::MouseId : Finger; }
    bool hasMouse() const { return _hand == Input::MouseId; }
    // Into the field that is being edited.
    void type(std::string_view text);
    void press(Key key);
    void hold(Key key, float seconds);

    // Saves the screen as a PNG file.
    void savePicture(const std::string& path);

    // Opening a screen by a wrong key or with wrong arguments fails the test or road, unless its log line has `piece`.
    void allowWrongRoute(std::string_view piece) { _allowedRoute = piece; }

protected:
    virtual void fail(const std::string& reason) = 0;
    // Runs before every frame; this is the place to run a server.
    virtual void beforeFrame() {}
    virtual void frame();

private:
    static constexpr int Finger = 0;

    int framesIn(float seconds) const;

    float _frameTime = Director::FrameTime;

    int _hand = Finger;
    Connection _routeWatch;
    std::string _allowedRoute;
};
