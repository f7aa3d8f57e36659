// The hub's action button. It shows while the own brawler stands at a building, and a tap enters that; it also walks
// the brawler to a building whose sign was tapped. Types are G_GameDefined::TriggerTypes.
#pragma once

#include <vector>

#include "engine/Node.h"

struct MapTrigger;

class TriggerButton : public Node {
public:
    static std::shared_ptr<TriggerButton> Create();

    TriggerButton();

    void InType(int type);
    void OutType(int type);
    // While it is off the button stays in sight, and opens nothing.
    void Enable(bool v) { _enable = v; }

private:
    void _OnGoToBuilding(const MapTrigger& building);
    void _OnClick();
    void checkArrival(int type);
    void pulse();

    std::vector<int> _types; // the areas that the brawler is in, the latest last
    bool _enable = true;
    std::shared_ptr<Node> _button;
    std::shared_ptr<Node> _box;
};
