// The charges of three monsters. The server moves the monster; for as long as the buff lasts, this adds the area that
// runs along and hurts the local player again and again, and the look of the charge.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/prefab/skills/HitArea.h"

class BrawlerBaseModel;
class BulletAnim;
struct SkeletonEvent;

class ChargeBuffEffect : public BaseElement {
public:
    void OnUpdate(float tick, float dt) override;
    void _OnFinish() override;

protected:
    // `offset` is the middle of the area, for a monster that faces right.
    struct Area {
        Size size{100, 70};
        Vec2 offset{18, 40};
    };

    ChargeBuffEffect(std::string_view key, int launcherId) : BaseElement(key), _launcherId(launcherId) {}

    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override { _hitArea.Clear(); }

    virtual Area _BodyData() const { return {}; }
    // The look: at the start, at every update and at the end of the buff. The skin is never null in these.
    virtual void _OnPlay(BrawlerBaseModel& /*skin*/) {}
    virtual void _UpdateEffect(BrawlerBaseModel& /*skin*/, bool /*isRight*/) {}
    virtual void _OnEnd(BrawlerBaseModel& /*skin*/) {}

    const int _launcherId;

private:
    static constexpr int HitInterval = 40;

    Area _area;
    Weak<BaseDynamicBody> _body;
    HitArea _hitArea{*this, HitInterval};
};

class BoarPunchingBuffEffect : public ChargeBuffEffect {
public:
    static constexpr int BuffId = 700013;

    BoarPunchingBuffEffect() : ChargeBuffEffect("BoarPunchingBuffEffect", 10060) {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _OnPlay(BrawlerBaseModel& skin) override;
    void _UpdateEffect(BrawlerBaseModel& skin, bool isRight) override;
    void _OnEnd(BrawlerBaseModel& skin) override;

    std::shared_ptr<BulletAnim> _effect;
};

// A charge during which the monster does nothing else.
class ReleasedChargeEffect : public ChargeBuffEffect {
public:
    void _OnFinish() override;

protected:
    using ChargeBuffEffect::ChargeBuffEffect;

    void AddElementCompoent(component::Element& elementC) override;
};

// A skill element draws this charge. The state ReleaseAbilities starts it.
class DeerPunchingBuffEffect : public ReleasedChargeEffect {
public:
    static constexpr int BuffId = 700017;

    DeerPunchingBuffEffect() : ReleasedChargeEffect("DeerPunchingBuffEffect", 10105) {}

private:
    Area _BodyData() const override;
};

class BugRollingBuffEffect : public ReleasedChargeEffect {
public:
    static constexpr int BuffId = 700015;

    BugRollingBuffEffect() : ReleasedChargeEffect("BugRollingBuffEffect", 10084) {}

private:
    void _OnPlay(BrawlerBaseModel& skin) override;
    void _UpdateEffect(BrawlerBaseModel& skin, bool isRight) override;
    void _OnEnd(BrawlerBaseModel& skin) override;
};
