// The skills of the five dungeon guns.
#pragma once

#include <optional>

#include "game/esc/LauncherData.h"
#include "game/prefab/brawler/data/BaseSkill.h"

// The water gun's wolf totem. The server gives the buff.
class AdmonitionSkill : public BaseSkill {
public:
    explicit AdmonitionSkill(BrawlerData& brawler);
    void Release(Vec2 target) override;
};

// The hair dryer's wind shield.
class BarberSkill : public BaseSkill {
public:
    explicit BarberSkill(BrawlerData& brawler);
    void Release(Vec2 target) override;
};

// The bat gun's thirsty bats. The server gives the buff.
class WitchSkill : public BaseSkill {
public:
    explicit WitchSkill(BrawlerData& brawler);
    void Release(Vec2 target) override;
};

// The glove's serious punches.
class OnePunchSkill : public BaseSkill {
public:
    explicit OnePunchSkill(BrawlerData& brawler);
    void Release(Vec2 target) override;
};

// The heavy grenade, thrown from charges by the gun's skill element when it hears the state ReleaseSkill.
class InfantrySkill : public BaseSkill {
public:
    // The buff whose definition holds the charges. The grenade's hits are reported with its id.
    static constexpr int ChargesBuffId = 700028;

    explicit InfantrySkill(BrawlerData& brawler);

    float CD() const override;
    void Release(Vec2 target) override;

    int LauncherId() const { return 8; }
    // This brawler's own copy; nothing when the launcher table lacks the entry.
    const std::optional<::LauncherData>& LauncherData() const { return _launcherData; }
    // The look of the blast.
    void SetModelId(int id);

private:
    std::optional<::LauncherData> _launcherData;
};
