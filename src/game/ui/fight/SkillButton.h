// The button of the hero's skill in a dungeon, a small stick: a press shows the range, a drag aims, and the release
// casts unless it is on the cancel button. The server's answer starts the cool-down. On a desktop the right mouse
// button and Space hold it, and the pointer aims.
#pragma once

#include "game/ui/fight/AimStick.h"

class BaseSkill;
class BrawlerData;
class JoystickCDTimer;
class Label;

class SkillButton : public AimStick {
public:
    static constexpr float Radius = 50;

    // Stays empty until `Refresh` if the local player has no brawler yet.
    static std::shared_ptr<SkillButton> Create();

    SkillButton();

    void Enable(bool v);
    void OnDying();
    void OnDead() { OnDying(); }
    void OnNormal();
    // Called for a brawler that was created again, or revived.
    void Refresh(BrawlerData& brawlerData);
    // Sets what is left of the cool-down, as the server tells it; 0 or less clears it.
    void OnUpdateCD(float seconds);

    void SetLight(bool v);

private:
    void addTimers();

    bool isCastable() const;
    void _CheckPower();
    void _AddPower();
    void _SubPower();
    void showPower(const BaseSkill& skill);
    void _OnCDFinish();
    void _OnSkillRelease(int64_t time);
    void playFlash();

    bool CanBegin() override;
    void OnBegin() override;
    void OnAim(Vec2 offset) override;
    bool IsOnCancel(Vec2 offset) const override;
    void OnCancelChange(bool onCancel) override;
    void OnEnd() override;
    void OnRelease() override;
    float Reach() const override;

    std::optional<int> _buffId; // names the icon; 0 for a gun without a skill
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<JoystickCDTimer> _powerTimer;
    std::shared_ptr<Label> _powerLabel;
};
