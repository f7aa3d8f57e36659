// The icons of a battle player's buffs, in one row over the head. Only the local player's side has it.
#pragma once

#include "game/esc/BaseElement.h"

class BattleBuffIcon;
class BrawlerBuff;

class BattleBuffBar : public BaseElement {
public:
    BattleBuffBar() : BaseElement("BattleBuffBar") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

    // These act on the icons.
    void SetOpacity(int opacity) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopAllActions() override;
    void StopFadeTo() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _AddBuff(const std::shared_ptr<BrawlerBuff>& buff);
    void _RemoveBuff(int buffId);
    void _LayOut();
    void _Log(std::string_view what, int buffId) const;

    std::vector<std::shared_ptr<BattleBuffIcon>> _icons;
};
