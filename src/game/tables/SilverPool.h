// The pool of fragments from which battles fill the older lobby's silver box. Client and server both let it grow.
#pragma once

namespace SilverPool {

constexpr int Size = 200;
// The pool grows by `Step` fragments every `Pace` seconds.
constexpr int Step = 20, Pace = 7200;

} // namespace SilverPool
