// What a player has picked up: weapons, gear, bandages and the two kinds of prop that its buttons hold.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "app/manager/data/DataTables.h"
#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"

class Node;

namespace classic {

class Player;
class Weapon;

// An item's row, with this player's own values of it.
struct GearItem : ItemData {
    int number = 1;
    int useType = 0;     // 1: a remote mine that has been laid
    float cdTime = 0;    // seconds until a prop can be thrown again
    bool isSend = false; // the prop being aimed: it will be thrown on release
};

class PlayerGear {
public:
    explicit PlayerGear(Player& player) : _player(player) {}

    // `isTip`: shows a sign that the item was picked up. `isForce`: replaces even a gun that is already carried.
    void equipItem(const record::MapItem& item, bool isTip = false, bool isForce = false);
    // One of each kind, by `itemType`: "helmet", "vest", "bandage" ...
    const std::map<std::string, GearItem>& Equips() const { return _equips; }
    int getItemsTotalLevel() const;
    void setBandageNumber(int number);

    // --- Props. Null for an empty slot.

    const std::map<int, GearItem>& Grenades() const { return _grenades; }
    const GearItem* FistGrenade() const;
    const GearItem* SecondGrenade() const;
    void setFistGrenadeById(int id);
    void setSecondGrenadeById(int id);
    void setGrenadeNumber(int id, int number, int useType);
    // Counts the props' cool-downs down.
    void updateCD(float dt);

    // `direction` is a unit vector, `ratio` how far the stick is out. True if an enemy was aimed at automatically.
    bool setGrenadeAim(Vec2 direction, float ratio, bool isSend, const GearItem& prop);
    // Relative to the player's feet; empty while no prop is aimed.
    const std::optional<Vec2>& GrenadeAimPos() const { return _grenadeAimPos; }
    const std::optional<GearItem>& Grenade() const { return _grenade; }
    // Props and bandages that aren't among `items` have been used up.
    void KeepOnly(const std::vector<record::MapItem>& items);
    void ClearGrenadeAim();
    void setAttackCircle(bool isShow, float range = 0, bool isNormal = true);

    // --- The icons of what the hero and the gun bring along.

    void addSkillBuff();
    void addWeaponBuff(const Weapon& weapon);
    void removeWeaponBuff(const Weapon& weapon);
    // Adds both when the view returns to this player.
    void AddAllBuffs();

    // The map's scale while the telescope is used.
    float GlassViewScale() const { return _glassViewScale; }
    // One of the guns makes the player's steps silent.
    bool IsNoStep() const { return _isNoStep; }

private:
    void equipWeapon(const GearItem& row, bool isForce);
    void showWeaponSlot(const GearItem& row);
    void equipProp(const GearItem& row);
    void equipGrenade(const GearItem& row);
    void changeGrenade();
    const GearItem* carriedProp(int id) const;
    void addEquipSign(int id);

    Player& _player;
    std::map<std::string, GearItem> _equips;
    std::map<int, GearItem> _grenades;
    int _fistGrenade = 0; // 0: the slot is empty
    int _secondGrenade = 0;
    std::shared_ptr<Node> _throwCircle;
    std::optional<GearItem> _grenade;
    std::optional<Vec2> _grenadeAimPos;
    float _glassViewScale = 0.5F;
    bool _isNoStep = false;
};

} // namespace classic
