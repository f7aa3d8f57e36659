#include "game/prefab/brawler/overhead/BrawlerSubHpEffect.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/overhead/BrawlerSubHp.h"
#include "game/utility/SceneRoots.h"

void BrawlerSubHpEffect::AddElementCompoent(component::Element& elementC) {
    namespace Force = G_GameDefined::BrawlerForceTypes;
    elementC.sleeping = true;
    const auto& data = Data<element::InjuredEffect>();
    const bool isMonster = data.brawlerType == Force::Monster;
    if (!isMonster && data.brawlerType != Force::Self && data.brawlerType != Force::Hero) return Destroy();
    if (data.brawlerType == Force::Self) EventManager::dispatchEvent(GamePlayRedEffect{});
    const auto number = std::make_shared<BrawlerSubHp>(
        BrawlerSubHp::Params{.brawlerType = data.brawlerType,
                             .hp = data.hp,
                             .isCrit = data.isCrit,
                             .point = Owner().Get<component::Point>()->Get(),
                             .color = isMonster && data.isCrit ? std::nullopt : data.color,
                             .size = 48,
                             .endScale = 0.8f});
    G_Utility::AddPrefabToRoot(number, BrawlerSubHp::MapZ);
    after(BrawlerSubHp::Phase, [this] { _OnFinish(); });
}

void BrawlerSubHpEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }
