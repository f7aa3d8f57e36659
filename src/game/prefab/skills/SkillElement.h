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
    // When a release is taken: at the element's next update, or as soon as the monster is told of it.
    enum class Takes { AtUpdate, AtOnce };

    explicit SkillElement(std::string_view key, Takes takes = Takes::AtUpdate) : BaseElement(key), _takes(takes) {}

    void AddElementCompoent(component::Element& elementC) override;

    // The server has released this attack. False when nothing was begun, as with an attack that still runs.
    virtual bool _OnPlay() = 0;
    // The launcher's wind-up is over.
    virtual void _OnLauncher() {}
    // While it does, a release that came to nothing leaves the monster to the attack that still shows.
    virtual bool _IsRunning() const { return !_playing.empty(); }

    const element::Skills& _Skill() const { return Data<element::Skills>(); }
    BrawlerData& _Monster() const;
    Vec2 _MonsterPoint() const;
    // Null for a monster without a skin.
    BrawlerBaseModel* _Skin() const;

    // The usual attack: plays once, and then lets the monster walk on. False while it still plays.
    bool _PlayAttack(std::string_view animation);
    // Plays on the monster's skin. `then` runs once it has been shown, or as soon as another animation takes its place.
    void _Play(std::string_view animation, std::function<void()> then = {});
    // Does nothing while another attack has taken the place of this one's animation.
    void _PlayLoop(std::string_view animation);
    // Lets the monster walk on, under the same condition.
    void _EndRelease();

    // From the monster's point plus `offset` to the body of whom the server has aimed at; nothing without a target.
    std::optional<float> _TargetRad(Vec2 offset = {}) const;
    // The same, or the way the monster faces.
    float _AimRad(Vec2 offset = {}) const;
    // Turns the skin that way, and gives `offset` as it is on that side.
    Vec2 _Face(float rad, Vec2 offset) const;

    // A launcher for the skill's row, on the element's own entity, with the timers and patterns of its definition.
    component::Launcher& _AddLauncher();
    // What every launcher of this skill has in common.
    void _FillLauncher(component::Launcher& launcherC) const;
    // Calls `_OnLauncher`, unless the monster has died meanwhile.
    void _Launch();
    // Calls `_OnLauncher` after the definition's wind-up, or at once when it has none.
    void _WindUp();
    // Fires from where the monster stands now.
    void _Fire(component::Launcher& launcherC, float rad) const;
    // Seconds that the launcher's bullets wait by a timer of their own; nothing for those without one.
    static std::optional<float> _BulletDelay(const component::Launcher& launcherC);

private:
    void _CheckRelease();
    void _Hear(BrawlerBaseModel& skin);
    void _OnAnimationEnd(const SkeletonEvent& event);

    Takes _takes;
    Weak<BrawlerBaseModel> _skin;
    std::string _playing; // the one animation of which the end matters
    std::function<void()> _then;
    bool _isReplaced = false;
};
