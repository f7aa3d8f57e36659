// What the pages of tasks share.
#pragma once

#include <memory>
#include <string_view>

#include "app/i18n/i18n.h"
#include "engine/Geometry.h"

class Node;

// The task's name and description, as worded for the lobby that the player is in.
ItemTextInfo taskTexts(int taskId);
// The row of a task, with its picture, name and description on the left.
std::shared_ptr<Node> createTaskRow(int taskId, Size size, float textRoom);
// The reward of a task or an activity box. `format` takes the count. A reward without an icon shows only the count.
std::shared_ptr<Node> taskRewardLine(int itemType, int id, int count, std::string_view format);

// The page on which the present lobby's weapons are upgraded: the older pages, or the village's weapon tent.
void openWeapons();
