// A battle player under the parachute, in the color of the player's side. The local player also gets the clouds of the
// jump, and the sounds of wind and landing.
#pragma once

#include "engine/Audio.h"
#include "game/esc/BaseElement.h"
#include "game/esc/elements/BrawlerRecords.h"

class BrawlerFlyModel : public BaseElement {
public:
    BrawlerFlyModel() : BaseElement("BrawlerFlyModel") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void Destroy() override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    void _PlayAudioEffect();
    void _StopAudioEffect();

    SoundHandle _windEffect;
};
