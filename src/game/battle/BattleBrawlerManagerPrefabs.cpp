// How the roster builds a player: under the parachute, and landed. The side decides what the prefab can do, and what
// this player sees of it.
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/prefab/body/BodyDefined.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {

using Player = BattleBrawlerManager::Player;
namespace Side = BattleGameDefined::BrawlerTypes;

constexpr float GlideSpeed = 200;
constexpr int DefaultParachute = 6001;
constexpr int MaxStamina = 1000;

std::shared_ptr<BattleBrawlerPrefab> newPlayer(const Player& info, int side, float speed) {
    const auto prefab = BattleBrawlerPrefab::Create();
    prefab->setPosition({info.x, info.y});
    prefab->Point().Set({info.x, info.y});
    auto& brawlerC = *prefab->GetComponent<component::Brawler>();
    brawlerC.userId = info.userId;
    brawlerC.name = info.nickname;
    brawlerC.type = side;
    brawlerC.heroId = info.heroId;
    prefab->GetComponent<component::StateSender>()->name = info.nickname;
    auto& moveC = *prefab->GetComponent<component::Move>();
    moveC.baseSpeed = moveC.maxSpeed = speed;
    return prefab;
}

// Others walk where the server says.
component::MoveToLine& addServerWalk(BattleBrawlerPrefab& prefab) {
    auto& lineC = prefab.AddComponent<component::MoveToLine>();
    lineC.delayMax = 5;
    lineC.normal = false;
    prefab.AddComponent<component::MoveVisible>();
    return lineC;
}

void addCommonComponents(BattleBrawlerPrefab& prefab, const Player& info) {
    prefab.AddComponent<component::GrassCheck>();
    prefab.AddComponent<component::AutoAim>();
    prefab.AddComponent<component::RoomInductor>();
    prefab.AddComponent<component::Kill>().number = info.killNum;
    auto& itemsC = prefab.AddComponent<component::EquipItems>();
    itemsC.lv = info.equipLv;
    itemsC.userId = info.userId;
    prefab.AddComponent<GunManager>();
    auto& hpC = prefab.AddComponent<BattleHp>();
    hpC.SetHp(info.hp);
    hpC.SetMax(info.maxHp);
    auto& staminaC = prefab.AddComponent<BattleStamina>();
    staminaC.SetStamina(info.stay);
    staminaC.SetMax(MaxStamina);
}

ElementArray commonElements(const Player& info, const ModelEntry& hero, int side) {
    const auto pos = static_cast<float>(hero.hpPos);
    ElementArray elements{
        element::Flash{.heroId = info.heroId},
        G_ELEMENT_TYPES::Expression,
        element::NickName{.mode = element::BattleMode, .brawlerType = side, .pos = pos, .name = info.nickname},
        element::HpBar{.mode = element::BattleMode, .brawlerType = side, .pos = pos},
        element::HpBar{.mode = element::HpBar::StaminaMode, .pos = pos},
        element::GainEffect{.id = GAINS::Respawn, .mode = element::BattleMode},
        G_ELEMENT_TYPES::PropsThrow,
    };
    elements.insert(elements.end(), hero.elementArray.begin(), hero.elementArray.end());
    return elements;
}

ElementArray dressSelf(BattleBrawlerPrefab& prefab, const Player& info, const ModelEntry& hero) {
    prefab.AddComponent<component::Body>(BodyCategoryTypes::Hero);
    prefab.AddComponent<component::SelfTag>();
    prefab.AddComponent<component::MiniTag>();
    prefab.AddComponent<component::ControlTarget>();
    prefab.AddComponent<component::MoveContact>();
    prefab.AddComponent<component::SendPosition>();
    prefab.AddComponent<component::TriggerCollector>();
    prefab.AddComponent<component::GuideIconReceiver>();
    prefab.AddComponent<component::InView>();
    prefab.GetComponent<BattleFlashC>()->SetCD(hero.flashCD);
    const auto pos = static_cast<float>(hero.hpPos);
    return {
        element::Clip{.pos = pos},
        element::TriggerBody{.id = info.userId},
        element::BrawlerMessage{.mode = element::BattleMode},
        G_ELEMENT_TYPES::BrawlerStateEvent,
        G_ELEMENT_TYPES::GuideIcon,
        element::EquipProperty{.pos = pos},
        element::BrawlerHelpArea{.mode = element::BattleMode},
        G_ELEMENT_TYPES::BrawlerPropRange,
        element::BuffBar{.id = element::BuffBar::BattleBuffs, .pos = pos},
    };
}

ElementArray dressPartner(BattleBrawlerPrefab& prefab, const Player& info, const ModelEntry& hero) {
    prefab.AddComponent<component::InView>();
    prefab.AddComponent<component::Body>(BodyCategoryTypes::Hero);
    prefab.AddComponent<component::PartnerTag>(info.userId);
    prefab.AddComponent<component::MiniTag>();
    addServerWalk(prefab);
    return {
        element::BrawlerHelpArea{.mode = element::BattleMode},
        element::BrawlerMessage{.mode = element::BattleMode},
        element::RoomEffect{.id = 1},
        element::BuffBar{.id = element::BuffBar::BattleBuffs, .pos = static_cast<float>(hero.hpPos)},
    };
}

ElementArray dressEnemy(BattleBrawlerPrefab& prefab, const Player& info) {
    prefab.AddComponent<component::EnemyTag>(info.userId);
    prefab.AddComponent<component::Body>(BodyCategoryTypes::Enemy);
    prefab.AddComponent<component::FoodSound>();
    addServerWalk(prefab);
    return {element::RoomEffect{.id = 1}};
}

// Needs the hero id and the slot's elements.
void giveGuns(BattleBrawlerPrefab& prefab, int gunId) {
    auto& gunsC = *prefab.GetComponent<GunManager>();
    gunsC.Add(GunManager::Pan);
    gunsC.ChangeSecondary();
    if (gunId > 0 && gunsC.Add(gunId)) gunsC.ChangePrimary();
}

} // namespace

std::shared_ptr<BattleBrawlerPrefab> BattleBrawlerManager::_CreateFlyPrefab(const Player& info) const {
    const int side = _BrawlerType(info.userId);
    const auto prefab = newPlayer(info, side, GlideSpeed);
    prefab->OffRefreshZ();
    ElementArray elements{element::Brawler{.modelId = info.parachuteId == 0 ? DefaultParachute : info.parachuteId,
                                           .modelType = element::Brawler::ParachuteModel,
                                           .brawlerType = side}};
    if (side == Side::Self) {
        prefab->AddComponent<component::SelfTag>();
        prefab->AddComponent<component::MiniTag>();
        prefab->AddComponent<component::ControlTarget>();
        prefab->AddComponent<component::SendPosition>();
        prefab->AddComponent<component::InView>();
        prefab->AddComponent<component::AirHeight>(static_cast<float>(info.height));
        elements.push_back(G_ELEMENT_TYPES::BrawlerStateEvent);
    } else {
        addServerWalk(*prefab).Disable();
        if (side == Side::Partner) {
            prefab->AddComponent<component::MiniTag>();
            prefab->AddComponent<component::PartnerTag>(info.userId);
        } else {
            prefab->AddComponent<component::EnemyTag>(info.userId);
        }
    }
    G_SlotUtility::AddAllElementByData(elements, prefab->Slot());
    prefab->GetComponent<component::StateSender>()->Push(AllStateIndex::Jump);
    return prefab;
}

std::shared_ptr<BattleBrawlerPrefab> BattleBrawlerManager::_CreateDownPrefab(const Player& info) const {
    const ModelEntry* hero = G_GameDebugData::GetBattleBrawler(info.heroId);
    if (!hero) return nullptr;
    const int side = _BrawlerType(info.userId);
    const auto prefab = newPlayer(info, side, info.speed);
    prefab->setZ(G_Utility::GetZorder(info.y));
    addCommonComponents(*prefab, info);
    prefab->GetComponent<component::AutoAim>()->isAuto = side == Side::Self;

    const ElementArray extras = side == Side::Self      ? dressSelf(*prefab, info, *hero)
                                : side == Side::Partner ? dressPartner(*prefab, info, *hero)
                                                        : dressEnemy(*prefab, info);
    G_SlotUtility::AddAllElementByData(commonElements(info, *hero, side), prefab->Slot());
    G_SlotUtility::AddAllElementByData(extras, prefab->Slot());
    giveGuns(*prefab, info.gunId);

    auto& states = *prefab->GetComponent<component::StateSender>();
    if (info.IsDown()) _OnDying(*prefab);
    auto& buffs = *prefab->GetComponent<BattleBuffManager>();
    for (const BuffEntry& buff : info.buffArray) buffs.Push(buff);
    if (side != Side::Self) return prefab;

    states.Push(AllStateIndex::ViewShow);
    _game.Items().EquipAll(prefab->Entity(), info.items);
    return prefab;
}
