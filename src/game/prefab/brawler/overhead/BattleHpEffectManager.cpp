#include "game/prefab/brawler/overhead/BattleHpEffectManager.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/GameDefined.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/overhead/BrawlerSubHp.h"
#include "game/utility/SceneRoots.h"

namespace {

namespace Force = G_GameDefined::BrawlerForceTypes;

constexpr size_t LeftMax = 10; // the tenth number removes the oldest

std::optional<Color> hitColor(int hitType) {
    switch (hitType) {
        case HpChangeTypes::Cyclone:
            return Color{0, 250, 154};
        case HpChangeTypes::Burn:
            return Color{220, 20, 60};
        case HpChangeTypes::Frozen:
            return Color{30, 144, 255};
        case HpChangeTypes::Electric:
            return Color{255, 255, 0};
        case HpChangeTypes::Poison:
            return Color{199, 120, 255};
        default:
            return std::nullopt;
    }
}

// The additional effect for this kind of hit, or 0.
int hitEffect(int hitType, int attackerHeroId) {
    switch (hitType) {
        case HpChangeTypes::Bonus:
            if (attackerHeroId == 1) return element::InjuredEffect::Admonition;
            return attackerHeroId == 4 ? element::InjuredEffect::OnePunchCri : 0;
        case HpChangeTypes::InstantKill:
            return element::InjuredEffect::OnePunchKill;
        case HpChangeTypes::Cyclone:
        case HpChangeTypes::Burn:
        case HpChangeTypes::Frozen:
        case HpChangeTypes::Electric:
            return hitType;
        default:
            return 0;
    }
}

int forceOf(int64_t userId) {
    if (userId < 0) return Force::Monster;
    return userId == UserInfo::getUserId() ? Force::Self : Force::Hero;
}

} // namespace

void BattleHpEffectManager::PushSub(const BrawlerPrefab* injuredBrawler, const BrawlerPrefab* attackBrawler,
                                    const GC_CHANGE_HP& data) {
    if (!injuredBrawler || !attackBrawler || data.hitType == HpChangeTypes::Suicide) return;
    if (forceOf(data.userId) == Force::Self) EventManager::dispatchEvent(GamePlayRedEffect{});
    const int effect = hitEffect(data.hitType, attackBrawler->Data().HeroId());
    if (effect != 0)
        G_SlotUtility::AddElement(element::InjuredEffect{.id = effect, .hp = data.offsetHp}, injuredBrawler->Slot());
    // These two effects replace the number.
    if (effect == element::InjuredEffect::OnePunchCri || effect == element::InjuredEffect::OnePunchKill) return;
    const auto number = std::make_shared<BrawlerSubHp>(BrawlerSubHp::Params{.brawlerType = forceOf(data.userId),
                                                                            .hp = data.offsetHp,
                                                                            .isCrit = data.isCrit == 1,
                                                                            .point = injuredBrawler->Point().Get(),
                                                                            .color = hitColor(data.hitType)});
    G_Utility::AddPrefabToRoot(number, BrawlerSubHp::MapZ);
    std::erase_if(_numbers, [](const Weak<Node>& shown) { return !shown; });
    _numbers.emplace_back(number);
    if (_numbers.size() < LeftMax) return;
    _numbers.front()->removeFromParent();
    _numbers.pop_front();
}
