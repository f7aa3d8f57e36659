// The pool of fragments out of which battles fill the older lobby's silver box. The client lets it grow by itself, as
// the server does.
#pragma once

namespace SilverPool {

constexpr int Size = 200;
// It grows by so many, after so many seconds.
constexpr int Step = 20, Pace = 7200;

} // namespace SilverPool
