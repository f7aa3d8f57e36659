// Celebrates over the main screen that a team has been formed, for about a second.
#pragma once

#include <memory>

class Node;

// For a node that covers the screen.
void showTeamUp(Node& screen);
