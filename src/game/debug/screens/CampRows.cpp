#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "engine/Actions.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/BattleCampsiteView.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/ViewRoute.h"

namespace DebugScreens {

namespace {
constexpr std::string_view Camp = "BattleCampsiteView";

GC_GET_USER_PACKAGE fullPackage() {
    GC_GET_USER_PACKAGE package{.usingParachute = 6016, .usingFlag = 8070};
    for (int id = 6001; id <= 6018; ++id) package.ownParachutes.push_back({.itemId = id, .isOwned = 1});
    for (int id = 8001; id <= 8072; ++id) package.ownFlags.push_back({id, ItemType::FLAG, 20'000});
    for (const int id : {5019, 5021, 5022, 5023, 5025, 5026})
        package.ownItems.push_back({id, ItemType::PVP_PROP, 9999});
    return package;
}

void openCamp(int tab, int heroId, const GC_GET_USER_PACKAGE& package) {
    BattleCaDataManager& camp = BattleCaDataManager::getInstance();
    std::vector<record::UserOwnHero> heroes;
    for (int id = 1; id <= HeroCount; ++id)
        heroes.push_back({.heroId = id, .isOwn = id % 3 != 0, .state = id == heroId});
    camp.initData();
    camp.initHeroSkinData(heroes);
    camp.initPackage(package);
    ViewRoute::current().GoTo(Camp);
    if (tab == 1) return;
    ViewRoute::current().Get(Camp)->RunAction(Actions::sequence(
        {Actions::delay(0.4f),
         Actions::call([tab] { ViewRoute::current().Get<BattleCampsiteView>(Camp)->ShowTab(tab); })}));
}

constexpr Row CampRows[] = {
    {"camp", [] { openCamp(1, 1, {}); }},
    {"camp_hero_2", [] { openCamp(1, 2, {}); }},
    {"camp_hero_8", [] { openCamp(1, 8, {}); }},
    {"camp_hero_11", [] { openCamp(1, 11, {}); }},
    {"camp_parachutes", [] { openCamp(2, 1, fullPackage()); }},
    {"camp_flags", [] { openCamp(3, 1, fullPackage()); }},
    {"camp_empty", [] { openCamp(2, 1, {}); }},
};
} // namespace

std::span<const Row> campRows() { return CampRows; }

} // namespace DebugScreens
