// What can stand over a brawler, but no match or hub brings at present. The player's hero on the hub wears it here.
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleStates.h"
#include "game/debug/screens/Rows.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/overhead/BrawlerBossHpBar.h"
#include "game/prefab/brawler/overhead/BrawlerInfo.h"
#include "game/prefab/brawler/overhead/BrawlerPersonalBarrage.h"
#include "game/utility/SceneRoots.h"

namespace DebugScreens {

namespace {

// Null unless the player's hero wears it.
template <class T>
T* ownElement(G_ELEMENT_TYPES type) {
    const Entity* self = EntityManager::GetBrawlerEntity();
    return self ? G_SlotUtility::GetElement<T>(*self->Get<component::Slot>(), type) : nullptr;
}

void sayToAll() {
    if (auto* bubble = ownElement<BrawlerPersonalBarrage>(G_ELEMENT_TYPES::PersonalBarrage))
        bubble->SetDescLabel("<b>Who</b> comes with me into the last dungeon? I have three potions left!");
}

void showTitle(int id) {
    if (auto* info = ownElement<BrawlerInfo>(G_ELEMENT_TYPES::BrawlerInfo)) info->ShowTitle(id);
}

// Shows a second player, who reloads, beside the player's hero.
void reload() {
    const Entity* self = EntityManager::GetBrawlerEntity();
    if (!self) return;
    const auto player = BattleBrawlerPrefab::Create();
    const Vec2 at = self->Get<component::Point>()->Get() + Vec2{150, 0};
    player->setPosition(at);
    player->Point().Set(at);
    player->GetComponent<component::Brawler>()->name = LongName;
    player->AddComponent<component::SelfTag>();
    G_Utility::AddPrefabToRoot(player, G_Utility::GetZorder(at.y));
    G_SlotUtility::AddAllElementByData({G_ELEMENT_TYPES::BrawlerBattleInfo, element::LoadingBullet{.pos = 120},
                                        element::InjuredEffect{.id = 1, .brawlerType = 1, .isCrit = true, .hp = 999}},
                                       player->Slot());
    player->GetComponent<component::StateSender>()->Push(AllStateIndex::Reloading);
}

void showBossBar() {
    const auto boss = BrawlerData::Create();
    boss->hpMax.set(45'000);
    boss->hp.set(45'000);
    const auto bar = Director::runningScene()->addChild(BrawlerBossHpBar::Create(*boss), Director::center(), 1000);
    bar->every(1, [boss] { boss->hp.set(boss->hp.get() - 4'000); });
    bar->RegisterDeadEvent([bar = bar.get()] { bar->removeFromParent(); });
}

constexpr Row OverheadRows[] = {
    {"overhead_chat", sayToAll},
    {"overhead_reload", reload},
    {"overhead_boss", showBossBar, Developers},
    {"overhead_title", [] { showTitle(3); }},
    {"overhead_grand_title", [] { showTitle(24); }},
};

} // namespace

std::span<const Row> overheadRows() { return OverheadRows; }

} // namespace DebugScreens
