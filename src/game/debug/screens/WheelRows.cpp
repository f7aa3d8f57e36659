#include "app/layer/luckdraw/LuckDrawView.h"
#include "app/layer/luckdraw/components/LuckDrawBox.h"
#include "app/layer/luckdraw/components/LuckDrawTotalBoxLayer.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/ViewRoute.h"

namespace DebugScreens {

namespace {
constexpr int DrawsADay = 12;

// A board of the given prizes, each with the multiplier.
std::vector<record::TurnTableReward> wheelPrizes(std::initializer_list<int> ids, int multiple = 1) {
    std::vector<record::TurnTableReward> prizes;
    for (const int id : ids) prizes.push_back({id, multiple});
    return prizes;
}

template <class T>
T* findBelow(const Node& node) {
    for (const auto& child : node.children()) {
        if (auto* found = dynamic_cast<T*>(child.get())) return found;
        if (auto* found = findBelow<T>(*child)) return found;
    }
    return nullptr;
}

// The players' and the developers' lobby have different keys for it.
std::string_view wheelKey() {
    return ViewRoute::current().IsActive("MainView") ? "LuckDrawView" : "LuckyTurntableView";
}

// As if the server had answered. Without spins left the sports wheel is frozen.
void openWheels(const GC_GET_TURNTABLE_INFO& dungeon, int sportsSpins) {
    ViewRoute::current().GoTo(wheelKey());
    Node& page = *ViewRoute::current().Get<LuckDrawView>(wheelKey())->Root();
    const GC_GET_ROTARYTABLE_INFO sports{.turnLimit = sportsSpins,
                                         .refreshMax = sportsSpins,
                                         .rewardIds = wheelPrizes({101, 103, 111, 201, 203, 301, 401, 302, 404, 209})};
    insist<GC_GET_TURNTABLE_INFO>(page, [dungeon] { EventManager::dispatchEvent(dungeon); });
    insist<GC_GET_ROTARYTABLE_INFO>(page, [sports] { EventManager::dispatchEvent(sports); });
}

GC_GET_TURNTABLE_INFO dungeonWheel(int draws, int rest, int luck) {
    return {.luckValue = luck,
            .rewardIds = wheelPrizes({101, 105, 108, 201, 205, 210, 301, 309, 403, 410}, draws > 2 ? 3 : 1),
            .turnLimit = DrawsADay,
            .turnToday = draws,
            .turnCdTime = rest,
            .refreshMax = 5,
            .refreshToday = 1,
            .isFreeRefresh = draws == 0,
            .boxReceive = {{102, draws > 6}, {203, 0}, {308, 0}}};
}

using Wheel = LuckDrawDataManager::Wheel;

void openDungeonWheel(const GC_GET_TURNTABLE_INFO& dungeon) {
    openWheels(dungeon, 3);
    ViewRoute::current().Get<LuckDrawView>(wheelKey())->Switch(Wheel::Dungeon);
}

// The boxes come with the page's pictures.
void openBoxInfo() {
    openDungeonWheel(dungeonWheel(4, 0, 40));
    const Weak<Node> scene = Director::runningScene();
    scene->after(1, [scene] {
        if (auto* panel = findBelow<LuckDrawTotalBoxLayer>(*scene)) panel->box(2).showDesc();
    });
}

void openPrize() {
    openDungeonWheel(dungeonWheel(4, 0, 40));
    EventManager::dispatchEvent(GC_TURNING_TABLE{.luckValue = 50,
                                                 .turnToday = 5,
                                                 .turnCdTime = 600,
                                                 .awardId = 210,
                                                 .getRewards = {{ItemType::WEAPONS_PIECE, 10024, 9999}}});
}

constexpr Row WheelRowTable[] = {
    {"wheel_sports", [] { openWheels(dungeonWheel(0, 0, 0), 3); }},
    {"wheel_sports_frozen", [] { openWheels(dungeonWheel(0, 0, 0), 0); }},
    {"wheel", [] { openDungeonWheel(dungeonWheel(0, 0, 0)); }},
    {"wheel_lucky", [] { openDungeonWheel(dungeonWheel(7, 0, 100)); }},
    {"wheel_frozen", [] { openDungeonWheel(dungeonWheel(5, 35999, 60)); }},
    {"wheel_limit", [] { openDungeonWheel(dungeonWheel(DrawsADay, 0, 80)); }},
    {"wheel_box", openBoxInfo, Developers},
    {"wheel_prize", openPrize},
};
} // namespace

std::span<const Row> wheelRows() { return WheelRowTable; }

} // namespace DebugScreens
