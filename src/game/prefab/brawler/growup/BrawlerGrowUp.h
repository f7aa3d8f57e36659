// The grow-up abilities that one dungeon brawler has chosen, and what they do to its speeds, its gun and its bullets.
// Each dungeon gun has a subclass; monsters and other guns get this class, which only carries the base speeds.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/esc/Entity.h"
#include "game/esc/components/Launchers.h"
#include "varogame/BindArray.h"

class BrawlerBuff;
class BrawlerData;
class CyclicSkillElement;
struct GrowData;
namespace record {
struct Buff;
}

// The `type` of a grow-up ability.
namespace GrowTypes {
constexpr int AttackSpeed = 2;
constexpr int FrontBullet = 101, SlantedBullets = 102, Through = 105, Ejection = 107;
constexpr int FireBall = 108, IceBall = 109, ThunderBall = 110, GaleBall = 111;
constexpr int NearDamage = 112, FarBuff = 113, Spread = 114, Range = 115, FarDamage = 116;
constexpr int PunchWall = 117, NearDamageB = 118, HotWind = 119, ColdWind = 120, ElectricWind = 121, WidePunch = 122;
constexpr int BurningBlast = 123, SplitBlast = 124, LargeBlast = 125, FollowUpBlast = 126;
constexpr int PoisonFog = 205;
} // namespace GrowTypes

// An ability that was chosen.
struct GrowChoice {
    int id = 0;
    int type = 0;
    bool operator==(const GrowChoice&) const = default;
};

class BrawlerGrowUp {
public:
    BrawlerGrowUp();
    BrawlerGrowUp(const BrawlerGrowUp&) = delete;
    BrawlerGrowUp& operator=(const BrawlerGrowUp&) = delete;
    virtual ~BrawlerGrowUp();

    // `brawler` owns this object.
    void InitData(BrawlerData& brawler, Entity& brawlerEntity);
    // Applies one ability. This class knows only those that all guns share; subclasses add the others. A null record
    // means that the offer was declined.
    virtual void Up(const GrowData* record);
    void BackLoad(const GrowData* record) { Up(record); }
    // Replaces the abilities with the server's list, unless both have the same length. Returns whether it did.
    bool SynUp(const std::vector<record::Buff>& list);

    // The components that every new bullet gets, before those of its launcher data.
    const ComponentArray& BulletGrowUp() const { return _bulletGrowUp; }
    const BindArray<GrowChoice>& All() const { return _list; }

    // Called when the buff of the thirsty bats starts and ends.
    virtual void InRed() {}
    virtual void OutRed() {}

protected:
    // The damage area that the abilities of this gun start with, and what each further pick adds.
    struct Damage {
        float right = 0;
        float left = 0;
        float add = 0;
        int id = 0;
    };

    // For the Up of subclasses: records the ability, and applies it if all guns share it. Returns true if the subclass
    // has to apply it.
    bool _Add(const GrowData* record);
    void _LogUnhandled(const GrowData& record) const;
    // Forgets the abilities and restores the gun's original values. A subclass then applies the effects of running
    // buffs again.
    virtual void _Reset();

    // A component of the gun. Returns null and logs a line if there is no gun, or if the gun lacks the component.
    template <class T>
    T* _GetLauncherC() {
        return static_cast<T*>(_GetLauncherC(T::TypeId));
    }
    // The gun's own copy of its bullet's first element, created at the first call. Null if there is no gun or no
    // bullet.
    ElementData* _SkillBullet(size_t copiedElements = 1);
    // The same element in the launcher data, which stays unchanged.
    const ElementData* _BaseBullet();
    // A copy of the gun's explosion to change; the first copy is made from `first`. Bullets in flight keep the old
    // explosion.
    ExplodeData* _GrowExplode(const ExplodeData& first);
    void _SetModel(int id, size_t copiedElements = 1);
    // The look of both the bullet and its explosion.
    void _SetColor(int id, const ExplodeData& firstExplode = {});

    // The angle by which a fan is turned so that one of its shots flies straight at the target. Only a fan with an even
    // number of shots needs it.
    static float _TurnOf(int number, float gap) { return number % 2 == 0 ? -gap / 2 : 0; }
    void _ResetSpreadLauncher();
    void _ResetLineLauncher();
    void _UpSpreadRad(float degrees, int count);
    void _RemoveSpreadRad(float degrees, int count) { _UpSpreadRad(-degrees, -count); }
    // Adds `factor` times the gun's original range.
    void _UpRange(float factor);
    bool _HasDamageArea() { return _FindDamageArea() != nullptr; }
    void _AddDamageArea(float left, float right, int id);
    void _UpDamageAreaFromHead();
    void _UpDamageAreaFromTail();

    BrawlerData* _brawler = nullptr;
    ComponentArray _bulletGrowUp;
    Damage _damage;

private:
    struct GunAtFirst;

    Entity* _Gun();
    Component* _GetLauncherC(G_COMPONENT_TYPES type);
    ComponentData* _FindDamageArea();
    void _ResetBaseBuff();
    void _UpAttackSpeed(const GrowData& record);
    void _CyclicSkill(int type);

    Ref<Entity> _brawlerEntity;
    BindArray<GrowChoice> _list;
    std::shared_ptr<BrawlerBuff> _baseBuff;
    Weak<CyclicSkillElement> _cyclic;
    std::unique_ptr<GunAtFirst> _gunAtFirst;
};
