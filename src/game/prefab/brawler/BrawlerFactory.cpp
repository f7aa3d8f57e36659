#include "game/prefab/brawler/BrawlerFactory.h"

#include "engine/Log.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"

namespace {

namespace Force = G_GameDefined::BrawlerForceTypes;
using BrawlerDefined::AttackBitMask;
using BrawlerDefined::Category;

// For this many updates a teammate keeps running on the spot at the last received point, until the next one comes.
constexpr int ComradeLinger = 5;

const ModelEntry* findHero(const BrawlerSource& info, std::string_view creation) {
    const ModelEntry* hero = G_GameDebugData::GetBrawler(info.heroId);
    if (!hero) {
        logError("{} fail !(heroModel == nil heroId: {})", creation, info.heroId);
        return nullptr;
    }
    if (!G_GameDebugData::GetPveGun(info.gunId)) {
        logError("{} fail !(gun == nil gunId: {})", creation, info.gunId);
        return nullptr;
    }
    return hero;
}

void addServerWalk(BrawlerPrefab& brawler, int delayMax) {
    auto& walkC = brawler.AddComponent<component::MoveToLine>();
    walkC.delayMax = delayMax;
    walkC.Disable();
}

ElementArray heroExtras(const BrawlerSource& info, float pos, bool isSelf) {
    ElementArray extras{
        element::BuffEffect{},
        element::HpBar{.brawlerType = Force::Self, .pos = pos},
        element::NickName{.brawlerType = isSelf ? Force::Self : Force::Hero, .pos = pos},
        element::TriggerBody{.id = info.userId},
        element::SendEffect{},
    };
    if (isSelf) extras.push_back(G_ELEMENT_TYPES::BrawlerStateEvent);
    extras.insert(extras.end(), {element::BrawlerMessage{}, element::BrawlerHelpArea{}});
    if (isSelf) extras.push_back(G_ELEMENT_TYPES::BrawlerSkillRange);
    extras.push_back(element::BuffBar{.id = element::BuffBar::SkillBuffs, .pos = pos});
    return extras;
}

ElementArray monsterExtras(const BrawlerSource& info, const ModelEntry& monster) {
    const auto pos = static_cast<float>(monster.hpPos);
    ElementArray extras{element::BuffEffect{}};
    if (!FindElement<element::BrawlerDead>(monster.elementArray)) extras.push_back(element::BrawlerDead{});
    if (info.isBoss == 1) {
        extras.push_back(element::NickName{.brawlerType = Force::Boss, .pos = pos});
    } else {
        extras.push_back(element::HpBar{.brawlerType = Force::Monster, .pos = pos});
        extras.push_back(element::NickName{.brawlerType = Force::Monster, .pos = pos});
        extras.push_back(element::BuffBar{.id = element::BuffBar::Buffs, .pos = pos});
    }
    if (info.cdTime > 0 && info.IsLiving()) extras.push_back(G_ELEMENT_TYPES::MonsterCreate);
    return extras;
}

// The elements were added later, so they have missed that the brawler is dead or down.
void showHealth(BrawlerPrefab& brawler) {
    if (brawler.Data().IsDead()) brawler.PushTempState(AllStateIndex::Dead, true);
    if (brawler.Data().Durability() > 0) brawler.Data().PlayDying();
}

void dressHero(BrawlerPrefab& brawler, const BrawlerSource& info, const ModelEntry& hero, bool isSelf) {
    brawler.AddComponent<component::Body>(BodyCategoryTypes::Hero);
    brawler.AddComponent<component::AttackEveryTime>();
    brawler.AddComponent<component::AutoAttack>();
    brawler.AddComponent<component::TriggerCollector>();
    brawler.InitData(info);
    brawler.SetBodyInfo(BodyDefined::GetBodyInfo(BodyCategoryTypes::Hero));
    brawler.Data().SetCategory(Category::Hero);
    brawler.Data().SetAttackBitMask(AttackBitMask::Hero);

    G_SlotUtility::AddAllElementByData(hero.elementArray, brawler.Slot());
    G_SlotUtility::AddAllElementByData(G_GameDebugData::PveGunOf(info.heroId, info.gunId), brawler.Slot());
    G_SlotUtility::AddAllElementByData(heroExtras(info, static_cast<float>(hero.hpPos), isSelf), brawler.Slot());
}

} // namespace

namespace BrawlerFactory {

std::shared_ptr<BrawlerPrefab> CreateSelf(const BrawlerSource& info) {
    const ModelEntry* hero = findHero(info, "CreateSelf");
    if (!hero) return nullptr;
    auto brawler = BrawlerPrefab::Create();
    brawler->AddComponent<component::FollowTarget>();
    brawler->AddComponent<component::ControlTarget>();
    brawler->AddComponent<component::MoveContact>();
    brawler->AddComponent<component::SendPosition>();
    brawler->AddComponent<component::TriggerShowMonster>();
    dressHero(*brawler, info, *hero, true);
    brawler->Data().SynGrowUp(-1, info.choiseArr);
    showHealth(*brawler);
    return brawler;
}

std::shared_ptr<BrawlerPrefab> CreateComrades(const BrawlerSource& info) {
    const ModelEntry* hero = findHero(info, "CreateComrades");
    if (!hero) return nullptr;
    auto brawler = BrawlerPrefab::Create();
    addServerWalk(*brawler, ComradeLinger);
    dressHero(*brawler, info, *hero, false);
    showHealth(*brawler);
    return brawler;
}

std::shared_ptr<BrawlerPrefab> CreateEnemy(const BrawlerSource& info) {
    const auto& monsters = G_GameDebugData::Monster();
    const auto monster = std::ranges::find(monsters, info.modelId, &ModelEntry::id);
    if (monster == monsters.end()) {
        logError("CreateEnemy fail !(monsterModel == nil: {})", info.modelId);
        return nullptr;
    }
    auto brawler = BrawlerPrefab::Create();
    addServerWalk(*brawler, 0);
    brawler->AddComponent<component::TriggerCollector>();
    brawler->InitData(info);
    brawler->SetBodyInfo(BodyDefined::GetBodyInfo(BodyCategoryTypes::Enemy));
    brawler->Data().SetCategory(Category::Enemy);
    brawler->Data().SetAttackBitMask(AttackBitMask::Enemy);
    G_SlotUtility::AddAllElementByData(monster->elementArray, brawler->Slot());
    G_SlotUtility::AddAllElementByData(monsterExtras(info, *monster), brawler->Slot());
    showHealth(*brawler);
    return brawler;
}

} // namespace BrawlerFactory
