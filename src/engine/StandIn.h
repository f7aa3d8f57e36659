// What is shown in place of a picture that the package lacks.
#pragma once

#include "engine/Pictures.h"

// A plain rounded box, as large as the name suggests: a button, a panel or an icon.
Frame makeStandIn(std::string_view name);
