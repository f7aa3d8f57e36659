// The items that a player picks up by walking over them. One that the followed player has no use for is dimmed, and
// can't be touched.
#pragma once

#include "game/battle/items/BattleBaseItem.h"

class BattleLootPrefab : public BattleBaseItem {
public:
    void UpdateCanPickUp(const CarriedItem* held) override;
    void Destroy() override;

protected:
    BattleLootPrefab(std::string_view key, const GroundItem& data, float footOffset);

    // Whether the player already carries something as good, or as much as possible.
    virtual bool IsEnough(const CarriedItem& held) const = 0;

private:
    void _Show() override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other) override;

    bool _canPickUp = false;
};

// A piece of equipment: worth taking only when it is better.
class BattleEquipPrefab : public BattleLootPrefab {
public:
    explicit BattleEquipPrefab(const GroundItem& data) : BattleLootPrefab("BattleEquipPrefab", data, -50) {}

private:
    bool IsEnough(const CarriedItem& held) const override;
};

// A bandage or a prop, of which a player carries only so many.
class BattleLimitPrefab : public BattleLootPrefab {
public:
    explicit BattleLimitPrefab(const GroundItem& data) : BattleLootPrefab("BattleLimitPrefab", data, 0) {}

private:
    bool IsEnough(const CarriedItem& held) const override;
};
