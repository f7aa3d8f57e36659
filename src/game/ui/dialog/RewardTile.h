// An icon in an item frame, for the account dialogs that promise or list a reward.
#pragma once

#include <memory>
#include <optional>

class Node;

// Placed by its centre. With a count it shows "x<count>" in its corner.
std::shared_ptr<Node> createRewardTile(std::shared_ptr<Node> icon, int quality = 0, std::optional<int> count = {});
std::shared_ptr<Node> createGoldTile(std::optional<int> count = {});
