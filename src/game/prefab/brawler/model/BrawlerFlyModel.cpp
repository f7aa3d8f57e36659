#include "game/prefab/brawler/model/BrawlerFlyModel.h"

#include "app/ui/Skydiving.h"
#include "app/utility/Sound.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/BattleGameDefined.h"

namespace Side = BattleGameDefined::BrawlerTypes;

void BrawlerFlyModel::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void BrawlerFlyModel::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Jump || !enable) return;
    const auto& data = Data<element::Brawler>();
    const auto figure = addChild(createSkydiving(data.modelId));
    figure->player->setSkin(data.brawlerType == Side::Partner ? "blue"
                            : data.brawlerType == Side::Enemy ? "red"
                                                              : "green");
    if (data.brawlerType != Side::Self) return;
    addChild(createJumpCloud());
    _PlayAudioEffect();
}

void BrawlerFlyModel::_PlayAudioEffect() {
    _windEffect = playEffect("music/battle/effect_wind.wav");
    playEffect("music/battle/effect_skydiving.wav");
}

void BrawlerFlyModel::_StopAudioEffect() {
    if (!_windEffect) return;
    stopEffect(std::exchange(_windEffect, {}));
    playEffect("music/battle/effect_landing.wav");
}

void BrawlerFlyModel::Destroy() {
    _StopAudioEffect();
    BaseElement::Destroy();
}
