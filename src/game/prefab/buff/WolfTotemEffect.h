// The wolf totem: a light on the gun, and one level of strength for each stack of the buff.
#pragma once

#include <optional>

#include "game/esc/BaseElement.h"

class WolfTotemEffect : public BaseElement {
public:
    static constexpr int BuffId = 700026;

    WolfTotemEffect() : BaseElement("WolfTotemEffect") {}

    void OnStack(const ElementData& data) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _ChangeLevel(bool up);

    std::optional<int> _lightId;
};
