// A player disguised as a thing of the map, which the server has chosen. The skin hides meanwhile.
#pragma once

#include "game/esc/BaseElement.h"

class Sprite;

class BattleTransformEffect : public BaseElement {
public:
    static constexpr int BuffId = 700107;

    BattleTransformEffect() : BaseElement("BattleTransformEffect") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void _OnFinish() override;

    // These act on the thing alone.
    void SetOpacity(int opacity) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopAllActions() override;
    void StopFadeTo() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _AddEffect(int index, int opacity);

    std::shared_ptr<Sprite> _changeItem;
};
