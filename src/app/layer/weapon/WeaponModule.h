// The keeper of the player's first-generation weapons: their levels, energy, cups and skins. It makes the view models
// of the weapon screens, sends the four weapon requests and applies their replies, also those that come when no screen
// is open. The records are those of `DataManager::weaponTable()`, which start-up fills before it calls `Load`.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/Color.h"
#include "engine/Signal.h"
#include "engine/Weak.h"

class Control;
class WeaponCellListVM;
class WeaponCellVM;
class WeaponPropVM;
class WeaponUpgradeVM;
struct GC_BUY_WEAPON_SKIN;
struct GC_EQUIP_WEAPON;
struct GC_SETUP_WEAPON_SKIN;
struct GC_WEAPON_LEVEL_UP;
struct WeaponRow;

struct WeaponPowerInfo {
    bool isMax = true; // the top level, where there is no energy to show
    int power = 0;
    int upgradePower = 0;
    int rarity = 0;
    Color bgColor;
    Color fontColor;
};

struct WeaponCupsInfo {
    int cups = 0;
    int min = 0; // of the grade
    int max = 0; // where the next grade begins; -1 at the top
    int rank = 0;
    int level = 0;
};

struct WeaponCupsUpdate {
    int id = 0;
    int cups = 0;
    int min = 0;
    int max = 0;
    int grade = 0;
    int secondGrade = 0;
};

class WeaponModule {
public:
    WeaponModule();
    ~WeaponModule();

    // The sheet, without its ending, that has the picture of a weapon or skin for a hero's hand.
    static std::string GetAtlasName(int id);

    // Starts again from the weapon table.
    void Load();
    // From now on each request is also answered at once, as the server would.
    void SetDebug(bool isDebug) { _isDebug = isDebug; }

    // The weapon that a skin belongs to; any other id is returned unchanged.
    int GetWeaponId(int id) const;
    // Adds a weapon or a skin that the player has won elsewhere.
    void GetNewWeapon(int id);
    void GetNewPaint(int id);

    // The energy towards the next level; nothing for an unknown id.
    std::optional<WeaponPowerInfo> GetWeaponInfo(int id) const;
    void SetWeaponPower(int id, int power);
    void AddWeaponPower(int id, int add);
    // `id` may also be that of a skin.
    std::optional<WeaponCupsInfo> GetWeaponCupsInfo(int id) const;
    void SetWeaponCupInfo(const WeaponCupsUpdate& info);

    const WeaponCellListVM& CellListVM() const { return *_list; }
    // Null for an id that the list lacks.
    std::shared_ptr<WeaponCellVM> GetWeaponVM(int id) const;
    int UpgradeWeaponCount() const;
    int NewWeaponCount() const;

    // The view model for a details page. It follows the replies until `RemovePropVM`. Null for an unknown id.
    std::shared_ptr<WeaponPropVM> CreatePropVM(int id);
    void RemovePropVM() { _prop.reset(); }
    // The view models of the open weapon's neighbors in the list; null at its ends.
    std::shared_ptr<WeaponPropVM> NextPropVM();
    std::shared_ptr<WeaponPropVM> LastPropVM();
    std::shared_ptr<WeaponUpgradeVM> CreateUpgradeVM(int id);
    void RemoveUpgrafeVM() { _upgrade.reset(); }

    // Null when the player carries none of these weapons.
    const WeaponRow* GetEquipWeapon() const;

    // These two act on the weapon whose details are open, and do nothing if none is. `button` is disabled until the
    // reply has come.
    void SendEquip();
    void SendUpgrade(Weak<Control> button = {});
    void SendSkinUse(int weapon, int skin);
    void SendBuySkin(int weapon, int skin);

private:
    std::shared_ptr<WeaponRow> _Find(int id) const;
    std::shared_ptr<WeaponPropVM> _PropVMOf(const std::shared_ptr<WeaponCellVM>& cell);
    void _OnReceiveEquipWeapon(const GC_EQUIP_WEAPON& reply);
    void _OnReceiveWeaponUpgrade(const GC_WEAPON_LEVEL_UP& reply);
    void _ApplyLevel(WeaponRow& weapon, const GC_WEAPON_LEVEL_UP& reply);
    void _OnReceiveSkinUse(const GC_SETUP_WEAPON_SKIN& reply);
    void _OnReceiveBuySkin(const GC_BUY_WEAPON_SKIN& reply);

    bool _isLoaded = false;
    bool _isDebug = false;
    bool _equipRefused = false;
    std::unique_ptr<WeaponCellListVM> _list;
    std::shared_ptr<WeaponPropVM> _prop;
    std::shared_ptr<WeaponUpgradeVM> _upgrade;
    Connections _replies;
};

WeaponModule& GetWeaponModuleInstance();
// Reads the packaged weapon table and loads the module with it; a part of every start-up.
void LoadWeapon();
// The same, but the module then answers its requests itself, in place of the server.
void DebugLoadWeapon();
