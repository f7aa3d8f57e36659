// The base of the hub's signs, portals and auto-team table: an entry of the layout's trigger layer, and the contact
// areas that notice the local brawler.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/prefab/map/info/MapLayout.h"

class Body;

class HubTrigger : public BasePrefab {
public:
    const MapTrigger& Data() const { return _data; }
    void Destory() { Destroy(); }

    // The red tip; only a sign has one.
    virtual void LightTips() {}
    virtual void CloseLight() {}
    // Removes the contact areas for good. Returns the lock tip, or null if this place shows none.
    virtual Node* Disable();

protected:
    HubTrigger(std::string_view key, MapTrigger data);

    void _AddBodies();
    // A tap on `area` sends the player to this place. Players who stand there are tapped first.
    void _AddButton(const Rect& area);
    void _OnExit() override { _DestroyBodies(); }
    void _DestroyBodies();
    void _PostIn() const;
    void _PostOut() const;

    virtual void _OnTap();
    // Once for each of the areas.
    virtual void _OnContactBegin() = 0;
    virtual void _OnContactSeperate() = 0;

private:
    MapTrigger _data;
    std::vector<Weak<Body>> _bodys;
};
