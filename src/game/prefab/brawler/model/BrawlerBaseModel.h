// The base of a brawler's skin: its skeleton, and the body that bullets hit. Other elements find it with
// BrawlerBaseModel::Of, to play animations on it and to turn it.
#pragma once

#include <functional>
#include <string_view>

#include "engine/skeleton/Skeleton.h"
#include "game/esc/BaseElement.h"
#include "game/esc/components/Movement.h"
#include "game/esc/elements/BrawlerRecords.h"

class BrawlerBody;
class BrawlerData;
class BrawlerPrefab;

class BrawlerBaseModel : public BaseElement {
public:
    static constexpr int BodyTrack = 0, HurtTrack = 2, BuffTrack = 3;
    // Of the one fade that may run on a skin's skeleton.
    static constexpr int FadeTag = 1;

    // From the match's pool, where there is one.
    static std::shared_ptr<Skeleton> TakeSpine(const element::Brawler& data);

    // Null when the entity wears no such skin.
    static BrawlerBaseModel* Of(const ::Entity& brawlerEntity);

    // `setup` first returns the skeleton to its setup pose.
    void PlayAnimation(std::string_view name, bool loop = false, int trackIndex = BodyTrack, bool setup = false);
    // Hears every animation that completes, on any track, or every one that another has replaced.
    Connection RegisterSpineEvent(std::function<void(const SkeletonEvent&)> func);
    Connection RegisterSpineInterrupt(std::function<void(const SkeletonEvent&)> func);
    void SetupPose() { _spine->setToSetupPose(); }
    void ClearTrack(int trackIndex) { _spine->clearTrack(trackIndex); }
    void ClearTracks() { _spine->clearTracks(); }
    const Skeleton& Spine() const { return *_spine; }

    // Heroes are drawn facing right, monsters facing left.
    void SetFlippedX(bool flipped);
    // Turns to the direction of the walk, where the skin does so at all.
    virtual void _UpdateRad() {}
    Size BodySize() const { return Data<element::Brawler>().bodySize; }

    // These act on the skeleton.
    void RunAction(const Action& action) { _spine->runAction(action); }
    void StopAllActions() override { _spine->stopAllActions(); }
    void SetOpacity(int opacity) override { _spine->setOpacity(opacity); }
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;

    // The death has been played: the brawler goes.
    virtual void PlayDeadCallBack() = 0;

protected:
    BrawlerBaseModel(std::string_view key, const element::Brawler& data);

    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    static std::shared_ptr<Node> _CreateShadow(float width);
    BrawlerPrefab& _Brawler() const;
    // Replaces the running fade.
    void _RunFade(const Action& action);
    void _EnableBody(bool enable);
    // The body follows the brawler.
    void _UpdateMove();
    // Sets Await or Move, by the brawler's speed.
    void _UpdateAwait();

    std::shared_ptr<Skeleton> _spine;
    std::shared_ptr<BrawlerData> _brawlerData;
    Ref<component::Move> _brawlerMoveC;
    Ref<component::Point> _brawlerPointC;

private:
    Weak<BrawlerBody> _body;
    Signal<const SkeletonEvent&> _completed;
    Signal<const SkeletonEvent&> _interrupted;
};
