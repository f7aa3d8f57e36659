// Lets the local server outlive a crash: it serves in a process of its own, and when that dies, another one goes on.
#pragma once

#include <functional>
#include <string>

namespace server {

// Runs `serve` in a new process, and again whenever that has crashed or returned 0. `serve` writes the file `sign` once
// it works: a process that crashes earlier is not replaced, since the next would crash too. A signal to end is passed
// on. Returns the exit status.
int supervise(const std::string& sign, const std::function<int(bool isFirst)>& serve);

} // namespace server
