// What stands on a map's ground: walls, sprites, doors and signs, houses and grass. The client and the local server
// get these from MapTables. Map units, y upward from the map's lower-left corner.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Geometry.h"

// The draw order of what stands at height y: lower is in front.
inline int MapZOrder(float y) { return 1000 - static_cast<int>(std::floor(y / 16)); }

struct MapTexture {
    static constexpr int Texture = 1; // map/<name>.png
    static constexpr int Sheet = 2;   // map/<name>.plist

    int type = Texture;
    std::string name;
};

// A sprite, centered on `rect` at its own size and drawn in the order of rect.y.
struct MapImage {
    Rect rect;
    int gid = 0;
    bool xf = false;
    bool yf = false;
};

// A room's exit door; on the hub a sign, a portal or the auto-team table.
struct MapTrigger {
    static constexpr int ExitDoor = 1;
    static constexpr int AutoTeam = 20;

    int type = 0; // one of the above, or a G_GameDefined::TriggerTypes
    Rect rect;
    int z = 0;
    std::vector<Rect> bodys; // its contact areas
    int gid = 0;             // names a sign's skeleton
};

// A square of a house's roof or front.
struct MapTile {
    Vec2 position; // the cell's lower-left corner
    bool fx = false;
    int load = 0; // its texture: an index into loadArray, from 1
    Rect rect;    // in that texture, y from the top
};

struct MapHouse {
    int id = 0;
    std::vector<Rect> bodys; // the floor
    std::vector<MapTile> roof;
    std::vector<MapTile> face;
};

struct MapGrass {
    int gid = 0;
    Vec2 position; // the cell's lower-left corner
};

// Where the server may lay ground items: "A" to "I" as on the minimap, and "wilds".
struct MapItemArea {
    std::string name;
    std::vector<Vec2> points;
};

struct MapLayout {
    struct Bodies {
        std::vector<Rect> wall;     // stop brawlers and bullets
        std::vector<Rect> throughA; // stop brawlers only
    };

    int id = 0;
    Size size;
    // Empty in most rooms; see MissileArea.
    Rect fullAttackArea;
    std::vector<MapTexture> loadArray;
    std::map<int, std::string> textureMap; // by gid: frame names without ".png", and the signs' skeletons
    std::vector<MapImage> imgLayer;
    std::vector<MapTrigger> triggerAnimLayer;
    std::vector<MapHouse> roomLayer;
    std::vector<MapGrass> green;
    Bodies bodys;

    // A room's look, named like its music: "forest", "classroom", "jail" or "snowfield".
    std::string floor;
    std::vector<MapItemArea> itemAreas;

    // Where a boss's missile rain lands: the attack area, else the whole floor, less 50 on every side.
    Rect MissileArea() const;
    // Whether a body of this extent overlaps no wall and no water; touching is allowed.
    bool IsFree(const Rect& body) const;
    // Where a thing lands when it is thrown from one point towards another: in front of the first wall or water, where
    // a hero can stand.
    Vec2 Landing(Vec2 from, Vec2 to) const;
};

// The trees, rocks and the like of a battle map.
struct MapImageTable {
    struct Object {
        int id = 0; // an index into `texture`, from 1
        Rect rect;  // the picture is stretched over it
    };

    std::vector<std::string> texture; // frame names without ".png"
    std::vector<Object> objects;
};

// The hub's places by name, for the older trigger areas and the box buttons.
struct HubCollision {
    std::map<std::string, Rect, std::less<>> trigger;
    std::map<std::string, Vec2, std::less<>> staticItems;
};
