// What only developers see.
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "config.h"
#include "engine/Director.h"
#include "game/Enums.h"
#include "game/debug/EntryListView.h"
#include "game/debug/TestTableView.h"
#include "game/debug/screens/Rows.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
// Opens the lobby with the developers' tree. From then on every lobby and match has it, until the client ends.
void openTools() {
    DEBUG = 1;
    Director::replaceScene(GameSceneDeprecated::Create());
}

void openCampList() {
    GC_GET_USER_PACKAGE package;
    for (int id = 8001; id <= 8072; ++id) package.ownFlags.push_back({id, ItemType::FLAG, 20'000});
    BattleCaDataManager::getInstance().initPackage(package);
    Director::runningScene()->addChild(TestTableView::Create());
}

constexpr Row ToolRows[] = {
    {"tools", openTools, Developers},
    {"tools_camp_list", openCampList, Developers},
    {"tools_entries", [] { G_ViewManager::Push(EntryListView::Create()); }, Developers},
};
} // namespace

std::span<const Row> toolRows() {
    static const std::vector<Row> all = [] {
        std::vector<Row> rows(std::begin(ToolRows), std::end(ToolRows));
        rows.insert(rows.end(), offlineRows().begin(), offlineRows().end());
        return rows;
    }();
    return all;
}

} // namespace DebugScreens
