#include "game/debug/KestDebug.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/Files.h"
#include "engine/Log.h"

namespace KestDebug {

namespace {
bool isTable(const Json& value) { return value.isArray() || value.isObject(); }

// Empty for a value that a dump leaves out.
std::string dumpedValue(const Json& value) {
    if (isTable(value)) return *Table2json(value);
    if (value.isNumber()) return std::isfinite(value.asDouble()) ? fmt::format("{:.14g}", value.asDouble()) : "";
    return value.isNull() ? "" : value.dump();
}

void append(std::string& out, std::string_view prefix, const Json& value) {
    const std::string text = dumpedValue(value);
    if (text.empty()) return;
    if (!out.empty()) out += ',';
    out.append(prefix).append(text);
}

bool hasFolder(std::string_view file) {
    const std::string folder = Files::folderOf(file);
    return folder.empty() || Files::folderExists(folder);
}
} // namespace

std::optional<std::string> Table2json(const Json& t) {
    if (!isTable(t)) return std::nullopt;
    std::string inside;
    for (const Json& item : t.items()) append(inside, "", item);
    if (!inside.empty()) return "[" + inside + "]";
    for (const auto& [key, value] : t.members()) append(inside, Json(key).dump() + ":", value);
    return "{" + inside + "}";
}

bool WriteString(std::string_view name, std::string_view s) { return hasFolder(name) && Files::write(name, s); }

bool WriteTabelToFile(const Json& data, std::string_view jsonName) {
    const std::string name = std::string(jsonName) + ".json";
    logInfo("[KestDebug] WriteTabelToFile() path: {}{}", Files::writableFolder(), name);
    const std::optional<std::string> text = Table2json(data);
    return text && hasFolder(name) && Files::write(name, *text, Files::Flush::Later);
}

std::optional<Json> ReadData(std::string_view path) {
    if (const auto text = Files::read(path)) return Json::parse(*text);
    logInfo("KestDebug.ReadData() fail! ({})", path);
    return std::nullopt;
}

} // namespace KestDebug
