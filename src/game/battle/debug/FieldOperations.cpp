#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Log.h"
#include "game/battle/debug/Operations.h"

namespace BattleDebug {

namespace {

constexpr DebugPanel::Operation<Panel> FieldOperations[] = {
    {"_OnClickGasReady", [](Panel&) { Fixtures::play<GC_GAS_READY>("debug/game/GasReady.json"); }},
    {"_OnclickGasReady2", [](Panel&) { Fixtures::play<GC_GAS_READY>("debug/game/GasReady2.json"); }},
    {"_OnClickGas",
     [](Panel&) {
         logInfo("BattleDebugGameView:_OnClickGas()");
         Fixtures::play<GC_GAS_SPREAD>("debug/game/GasMove.json");
     }},
    {"_OnClickGas2", [](Panel&) { Fixtures::play<GC_GAS_SPREAD>("debug/game/GasMove2.json"); }},
    {"_OnClickSynGas", [](Panel&) { Fixtures::play<GC_SYN_GAS>("debug/game/GasSyn.json"); }},
    {"_OnClickBoomReady",
     [](Panel&) {
         dispatchEvent(GC_BOMB_AREA_READY{.x = 1409, .y = 986, .radius = 937, .countDown = 5, .bombNumber = 30});
     }},
    {"BombSelf", [](Panel&) { SendCG_BOMB_HIT({.userId = Panel::UserId()}); }},
    {"_OnClickStartAirBox", [](Panel&) { Fixtures::play<GC_START_AIRBOX>("debug/game/StartAirBox.json"); }},
    {"_OnClickAddAirBox", [](Panel&) { Fixtures::play<GC_ADD_ITEMS>("debug/game/AddAirBox.json"); }},
};

} // namespace

Operations fieldOperations() { return FieldOperations; }

} // namespace BattleDebug
