// A battle hero at rest, for pages that show a player. Its origin is at the feet.
#pragma once

#include <memory>

class Node;

std::shared_ptr<Node> createStandingHero(int heroId);
