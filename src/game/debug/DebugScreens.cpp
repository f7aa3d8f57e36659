#include "game/debug/DebugScreens.h"

#include <algorithm>

#include "app/manager/DialogManager.h"
#include "engine/Log.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"

namespace DebugScreens {

namespace {
std::string namesOf(Reach reach) {
    std::string names;
    for (const Group& group : groups()) {
        for (const Row& row : group.rows) {
            if (row.reach == reach) names.append(" ").append(row.name);
        }
    }
    return names;
}

const Row* find(std::string_view name) {
    for (const Group& group : groups()) {
        const auto row = std::ranges::find(group.rows, name, &Row::name);
        if (row != group.rows.end()) return &*row;
    }
    logError("[DebugScreens] \"{}\" is none of these.\nPlayers see:{}\nfrom the older lobby:{}\nand only developers:{}",
             name, namesOf(Reach::Village), namesOf(Reach::OlderLobby), namesOf(Reach::Developers));
    return nullptr;
}
} // namespace

std::span<const Group> groups() {
    static const Group all[] = {
        {"account", accountRows()},    {"battle", battleRows()},       {"camp", campRows()},
        {"common", commonRows()},      {"equipment", equipmentRows()}, {"friends", friendsRows()},
        {"guide", guideRows()},        {"heroes", heroRows()},         {"lobby", lobbyRows()},
        {"notice", noticeRows()},      {"overhead", overheadRows()},   {"weapon", weaponRows()},
        {"steel", steelRows()},        {"main", mainRows()},           {"profile", profileRows()},
        {"mail", mailRows()},          {"gifts", giftRows()},          {"bag", bagRows()},
        {"wheel", wheelRows()},        {"ranks", rankRows()},          {"rewards", rewardRows()},
        {"classic", classicRows()},    {"shop", shopRows()},           {"sales", saleRows()},
        {"hall", hallRows()},          {"events", eventRows()},        {"road", roadRows()},
        {"range", rangeRows()},        {"tools", toolRows()},          {"pages", classicPageRows()},
        {"match", classicMatchRows()}, {"live", spectateRows()},       {"display", classicInfoRows()},
        {"parts", partRows()},         {"results", resultRows()},
    };
    return all;
}

bool has(std::string_view name) { return find(name) != nullptr; }

bool open(std::string_view name) {
    const Row* row = find(name);
    if (!row) return false;
    Popup::PopAll();
    DialogManager::closeAllDialog();
    row->open();
    return true;
}

} // namespace DebugScreens
