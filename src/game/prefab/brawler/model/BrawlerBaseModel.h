// The base of the skins whose brawler has a data record: all in a dungeon and on the hub. Other elements find it with
// BrawlerBaseModel::Of, to play animations on it and to turn it.
#pragma once

#include <functional>
#include <string_view>

#include "game/prefab/brawler/model/BrawlerSkin.h"

class BrawlerData;
class BrawlerPrefab;

class BrawlerBaseModel : public BrawlerSkin {
public:
    // Null when the entity wears no such skin.
    static BrawlerBaseModel* Of(const ::Entity& brawlerEntity);

    // `setup` first returns the skeleton to its setup pose.
    void PlayAnimation(std::string_view name, bool loop = false, int trackIndex = BodyTrack, bool setup = false);
    // The first reports every animation that completes, on any track; the second reports every one that another
    // replaces.
    Connection RegisterSpineEvent(std::function<void(const SkeletonEvent&)> func);
    Connection RegisterSpineInterrupt(std::function<void(const SkeletonEvent&)> func);
    void SetupPose() { _spine->setToSetupPose(); }
    void ClearTrack(int trackIndex) { _spine->clearTrack(trackIndex); }
    void ClearTracks() { _spine->clearTracks(); }
    void RunAction(const Action& action) { _spine->runAction(action); }

    // Turns the skin in the direction of the walk, if that kind of skin does so.
    virtual void _UpdateRad() {}

protected:
    BrawlerBaseModel(std::string_view key, const element::Brawler& data);

    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    static std::shared_ptr<Node> _CreateShadow(float width);
    BrawlerPrefab& _Brawler() const;

    std::shared_ptr<BrawlerData> _brawlerData;

private:
    Signal<const SkeletonEvent&> _completed;
    Signal<const SkeletonEvent&> _interrupted;
};
