// Whom the player watches.
#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleGameSystem.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"

namespace {

constexpr float ForcedUpdate = 0.016f;
constexpr int OtherRoofEffect = 1;

void refreshTransform(const Entity& brawler) {
    auto* stateC = brawler.Get<component::StateSender>();
    if (stateC && stateC->HasState(AllStateIndex::Transform)) stateC->Push(AllStateIndex::Transform, true);
}

void closeEyes(Entity& viewer) {
    if (viewer.Get<component::EnemyTag>()) EntityManager::RemoveComponent<component::MiniTag>(viewer);
    if (auto* slotC = viewer.Get<component::Slot>()) {
        G_SlotUtility::RemoveElementArray(*slotC, G_ELEMENT_TYPES::GrassEffect);
        const auto* stateC = viewer.Get<component::StateSender>();
        if (stateC && !stateC->HasState(AllStateIndex::Dead))
            G_SlotUtility::AddElement(element::RoomEffect{.id = OtherRoofEffect}, *slotC);
    }
    EntityManager::RemoveComponent<component::InView>(viewer);
    refreshTransform(viewer);
}

void openEyes(Entity& brawler) {
    EntityManager::AddComponent<component::InView>(brawler);
    if (brawler.Get<component::EnemyTag>()) EntityManager::GetOrAddComponent<component::MiniTag>(brawler);
    if (auto* slotC = brawler.Get<component::Slot>()) {
        G_SlotUtility::RemoveElementArray(*slotC, G_ELEMENT_TYPES::GrassEffect);
        G_SlotUtility::RemoveElementArray(*slotC, G_ELEMENT_TYPES::RoomEffect);
    }
    refreshTransform(brawler);
}

} // namespace

void BattleGameModule::ChangeView(Entity& target, bool isLerp) {
    std::optional<Vec2> start;
    if (const auto* followC = EntityManager::GetComponent<component::FollowTarget>()) {
        Entity& before = *followC->Entity();
        if (const auto* pointC = before.Get<component::Point>()) start = pointC->Get();
        EntityManager::RemoveComponent<component::FollowTarget>(before);
    }
    auto& followC = EntityManager::AddComponent<component::FollowTarget>(target);
    if (isLerp) followC.start = start;
    EventManager::dispatchEvent(BattleUpdateFollow{.followC = &followC, .entity = &target});
}

void BattleGameModule::LookView(Entity* target) {
    if (!target) return logInfo("LookView() fail! (targetEntity == nil)");
    const auto* brawlerC = target->Get<component::Brawler>();
    SendCG_WATCH_BATTLE_PLAYER(
        {.playerId = UserInfo::getUserId(), .userId = brawlerC ? brawlerC->userId : 0, .iswatch = 1});
    SeeWith(*target);
}

void BattleGameModule::SeeWith(Entity& target) {
    for (const auto& viewC : EntityManager::GetComponentArray<component::InView>()) closeEyes(*viewC.Entity());
    _UpdateSystem("BattleGreenSystem");
    _UpdateSystem("BattleRoomSystem");
    openEyes(target);
    _UpdateSystem("BattleRoomSystem");
    if (auto* stateC = target.Get<component::StateSender>()) stateC->Push(AllStateIndex::ViewShow);
    ChangeView(target);
}

void BattleGameModule::_UpdateSystem(std::string_view key) {
    if (BaseSystem* system = _system->Get(key)) system->OnUpdate(ForcedUpdate, ForcedUpdate);
}
