// What the main screen shows by itself, or keeps for screens to come.
#include "app/events/PlayerEvents.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/ui/ClipRect.h"
#include "game/ClientConfig.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/barrage/BarrageAnnouncement.h"
#include "game/ui/barrage/BarrageFactory.h"
#include "game/ui/barrage/BarrageMenu.h"
#include "game/ui/bubble/ChatBubbleArray.h"
#include "game/ui/dance/DanceView.h"
#include "game/ui/main/DoubleDropBadge.h"
#include "game/ui/main/MainViewDeprecated.h"
#include "game/ui/main/TeamUpBanner.h"
#include "varogame/UIButton.h"

namespace DebugScreens {

namespace {

Scene& stage() { return *Director::runningScene(); }

void openEmotes() {
    record::UserRoleInfo role{.itemId = UserInfo::getEquipSkin()};
    for (int dance = 9002; dance < 9009; ++dance) role.ownAnimations.push_back({.animation = dance, .isUsing = 1});
    DataManager::roleList().roleList = {role};
    stage().addChild(DanceView::Create());
}

// They stand still, one below the other.
void showKindsOfComments() {
    const std::string who = std::string(LongName) + "#";
    const std::pair<const char*, std::string> kinds[] = {
        {"get_new_role", who + "10"},
        {"get_new_weapon", who + "10006"},
        {"single_first", LongName},
        {"double_first", who + LongName},
        {"get_new_rank", who + "0#5#100"},
        {"weap_up_level", who + "10006#10"},
        {"battle_kill_num", who + "4#19"},
        {"battle_group_num", who + "0#100"},
        {"rodeo_get_reward", who},
        {"rodeo_change_reward", who},
        {"battle_pve_level", who + LongName + "#0#6001004#20"},
        {"get_rare_reward", who + "1#33#10011001"},
        {"sweep_get_equip", who + "0#0#10011001"},
        {"steel_equip", who},
        {"user_team_info_change", who + "5#1#6001004#-#8"},
    };
    Node& shelf = *stage().addChild(ClipRect::create(Director::size()), {.z = 200});
    float y = Director::size().height - 40;
    for (const auto& [kind, text] : kinds) {
        if (const auto comment = BarrageFactory::Create(kind, 5, text)) shelf.addChild(comment, Vec2{70, y});
        y -= BarrageFactory::Height + 4;
    }
}

void showTicker() {
    const auto ticker = stage().addChild(BarrageAnnouncement::Create({400, 50}), Director::center());
    ticker->_SetShowArray({LongName, LongName});
}

void showChatBubbles() {
    const auto stack = stage().addChild(ChatBubbleArray::Create(), Director::center() + Vec2{0, 138});
    for (const char* line : {"Hello", ChineseName, "Who comes with me into the last dungeon?"})
        stack->Push({.text = line});
}

void openTreasure() {
    EventManager::dispatchEvent(GC_OPEN_TREASURE_BOX_MESSAGE{
        .rewardIds = {"1|0", "4|0", "7|0", "9|0", "14|0", "18|60", "19|0", "20|60", "21|0", "3|0"},
        .curGems = Largest});
}

void openBinding() {
    std::string& server = G_ClientConfig::values().Server;
    const std::string former = std::exchange(server, "prod");
    if (auto* view = ViewRoute::current().Get<MainViewDeprecated>("MainViewDeprecated")) view->AddWeChatBoundID();
    server = former;
}

void openDoubleDrop() { explainDoubleDrop(*stage().addChild(createDoubleDropBadge(), Director::center())); }

constexpr Row MainRows[] = {
    {"comment_bar", [] { stage().addChild(BarrageMenu::Create()); }},
    {"comment_kinds", showKindsOfComments},
    {"comment_ticker", showTicker, Developers},
    {"chat_bubbles", showChatBubbles, OlderLobby},
    {"emotes", openEmotes},
    {"treasure", openTreasure, Developers},
    {"power_rise",
     [] { EventManager::dispatchEvent(ForceShowUp{.oldForce = 0, .newForce = 9'999'999, .up = 9'999'999}); }},
    {"wechat_binding", openBinding, Developers},
    {"team_up", [] { showTeamUp(stage()); }, Developers},
    {"double_drop", openDoubleDrop, Developers},
};
} // namespace

std::span<const Row> mainRows() { return MainRows; }

} // namespace DebugScreens
