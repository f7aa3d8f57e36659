// A desktop's answers: it has a name and a device id, and says "not available" to everything else.
#pragma once

#include "host/Host.h"

namespace Host {

Services desktopServices();

} // namespace Host
