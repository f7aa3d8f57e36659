#include "game/ui/BattleCampsite/BattleCaDataManager.h"

#include "app/messages_cn/AccountRecords.h"
#include "engine/Modules.h"
#include "game/DataRow.h"

BattleCaDataManager& BattleCaDataManager::getInstance() { return Modules::get<BattleCaDataManager>(); }

void BattleCaDataManager::initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros) {
    DataRow::ReadAll("pvpHero", "goodsId", [&](DataRow& row) {
        const int heroId = row.Int("goodsId");
        for (const record::UserOwnHero& hero : ownedHeros) {
            if (row.Valid() && hero.heroId == heroId && hero.state == 1) SetUserHero(heroId);
        }
    });
}

int64_t BattleCaDataManager::Received(int itemType, int id) const {
    const auto found = _received.find({itemType, id});
    return found == _received.end() ? 0 : found->second;
}
