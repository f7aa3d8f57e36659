#include "app/model/player/PlayerGear.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/SlotContent.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/model/player/PlayerTips.h"
#include "app/model/player/Weapon.h"
#include "app/utility/TextTools.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

namespace classic {
namespace {

constexpr int FarSightedGun = 10006; // with it the telescope shows more
constexpr int SilentGun = 10009;
constexpr int NoBandageGun = 10017;
constexpr int RemoteMine = 5030;
constexpr int Candy = 70002;
constexpr Color Praise{0, 255, 0};

bool isA(const ItemData& row, std::string_view kind) { return row.itemType.find(kind) != std::string::npos; }
bool isWeapon(const ItemData& row) { return isA(row, "gun") || isA(row, "knife"); }

// Gear whose effect a newcomer can't guess from its picture.
bool isExplained(int id) { return id >= 5001 && id <= 5018 && !(id >= 5010 && id <= 5012); }

} // namespace

void PlayerGear::equipItem(const record::MapItem& item, bool isTip, bool isForce) {
    const auto found = DataManager::getItemData(item.id, item.level);
    if (!found) return;
    const GearItem row{*found, item.number, item.useType};
    if (isWeapon(row)) {
        equipWeapon(row, isForce);
    } else if (isA(row, "grenade")) {
        if (_player.IsSelf()) equipGrenade(row);
    } else if (isA(row, "gold")) {
        _player.Effects().playAddGold(row.number);
    } else {
        equipProp(row);
    }
    if (_player.IsSelf() && row.itemType == "bandage") playMatchEffect(_player, "effect_pickup_bandage");
    if (!_player.Sight().isBeObserving()) return;

    if (_player.IsSelf()) {
        EventManager::dispatchEvent(CHANGE_EQUIP{});
        if (!isWeapon(row)) GameManager::changeEquipState();
    }
    if (!isTip) return;
    playMatchEffect(_player, "effect_pickup");
    addEquipSign(item.id);
}

// --- Weapons.

void PlayerGear::equipWeapon(const GearItem& row, bool isForce) {
    PlayerAttack& attack = _player.Attack();
    const Weapon* same = attack.getWeapon(row.id);
    if (!isForce && same && same->Data().level == row.level) return;

    // If the player held the replaced weapon, the new one is also held.
    const bool isGun = isA(row, "gun");
    bool isInHand = true;
    if (const Weapon* former = isGun ? attack.Gun() : attack.getWeapon(PlayerAttack::Knife)) {
        isInHand = attack.ShowingWeaponId() == former->Id();
        if (isGun && _player.Sight().isBeObserving()) removeWeaponBuff(*former);
        attack.RemoveWeapon(former->Id());
    }
    const auto weapon = std::make_shared<Weapon>(row, _player);
    attack.AddWeapon(weapon);
    if (isInHand) attack.setWeapon(row.id);

    if (isGun) {
        _glassViewScale = row.id == FarSightedGun ? 0.4F : 0.5F;
        _isNoStep = row.id == SilentGun;
        if (_player.IsSelf()) {
            weapon->Reloading();
            _player.Bars().UpdateClipScale(*weapon);
        }
    }
    if (!_player.Sight().isBeObserving()) return;
    // The former gun's icons may also have been the other weapon's.
    for (const auto& [id, carried] : attack.Weapons()) addWeaponBuff(*carried);
    showWeaponSlot(row);
}

void PlayerGear::showWeaponSlot(const GearItem& row) {
    const bool isGun = row.id > PlayerAttack::Knife;
    if (isGun) {
        _player.data.gunId = row.id;
        EventManager::dispatchEvent(ENABLED_SLOT{.location = SlotLocation::treat});
        if (row.id == NoBandageGun) EventManager::dispatchEvent(DISABLED_SLOT{.location = SlotLocation::treat});
    }
    const SlotContent content{.id = row.id, .shootCD = row.weapon ? row.weapon->shootCD : 0, .weapon = row};
    EventManager::dispatchEvent(
        CHANGE_SLOT{.location = isGun ? SlotLocation::weapon_1 : SlotLocation::weapon_0, .data = &content});
}

// --- Gear.

void PlayerGear::equipProp(const GearItem& row) {
    _equips[row.itemType] = row;
    int level = 0;
    for (const auto& [type, equip] : _equips) level += equip.level;
    if (level > 0) _player.Bars().setLevel(level);
    if (row.itemType == "bandage" && _player.Sight().isBeObserving()) {
        EventManager::dispatchEvent(REFRESH_SLOT_NUMBER{.location = SlotLocation::treat, .number = row.number});
    }
}

void PlayerGear::setBandageNumber(int number) {
    if (const auto bandage = _equips.find("bandage"); bandage != _equips.end()) bandage->second.number = number;
}

int PlayerGear::getItemsTotalLevel() const {
    int level = 0;
    for (const auto& [type, equip] : _equips) {
        if (type != "bandage" && type != "gold") level += equip.level;
    }
    return level;
}

// --- Props.

void PlayerGear::equipGrenade(const GearItem& row) {
    GearItem& prop = _grenades[row.id];
    const float cdTime = prop.cdTime; // keeps running
    prop = row;
    prop.cdTime = cdTime;
    changeGrenade();
}

const GearItem* PlayerGear::carriedProp(int id) const {
    const auto found = _grenades.find(id);
    return found != _grenades.end() && found->second.number != 0 ? &found->second : nullptr;
}
const GearItem* PlayerGear::FistGrenade() const { return carriedProp(_fistGrenade); }
const GearItem* PlayerGear::SecondGrenade() const { return carriedProp(_secondGrenade); }

// A prop that has run out leaves its slot, and a prop without a slot takes a free one.
void PlayerGear::changeGrenade() {
    for (int* slot : {&_fistGrenade, &_secondGrenade}) {
        if (!carriedProp(*slot)) *slot = 0;
    }
    for (const auto& [id, prop] : _grenades) {
        if (prop.number == 0 || id == _fistGrenade || id == _secondGrenade) continue;
        const bool isArmed = id == RemoteMine && prop.useType == 1;
        if (_fistGrenade == 0) {
            _fistGrenade = id;
        } else if (_secondGrenade == 0) {
            _secondGrenade = id;
        } else if (isArmed) {
            _fistGrenade = id; // it waits to be set off
        }
    }
    EventManager::dispatchEvent(CHANGE_GRENADE{});
}

void PlayerGear::setFistGrenadeById(int id) {
    if (!carriedProp(id)) return;
    if (_secondGrenade == id) _secondGrenade = _fistGrenade;
    _fistGrenade = id;
    changeGrenade();
}

void PlayerGear::setSecondGrenadeById(int id) {
    if (!carriedProp(id)) return;
    if (_fistGrenade == id) _fistGrenade = _secondGrenade;
    _secondGrenade = id;
    changeGrenade();
}

void PlayerGear::setGrenadeNumber(int id, int number, int useType) {
    if (const auto found = _grenades.find(id); found != _grenades.end()) {
        found->second.number = number;
        found->second.useType = useType;
        found->second.cdTime = _player.data.grenadeCD;
    }
    if (id == _fistGrenade || id == _secondGrenade) {
        const int location = id == _fistGrenade ? 1 : 2;
        EventManager::dispatchEvent(GRENADE_CD{.id = id, .location = location, .useType = useType});
    }
    if (number == 0) {
        ClearGrenadeAim();
        setAttackCircle(false);
    }
    changeGrenade();
    if (_player.IsSelf()) EventManager::dispatchEvent(CHANGE_EQUIP{});
}

void PlayerGear::KeepOnly(const std::vector<record::MapItem>& items) {
    const auto isListed = [&](int id) { return std::ranges::find(items, id, &record::MapItem::id) != items.end(); };
    for (auto& [id, prop] : _grenades) {
        if (!isListed(id)) prop.number = prop.useType = 0;
    }
    changeGrenade();
    const auto bandage = _equips.find("bandage");
    if (bandage == _equips.end() || isListed(bandage->second.id)) return;
    setBandageNumber(0);
    EventManager::dispatchEvent(REFRESH_SLOT_NUMBER{.location = SlotLocation::treat, .number = 0});
}

void PlayerGear::updateCD(float dt) {
    for (auto& [id, prop] : _grenades) prop.cdTime = std::max(0.F, prop.cdTime - dt);
}

bool PlayerGear::setGrenadeAim(Vec2 direction, float ratio, bool isSend, const GearItem& prop) {
    const float range = prop.throwRange;
    _grenade = prop;
    _grenade->isSend = isSend;
    setAttackCircle(true, range, isSend);
    if (!_grenadeAimPos) {
        if (const auto target = GameManager::getAutoThrowPoint(range + prop.explosion)) {
            const Vec2 way = *target - _player.Movement().CurrPos();
            _grenadeAimPos = way.length() > range ? way.normalized() * range : way;
            return true;
        }
    }
    _grenadeAimPos = direction * (range * ratio);
    return false;
}

void PlayerGear::ClearGrenadeAim() {
    _grenadeAimPos.reset();
    _grenade.reset();
}

void PlayerGear::setAttackCircle(bool isShow, float range, bool isNormal) {
    if (!isShow) {
        if (_throwCircle) _throwCircle->setVisible(false);
        return;
    }
    if (!_throwCircle) _throwCircle = _player.addChild(Sprite::create("#grenade_throw_range.png"), Player::WeaponPos);
    _throwCircle->setVisible(true);
    _throwCircle->setScale(range / (_throwCircle->width() / 2) / _player.scale());
    _throwCircle->setColor(isNormal ? Color{} : Color{255, 0, 0});
}

// --- Icons.

void PlayerGear::addSkillBuff() {
    if (!_player.Sight().isBeObserving()) return;
    for (const auto& role : DataManager::roleList().roleList) {
        if (role.itemId != _player.RoleId()) continue;
        for (const int id : idsIn(role.skills)) {
            EventManager::dispatchEvent(ADD_BUFF_ICON{
                .buffId = id, .iconId = std::to_string(id), .descId = std::to_string(id), .isRole = true});
        }
    }
}

void PlayerGear::addWeaponBuff(const Weapon& weapon) {
    if (!weapon.Data().weapon) return;
    for (const int id : idsIn(weapon.Data().weapon->buffs)) {
        EventManager::dispatchEvent(
            ADD_BUFF_ICON{.buffId = id, .iconId = std::to_string(id), .descId = std::to_string(id), .isGun = true});
    }
}

void PlayerGear::removeWeaponBuff(const Weapon& weapon) {
    if (!weapon.Data().weapon) return;
    for (const int id : idsIn(weapon.Data().weapon->buffs)) EventManager::dispatchEvent(REMOVE_BUFF_ICON{.buffId = id});
}

void PlayerGear::AddAllBuffs() {
    addSkillBuff();
    for (const auto& [id, weapon] : _player.Attack().Weapons()) addWeaponBuff(*weapon);
}

// --- The sign of a pick-up: four rings that rise from the feet, and the name.

void PlayerGear::addEquipSign(int id) {
    using namespace Actions;
    constexpr int SignZ = 100;
    constexpr int Rings = 4;
    _player.addChild(Sprite::create("#pick_down.png"), SignZ)
        ->runAction(sequence({delay(0.15F), fadeOut(0.1F), removeSelf()}));
    for (int i = 0; i < Rings; ++i) {
        const auto ring =
            _player.addChild(Sprite::create("#pick_up.png"), {.at = Vec2{0, -5}, .anchor = Anchor::Bottom, .z = SignZ});
        ring->setOpacity(200);
        ring->runAction(sequence({delay(0.07F * static_cast<float>(i)), moveBy(0.1F, {0, 60}), removeSelf()}));
    }

    const ItemTextInfo item = i18n::getBattleItemInfo(id);
    const std::string name = item.name.empty() ? i18n::getWeaponInfo(id).name : item.name;
    PlayerTips& tips = _player.Tips();
    if (!name.empty()) tips.addNoticeTip(ReadyText(i18n::text("picked_up") + name));
    if (isExplained(id) && !item.description.empty()) tips.addNoticeTip(ReadyText(item.description), Praise);
    if (id == Candy) tips.addNoticeTip("糖果 + 1", Praise);
}

} // namespace classic
