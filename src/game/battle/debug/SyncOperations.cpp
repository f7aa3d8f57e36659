#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Log.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/debug/Operations.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"

namespace BattleDebug {

namespace {

void sendDigest(Panel&) { SendCG_BATTLE_STATE(BattleGameModule::Current()->SyncData()); }

void syncPlayers(Panel& panel) {
    struct Put {
        Vec2 at;
        int hp, stay;
    };
    // The third player is downed, but not dead.
    constexpr Put Places[] = {{{1000, 1100}, 1000, 0}, {{1200, 1200}, 1000, 0}, {{1100, 880}, 0, 100}};
    Fixtures::play<GC_SYN_PVP_PLAYER>("debug/battle/SynPvpPlayer.json", [&](GC_SYN_PVP_PLAYER& sync) {
        for (size_t i = 0; i < std::min(std::size(Places), sync.playerInfos.size()); ++i) {
            record::PlayerCombatInfo& info = sync.playerInfos[i].playerCombatInfo;
            info.userId = Panel::UserId(static_cast<int>(i));
            info.x = Places[i].at.x;
            info.y = Places[i].at.y;
            info.hp = Places[i].hp;
            info.stay = Places[i].stay;
        }
        sync = {.curState = panel.Brawlers().SynState() + 1, .playerInfos = std::move(sync.playerInfos)};
    });
}

void syncItems(Panel&) {
    Fixtures::play<GC_SYN_ITEMS>("debug/game/SynItemsLoad.json");
    for (const auto& clipC : EntityManager::GetComponentArray<component::Clip>())
        logInfo("弹夹: {}", clipC.Entity()->Id());
}

constexpr DebugPanel::Operation<Panel> SyncOperations[] = {
    {"_OnClickSyn", sendDigest},
    {"_OnClickSynBattleState",
     [](Panel& panel) {
         panel.Print(MessageJson::toJson(BattleGameModule::Current()->SyncData()).dump());
         sendDigest(panel);
     }},
    {"_OnClickAskStates", [](Panel& panel) { panel.Brawlers().SetSynState(10); }},
    {"_OnClickSynPlayers", syncPlayers},
    {"_OnClickSynItems", syncItems},
};

} // namespace

Operations syncOperations() { return SyncOperations; }

} // namespace BattleDebug
