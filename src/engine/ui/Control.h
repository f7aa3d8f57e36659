// The base of every button: follows one touch from the press to the release and tells a tap from a slip.
// Placed by its centre. It takes the touches on its box even when nobody listens, and none while disabled or hidden.
#pragma once

#include "engine/Node.h"

class Control : public Node {
public:
    Control();

    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return _enabled; }
    // While a touch that began on it is over it.
    bool isPressed() const { return _pressed; }
    // False lets a touch reach what lies below as well.
    void setSwallowTouches(bool swallow);

    // What a tap on it is for, if that changes while the control stays: which thing "Sell" sells. Whoever taps on at
    // the same place doesn't mean the new one yet.
    void setSubject(int subject) { _subject = subject; }
    int subject() const { return _subject; }

    // What a tap sounds like. It holds until the modules are reset; without one taps are silent.
    static void installClick(std::function<void()> play);
    // Does what a tap is for, and clicks, unless that has made a sound of its own. Whoever taps on at the same place
    // within half a second doesn't mean what has come to lie there since, unless both lead away: the buttons named
    // "back" and "close" do.
    static void answerTap(const std::function<void()>& answer);
    // The tap at hand doesn't click.
    static void muteClick();

protected:
    enum class Release { Inside, Outside, Cancelled };

    virtual bool covers(Vec2 world) const { return hit(world); }
    virtual void pressChanged() {}
    virtual void touchDown(const Touch& /*touch*/) {}
    virtual void touchMoved(const Touch& /*touch*/) {}
    virtual void touchUp(const Touch& touch, Release release) = 0;
    // The touch at hand can't end as a tap any more.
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
