// The experience of a dungeon run. It shows the balls that monsters leave; when a room is cleared it asks the server
// for the level's grow-up list, hands that to the grow-up module, and collects the balls.
#pragma once

#include "engine/Signal.h"
#include "game/prefab/map/exp/MapExpGroup.h"

struct GameExpDropOut;
struct GC_PVE_BATTLE_BUFF;

class MapAllExp {
public:
    static std::shared_ptr<MapAllExp> Create() { return std::make_shared<MapAllExp>(); }

    // Call it at the start of every room: forgets the previous room, and listens until `Stop`.
    void Start();
    void Stop() { _events.clear(); }
    void CleanAllExpBall();
    // Reports the step PickUpExp to the game object when the list has come and the last ball has arrived.
    void PickUp();
    void OnUpdate(float dt);

    int Exp() const { return _exp; }
    // Only ever raises it.
    void InitExp(int v) { _exp = std::max(_exp, v); }

private:
    // Read: the list has come, and the balls start after a short delay.
    enum class States { None, Read, Runing };

    void _OnExpDropOut(const GameExpDropOut& drop);
    void _OnReceiveBuffList(const GC_PVE_BATTLE_BUFF& list);
    void Ask(float dt);
    void StartFlights();
    void CheckFinish();

    std::vector<MapExpGroup> _groups;
    int _exp = 0;
    States _state = States::None;
    bool _asking = false;
    float _sinceRequest = 0;
    float _delay = 0;
    Connections _events;
};
