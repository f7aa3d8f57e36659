#include "server/dungeon/Loot.h"

#include "app/messages_cn/equip/EquipMessages.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Equipment.h"
#include "server/rules/Hub.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "server/rules/Vip.h"

namespace server {

void noteProgress(Player& player) {
    Account& account = player.account;
    const record::StoredLoot& loot = account.unfinishedRun;
    if (!tables().dungeons.contains(loot.raidsId)) return;
    auto& progress = account.raidsInfos;
    auto known =
        std::find_if(progress.begin(), progress.end(), [&](auto& info) { return info.raidsId == loot.raidsId; });
    if (known == progress.end()) known = progress.insert(known, {loot.raidsId, 0});
    record::UserInfo& info = account.info;
    if (loot.clearedLevels > known->maxLevel) {
        known->maxLevel = loot.clearedLevels;
        player.world.hub().announce(player, "battle_pve_level",
                                    fmt::format("{}#{}#{}#{}", info.nickName, info.sex, loot.raidsId, known->maxLevel));
    }
    info.isNewPlayer = 0;
    if (loot.raidsId != info.maxRaidsId) return;
    info.maxRaidsLv = known->maxLevel;
    if (known->maxLevel >= tables().dungeons.at(loot.raidsId).levels && tables().dungeons.contains(loot.raidsId + 1)) {
        ++info.maxRaidsId;
        info.maxRaidsLv = 0;
    }
}

record::StoredLoot payLoot(Player& player) {
    Account& account = player.account;
    noteProgress(player);
    record::StoredLoot loot = std::exchange(account.unfinishedRun, {});
    if (!tables().dungeons.contains(loot.raidsId)) return {};
    loot.gold = static_cast<int>(loot.gold * cardFactor(account, ItemType::GOLD_CARD) * vipBonusOf(account).gold);
    account.info.gold += loot.gold;

    std::erase_if(loot.equipIds, [](int equipId) { return !tables().equips.GetEquip(equipId); });
    giveEquips(player, loot.equipIds);
    for (const auto& piece : loot.pieces) {
        for (record::UserOwnWeapon& weapon : account.info.ownedWeapons) {
            if (weapon.weaponId == piece.id)
                player.send(GC_ADD_WEAPONPIECE_ENTITY{piece.id, weapon.pieceNum += piece.num});
        }
    }
    account.info.TotalKill += loot.kills;
    noteDeed(player, Deed::Monster, loot.kills);
    noteDeed(player, Deed::Adventure, loot.clearedLevels > 0);
    return loot;
}

} // namespace server
