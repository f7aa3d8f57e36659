// A house of the battle map: its roof, drawn above every brawler, its front wall, and the floors it covers. A floor is
// a box; its key is the house's index * 1000 + the floor's number, both from 1.
#pragma once

#include <vector>

#include "engine/Node.h"

struct MapHouse;

class RoomPrefab : public Node {
public:
    static constexpr int BoxKeysPerHouse = 1000;

    static std::shared_ptr<RoomPrefab> Create(int mapId, const MapHouse& data);
    RoomPrefab(int mapId, const MapHouse& data);

    // Shows the house, with its front wall on another root.
    void AddToFace(Node& faceRoot);
    void SetIndex(int index) { _index = index; }
    int Index() const { return _index; }

    // The keys of the floors that someone at this point stands on.
    std::vector<int> IncludeBox(float x, float y) const;
    const Rect& GetBox(int boxKey) const;

    // Called when the player sees into one more floor, or into one less. The roof is hidden while the player sees into
    // any.
    void InRoom();
    void OutRoom();

    void SetScale(float scale);
    void Destroy();

private:
    void _Fade(bool shown);

    const MapHouse& _data;
    int _index = 0;
    int _openBoxes = 0;
    bool _isShow = true;
    std::shared_ptr<Node> _roof;
    std::shared_ptr<Node> _face;
};
