// The weapons of a landed battle player: always the pan, and at most one primary gun. It equips the local player's guns
// with clip and attack interval, keeps one weapon in the hand, and slows the player by that weapon's weight.
#pragma once

#include <map>

#include "game/esc/components/Slot.h"

class BattleGunPrefab;
namespace component {
struct Move;
struct StateSender;
} // namespace component
namespace element {
struct Gun;
}

class GunManager : public ComponentOf<G_COMPONENT_TYPES::GUN_MANAGER> {
public:
    static constexpr int Pan = 10001;

    // Rounds a speed down. A product that should be whole doesn't lose a point to the floats' rounding.
    static float wholeSpeed(float speed);
    // To be called after a change of the gun's, the shoes' or the buffs' part of the speed.
    static void UpdateMoveSpeed(component::Move& moveC);

    // Null without one.
    component::Element* Primary() const;
    bool IsHavePrimary() const { return Primary() != nullptr; }
    bool IsHave(int gunId) const { return Carried(gunId) != nullptr; }

    // The weapon in the hand: 0 and null before the first change.
    int GunId() const { return _gunId; }
    component::Element* GunElementC() const { return Carried(_gunId); }
    ::Entity* GunEntity() const;
    BattleGunPrefab* GunPrefab() const;

    // The new gun is enabled beside the one in the hand, until the next change. Null for a gun that is carried
    // already, or that the catalogue lacks for this hero.
    BattleGunPrefab* Add(int gunId);
    BattleGunPrefab* Add(const element::Gun& gun);
    // Null does nothing.
    void Remove(component::Element* elementC);
    // Replaces the primary gun and takes the new one in the hand. The pan and unknown guns change nothing.
    void Pickup(int gunId);

    // A gun that isn't carried changes nothing.
    void ChangePrimary();
    void ChangeSecondary() { ChangeWeapon(Pan); }
    void ChangeWeapon(int gunId);

    // While the trigger is held, any weapon that comes into the hand goes on firing.
    void HoldTrigger(bool held);
    bool IsTriggerHeld() const { return _isTriggerHeld; }
    // True when the local player has fired a gun that fires on release. An automatic one fires in the next update.
    bool Attack();
    void StopAttack();
    void Pressure();

private:
    component::Element* Carried(int gunId) const;
    std::optional<element::Gun> CatalogueGun(int gunId) const;
    void AddClip(BattleGunPrefab& prefab, const element::Gun& gun);
    void TakeInHand(int gunId);
    void Weigh(const BattleGunPrefab& prefab);
    void ObeyTrigger();
    component::StateSender& States() const;

    std::map<int, Ref<component::Element>> _map; // by gun id
    int _gunId = 0;
    bool _isTriggerHeld = false;
    float _rad = 0; // the aim of the gun last dropped, for the next
};
