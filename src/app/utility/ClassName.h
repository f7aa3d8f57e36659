// The name of an object's class, for the dialogs and layers that are known by it.
#pragma once

#include <string>
#include <typeinfo>

// Without its namespace: `className(typeid(*node))`.
std::string className(const std::type_info& type);
