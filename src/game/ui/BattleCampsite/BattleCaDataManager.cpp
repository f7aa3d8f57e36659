#include "game/ui/BattleCampsite/BattleCaDataManager.h"

#include "app/messages_cn/AccountRecords.h"
#include "engine/Modules.h"
#include "game/DataRow.h"

BattleCaDataManager& BattleCaDataManager::getInstance() { return Modules::get<BattleCaDataManager>(); }

BattleCaDataManager::BattleCaDataManager() {
    DataRow::ReadAll("pvpHero", "goodsId", [this](DataRow& row) {
        const int heroId = row.Int("goodsId");
        if (row.Valid()) _heroIds.insert(heroId);
    });
}

void BattleCaDataManager::initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros) {
    for (const record::UserOwnHero& hero : ownedHeros) {
        if (hero.state == 1 && _heroIds.contains(hero.heroId)) SetUserHero(hero.heroId);
    }
}

int64_t BattleCaDataManager::Received(int itemType, int id) const {
    const auto found = _received.find({itemType, id});
    return found == _received.end() ? 0 : found->second;
}
