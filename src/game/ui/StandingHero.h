// A battle hero at rest, as the pages that show a player have it. Placed by the feet.
#pragma once

#include <memory>

class Node;

std::shared_ptr<Node> createStandingHero(int heroId);
