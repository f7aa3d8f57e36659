// A light skin for the hub. It sets the brawler's standing, walking and dancing states itself, without notifying
// anybody. Other elements have to check the states, as the lobby's gun does.
#pragma once

#include "game/prefab/brawler/model/BrawlerBaseModel.h"

class MainBrawlerModel : public BrawlerBaseModel {
public:
    static constexpr int ModelType = 5;
    static element::Brawler RecordOf(int modelId);

    explicit MainBrawlerModel(const element::Brawler& data);

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void PlayDeadCallBack() override;

private:
    void _UpdateState();
    // Makes `state` the only state, and plays the animation.
    void _Play(AllStateIndex state, std::string_view animation);
};
