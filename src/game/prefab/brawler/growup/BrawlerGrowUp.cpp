#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

#include "engine/Find.h"
#include "engine/Log.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/skills/CyclicSkillElement.h"

using namespace BrawlerDefined;

namespace {

BuffValueDefinition baseValue(BuffTypes type, double value) {
    return {.type = static_cast<int>(type),
            .stack = static_cast<int>(BuffValueTypes::Base),
            .sign = static_cast<int>(BuffSign::Add),
            .value = value,
            .order = BuffMaxOrder};
}

template <ElementRecord... Records>
void setLook(ElementData& data, int id) {
    const auto set = [id](auto* record) {
        if (record) record->id = id;
    };
    (set(data.Edit<Records>()), ...);
}

} // namespace

// The original values of everything on a gun that abilities change.
struct BrawlerGrowUp::GunAtFirst {
    explicit GunAtFirst(Entity& gun) : gun(&gun) {
        if (const auto* launcherC = gun.Get<component::Launcher>()) {
            range = launcherC->range;
            buffType = launcherC->buffType;
        }
        if (const auto* sectorC = gun.Get<component::SectorSpreadLauncher>()) {
            sectorNumber = sectorC->number;
            sectorRad = sectorC->rad;
        }
        if (const auto* spreadC = gun.Get<component::SpreadLauncher>()) {
            spreadNumber = spreadC->number;
            spreadRad = spreadC->rad;
        }
        if (const auto* fixedC = gun.Get<component::FixedLauncher>()) spreadCount = fixedC->spreadCount;
    }

    void Restore() const {
        if (auto* launcherC = gun->Get<component::Launcher>()) {
            launcherC->range = range;
            launcherC->buffType = buffType;
            launcherC->skillBullet.reset();
            launcherC->growExplode.reset();
        }
        if (auto* sectorC = gun->Get<component::SectorSpreadLauncher>()) {
            sectorC->number = sectorNumber;
            sectorC->rad = sectorRad;
            sectorC->offsetRad = 0;
        }
        if (auto* fixedC = gun->Get<component::FixedLauncher>()) fixedC->spreadCount = spreadCount;
    }

    Ref<Entity> gun;
    std::optional<RandomSpec> range;
    HitBuffs buffType;
    int sectorNumber = 0;
    float sectorRad = 0;
    int spreadNumber = 0;
    float spreadRad = 0;
    int spreadCount = 0;
};

BrawlerGrowUp::BrawlerGrowUp() { _list.eventEnabled(); }

BrawlerGrowUp::~BrawlerGrowUp() = default;

void BrawlerGrowUp::InitData(BrawlerData& brawler, Entity& brawlerEntity) {
    _brawler = &brawler;
    _brawlerEntity = &brawlerEntity;
    _ResetBaseBuff();
}

void BrawlerGrowUp::Up(const GrowData* record) {
    if (_Add(record)) _LogUnhandled(*record);
}

bool BrawlerGrowUp::SynUp(const std::vector<record::Buff>& list) {
    if (_brawler->Id() < 0) return false;
    if (_list.items().size() == list.size()) {
        logInfo("[BrawlerGrowUp] SynUp() {} holds {} abilities already", _brawler->Id(), list.size());
        return false;
    }
    _Reset();
    for (const record::Buff& chosen : list) {
        if (const GrowData* record = G_Utility::GetGrowData(chosen.id)) Up(record);
    }
    return true;
}

bool BrawlerGrowUp::_Add(const GrowData* record) {
    if (!record) {
        logInfo("[BrawlerGrowUp] {} declined the offer", _brawler->Id());
        return false;
    }
    _list.push({record->id, record->type});
    if (record->type == GrowTypes::AttackSpeed) {
        _UpAttackSpeed(*record);
        return false;
    }
    if (record->type >= GrowTypes::FireBall && record->type <= GrowTypes::GaleBall) {
        _CyclicSkill(record->type);
        return false;
    }
    return true;
}

void BrawlerGrowUp::_LogUnhandled(const GrowData& record) const {
    logError("[BrawlerGrowUp] ability type {} does nothing for gun {}", record.type, _brawler->GunId());
}

void BrawlerGrowUp::_Reset() {
    _list.clear();
    _bulletGrowUp.clear();
    if (_cyclic) _cyclic->RemoveElement();
    _cyclic.reset();
    if (_gunAtFirst) _gunAtFirst->Restore();
    _ResetSpreadLauncher();
    _ResetBaseBuff();
}

void BrawlerGrowUp::_ResetBaseBuff() {
    if (_baseBuff) _brawler->RemoveBuff(*_baseBuff);
    const BrawlerAttributes& attributes = _brawler->Attributes();
    const BuffDefinition definition{.array = {baseValue(BuffTypes::MoveSpeed, attributes.moveSpeed),
                                              baseValue(BuffTypes::AttackSpeed, attributes.attackSpeed)}};
    _baseBuff = _brawler->PushBuff(&definition);
}

Entity* BrawlerGrowUp::_Gun() {
    auto* slotC = _brawlerEntity->Get<component::Slot>();
    const component::Element* gunC = slotC ? G_SlotUtility::GetElementComponent(*slotC, G_ELEMENT_TYPES::Gun) : nullptr;
    if (!gunC) return nullptr;
    Entity* gun = gunC->Entity();
    if (!_gunAtFirst || _gunAtFirst->gun.get() != gun) _gunAtFirst = std::make_unique<GunAtFirst>(*gun);
    return gun;
}

Component* BrawlerGrowUp::_GetLauncherC(G_COMPONENT_TYPES type) {
    const Entity* gun = _Gun();
    Component* found = gun ? gun->Get(type) : nullptr;
    if (!found) logInfo("[BrawlerGrowUp] {} has no gun with component {}", _brawler->Id(), static_cast<int>(type));
    return found;
}

const ElementData* BrawlerGrowUp::_BaseBullet() {
    const auto* launcherC = _GetLauncherC<component::Launcher>();
    if (!launcherC || !launcherC->data || launcherC->data->elementArray.empty()) return nullptr;
    return &launcherC->data->elementArray.front();
}

ElementData* BrawlerGrowUp::_SkillBullet(size_t copiedElements) {
    if (!_BaseBullet()) return nullptr;
    component::Launcher& launcherC = *_GetLauncherC<component::Launcher>();
    if (!launcherC.skillBullet) {
        launcherC.skillBullet = launcherC.data->elementArray;
        launcherC.skillBullet->resize(std::min(copiedElements, launcherC.skillBullet->size()));
    }
    return &launcherC.skillBullet->front();
}

ExplodeData* BrawlerGrowUp::_GrowExplode(const ExplodeData& first) {
    auto* launcherC = _GetLauncherC<component::Launcher>();
    if (!launcherC) return nullptr;
    launcherC->growExplode = std::make_shared<ExplodeData>(launcherC->growExplode ? *launcherC->growExplode : first);
    return launcherC->growExplode.get();
}

void BrawlerGrowUp::_SetModel(int id, size_t copiedElements) {
    using namespace element;
    if (ElementData* bullet = _SkillBullet(copiedElements)) {
        setLook<element::Bullet, BulletB, FixedBullet, SectorBullet>(*bullet, id);
    }
}

void BrawlerGrowUp::_SetColor(int id, const ExplodeData& firstExplode) {
    _SetModel(id);
    if (ExplodeData* explode = _GrowExplode(firstExplode)) explode->id = id;
}

void BrawlerGrowUp::_ResetSpreadLauncher() {
    auto* spreadC = _gunAtFirst ? _gunAtFirst->gun->Get<component::SpreadLauncher>() : nullptr;
    if (!spreadC) return;
    spreadC->number = _gunAtFirst->spreadNumber;
    spreadC->rad = _gunAtFirst->spreadRad;
    spreadC->offsetRad = 0;
}

void BrawlerGrowUp::_ResetLineLauncher() {
    if (auto* lineC = _GetLauncherC<component::LineLauncher>()) lineC->lineArray = {{.space = 25, .lineCount = 1}};
}

void BrawlerGrowUp::_UpAttackSpeed(const GrowData& record) {
    BrawlerBuffValue& speed = *_baseBuff->GetValue(BuffTypes::AttackSpeed);
    speed.ChangeValue(speed.Value() + record.value / 10000.0);
    _brawler->UpdateBuffValue(BuffTypes::AttackSpeed);
}

void BrawlerGrowUp::_UpSpreadRad(float degrees, int count) {
    auto* spreadC = _GetLauncherC<component::SpreadLauncher>();
    if (!spreadC) return;
    spreadC->rad += toRadians(degrees);
    spreadC->number += count;
    spreadC->offsetRad = _TurnOf(spreadC->number, spreadC->rad / static_cast<float>(spreadC->number - 1));
}

void BrawlerGrowUp::_UpRange(float factor) {
    auto* launcherC = _GetLauncherC<component::Launcher>();
    if (!launcherC || !launcherC->data) return;
    const RandomSpec& own = launcherC->data->range;
    launcherC->range = launcherC->range.value_or(own).number + own.number * factor;
}

ComponentData* BrawlerGrowUp::_FindDamageArea() {
    return findIn(_bulletGrowUp, G_COMPONENT_TYPES::DAMAGE_AREA, &ComponentData::type);
}

void BrawlerGrowUp::_AddDamageArea(float left, float right, int id) {
    _bulletGrowUp.push_back({.type = G_COMPONENT_TYPES::DAMAGE_AREA, .id = id, .left = left, .right = right});
}

void BrawlerGrowUp::_UpDamageAreaFromHead() {
    if (ComponentData* area = _FindDamageArea()) {
        area->right += _damage.add;
    } else {
        _AddDamageArea(0, _damage.right, _damage.id);
    }
}

void BrawlerGrowUp::_UpDamageAreaFromTail() {
    if (ComponentData* area = _FindDamageArea()) {
        area->id = _damage.id;
        area->left += _damage.add;
    } else {
        _AddDamageArea(_damage.left, 0, _damage.id);
    }
}

void BrawlerGrowUp::_CyclicSkill(int type) {
    auto* slotC = _brawlerEntity->Get<component::Slot>();
    if (!_cyclic && slotC) {
        G_SlotUtility::AddElement(element::Skills{.id = element::Skills::Rings, .ball = type}, *slotC);
        _cyclic =
            G_SlotUtility::GetElement<CyclicSkillElement>(*slotC, G_ELEMENT_TYPES::Skills, element::Skills::Rings);
    }
    if (_cyclic) _cyclic->PushBall(type);
}
