#include "game/prefab/brawler/BattleBrawlerPrefab.h"

#include "app/utility/Sound.h"
#include "engine/Log.h"
#include "game/battle/BattleBuffManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleStates.h"
#include "game/esc/BaseElement.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"

namespace {
using Part = G_ELEMENT_TYPES;
constexpr Part UpdateArray[] = {Part::Brawler,           Part::Gun,       Part::TriggerBody,     Part::MonsterCreate,
                                Part::BrawlerGuideArrow, Part::GuideIcon, Part::BrawlerHelpArea, Part::BuffEffect};
const std::vector<G_ELEMENT_TYPES>& battleBrawlerSlots() {
    using enum G_ELEMENT_TYPES;
    static const std::vector slots{Brawler,
                                   BrawlerInfo,
                                   BrawlerBattleInfo,
                                   BrawlerStateEvent,
                                   Gun,
                                   HpBar,
                                   NickName,
                                   GainEffect,
                                   GrassEffect,
                                   RoomEffect,
                                   InjuredEffect,
                                   TriggerBody,
                                   MonsterCreate,
                                   BrawlerMessage,
                                   BrawlerDead,
                                   BrawlerGuideArrow,
                                   Clip,
                                   Expression,
                                   GuideIcon,
                                   LoadingBullet,
                                   EquipProperty,
                                   BrawlerHelpArea,
                                   BrawlerPropRange,
                                   PropsThrow,
                                   BuffEffect,
                                   Flash,
                                   BuffBar};
    return slots;
}

} // namespace

BattleBrawlerPrefab::BattleBrawlerPrefab() : BaseBrawlerPrefab("BattleBrawlerPrefab", battleBrawlerSlots()) {
    AddComponent<component::UseProp>();
    AddComponent<BattleBuffManager>();
    AddComponent<BattleEmoji>();
    AddComponent<BattleFlashC>();
}

void BattleBrawlerPrefab::OnUpdate(float tick, float dt) {
    if (_moveC->IsEnable()) _MoveToPoint();
    _updateCount = 0;
    for (const G_ELEMENT_TYPES type : UpdateArray) {
        Slot().Each(type, [&](component::Element& elementC) {
            ++_updateCount;
            if (!elementC.sleeping) elementC.prefab->OnUpdate(tick, dt);
        });
    }
}

void BattleBrawlerPrefab::Destroy() {
    logInfo("[BattleBrawlerPrefab] {} stops telling its states", _brawlerC->userId);
    _stateC->StopDispatch();
    BaseBrawlerPrefab::Destroy();
}

void BattleBrawlerPrefab::_OnExit() {
    auto* stepsC = GetComponent<component::FoodSound>();
    if (!stepsC || !stepsC->PlayId) return;
    logInfo("[BattleBrawlerPrefab] {} leaves in mid-step", _brawlerC->userId);
    stopEffect(std::exchange(stepsC->PlayId, {}));
}
