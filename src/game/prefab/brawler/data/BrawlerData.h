// The combat record of a brawler in a dungeon or on the hub: a player, a teammate or a monster. It belongs to the
// entity's component::Brawler, where elements, systems and launchers find it, and owns the buffs, skill and grow-up.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BaseBrawlerData.h"

class BaseSkill;
class BrawlerBuffArray;
class BrawlerGrowUp;
struct BuffDefinition;
struct GC_ADD_PVE_BUFF;
struct GC_PLAYER_SHOOT;
struct GC_REMOVE_PVE_BUFF;
struct GrowData;
namespace record {
struct HotBuffs;
struct PlayerBuffStates;
} // namespace record

// The dungeon guns that bring a skill and grow-up abilities of their own.
namespace DungeonGun {
constexpr int Bats = 10017, HairDryer = 10021, Glove = 10022, Grenade = 10023, Water = 10024;
}

// What the source's attribute list says.
struct BrawlerAttributes {
    int hpMax = 0;
    double attackSpeed = 0; // attacks a second
    double moveSpeed = 0;
    float skillCDSpeed = 1; // the factor of skill cool-downs
};

class BrawlerData : public BaseBrawlerData, public std::enable_shared_from_this<BrawlerData> {
public:
    static constexpr int DyingBuffId = 700025;
    static constexpr int MaxRevives = 5;

    static std::shared_ptr<BrawlerData> Create() { return std::make_shared<BrawlerData>(); }
    BrawlerData();
    ~BrawlerData();

    // Hangs the record on the component. The entity has its state sender already.
    void InitData(const BrawlerSource& source, component::Brawler& brawlerC, Entity& brawlerEntity);
    // A newer record of the same brawler.
    void SynData(const BrawlerSource& source);

    const BrawlerAttributes& Attributes() const { return _attributes; }
    int GunId() const { return Source().gunId; }
    // Players on the hub change hero and gun without a new record.
    void setHeroId(int id);
    void SetGunId(int gunId) { _source.gunId = gunId; }
    void SetPower(std::optional<int64_t> value);
    void SetTitle(std::optional<int> value);
    int GetTitle() const { return title.get(); }
    // Revives left in this run, and revive potions.
    int LeftTimes() const { return MaxRevives - Source().reLiveTimes; }
    int GetMedicine() const { return medicine.get(); }
    void UseMedicine() {
        _source.relivePot = GetMedicine() - 1;
        medicine.set(_source.relivePot);
    }

    void SetHp(int value);
    int BaseHpMax() const { return _attributes.hpMax; }
    // What a downed player has left before dying.
    int Durability() const { return durability.get(); }
    void SetDurability(int value);
    int DurabilityMax() const { return 1000; }
    bool IsDead() const { return Hp() <= 0 && Durability() <= 0; }
    // Down, and waiting for rescue.
    bool IsDurability() const { return Hp() <= 0 && Durability() > 0; }
    // Pushes the state Dying and the buff that goes with it.
    void PlayDying();
    void ExitGame() { PushTempState(AllStateIndex::ExitGame); }
    // Tells nobody.
    void CleanAllState() { GetState()->CleanAllState(); }

    // The hero skill, which exists once InitData has run.
    BaseSkill& GetSkill() const { return *_skill; }
    int HitEffect() const;
    void ReleaseSkill(Vec2 target);
    float SkillCDSpeed() const { return _attributes.skillCDSpeed; }
    // The cool-down still to run when the record was sent, in milliseconds.
    int64_t SkillCD() const { return Source().skillCd; }
    int64_t LeftCD() const { return SkillCD(); }
    // Charges in hand, and seconds to the next one.
    int LeftSkillPower() const { return Source().missileNum; }
    float LeftSkillPowerCD() const { return static_cast<float>(Source().missileCD) / 1000; }

    // Not null once InitData has run.
    const std::shared_ptr<BrawlerGrowUp>& GrowUp() const { return _growUp; }
    // Returns whether the abilities were rebuilt. If a positive `state` is already the current one, the list is
    // ignored.
    bool SynGrowUp(int state, const std::vector<record::Buff>& list);
    // A null record means that the offer was declined. If a positive `state` is already the current one, the choice is
    // ignored.
    void AddGrowUp(int state, const GrowData* record);
    void BackLoadGrowUp(int state, const GrowData* record);
    record::PlayerBuffStates SynBuffState() const;

    BrawlerBuffArray& BuffArray() const { return *_buffArray; }
    std::shared_ptr<BrawlerBuff> PushBuff(const BuffDefinition* definition,
                                          std::optional<int> serverStack = std::nullopt);
    void RemoveBuff(const BrawlerBuff& buff);
    void AddBuff(int buffId);
    void CleanBuff(int buffId);
    void UpdateBuffValue(BrawlerDefined::BuffTypes type);
    void OnReceiveAddBuff(const GC_ADD_PVE_BUFF& record);
    void OnReceiveRemoveBuff(const GC_REMOVE_PVE_BUFF& record);
    void SynBuff(const record::HotBuffs& record);

    // The buff list calls these with the combined values of all buffs.
    void ChangeMoveSpeed(float speed);
    void ChangeAttackSpeed(float attacksPerSecond);
    // Never below 0.
    float MoveSpeed() const { return _moveSpeed; }
    // False while buffs have brought the attack speed to 0 or below.
    bool CanAttack() const { return _attackSpeed > 0; }

    // Special attacks. The server orders one by its skill id; the launchers know it by its type, and take it off the
    // ready list when they fire it.
    void ReleaseAbilities(const GC_PLAYER_SHOOT& record);
    // The last order; null before the first.
    const GC_PLAYER_SHOOT* ReleaseData() const { return _releaseData.get(); }
    void PushReadyReleaseAbilities(int id);
    void RemoveReadyReleaseAbilities(int type);
    // The type that has been ready for the longest time, or 0.
    int GetReadyReleaseAbilities() const { return _readyAbilities.empty() ? 0 : _readyAbilities.front(); }
    bool IsReadyReleaseAbilities(int type) const;
    // Returns nothing and logs a line for a type that the brawler doesn't have.
    std::optional<int> ReleaseAbilitiesId(int type) const;
    // Types by skill id.
    const std::map<int, int>& AbilitiesArray() const { return _abilities; }

    Property<int> durability;
    Property<int> title;
    Property<int> heroId;
    Property<int> medicine;

private:
    void _Convert(const BrawlerSource& source);
    void _ReadHealth();
    void _UpdateShowState();

    BrawlerAttributes _attributes;
    std::map<int, int> _abilities;
    std::vector<int> _readyAbilities;
    std::unique_ptr<GC_PLAYER_SHOOT> _releaseData;
    std::unique_ptr<BrawlerBuffArray> _buffArray;
    std::unique_ptr<BaseSkill> _skill;
    std::shared_ptr<BrawlerGrowUp> _growUp;
    float _moveSpeed = 0;
    float _attackSpeed = 0;
    int _buffState = 0;
    int _hotBuffState = 0;
};
