// Where the "Go" of each task leads: the one place that a new task needs a line in.
#pragma once

namespace TaskWays {

// False for the few that nothing leads to. A task without a line is an error in the log.
bool hasWay(int taskId);
// Leaves the page of tasks for where the task is done.
void go(int taskId);

} // namespace TaskWays
