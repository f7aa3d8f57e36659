// The button of the hero's skill in a dungeon, a small stick: a press shows the range, a drag aims, and the release
// casts unless it is on the cancel button. The server's answer starts the cool-down. On a desktop the right mouse
// button and Space hold it, and the pointer aims.
#pragma once

#include "varogame/Joystick.h"

class BaseSkill;
class BrawlerData;
class JoystickCDTimer;
class Label;

class SkillButton : public Node {
public:
    static constexpr float Radius = 50;

    // Without an own brawler it stays empty until `Refresh`.
    static std::shared_ptr<SkillButton> Create();

    SkillButton();

    void Enable(bool v);
    void OnDying();
    void OnDead() { OnDying(); }
    void OnNormal();
    // The own brawler was created again, or revived.
    void Refresh(BrawlerData& brawlerData);
    // The server's word on what is left of the cool-down; 0 or less clears it.
    void OnUpdateCD(float seconds);

    // Puts the sight at this offset of the stick, for the automatic aim.
    void SetSight(float x, float y);
    void SetLight(bool v);

private:
    void addTimers();
    void addAimParts();

    bool isCastable() const;
    void _CheckPower();
    void _AddPower();
    void _SubPower();
    void showPower(const BaseSkill& skill);
    void _OnCDFinish();
    void _OnSkillRelease(int64_t time);
    void playFlash();

    void _OnTouchChange(Joystick::State state, Vec2 location);
    void _OnUpdatePoint(Vec2 point, Joystick::State state);
    void _OnKey(bool pressed);
    void followPointer();
    void beginAim();
    void endAim();
    void showAim(bool shown);
    bool _CheckCancel(Vec2 location);

    std::optional<int> _buffId; // names the icon; 0 for a gun without a skill
    bool _began = false;
    bool _onCancel = false;
    bool _touchEnable = true;
    bool _keyAims = false;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<JoystickCDTimer> _powerTimer;
    std::shared_ptr<Label> _powerLabel;
    std::shared_ptr<Node> _sight;
    std::shared_ptr<Node> _pressRing;
    std::shared_ptr<Node> _cancel;
    std::shared_ptr<Joystick> _joystick;
};
