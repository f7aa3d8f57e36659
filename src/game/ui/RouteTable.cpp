#include "game/ui/RouteTable.h"

#include "app/layer/chat/FriendChatLayer.h"
#include "app/layer/friends/FriendsLayer.h"
#include "app/layer/luckdraw/LuckDrawView.h"
#include "app/layer/package/PackageLayer.h"
#include "app/layer/promotion/PromotionLayer.h"
#include "app/layer/rank/RankLayer.h"
#include "app/layer/setting/FeedbackLayer.h"
#include "app/layer/setting/SettingLayer_cn.h"
#include "app/layer/skin/SkinLayer.h"
#include "app/layer/task/TaskLayer.h"
#include "game/debug/GameDebugView.h"
#include "game/rank/NewRankLayer.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/BattleCampsite/BattleCampsiteView.h"
#include "game/ui/MainView.h"
#include "game/ui/ViewContext.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/battle/BattleGameLookView.h"
#include "game/ui/battle/BattleGameStartView.h"
#include "game/ui/battle/BattleGameView.h"
#include "game/ui/battle/BattleWaitingRoom.h"
#include "game/ui/battle/load/BattleLoadView.h"
#include "game/ui/battle/over/BattleGameOverView.h"
#include "game/ui/equipment/EquipmentDetailView.h"
#include "game/ui/equipment/EquipmentMainView.h"
#include "game/ui/game/GameView.h"
#include "game/ui/game/grow/GrowUpDialog.h"
#include "game/ui/game/grow/GrowUpDialogAD.h"
#include "game/ui/game/load/GameLoadView.h"
#include "game/ui/game/load/GameNextLoadView.h"
#include "game/ui/game/over/GameGoldReviveView.h"
#include "game/ui/game/over/GameOverView.h"
#include "game/ui/game/over/GameReviveView.h"
#include "game/ui/level/LevelLayer.h"
#include "game/ui/load/InitLoadView.h"
#include "game/ui/login/LoginView.h"
#include "game/ui/main/MainViewDeprecated.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/pay/PayView.h"
#include "game/ui/shop/ShopView.h"

namespace {
class StackOpener : public ViewContext {
public:
    StackOpener(std::string_view key, std::function<void()> open) : ViewContext(std::string(key)), _open(open) {}

    void OnEnterContext(const ViewArgs& args) override {
        ViewContext::OnEnterContext(args);
        _open();
        Root()->after(0, [this] { ViewRoute::current().Cancel(Key()); });
    }

private:
    std::function<void()> _open;
};

std::shared_ptr<ViewContext> routeRange(std::string_view key) {
    return std::make_shared<StackOpener>(key, [] { G_ShootingVM().Open(); });
}

// A screen is `routeScreen<ItsClass>`, a `StackView` `routeStacked<ItsClass>`.
constexpr RouteRow Rows[] = {
    {"InitView", "Root", routeGroup},
    {"InitLoadView", "InitView", routeScreen<InitLoadView>},
    {"LoginView", "InitView", routeScreen<LoginView>},

    {"Main", "Root", routeGroup},
    {"MainViewDeprecated", "Main", routeScreen<MainViewDeprecated>},
    {"SettingLayer", "MainViewDeprecated", routeScreen<SettingLayer>},
    {"FeedbackLayer", "SettingLayer", routeScreen<FeedbackLayer>},
    {"FriendsLayer", "MainViewDeprecated", routeScreen<FriendsLayer>},
    {"FriendChatLayer", "FriendsLayer", routeScreen<FriendChatLayer>},
    {"LevelLayer", "MainViewDeprecated", routeScreen<LevelLayer>},
    {"RankLayer", "MainViewDeprecated", routeScreen<RankLayer>},
    {classic::RankLayer::RouteKey, "MainViewDeprecated", routeScreen<classic::RankLayer>},
    {"SkinLayer", "MainViewDeprecated", routeScreen<SkinLayer>},
    {"EquipmentMainView", "MainViewDeprecated", routeScreen<EquipmentMainView>},
    {"EquipmentDetailView", "EquipmentMainView", routeScreen<EquipmentDetailView>},
    {"BattleCampsiteView", "MainViewDeprecated", routeScreen<BattleCampsiteView>},
    {"NewShopView", "MainViewDeprecated", routeStacked<ShopView>},
    {"LuckyTurntableView", "MainViewDeprecated", routeScreen<LuckDrawView>},
    {"PayView", "MainViewDeprecated", routeScreen<PayView>},
    {"PackageLayer", "MainViewDeprecated", routeStacked<PackageLayer>},
    {"TaskLayer", "MainViewDeprecated", routeStacked<TaskLayer>},
    {"PromotionLayer", "MainViewDeprecated", routeStacked<PromotionLayer>},
    {"ShootingView", "MainViewDeprecated", routeRange},

    {"Game", "Root", routeGroup},
    {"GameLoadView", "Game", routeScreen<GameLoadView>},
    {"GameView", "Game", routeScreen<GameView>},
    {"GrowUpDialog", "GameView", routeScreen<GrowUpDialog>},
    {"GrowUpDialogAD", "GameView", routeScreen<GrowUpDialogAD>},
    {"GameNextLoadView", "GameView", routeScreen<GameNextLoadView>},
    {"GameReviveView", "GameView", routeScreen<GameReviveView>},
    {"GameGoldReviveView", "GameView", routeScreen<GameGoldReviveView>},
    {"GameOverView", "GameView", routeScreen<GameOverView>},
    {"BattleLoadView", "Game", routeScreen<BattleLoadView>},

    {"BattleGame", "Root", routeGroup},
    {"BattleGameView", "BattleGame", routeScreen<BattleGameView>},
    {"BattleWaitingRoom", "BattleGameView", routeScreen<BattleWaitingRoom>},
    {"BattleGameStartView", "BattleGameView", routeScreen<BattleGameStartView>},
    {"BattleGameLookView", "BattleGameStartView", routeScreen<BattleGameLookView>},
    {"BattleGameOverView", "BattleGame", routeScreen<BattleGameOverView>},
};

// The screens that only the developers' tree has.
constexpr RouteRow DebugMainView{"MainView", "Main", routeScreen<MainView>};
constexpr RouteRow DebugLauncherView{"GameDebugView", "MainView", routeScreen<GameDebugView>};
constexpr RouteRow DebugLuckDrawView{"LuckDrawView", "MainView", routeScreen<LuckDrawView>};

bool has(const RouteTable& table, std::string_view key) {
    return std::any_of(table.rows.begin(), table.rows.end(), [&](const RouteRow& row) { return row.key == key; });
}

// Adds `group` and the game's rows below it, except for keys that the table has already.
void addBranch(RouteTable& table, std::string_view group) {
    RouteTable branch;
    for (const RouteRow& row : Rows) {
        if (row.key != group && !has(branch, row.parent)) continue;
        branch.rows.push_back(row);
        if (!has(table, row.key)) table.rows.push_back(row);
    }
}

void addUnder(RouteTable& table, std::string_view parent, std::initializer_list<std::string_view> keys) {
    for (const RouteRow& row : Rows) {
        if (std::find(keys.begin(), keys.end(), row.key) != keys.end())
            table.rows.push_back({row.key, parent, row.create});
    }
}

void _AddDebugMain(RouteTable& table) {
    table.sheets = {"plist/ui_load_cn", "plist/ui_team",       "plist/ui_main_bg",    "plist/ui_main_effect2",
                    "plist/ui_title",   "plist/battle_royale", "plist/equip_effect1", "plist/equip_effect2"};
    addUnder(table, RouteTable::RootKey, {"Main"});
    table.rows.push_back(DebugMainView);
    table.rows.push_back(DebugLauncherView);
    table.rows.push_back(DebugLuckDrawView);
    addUnder(table, "MainView",
             {"EquipmentMainView", "SkinLayer", "PayView", "BattleGameOverView", "GameOverView", "GrowUpDialogAD",
              "BattleCampsiteView"});
    addUnder(table, "EquipmentMainView", {"EquipmentDetailView"});
}

// A key can be in the tree only once: the result screens stay under "MainView", where the panel opens them.
void _AddDebugGame(RouteTable& table) {
    addBranch(table, "Game");
    addBranch(table, "BattleGame");
}
} // namespace

std::shared_ptr<ViewContext> routeGroup(std::string_view key) { return ViewContext::Create(std::string(key)); }

std::shared_ptr<ViewContext> routeOpener(std::string_view key, std::shared_ptr<StackView> (*create)()) {
    return std::make_shared<StackOpener>(key, [create] { G_ViewManager::Push(create()); });
}

RouteTable gameRoutes() { return {.rows = {std::begin(Rows), std::end(Rows)}, .sheets = {}}; }

RouteTable classicRoutes() {
    RouteTable table = gameRoutes();
    std::ranges::find(table.rows, "MainViewDeprecated", &RouteRow::key)->create = routeGroup;
    return table;
}

RouteTable developerRoutes() {
    RouteTable table;
    addBranch(table, "InitView");
    _AddDebugMain(table);
    _AddDebugGame(table);
    return table;
}
