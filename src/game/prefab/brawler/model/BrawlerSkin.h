// The base of all brawlers' skins, in a dungeon, on the hub and in a battle: the skeleton, the body that bullets hit,
// and the sound of the steps. Skins react to the states of the brawler's state sender. They set Await and Move there
// themselves, depending on the speed.
#pragma once

#include "engine/Audio.h"
#include "engine/skeleton/Skeleton.h"
#include "game/esc/BaseElement.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/body/BodyDefined.h"

class BrawlerBody;

class BrawlerSkin : public BaseElement {
public:
    static constexpr int BodyTrack = 0, HurtTrack = 2, BuffTrack = 3;

    const Skeleton& Spine() const { return *_spine; }
    // Heroes are drawn facing right, monsters facing left.
    void SetFlippedX(bool flipped);
    Size BodySize() const { return Data<element::Brawler>().bodySize; }

    // These act on the skeleton.
    void StopAllActions() override { _spine->stopAllActions(); }
    void SetOpacity(int opacity) override { _spine->setOpacity(opacity); }
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;

    // Called when the death has been played: removes the brawler.
    virtual void PlayDeadCallBack() = 0;

protected:
    // The skeleton comes from the match's pool, where there is one.
    BrawlerSkin(std::string_view key, const element::Brawler& data);

    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    // Without `info` there is no body.
    void _AddBody(const std::optional<BodyInfo>& info);
    void _EnableBody(bool enable);
    // The body follows the brawler.
    void _UpdateMove();
    void _UpdateAwait();
    // Replaces the running fade.
    void _RunFade(const Action& action);
    // Steps are heard only from the brawler that the camera follows.
    void _PlaySteps();
    void _StopSteps();

    std::shared_ptr<Skeleton> _spine;
    Ref<component::Point> _pointC;
    Ref<component::Move> _moveC;
    Ref<component::StateSender> _stateC;

private:
    Weak<BrawlerBody> _body;
    SoundHandle _steps;
};
