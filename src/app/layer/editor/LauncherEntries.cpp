#include "app/layer/editor/LauncherEntries.h"

#include "app/layer/Toast.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/debug/KestDebug.h"
#include "game/esc/G_LauncherModule.h"
#include "game/tables/GameData.h"

namespace LauncherEntries {

namespace {
constexpr const char* Folder = "launcher";
constexpr const char* Name = "launcher/testGunData";

struct Launchers {
    std::vector<Json> entries;
};

std::vector<Json>& entries() { return Modules::lasting<Launchers>().entries; }

std::string path() { return fmt::format("{}{}.json", Files::writableFolder(), Name); }

void handOver() {
    std::vector<LauncherData> data;
    for (const Json& entry : entries()) {
        if (auto launcher = ReadLauncherData(entry)) data.push_back(std::move(*launcher));
    }
    G_LauncherModule::SetData(std::move(data));
}

// The entry as it will be read back from the file: without emptied values.
std::optional<Json> tidied(const Json& entry) {
    const auto text = KestDebug::Table2json(convertArrayStrToNum(entry));
    return text ? Json::parse(*text) : std::nullopt;
}
} // namespace

bool Load() {
    if (entries().empty()) {
        const std::optional<Json> list =
            Files::exists(path()) ? KestDebug::ReadData(path()) : G_Utility::ReadData("launcherData");
        // An emptied list is written as "{}".
        if (!list || !(list->isArray() || (list->isObject() && list->size() == 0))) {
            logError("[LauncherEntries] {} holds no list of launchers", path());
            Toast::show({"LauncherFileBroken", {path()}}, Toast::LENGTH_LONG);
            return false;
        }
        entries() = list->items();
    }
    handOver();
    return true;
}

const std::vector<Json>& Data() { return entries(); }

bool Put(const Json& entry) {
    const std::optional<Json> tidy = tidied(entry);
    if (!tidy || !ReadLauncherData(*tidy)) return false;
    bool isKnown = false;
    for (Json& known : entries()) {
        known = convertArrayStrToNum(known);
        if (known["id"] != (*tidy)["id"]) continue;
        known = *tidy;
        isKnown = true;
    }
    if (!isKnown) entries().push_back(*tidy);
    handOver();
    return true;
}

bool Remove(double id) {
    const bool found = std::erase_if(entries(), [id](const Json& entry) { return entry["id"].toNumber() == id; }) > 0;
    if (found) handOver();
    return found;
}

bool Write() {
    const auto text = KestDebug::Table2json(Json::array(entries()));
    if (Files::createFolder(Folder) && text && KestDebug::WriteString(path(), *text)) return true;
    logError("[LauncherEntries] can't write {}", path());
    Toast::show({"LauncherNotWritten", {path()}}, Toast::LENGTH_LONG);
    return false;
}

Json convertArrayStrToNum(const Json& value) {
    if (value.isArray()) {
        std::vector<Json> items;
        for (const Json& item : value.items()) items.push_back(convertArrayStrToNum(item));
        return Json::array(std::move(items));
    }
    if (value.isObject()) {
        std::vector<Json::Member> members;
        for (const auto& [key, member] : value.members()) members.push_back({key, convertArrayStrToNum(member)});
        return Json::object(std::move(members));
    }
    const std::optional<double> number = value.isString() ? value.toNumber() : std::nullopt;
    return number ? Json(*number) : value;
}

} // namespace LauncherEntries
