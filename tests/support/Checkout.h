// For the few tests that read the sources or run a tool.
#pragma once

#include <string>

// Ends with '/'.
std::string checkoutFolder();
