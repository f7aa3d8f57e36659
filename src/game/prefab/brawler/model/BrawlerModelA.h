// The skin of a hero, in a dungeon and on the hub.
#pragma once

#include "game/prefab/brawler/model/BrawlerBaseModel.h"

class BrawlerModelA : public BrawlerBaseModel {
public:
    static std::string DanceAnimation(int danceId);

    explicit BrawlerModelA(const element::Brawler& data);

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void PlayDeadCallBack() override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    void _OnStateSet(AllStateIndex state);
    void _OnStateCleared(AllStateIndex state);
    void _OnAnimationComplete(const SkeletonEvent& event);
    void _PlayAwait();
    void _PlayMove();
    void _PlayInjured();
    bool _IsDown() const;

    Weak<Node> _parachute;
    bool _isEnding = false;
};
