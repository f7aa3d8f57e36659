// They hide whom and what the followed player can't see because of a house. BattleRoomSystem decides, and tells them by
// the state ViewShow.
#pragma once

#include "game/prefab/brawler/model/HidingEffect.h"

class BattleGroundPrefab;

// On every battle player but the followed one. In grass, the grass effect has the word.
class OtherRoofEffect : public HidingEffect {
public:
    OtherRoofEffect() : HidingEffect("OtherRoofEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;
    // Shows the player.
    void Destroy() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};

// On an item, a flag or a trap.
class ItemRoofEffect : public BaseElement {
public:
    ItemRoofEffect() : BaseElement("ItemRoofEffect") {}
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    BattleGroundPrefab& _Holder() const;
};
