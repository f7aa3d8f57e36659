#include "server/rules/Power.h"

#include "game/GameDefined.h"
#include "game/ui/equipment/data/EquipDefined.h"

namespace server {
namespace {

using record::UserOwnEquip;

std::vector<PropertyRecord> propsOf(const UserOwnEquip& equip) {
    const EquipSource& source = tables().equips;
    std::vector<PropertyRecord> props;
    const auto add = [&](const PropertyRecord* prop) {
        if (prop) props.push_back(*prop);
    };
    if (const auto base = source.GrownBaseProp(equip.baseAtt, equip.level)) add(&*base);
    for (const int id : equip.levelAtt) add(source.GetStrengthProp(id));
    for (const std::string& text : equip.addAtt_new) {
        if (const auto prop = EquipDefined::GetNewAddProp(text, source)) add(&*prop);
    }
    if (!equip.addAtt_new.empty()) return props;
    for (const int id : equip.addAtt) add(source.GetAddProp(id));
    return props;
}

std::map<int, int> wornSuits(const Account& account) {
    std::map<int, int> pieces;
    for (const UserOwnEquip& equip : account.equips) {
        const EquipDefinition* kind = tables().equips.GetEquip(equip.equipId);
        if (equip.used && kind) ++pieces[kind->suitId];
    }
    return pieces;
}

} // namespace

Tables::Hero armedHero(const Account& account, const record::UserOwnWeapon& weapon) {
    namespace Prop = G_GameDefined::BasePropTypes;
    std::map<int, double> sums;
    for (const UserOwnEquip& equip : account.equips) {
        if (!equip.used) continue;
        for (const PropertyRecord& prop : propsOf(equip)) sums[prop.type] += prop.value;
    }
    for (const auto& [suit, pieces] : wornSuits(account)) {
        for (const SuitStep& step : tables().equips.GetSuitSteps(suit)) {
            if (step.count <= pieces) sums[step.type] += step.value;
        }
    }
    Tables::Hero hero = tables().hero(weapon.weaponId, weapon.level);
    const auto raise = [&](int& stat, int fixed, int share) {
        stat = static_cast<int>(std::lround((stat + sums[fixed]) * (1 + sums[share])));
    };
    const auto share = [&](int type, double most) { return static_cast<float>(std::min(sums[type], most)); };
    raise(hero.power, Prop::Power, Prop::Power_P);
    raise(hero.hp, Prop::HP, Prop::HPMax_P);
    raise(hero.armour, Prop::Armor, Prop::Armor_P);
    raise(hero.attackSpeed, Prop::AS, Prop::AS_P);
    hero.moveSpeed += static_cast<int>(sums[Prop::MS]);
    hero.critical = share(Prop::CT, 0.8);
    hero.criticalDamage = share(Prop::CT_D, 5);
    hero.damage = share(Prop::DP, 5);
    hero.monsterDamage = share(Prop::MD_P, 5);
    hero.bossDamage = share(Prop::BD_P, 5);
    hero.protection = share(Prop::D_S, 0.6);
    hero.coolDown = share(Prop::CD_S, 0.6);
    hero.gold = share(Prop::Gold_ADD_P, 5);
    hero.lifeSteal = share(Prop::BloodSucking_P, 0.5);
    return hero;
}

int updateForce(Account& account) {
    const record::UserOwnWeapon& weapon = weaponOf(account);
    const Tables::Hero& hero = tables().hero(weapon.weaponId, weapon.level);
    EquipDefined::PowerMap fixed;
    EquipDefined::PowerMap multipliers;
    EquipDefined::AddHeroPowerMap(hero.props, fixed, multipliers);
    for (const UserOwnEquip& equip : account.equips) {
        if (equip.used) EquipDefined::AddHeroPowerMap(propsOf(equip), fixed, multipliers);
    }
    int force = EquipDefined::SumAllProps(fixed, multipliers, tables().equips) - hero.powerOffset;
    for (const auto& [suit, pieces] : wornSuits(account)) force += tables().equips.GetSuitPower(suit, pieces);
    return account.info.force = force;
}

} // namespace server
