// The skin of a dungeon monster, with its shadow. At the end of its death it drops the monster's experience.
#pragma once

#include <optional>

#include "game/prefab/brawler/model/BrawlerBaseModel.h"

class BrawlerModelB : public BrawlerBaseModel {
public:
    explicit BrawlerModelB(const element::Brawler& data);

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void _UpdateRad() override;
    void PlayDeadCallBack() override;

private:
    void _OnStateSet(AllStateIndex state);
    void _PlayDead();
    void _PlayInjured();
    void _Reveal();
    void _SetWholeOpacity(int opacity);
    void _DropOutExp() const;

    Weak<Node> _shadow;
    std::optional<float> _rad; // the direction that it last turned to
    double _hitAt = 0;
};
