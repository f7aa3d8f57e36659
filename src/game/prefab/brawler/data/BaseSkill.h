// A brawler's active skill: what the skill stick needs to aim it, the request to the server, and the local part of its
// release. This class itself serves guns without a skill; the skills are in HeroSkills.h.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/Geometry.h"

class BrawlerData;
struct BuffDefinition;

class BaseSkill {
public:
    struct Traits {
        int buffId = 0;
        float rangeRadius = 0;
        float sightRadius = 0;
        bool gainTeam = false;
    };

    // `label` is a literal.
    BaseSkill(std::string_view label, BrawlerData& brawler);
    BaseSkill(const BaseSkill&) = delete;
    BaseSkill& operator=(const BaseSkill&) = delete;
    virtual ~BaseSkill() = default;

    std::string_view Label() const { return _label; }
    // The id of the skill's buff, which also selects the icon.
    int Id() const { return _traits.buffId; }
    const BuffDefinition* GetBuff() const;
    // Seconds.
    virtual float CD() const { return _CDOf(Id()); }

    // Whether it is aimed at an area, and that area's radius.
    bool IsSight() const { return _traits.sightRadius > 0; }
    float SightRadius() const { return _traits.sightRadius; }
    // How far from the caster it reaches; 0 shows no circle.
    float RangeRadius() const { return _traits.rangeRadius; }
    // Whether a teammate benefits too, and which one; 0 is none.
    bool IsGainTeam() const { return _traits.gainTeam; }
    void SetGainBrawler(int64_t userId) { _gainBrawler = userId; }
    // The aimed point, from the caster.
    Vec2 SightPoint() const { return _sightPoint; }
    void SetSight(float x, float y) { _sightPoint = {x, y}; }
    // The same on the map, rounded down: what the server is told.
    void SetWorldSightPoint(float x, float y);

    // Charges; a skill with a MaxPower of 0 has none. Only the skill stick changes them, and nothing bounds them.
    int PowerCount() const { return _powerCount; }
    void SetPower(int count) { _powerCount = count; }
    int AddPower() { return ++_powerCount; }
    int SubPower() { return --_powerCount; }
    int MaxPower() const { return _maxPower; }
    // The seconds that a charge takes, and the seconds left for the next charge when the brawler's record was sent.
    float PowerCD() const { return _powerCD; }
    float LeftPowerCD() const;

    // What the caster's hits show: 0 nothing, 1 life flying back to the caster.
    int HitEffect() const { return _hitEffect; }
    void SetHitEffect(std::optional<int> effect) { _hitEffect = effect.value_or(0); }

    void SendReleaseMsg() const;
    // The server has confirmed the use.
    virtual void Release(Vec2 target);
    // From a release to the end of the skill's buff.
    bool Running() const { return _running; }
    // Of the last release.
    Vec2 Target() const { return _target; }

protected:
    BaseSkill(std::string_view label, BrawlerData& brawler, const Traits& traits);

    float _CDOf(int buffId) const;
    // Pushes the skill's buff. The skill ends when the buff does.
    void _PushBuff();
    void _OnFinish();

    BrawlerData& _brawler;
    Vec2 _target{};
    int _maxPower = 0;
    float _powerCD = 0;

private:
    std::string_view _label;
    Traits _traits;
    bool _running = false;
    int _hitEffect = 0;
    int64_t _gainBrawler = 0;
    Vec2 _sightPoint{};
    Vec2 _worldSight{};
    int _powerCount = 0;
};
