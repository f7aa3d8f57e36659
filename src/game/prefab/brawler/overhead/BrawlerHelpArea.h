// The rescue circle round a downed hero in a dungeon. A team mate who stands in it has the state ShowHand, on which the
// controls begin the rescue; its ring fills while that lasts.
#pragma once

#include <map>

#include "game/esc/BaseElement.h"
#include "game/prefab/body/BodyDefined.h"

class Body;
class BrawlerData;
class ProgressRing;

class BrawlerHelpArea : public BaseElement {
public:
    BrawlerHelpArea() : BaseElement("BrawlerHelpArea") {}

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override { _Clean(); }
    void build();
    void showTreatment(bool running);
    void _OnContactArea(BodyDefined::CollisionTypes type, const Body& body);
    void _CheckTreatmentState(int64_t id, BrawlerData& brawlerData);
    void _Clean();
    BrawlerData& hero() const;

    // They exist while the hero is down.
    Weak<Node> _area;
    Weak<ProgressRing> _ring;
    Weak<Body> _areaBody;
    std::map<int64_t, int> _idMap; // contacts with the circle, by user id
};
