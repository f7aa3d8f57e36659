// The hub's action button. It shows in front of the building at which the local player's brawler stands, and a tap
// enters; it also walks the brawler to a building whose sign was tapped. Types are G_GameDefined::TriggerTypes.
#pragma once

#include <vector>

#include "engine/Node.h"

struct MapTrigger;

class TriggerButton : public Node {
public:
    static std::shared_ptr<TriggerButton> Create();

    TriggerButton();

    // The button's present place on the screen for this building: the one spot of the map that is always near the
    // brawler, and never over a sign or the team table.
    static Vec2 placeAt(int type);

    void InType(int type);
    void OutType(int type);
    // While it is off the button stays in sight, and opens nothing.
    void Enable(bool v) { _enable = v; }

private:
    void _OnGoToBuilding(const MapTrigger& building);
    void _OnClick();
    int building() const;
    void checkArrival(int type);
    void followMap();
    void pulse();

    std::vector<int> _types; // the areas that the brawler is in, the latest last
    bool _enable = true;
    std::shared_ptr<Node> _button;
    std::shared_ptr<Node> _box;
};
