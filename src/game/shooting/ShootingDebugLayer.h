// A developer's panel over a duel: it changes speeds and collision boxes, pauses the duel and takes it step by step.
// What it changes holds until the next attempt begins.
#pragma once

#include "engine/Node.h"

class ShootingTest;
class UIButton;
class UILanguageLabel;

class ShootingDebugLayer : public Node {
public:
    // `test` must have a duel.
    static std::shared_ptr<ShootingDebugLayer> Create(ShootingTest& test) {
        return std::make_shared<ShootingDebugLayer>(test);
    }

    explicit ShootingDebugLayer(ShootingTest& test);

    bool Pause() const { return _isPause; }

    // What the miss rule does to a shot: holds it for a frame, or speeds it up.
    void AddDelay() { ++_delay; }
    void Quick(float speed) { _quick = speed; }
    // Call it when the shot is fired: shows what the rule did to it.
    void PrintDebug();

private:
    struct ValueRow;

    void _AddValue(const ValueRow& row, float y);
    void _AddBox(const char* title, float y, std::function<Size()> get, std::function<void(Size)> set);
    void _AddButtons(float y);
    void _OnClickPause(UIButton& button);
    void _OnClickNext();
    void _OnClickMiss(UIButton& button);

    ShootingTest& _test;
    std::shared_ptr<UILanguageLabel> _output;
    int _delay = 0; // frames
    float _quick = 0;
    bool _isPause = false;
    bool _isSpaceDown = false;
};
