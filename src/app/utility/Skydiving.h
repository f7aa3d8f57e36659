// The animated figure of a player under a parachute.
#pragma once

#include "engine/Node.h"

class Skeleton;

struct Skydiving : Node {
    // Its skin gives the side: "green" the player, "blue" a partner, "red" an enemy.
    std::shared_ptr<Skeleton> player;
    std::shared_ptr<Skeleton> line;
    std::shared_ptr<Skeleton> parachute;
};

std::shared_ptr<Skydiving> createSkydiving(int id);
// The paths of all that these figures are made of, for who loads them beforehand.
std::vector<std::string> skydivingSkeletons();
