// The base of the monsters' special attacks. An attack waits until the server releases it, plays the monster's
// animation and strikes after a warning; each subclass is one kind of attack. MissileSkillElement is a short example.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/elements/BrawlerRecords.h"

class BrawlerBaseModel;
class BrawlerData;
struct SkeletonEvent;

class SkillElement : public BaseElement {
public:
    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

protected:
    // When the attack notices a release: at the element's next update, or as soon as the monster's state is set.
    enum class Takes { AtUpdate, AtOnce };

    explicit SkillElement(std::string_view key, Takes takes = Takes::AtUpdate) : BaseElement(key), _takes(takes) {}

    void AddElementCompoent(component::Element& elementC) override;

    // Called when the server has released this attack. Returns false if nothing begins, for instance if it still runs.
    virtual bool _OnPlay() = 0;
    // The launcher's wind-up is over.
    virtual void _OnLauncher() {}
    // While this is true, a release that begins nothing doesn't let the monster walk on: its attack is still visible.
    virtual bool _IsRunning() const { return !_playing.empty(); }

    const element::Skills& _Skill() const { return Data<element::Skills>(); }
    BrawlerData& _Monster() const;
    Vec2 _MonsterPoint() const;
    // Null for a monster without a skin.
    BrawlerBaseModel* _Skin() const;

    // The usual attack: plays once, and then lets the monster walk on. Returns false if an animation is still playing.
    bool _PlayAttack(std::string_view animation);
    // Plays an animation on the monster's skin. `then` runs when it has ended, or as soon as another one replaces it.
    void _Play(std::string_view animation, std::function<void()> then = {});
    // Does nothing if another attack has just replaced this attack's animation.
    void _PlayLoop(std::string_view animation);
    // Lets the monster walk on, unless another attack has just replaced this attack's animation.
    void _EndRelease();

    // The direction from the monster's point plus `offset` to the body of the server's target; nothing without a
    // target.
    std::optional<float> _TargetRad(Vec2 offset = {}) const;
    // The same, but without a target it is the direction in which the monster walks.
    float _AimRad(Vec2 offset = {}) const;
    // Turns the skin in that direction. Returns `offset`, mirrored if the skin faces left.
    Vec2 _Face(float rad, Vec2 offset) const;

    // Adds the skill's launcher to the element's own entity, with the timers and patterns of its definition.
    component::Launcher& _AddLauncher();
    // What every launcher of this skill has in common.
    void _FillLauncher(component::Launcher& launcherC) const;
    // Calls `_OnLauncher`, unless the monster has died meanwhile.
    void _Launch();
    // Calls `_OnLauncher` after the definition's wind-up, or at once when it has none.
    void _WindUp();
    // Fires from where the monster stands now.
    void _Fire(component::Launcher& launcherC, float rad) const;
    // The delay of the launcher's bullets in seconds; nothing if they have no timer of their own.
    static std::optional<float> _BulletDelay(const component::Launcher& launcherC);

private:
    void _CheckRelease();
    void _Hear(BrawlerBaseModel& skin);
    void _OnAnimationEnd(const SkeletonEvent& event);

    Takes _takes;
    Weak<BrawlerBaseModel> _skin;
    std::string _playing; // the animation whose end calls `_then`
    std::function<void()> _then;
    bool _isReplaced = false;
};
