// These effects hide the players and things that the followed player can't see because of a house. BattleRoomSystem
// decides this, and tells the effects by the state ViewShow.
#pragma once

#include "game/prefab/brawler/model/HidingEffect.h"

class BattleGroundPrefab;

// For every battle player except the followed one. In grass, the grass effect decides instead.
class OtherRoofEffect : public HidingEffect {
public:
    OtherRoofEffect() : HidingEffect("OtherRoofEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;
    // Shows the player.
    void Destroy() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};

// For an item, a flag or a trap.
class ItemRoofEffect : public BaseElement {
public:
    ItemRoofEffect() : BaseElement("ItemRoofEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    BattleGroundPrefab& _Holder() const;
};
