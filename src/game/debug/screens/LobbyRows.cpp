#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "game/GameDefined.h"
#include "game/debug/screens/Rows.h"
#include "game/esc/ElementFactory.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/buff/StatusBuffEffect.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/ComeInGameDialog.h"
#include "game/ui/main/InvitationDialog.h"
#include "game/ui/main/MainOverView.h"

namespace DebugScreens {

namespace {
void openSettlement() {
    const MainOverView::Player loot{{10011001, 10011012, 10011001, 10011012}, {{10024, 99'999}, {10017, 3}}, Largest};
    Popup::Enqueue(MainOverView::Create({{loot}, 1234, LevelViewModule::Tutorial + 10}));
}

// Stars around the player's hero, which no buff brings at present.
void showFashion() {
    constexpr int FreeId = 2;
    Entity* self = EntityManager::GetBrawlerEntity();
    if (!self) return;
    ElementFactory::AddRows({{G_ELEMENT_TYPES::BuffEffect, FreeId, 2, MakeElement<FashionBuffEffect>}});
    const auto buff = std::make_shared<BrawlerBuff>(1, BuffDefinition{.id = FreeId});
    G_SlotUtility::AddElement(element::BuffEffect{.id = FreeId, .buff = buff}, *self->Get<component::Slot>());
}

constexpr Row LobbyRows[] = {
    {"lobby", [] {}},
    {"hub_light_skin", showLightSkin, Developers},
    {"hub_player_menu", openPlayerMenu},
    {"dungeons", [] { ViewRoute::current().GoTo("LevelLayer"); }},
    {"search", [] { EventManager::dispatchEvent(GC_YOU_ARE_MATCHING{8}); }},
    {"settlement", openSettlement},
    {"invitation", [] { Popup::Enqueue(InvitationDialog::Create({.userId = Largest, .userName = LongName})); }},
    {"come_in_game",
     [] {
         Popup::Enqueue(ComeInGameDialog::Create(
             {.mode = G_GameDefined::GameTypes::M_Sports, .name = LongName, .sex = 1, .raidsId = 0}));
     },
     Developers},
    {"come_in_dungeon",
     [] {
         Popup::Enqueue(ComeInGameDialog::Create({.mode = G_GameDefined::GameTypes::M_Dungeon,
                                                  .name = ChineseName,
                                                  .sex = 2,
                                                  .raidsId = LevelViewModule::Tutorial + 10}));
     },
     Developers},
    {"fashion", showFashion, Developers},
};
} // namespace

std::span<const Row> lobbyRows() { return LobbyRows; }

} // namespace DebugScreens
