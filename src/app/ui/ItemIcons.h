// The icon of an item, whose kind follows from the range of its id.
#pragma once

#include <memory>
#include <optional>
#include <string>

class Node;
class Sprite;

enum class ICON_SIZE_TYPE { Default = 0, Small = 1, Medium = 2, Big = 3 };

// Without "#". Nothing, and a line in the log, for an id of no known kind.
std::optional<std::string> getIconFrameNameBy(int id);
// A sprite, empty for an unknown id; for a flag its skeleton, which keeps its own scale.
std::shared_ptr<Node> getIconSpriteById(int id, float scale = 1);
// Also removes the sprite's children.
void updateIconSpriteById(Sprite& sprite, int id);

std::optional<int> getWeaponIdByWeaponTrialId(int id);
