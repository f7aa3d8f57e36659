// A piece of equipment or a weapon fragment on the floor of a room: its icon, a glow that tells its quality, and its
// name. Its foot is the node's origin.
#pragma once

#include "game/esc/BasePrefab.h"

class Sprite;

class MapDropItem : public BasePrefab {
public:
    // The item appears above `point`, jumps, and lands at `offset` from where it appeared.
    void Jump(Vec2 point, Vec2 offset);
    // Flies to the local brawler and vanishes there.
    void PickUp();
    void OnUpdate(float tick, float dt) override;

protected:
    struct Look {
        std::shared_ptr<Sprite> icon;
        int quality = 1;
        std::string name;
        std::string_view plate;
    };

    MapDropItem(std::string_view key, const Look& look);

private:
    void RunRotate(bool isLeft, float duration);
    std::shared_ptr<Sprite> AddLoop(int quality, int layer, Vec2 at);
    void AddNamePlate(const Look& look, Color color, float y);

    std::shared_ptr<Sprite> _icon;
};

class MapEquipment : public MapDropItem {
public:
    // Null if the id isn't in the catalog.
    static std::shared_ptr<MapEquipment> Create(int id);

    explicit MapEquipment(const Look& look) : MapDropItem("MapEquipment", look) {}
};

class MapWeapon : public MapDropItem {
public:
    static std::shared_ptr<MapWeapon> Create(int id);

    explicit MapWeapon(const Look& look) : MapDropItem("MapWeapon", look) {}
};
