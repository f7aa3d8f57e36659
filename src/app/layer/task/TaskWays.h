// Where the "Go" button of each task leads. A new task needs a line here and nowhere else.
#pragma once

namespace TaskWays {

// False for the few tasks that lead nowhere. A task without a line logs an error.
bool hasWay(int taskId);
// Leaves the task page, and opens the place where the task is done.
void go(int taskId);

} // namespace TaskWays
