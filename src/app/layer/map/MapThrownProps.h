// Thrown props: their flight, the traps and mines on the ground, and the explosions. The server decides who is hit.
#pragma once

#include <map>

#include "app/layer/map/MapPart.h"

struct GC_CREATE_GRENADE_ZONE;
struct GC_GRENADE_ZONE_TRIGGER;
struct GC_REMOVE_GRENADE_ZONE;
struct GC_SYN_BOMB_ZONE;

namespace classic {

class MapThrownProps : public MapPart {
public:
    explicit MapThrownProps(MapLayer& map);

    void Listen() override;
    void Clear() override;
    // Shows where the followed player's prop will land, while one is being aimed.
    void updatGrenadeRange(const Player& followed);
    // A mine's own blast, which matches don't use: their mines explode like grenades.
    void showMineBombEffect(Vec2 point);

private:
    using Landed = std::function<void()>;

    // A prop on the ground; each picture may be missing.
    struct Zone {
        int itemId = 0;
        std::shared_ptr<Node> sprite;
        std::shared_ptr<Node> bombSprite; // how far its blast will reach
        std::shared_ptr<Node> warnSprite; // what sets it off
    };
    struct Throw {
        int64_t zoneId = 0;
        int itemId = 0;
        Vec2 from, to;
        float radius = 0;
        float triggerRadius = 0;
        float time = 0;
        float keepTime = 0; // on the ground
    };

    void receiveCreateGrenadeZone(const GC_CREATE_GRENADE_ZONE& zone);
    void receiveRemoveGrenadeZone(const GC_REMOVE_GRENADE_ZONE& zone);
    void receiveGrenadeZoneTrigger(const GC_GRENADE_ZONE_TRIGGER& trigger);
    void receiveSynBombZone(const GC_SYN_BOMB_ZONE& sync);

    Zone* find(int64_t zoneId);
    // Adds a new record, which replaces an old one.
    Zone& make(int64_t zoneId, int itemId);
    void remove(int64_t zoneId);

    void fly(const std::shared_ptr<Node>& node, const Throw& flight, int z, Landed landed);
    void ThowGrenade(const Throw& flight);
    void ThowTrap(const Throw& flight);
    void ThowGrenadeSpine(const Throw& flight);
    void layTrap(int64_t zoneId, Vec2 point);
    void layMine(Zone& zone, Vec2 point);
    std::shared_ptr<Node> addRing(std::string_view picture, Vec2 point, float radius);
    void addVenom(int64_t zoneId, Vec2 point);
    void showGrenadeBombEffect(Vec2 point);
    void showFireBombEffect(Vec2 point, float radius, float time);
    void showFlashBombEffect(Vec2 point);

    std::map<int64_t, Zone> _grenadeZoneTable;
    std::shared_ptr<Node> _grenadeRadius;
};

} // namespace classic
