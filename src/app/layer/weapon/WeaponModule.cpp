#include "app/layer/weapon/WeaponModule.h"

#include "app/events/InventoryEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "app/layer/weapon/vm/WeaponUpgradeVM.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/debug/KestDebug.h"

namespace {

constexpr std::string_view WeaponTableFile = "debug/Weapon.json";

template <size_t Count>
bool listed(const int (&ids)[Count], int id) {
    return std::ranges::find(ids, id) != std::end(ids);
}

void checkWeaponRed() { EventManager::dispatchEvent(CHECK_WEAPON_RED{}); }

// Also finds the weapon of a skin.
std::shared_ptr<WeaponRow> GetWeaponById(int id) {
    const auto& table = DataManager::weaponTable();
    if (const auto weapon = table.find(id); weapon != table.end()) return weapon->second;
    for (const auto& [weaponId, weapon] : table) {
        if (weapon->skin(id)) return weapon;
    }
    return nullptr;
}

} // namespace

WeaponModule::WeaponModule() : _list(std::make_unique<WeaponCellListVM>()) {}
WeaponModule::~WeaponModule() = default;

std::string WeaponModule::GetAtlasName(int id) {
    constexpr int FirstSheetWeapons[] = {10002, 10003, 10004, 10005, 10006, 10007, 10008, 10009, 10010, 10020};
    constexpr int FirstSheetSkins[] = {10102, 10103, 10105, 10106, 10107, 10108, 10109, 10110, 10111, 10116};
    const int number = id % 10000;
    int atlas = listed(FirstSheetWeapons, id) ? 1 : 2;
    if (number > 300) {
        atlas = listed(FirstSheetWeapons, id - 300) ? 5 : 6;
    } else if (number > 200) {
        atlas = listed(FirstSheetWeapons, id - 200) ? 3 : 4;
    } else if (number > 100) {
        atlas = listed(FirstSheetSkins, id) ? 20 : 21;
    }
    return fmt::format("spine/mainPlayer/weapon_spine_main_{}", atlas);
}

void WeaponModule::Load() {
    _prop.reset();
    _upgrade.reset();
    _replies.clear();
    _replies += EventManager::addEventListener<GC_EQUIP_WEAPON>(this, &WeaponModule::_OnReceiveEquipWeapon);
    _replies += EventManager::addEventListener<GC_WEAPON_LEVEL_UP>(this, &WeaponModule::_OnReceiveWeaponUpgrade);
    _replies += EventManager::addEventListener<GC_SETUP_WEAPON_SKIN>(this, &WeaponModule::_OnReceiveSkinUse);
    _replies += EventManager::addEventListener<GC_BUY_WEAPON_SKIN>(this, &WeaponModule::_OnReceiveBuySkin);
    _isLoaded = true;
    for (const auto& [id, weapon] : DataManager::weaponTable()) {
        weapon->unlockCups = HonorItemListInstance().GetExpById(id);
    }
    _list = std::make_unique<WeaponCellListVM>(DataManager::weaponTable());
}

int WeaponModule::GetWeaponId(int id) const {
    const auto weapon = GetWeaponById(id);
    return weapon ? weapon->id : id;
}

void WeaponModule::GetNewWeapon(int id) {
    logInfo("WeaponModule:GetNewWeapon: {}", id);
    const auto weapon = _Find(id);
    if (!weapon || weapon->level > 0) return;
    weapon->level = 1;
    _list->Upgrade(id, 1);
    _list->Sort();
    checkWeaponRed();
}

void WeaponModule::GetNewPaint(int id) {
    if (!_isLoaded) return;
    for (const auto& [weaponId, weapon] : DataManager::weaponTable()) {
        if (WeaponSkinRow* skin = weapon->skin(id)) skin->owned = true;
    }
}

std::optional<WeaponPowerInfo> WeaponModule::GetWeaponInfo(int id) const {
    const auto weapon = _Find(id);
    if (!weapon) return std::nullopt;
    const WeaponRarity& rarity = WeaponDefined::RarityInfo(weapon->quality);
    WeaponPowerInfo info{.rarity = weapon->quality, .bgColor = rarity.bg, .fontColor = rarity.font};
    // Level 1 comes with the weapon, not with energy.
    const int next = std::max(weapon->level + 1, 2);
    if (const WeaponLevelRow* row = weapon->levelRow(next)) {
        info.isMax = false;
        info.power = weapon->energy;
        info.upgradePower = row->unlockEnergy;
    } else {
        logInfo("WeaponModule:GetWeaponPowerInfo() 获取能量失败, 枪械已满级 lv = {}", next);
    }
    return info;
}

void WeaponModule::SetWeaponPower(int id, int power) {
    const auto weapon = _Find(id);
    if (!weapon) return;
    weapon->energy = power;
    _list->SetWeaponPower(id, power);
}

void WeaponModule::AddWeaponPower(int id, int add) {
    const auto weapon = _Find(id);
    if (!weapon) return;
    SetWeaponPower(id, weapon->energy + add);
    checkWeaponRed();
}

std::optional<WeaponCupsInfo> WeaponModule::GetWeaponCupsInfo(int id) const {
    const auto weapon = GetWeaponById(id);
    if (!weapon) return std::nullopt;
    const record::WeaponGrade& grade = weapon->weaponGrade;
    return WeaponCupsInfo{weapon->cup, grade.cups, grade.maxCups, grade.secondGrade, weapon->level};
}

void WeaponModule::SetWeaponCupInfo(const WeaponCupsUpdate& info) {
    const auto weapon = _Find(info.id);
    if (!weapon) return;
    weapon->cup = info.cups;
    weapon->weaponGrade = {info.min, info.max, info.grade, info.secondGrade};
    _list->UpdateCupsInfo(info.id);
}

std::shared_ptr<WeaponCellVM> WeaponModule::GetWeaponVM(int id) const { return _list->GetWeapon(id); }
int WeaponModule::UpgradeWeaponCount() const { return _list->UpgradeWeaponCount(); }
int WeaponModule::NewWeaponCount() const { return _list->NewWeaponCount(); }

std::shared_ptr<WeaponPropVM> WeaponModule::CreatePropVM(int id) {
    const auto weapon = _Find(id);
    if (!weapon) return nullptr;
    const auto cell = GetWeaponVM(id);
    if (cell) cell->OffNew();
    _prop = std::make_shared<WeaponPropVM>(weapon, cell.get());
    checkWeaponRed();
    return _prop;
}

std::shared_ptr<WeaponPropVM> WeaponModule::NextPropVM() {
    const auto cell = _prop ? GetWeaponVM(_prop->Id()) : nullptr;
    return cell ? _PropVMOf(cell->Next()) : nullptr;
}

std::shared_ptr<WeaponPropVM> WeaponModule::LastPropVM() {
    const auto cell = _prop ? GetWeaponVM(_prop->Id()) : nullptr;
    return cell ? _PropVMOf(cell->Last()) : nullptr;
}

std::shared_ptr<WeaponPropVM> WeaponModule::_PropVMOf(const std::shared_ptr<WeaponCellVM>& cell) {
    return cell ? CreatePropVM(cell->Id()) : nullptr;
}

std::shared_ptr<WeaponUpgradeVM> WeaponModule::CreateUpgradeVM(int id) {
    const auto weapon = _Find(id);
    if (!weapon) return nullptr;
    return _upgrade = std::make_shared<WeaponUpgradeVM>(weapon);
}

const WeaponRow* WeaponModule::GetEquipWeapon() const { return GetWeaponById(UserInfo::getEquipWeaponId()).get(); }

std::shared_ptr<WeaponRow> WeaponModule::_Find(int id) const {
    if (!_isLoaded) return nullptr;
    const auto& table = DataManager::weaponTable();
    const auto weapon = table.find(id);
    return weapon == table.end() ? nullptr : weapon->second;
}

// The listeners of `Load` apply the replies. The server sends the same messages after a login and for the list of guns,
// to tell what the player already has, so each request checks for its answer. A refusal may name no weapon.

void WeaponModule::SendEquip() {
    if (!_prop) return;
    const int id = _prop->Id();
    _equipRefused = false;
    const auto isAnswer = [this, id](const GC_EQUIP_WEAPON& reply) {
        return !reply.msg.empty() || GetWeaponId(reply.weaponId) == id;
    };
    askServer<GC_EQUIP_WEAPON>(CG_EQUIP_WEAPON{id}, [] {},
                               {.isRepeatable = true, .isAnswer = answerWith<GC_EQUIP_WEAPON>(isAnswer)});
    if (_isDebug) EventManager::dispatchEvent(GC_EQUIP_WEAPON{.weaponId = id});
}

void WeaponModule::SendUpgrade(Weak<Control> button) {
    if (!_prop) return;
    const int id = _prop->Id();
    const int next = _prop->Info().lv + 1;
    const auto isAnswer = [id, next](const GC_WEAPON_LEVEL_UP& reply) {
        return !reply.msg.empty() || (reply.weaponId == id && reply.level >= next);
    };
    const AskOptions options{.control = button, .isAnswer = answerWith<GC_WEAPON_LEVEL_UP>(isAnswer)};
    if (!askServer<GC_WEAPON_LEVEL_UP>(
            CG_WEAPON_LEVEL_UP{id}, [] {}, options))
        return;
    if (!_isDebug) return;
    GC_WEAPON_LEVEL_UP reply{.weaponId = id,
                             .level = next,
                             .gold = static_cast<int>(UserInfo::getUserGold()),
                             .gems = static_cast<int>(UserInfo::getUserGem())};
    if (next == 3) reply.unlockSkinId = {10200 + id % 10000};
    if (next == 6) reply.unlockSkinId = {10300 + id % 10000};
    EventManager::dispatchEvent(reply);
}

void WeaponModule::SendSkinUse(int weapon, int skin) {
    NetworkManager::sendAsyncMessage(fmt::format("look of {}", weapon), [weapon, skin] {
        SendCG_SETUP_WEAPON_SKIN({weapon, skin});
    });
    if (_isDebug) EventManager::dispatchEvent(GC_SETUP_WEAPON_SKIN{.weaponId = weapon, .skin = skin});
}

void WeaponModule::SendBuySkin(int weapon, int skin) {
    const auto isAnswer = [skin](const GC_BUY_WEAPON_SKIN& reply) { return !reply.msg.empty() || reply.skin == skin; };
    askServer<GC_BUY_WEAPON_SKIN>(CG_BUY_WEAPON_SKIN{.skin = skin, .weaponId = weapon}, [] {},
                                  {.isAnswer = answerWith<GC_BUY_WEAPON_SKIN>(isAnswer)});
    if (_isDebug) EventManager::dispatchEvent(GC_BUY_WEAPON_SKIN{.weaponId = weapon, .skin = skin});
}

void WeaponModule::_OnReceiveEquipWeapon(const GC_EQUIP_WEAPON& reply) {
    _equipRefused = !reply.msg.empty();
    if (_equipRefused) {
        logInfo("装备武器失败: {}", reply.msg);
        return Toast::show(LocalText(reply.msg));
    }
    UserInfo::setEquipWeaponId(reply.weaponId);
    const auto weapon = GetWeaponById(reply.weaponId);
    if (!weapon) return logError("_OnReceiveEquipWeapon 装备武器失败 weapon == nil id: {}", reply.weaponId);
    if (_prop && _prop->Id() == weapon->id) _prop->Equip();
    EventManager::dispatchEvent(UPDATE_SELF_MEMBER_SHOW{.weaponId = reply.weaponId, .weaponLevel = weapon->level});
}

void WeaponModule::_OnReceiveWeaponUpgrade(const GC_WEAPON_LEVEL_UP& reply) {
    if (!reply.msg.empty()) {
        logInfo("WeaponModule:_OnReceiveWeaponUpgrade(event) 升级失败: {}", reply.msg);
        return Toast::show(LocalText(reply.msg));
    }
    logInfo("_OnReceiveWeaponUpgrade 升级成功");
    if (const auto weapon = _Find(reply.weaponId)) _ApplyLevel(*weapon, reply);
}

void WeaponModule::_ApplyLevel(WeaponRow& weapon, const GC_WEAPON_LEVEL_UP& reply) {
    if (reply.cup > 0) {
        // This message carries no grade. The server's last one stays valid while the trophies are within its bounds.
        record::WeaponGrade grade = weapon.weaponGrade;
        const bool isLast = grade.maxCups < 0;
        if (reply.cup < grade.cups || (!isLast && reply.cup >= grade.maxCups)) grade = weaponGradeAt(reply.cup);
        SetWeaponCupInfo({weapon.id, reply.cup, grade.cups, grade.maxCups, grade.grade, grade.secondGrade});
    }
    // No new level: the server only reports the energy, or the reply came twice.
    if (reply.level == weapon.level) {
        SetWeaponPower(weapon.id, reply.energy);
        return checkWeaponRed();
    }
    KestDebug::WriteTabelToFile(MessageJson::toJson(reply), fmt::format("Weapon_{}_{}", reply.weaponId, reply.level));
    const bool wasOwned = weapon.level > 0;
    weapon.energy -= weapon.energyBetween(weapon.level, reply.level);
    weapon.level = reply.level;
    std::vector<int> unlocked;
    for (const int id : reply.unlockSkinId) {
        WeaponSkinRow* skin = weapon.skin(id);
        if (skin && !std::exchange(skin->owned, true)) unlocked.push_back(id);
    }
    // SetLevel, not Upgrade: the player had this gun before. New guns come through `GetNewWeapon`.
    if (const auto cell = GetWeaponVM(weapon.id)) cell->SetLevel(reply.level);
    if (GetEquipWeapon() == &weapon)
        EventManager::dispatchEvent(
            UPDATE_SELF_MEMBER_SHOW{.weaponId = UserInfo::getEquipWeaponId(), .weaponLevel = weapon.level});
    if (!wasOwned) _list->Sort();
    // The player may have opened another weapon meanwhile.
    if (const auto prop = _prop; prop && prop->Id() == weapon.id) {
        prop->Upgrade(reply.level);
        for (const int id : unlocked) {
            Toast::show("恭喜您解锁了新皮肤！");
            prop->UnlockSkin(id);
            EventManager::dispatchEvent(UNLOCK_NEW_SKIN{id});
        }
    }
    if (const auto upgrade = _upgrade; upgrade && upgrade->Id() == weapon.id) upgrade->Upgrade(reply.level);
    checkWeaponRed();
}

void WeaponModule::_OnReceiveSkinUse(const GC_SETUP_WEAPON_SKIN& reply) {
    if (!reply.msg.empty()) {
        // The "use" button equips the weapon and its skin at once, so a refusal of both is shown only once.
        if (!std::exchange(_equipRefused, false)) Toast::show(LocalText(reply.msg));
        return;
    }
    const auto weapon = _Find(reply.weaponId);
    if (!weapon) return;
    weapon->equipSkinId = reply.skin;
    _list->UseSkin(weapon->id, reply.skin);
    if (GetEquipWeapon() != weapon.get()) return;
    UserInfo::setEquipWeaponId(reply.skin);
    EventManager::dispatchEvent(UPDATE_SELF_MEMBER_SHOW{.weaponId = reply.skin, .weaponLevel = 1});
}

void WeaponModule::_OnReceiveBuySkin(const GC_BUY_WEAPON_SKIN& reply) {
    if (!reply.msg.empty()) return Toast::show(LocalText(reply.msg));
    const auto weapon = _Find(reply.weaponId);
    if (!weapon) return;
    WeaponSkinRow* skin = weapon->skin(reply.skin);
    if (!skin || std::exchange(skin->owned, true)) return;
    if (_prop && _prop->Id() == weapon->id) _prop->BuySkin(reply.skin);
}

WeaponModule& GetWeaponModuleInstance() { return Modules::get<WeaponModule>(); }

void LoadWeapon() {
    DataManager::setWeaponTable(readWeaponRows(Json::readFile(WeaponTableFile).value_or(Json())));
    GetWeaponModuleInstance().Load();
}

void DebugLoadWeapon() {
    GetWeaponModuleInstance().SetDebug(true);
    if (Files::exists(WeaponTableFile)) LoadWeapon();
}
