// Developers' files: dumps of what the server sent, written in every build, and the fixtures that fill a screen
// without a server.
//     KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingInfo");
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Json.h"

namespace KestDebug {

// Writes "<jsonName>.json" into the writable folder. The name may lead into a folder that exists; none is made.
// False when `data` is neither an object nor an array, or when the file can't be written.
bool WriteTabelToFile(const Json& data, std::string_view jsonName);
bool WriteString(std::string_view name, std::string_view s);

// The text of a dump: without blanks, numbers with 14 digits at most, an empty array as "{}", and without null values.
// Nothing if `t` is neither an object nor an array.
std::optional<std::string> Table2json(const Json& t);

// A JSON file of the search paths, such as "debug/Shop.json", or an absolute one.
std::optional<Json> ReadData(std::string_view path);

} // namespace KestDebug
