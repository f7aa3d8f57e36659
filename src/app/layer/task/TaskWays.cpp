#include "app/layer/task/TaskWays.h"

#include <algorithm>
#include <vector>

#include "app/events/LobbyEvents.h"
#include "app/layer/task/TaskParts.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/scenes/MainScene.h"
#include "app/utility/AskServer.h"
#include "engine/Log.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/ui/Announcements.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/Globe.h"

namespace {
enum class Way { None, Lobby, Dungeons, Battle, Weapons, Forge, Shop, Boxes, Roster, Friends };
struct WayOfTasks {
    Way way;
    std::vector<int> tasks;
};

Way wayOf(int taskId) {
    static const WayOfTasks Ways[] = {
        {Way::None, {45, 66, 89}},
        {Way::Lobby, {11, 55, 57, 61, 63, 64, 67, 69, 70, 72, 73, 75, 76, 77, 78, 79, 85, 87, 88}},
        {Way::Dungeons, {5, 6, 23, 33, 37, 43, 44, 49, 52}},
        {Way::Battle, {7, 9, 24, 41, 42, 48, 50, 54}},
        {Way::Weapons, {22, 28, 34, 38, 39, 40, 46, 47, 58, 59, 60, 68, 80, 81, 84}},
        {Way::Forge, {8}},
        {Way::Shop, {12}},
        {Way::Boxes, {10}},
        {Way::Roster, {35}},
        {Way::Friends, {36, 51, 56, 82}},
    };
    for (const auto& [way, tasks] : Ways) {
        if (std::ranges::count(tasks, taskId)) return way;
    }
    logError("[TaskWays] nothing says where task {} leads", taskId);
    return Way::Lobby;
}

// In the village the hero walks there. The older lobby selects that kind of match.
void walkTo(int portal) { EventManager::dispatchEvent(MainMapGoto{.type = portal}); }

void open(std::string_view screen) { ViewRoute::current().GoTo(screen); }

// Opens the bag if it holds a box, otherwise the shop at its boxes.
void goToBoxes() {
    askServer<GC_BACKPACK>(CG_GET_BACKPACK{}, [](const GC_BACKPACK& bag) {
        if (Announcements::isInMatch()) return; // it began meanwhile
        const bool hasBox = std::ranges::count(bag.items, ItemType::BOX, &record::BackpackItem::itemType) > 0;
        hasBox ? open("PackageLayer") : G_ShopUtility::GoTo(ShopDefined::PageTypes::Box);
    });
}

// The older lobby has these at hand; in the village the player would have to look for them.
bool isAtHand(Way way) { return Globe::get<classic::MainScene>() && (way == Way::Forge || way == Way::Boxes); }
} // namespace

bool TaskWays::hasWay(int taskId) { return wayOf(taskId) != Way::None; }

void TaskWays::go(int taskId) {
    const Way way = wayOf(taskId);
    G_ViewManager::PopToRoot(); // the page may have been opened from another
    if (isAtHand(way)) return;
    switch (way) {
        case Way::None:
        case Way::Lobby:
            return;
        case Way::Dungeons:
            return walkTo(G_GameDefined::TriggerTypes::Dungeon);
        case Way::Battle:
            return walkTo(G_GameDefined::TriggerTypes::Sports);
        case Way::Weapons:
            return openWeapons();
        case Way::Forge:
            return open("EquipmentMainView");
        case Way::Shop:
            return G_ShopUtility::GoTo(ShopDefined::PageTypes::Deals);
        case Way::Boxes:
            return goToBoxes();
        case Way::Roster:
            return open("BattleCampsiteView");
        case Way::Friends:
            return open("FriendsLayer");
    }
}
