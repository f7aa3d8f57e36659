// Reports to the analytics SDK, which only the Android build has.
#pragma once

#include <cstdint>
#include <string>

#include "engine/Json.h"

void SensorsDataAPI_Login(int64_t userId);
// Adds `active` and `SessionTime`, the seconds since the application opened, to the properties.
void SensorsDataAPI_Track(const std::string& eventName, Json propertiesTable = Json::object());
