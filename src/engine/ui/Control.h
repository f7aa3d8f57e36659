// The base of every button: follows one touch from the press to the release and tells a tap from a slip.
// Placed by its center. It takes the touches on its box even when nobody listens, and none while disabled or hidden.
#pragma once

#include "engine/Node.h"

class Control : public Node {
public:
    Control();

    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return _enabled; }
    // True while a touch that began on the control is over it.
    bool isPressed() const { return _pressed; }
    // False lets a touch reach what lies below as well.
    void setSwallowTouches(bool swallow);

    // What a tap on the control acts on, if that can change while the control stays, such as the item that "Sell"
    // sells. A player who keeps tapping at the same place doesn't mean the new item yet.
    void setSubject(int subject) { _subject = subject; }
    int subject() const { return _subject; }

    // Sets the sound of taps until the modules are reset. Without it taps are silent.
    static void installClick(std::function<void()> play);
    // Runs `answer`, and then clicks, unless `answer` has made a sound of its own. If a player keeps tapping at the
    // same place within half a second, a control that has appeared there since ignores the taps, unless both controls
    // lead away: the buttons named "back" and "close" do.
    static void answerTap(const std::function<void()>& answer);
    // Silences the click of the current tap.
    static void muteClick();

protected:
    enum class Release { Inside, Outside, Cancelled };

    virtual bool covers(Vec2 world) const { return hit(world); }
    virtual void pressChanged() {}
    virtual void touchDown(const Touch& /*touch*/) {}
    virtual void touchMoved(const Touch& /*touch*/) {}
    virtual void touchUp(const Touch& touch, Release release) = 0;
    // The current touch can't end as a tap any more.
    void forfeitTap();

private:
    void setPressed(bool pressed);
    bool stopsWheel() const;
    bool begin(const Touch& touch);
    void follow(const Touch& touch);
    void finish(const Touch& touch, bool cancelled);

    int _subject = 0;
    bool _enabled = true;
    bool _pressed = false;
    bool _forfeited = false;
    bool _wasInFront = false; // a page may open over it before the finger leaves
    std::optional<int> _touchId;
};
