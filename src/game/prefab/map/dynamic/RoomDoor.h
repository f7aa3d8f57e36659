// The base of both kinds of dungeon door: closed during the fight, and a glowing portal once the room is cleared, with
// areas that notice a player who steps in. Its position is the lower-left corner of its entry.
#pragma once

#include "engine/Node.h"
#include "game/prefab/map/info/MapLayout.h"
#include "varogame/LocalText.h"

class GameModule;
class Sprite;

class RoomDoor : public Node {
public:
    const MapTrigger& Data() const { return _data; }
    void Destory() { removeFromParent(); }

protected:
    explicit RoomDoor(MapTrigger entry);

    // Null between levels, after the run, and on the hub.
    static GameModule* RunningGame();

    virtual void AddPortalEffect() = 0;
    // Called when a player steps into the open door, but not while `_asked` is true.
    virtual void Ask(GameModule& game) = 0;

    // Adds a run of frames that plays in the doorway forever.
    std::shared_ptr<Sprite> AddLoop(std::string_view pattern, int first, int last, float frameTime);
    void AddTitle(const LocalText& text);

    MapTrigger _data;
    std::shared_ptr<Node> _center;
    bool _asked = false;

private:
    void _OnOpenDoor();
    void _OnContact();
    void onRemoved() override;

    bool _open = false;
    std::vector<Weak<Node>> _areas;
};
