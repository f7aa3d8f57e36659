// The skin of a landed player in battle mode: the hero's skeleton from the match's pool, and the body that bullets hit.
// It acts on the states of the brawler's state sender, and itself sets Await and Move there, by the speed.
#pragma once

#include "engine/Audio.h"
#include "engine/skeleton/Skeleton.h"
#include "game/esc/BaseElement.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"

class BrawlerBody;

class BattleBrawlerModel : public BaseElement {
public:
    explicit BattleBrawlerModel(const element::Brawler& data);

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

    // These act on the skeleton.
    void StopAllActions() override { _spine->stopAllActions(); }
    void SetOpacity(int opacity) override { _spine->setOpacity(opacity); }
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;
    const Skeleton& Spine() const { return *_spine; }

    // The death has been played: the brawler fades and goes.
    void PlayDeadCallBack();

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    void _UpdateAwait();
    void _UpdateDirection();
    void _OnStateSet(AllStateIndex state);
    void _OnAnimationComplete(const SkeletonEvent& event);
    // The body's animation, as the states Move and Dying have it.
    void _PlayBody();
    void _PlayDead();
    void _PlayInjured();
    void _PlayMoveAudio();
    void _StopMoveAudio();

    std::shared_ptr<Skeleton> _spine;
    Weak<BrawlerBody> _body;
    Ref<component::Point> _pointC;
    Ref<component::Move> _moveC;
    Ref<component::StateSender> _stateC;
    SoundHandle _runSoundId;
};
