// The rescue circle around a downed hero in a dungeon. A teammate who stands in it gets the state ShowHand, which makes
// the controls begin the rescue.
#pragma once

#include <map>

#include "game/prefab/brawler/overhead/RescueArea.h"

class BrawlerData;

class BrawlerHelpArea : public RescueArea {
public:
    BrawlerHelpArea() : RescueArea("BrawlerHelpArea") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override { _Clean(); }
    void _OnContactArea(BodyDefined::CollisionTypes type, ::Entity& rescuer) override;
    void _CheckTreatmentState(int64_t id, BrawlerData& brawlerData);
    void _CleanHands();
    void _Clean();
    BrawlerData& hero() const;

    std::map<int64_t, int> _idMap; // contacts with the circle, by user id
};
