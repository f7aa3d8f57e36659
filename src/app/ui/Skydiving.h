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
// Four clouds through which the local player falls, each faster than the one before. It removes itself.
std::shared_ptr<Node> createJumpCloud();
// The paths of all skeletons that these figures use, for loading them beforehand.
std::vector<std::string> skydivingSkeletons();
