// Turns the walls of the battle's maps into text files, for the developers' tools: a character for each tile, "#" where
// a wall covers its middle.
#pragma once

#include <string>

struct MapLayout;

class MapCollision {
public:
    // Writes "map_collision_<id>.txt" for each map into the writable folder.
    void Init2() const;

    // Row by row from the top.
    static std::string Grid(const MapLayout& map);
};
