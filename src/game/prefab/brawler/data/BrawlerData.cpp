#include "game/prefab/brawler/data/BrawlerData.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "game/GameDefined.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerBuffArray.h"
#include "game/prefab/brawler/data/HeroSkills.h"
#include "game/prefab/brawler/growup/BrawlerGUOnePunch.h"
#include "game/prefab/brawler/growup/BrawlerGURed.h"
#include "game/prefab/brawler/growup/BrawlerGUSoldier.h"
#include "game/prefab/brawler/growup/BrawlerGUTony.h"
#include "game/prefab/brawler/growup/BrawlerGUWitch.h"

namespace {

constexpr double TenThousandths = 10000;

BrawlerAttributes readAttributes(const std::vector<record::Attribute>& list) {
    namespace Prop = G_GameDefined::BasePropTypes;
    BrawlerAttributes attributes;
    for (const auto& entry : list) {
        if (entry.type == Prop::HP) attributes.hpMax = entry.value;
        if (entry.type == Prop::AS) attributes.attackSpeed = entry.value / TenThousandths;
        if (entry.type == Prop::MS) attributes.moveSpeed = entry.value;
        if (entry.type == Prop::CD_S) attributes.skillCDSpeed = static_cast<float>(1 - entry.value / TenThousandths);
    }
    return attributes;
}

std::unique_ptr<BaseSkill> createSkill(BrawlerData& brawler) {
    switch (brawler.GunId()) {
        case DungeonGun::Bats:
            return std::make_unique<WitchSkill>(brawler);
        case DungeonGun::HairDryer:
            return std::make_unique<BarberSkill>(brawler);
        case DungeonGun::Glove:
            return std::make_unique<OnePunchSkill>(brawler);
        case DungeonGun::Grenade:
            return std::make_unique<InfantrySkill>(brawler);
        case DungeonGun::Water:
            return std::make_unique<AdmonitionSkill>(brawler);
        default:
            return std::make_unique<BaseSkill>("BaseSkill", brawler);
    }
}

std::shared_ptr<BrawlerGrowUp> createGrowUp(const BrawlerSource& source) {
    if (source.IsMonster()) return std::make_shared<BrawlerGrowUp>();
    switch (source.gunId) {
        case DungeonGun::Bats:
            return std::make_shared<BrawlerGUWitch>();
        case DungeonGun::HairDryer:
            return std::make_shared<BrawlerGUTony>();
        case DungeonGun::Glove:
            return std::make_shared<BrawlerGUOnePunch>();
        case DungeonGun::Grenade:
            return std::make_shared<BrawlerGUSoldier>();
        case DungeonGun::Water:
            return std::make_shared<BrawlerGURed>();
        default:
            return std::make_shared<BrawlerGrowUp>();
    }
}

} // namespace

BrawlerData::BrawlerData() : _buffArray(std::make_unique<BrawlerBuffArray>(*this)) {}

BrawlerData::~BrawlerData() = default;

void BrawlerData::InitData(const BrawlerSource& source, component::Brawler& brawlerC, Entity& brawlerEntity) {
    brawlerC.data = shared_from_this();
    _Attach(brawlerEntity);
    _Convert(source);
    _skill = createSkill(*this);
    _growUp = createGrowUp(source);
    _growUp->InitData(*this, brawlerEntity);

    _ReadHealth();
    heroId.set(source.heroId);
    medicine.set(source.relivePot);
    SetPhoto(source);
    SetPower(source.force);
    SetOwnExp(source.deathAddExp);
    if (!_IsOnLine()) OutLine();
    SetTitle(source.title);
    SetTitle(source.titleId);
}

void BrawlerData::SynData(const BrawlerSource& source) {
    _Convert(source);
    _ReadHealth();
    if (!_IsOnLine()) {
        OutLine();
    } else if (Hp() > 0) {
        OnLine();
    }
    _growUp->SynUp(Source().choiseArr);

    // So that the skin picks its standing or walking animation anew.
    if (HasState(AllStateIndex::Dying)) {
        CleanState(AllStateIndex::Await);
        CleanState(AllStateIndex::Move);
    }
    if (Durability() > 0) {
        PlayDying();
    } else {
        CleanState(AllStateIndex::Dying);
        CleanBuff(DyingBuffId);
    }
    _readyAbilities.clear();
}

void BrawlerData::_Convert(const BrawlerSource& source) {
    _SetSource(source);
    _attributes = readAttributes(source.attribute);
    _abilities.clear();
    for (const record::SkillInfo& skill : source.skills) _abilities[skill.skillId] = skill.skillType;
}

// The portrait's state is updated after both values are set: a player who goes down must never look dead in between.
void BrawlerData::_ReadHealth() {
    hp.set(Source().stay > 0 ? 0 : Source().hp);
    SetHpMax(_attributes.hpMax);
    SetDurability(Source().stay);
}

void BrawlerData::setHeroId(int id) {
    _heroId = id;
    heroId.set(id);
}

void BrawlerData::SetPower(std::optional<int64_t> value) {
    if (value) power.set(*value);
}

void BrawlerData::SetTitle(std::optional<int> value) {
    if (value) title.set(*value);
}

void BrawlerData::SetHp(int value) {
    hp.set(value);
    _UpdateShowState();
}

void BrawlerData::SetDurability(int value) {
    durability.set(value);
    _UpdateShowState();
}

void BrawlerData::_UpdateShowState() {
    if (IsDead()) {
        showState.set(BrawlerDefined::ShowState::Dead);
    } else if (Durability() > 0) {
        showState.set(BrawlerDefined::ShowState::Dying);
    }
}

void BrawlerData::PlayDying() {
    PushTempState(AllStateIndex::Dying);
    AddBuff(DyingBuffId);
}

int BrawlerData::HitEffect() const { return _skill->HitEffect(); }

void BrawlerData::ReleaseSkill(Vec2 target) {
    if (IsDead()) return;
    PushTempState(AllStateIndex::ReleaseAbilities);
    _skill->Release(target);
}

bool BrawlerData::SynGrowUp(int state, const std::vector<record::Buff>& list) {
    if (state > 0 && std::exchange(_buffState, state) == state) {
        logInfo("[BrawlerData] SynGrowUp() discarded: {} holds state {} already", Id(), state);
        return false;
    }
    return _growUp->SynUp(list);
}

void BrawlerData::AddGrowUp(int state, const GrowData* record) {
    if (state > 0 && state == _buffState) return;
    _buffState = state;
    _growUp->Up(record);
}

void BrawlerData::BackLoadGrowUp(int state, const GrowData* record) {
    _buffState = state;
    _growUp->BackLoad(record);
}

record::PlayerBuffStates BrawlerData::SynBuffState() const {
    return {.userId = Id(), .buffState = _buffState, .hotBuffState = _hotBuffState};
}

std::shared_ptr<BrawlerBuff> BrawlerData::PushBuff(const BuffDefinition* definition, std::optional<int> serverStack) {
    return _buffArray->Push(definition, serverStack);
}

void BrawlerData::RemoveBuff(const BrawlerBuff& buff) { _buffArray->Remove(buff); }

void BrawlerData::AddBuff(int buffId) { PushBuff(G_Utility::GetBuff(buffId)); }

void BrawlerData::CleanBuff(int buffId) { _buffArray->RemoveById(buffId); }

void BrawlerData::UpdateBuffValue(BrawlerDefined::BuffTypes type) { _buffArray->UpdateBuffValue(type); }

void BrawlerData::OnReceiveAddBuff(const GC_ADD_PVE_BUFF& record) {
    ++_hotBuffState;
    PushBuff(G_Utility::GetBuff(record.buffId), record.stack);
}

void BrawlerData::OnReceiveRemoveBuff(const GC_REMOVE_PVE_BUFF& record) {
    ++_hotBuffState;
    CleanBuff(record.buffId);
}

void BrawlerData::SynBuff(const record::HotBuffs& record) {
    _hotBuffState = record.state;
    _buffArray->SynBuff(record.hotBuffInfos);
}

void BrawlerData::ChangeMoveSpeed(float speed) { _moveSpeed = std::max(speed, 0.0f); }

void BrawlerData::ChangeAttackSpeed(float attacksPerSecond) {
    _attackSpeed = attacksPerSecond;
    auto* everyTimeC = _brawlerEntity ? _brawlerEntity->Get<component::AttackEveryTime>() : nullptr;
    if (everyTimeC && CanAttack()) everyTimeC->everyTime = 1 / attacksPerSecond;
}

void BrawlerData::ReleaseAbilities(const GC_PLAYER_SHOOT& record) {
    _releaseData = std::make_unique<GC_PLAYER_SHOOT>(record);
    SetAttackTarget(record.tarUserId);
    PushReadyReleaseAbilities(record.id);
    // For an unknown ability, no attack would ever end this state.
    if (_abilities.contains(record.id)) PushTempState(AllStateIndex::ReleaseAbilities, true);
}

void BrawlerData::PushReadyReleaseAbilities(int id) {
    const auto ability = _abilities.find(id);
    if (ability == _abilities.end()) {
        logInfo("[BrawlerData] PushReleaseSkill({}) fail!", id);
        return;
    }
    _readyAbilities.push_back(ability->second);
}

void BrawlerData::RemoveReadyReleaseAbilities(int type) {
    const auto ready = std::ranges::find(_readyAbilities, type);
    if (ready != _readyAbilities.end()) _readyAbilities.erase(ready);
}

bool BrawlerData::IsReadyReleaseAbilities(int type) const { return std::ranges::count(_readyAbilities, type) > 0; }

std::optional<int> BrawlerData::ReleaseAbilitiesId(int type) const {
    for (const auto& [id, ofType] : _abilities) {
        if (ofType == type) return id;
    }
    std::string dump = fmt::format("{} {}:", Id(), i18n::getMonsterName(Name()));
    for (const auto& [id, ofType] : _abilities) dump += fmt::format(" {}={}", id, ofType);
    logInfo("[BrawlerData] ReleaseAbilitiesId({}) fail!({})", type, dump);
    return std::nullopt;
}
