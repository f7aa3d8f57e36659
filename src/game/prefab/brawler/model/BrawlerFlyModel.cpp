#include "game/prefab/brawler/model/BrawlerFlyModel.h"

#include "app/utility/Skydiving.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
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
    _AddCloud();
    _PlayAudioEffect();
}

// The own player falls through four clouds, each faster than the one before.
void BrawlerFlyModel::_AddCloud() {
    using namespace Actions;
    constexpr float FadeLag = 0.1f;
    std::vector<Action> puffs;
    for (const float growth : {1.0f, 0.8f, 0.7f, 0.6f}) {
        puffs.push_back(parallel({scaleTo(growth, 10), fadeOut(growth + FadeLag)}));
        puffs.push_back(callWith([](Node& cloud) {
            cloud.setOpacity(255);
            cloud.setScale(1);
        }));
    }
    puffs.back() = removeSelf();
    addChild(Sprite::create("#cloud_jump_1.png"))->runAction(sequence(std::move(puffs)));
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
