// Lets the local server outlive a crash: it serves in a process of its own, and when that dies, another one goes on.
#pragma once

#include <functional>
#include <string>

namespace server {

// Calls `serve` in a new process, and again whenever that has ended by itself; `serve` writes the file `sign` once it
// works, since what dies before would do so again. A signal to end is passed on. Answers the status to end with.
int supervise(const std::string& sign, const std::function<int(bool isFirst)>& serve);

} // namespace server
