// The stick in each slot of the props menu. A drag aims a prop that is thrown; other props only need a press.
#pragma once

#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/Ref.h"
#include "game/ui/battle/controls/BattleAimStick.h"

namespace component {
struct StateSender;
}

class BattlePropsSight : public BattleAimStick {
public:
    static std::shared_ptr<BattlePropsSight> Create(Key key);

    explicit BattlePropsSight(Key key);

    // Null for an empty slot. Ends a drag without using the prop.
    void SetData(const BattlePropsModule::Prop& prop);

private:
    bool CanBegin() override;
    void OnBegin() override;
    void OnAim(Vec2 offset) override;
    void OnCancelChange(bool onCancel) override;
    void OnEnd() override;
    void OnRelease() override;
    float Reach() const override;
    bool isThrown() const;

    BattlePropsModule::Prop _prop;
    Ref<component::StateSender> _stateC; // of the brawler that aims
};
