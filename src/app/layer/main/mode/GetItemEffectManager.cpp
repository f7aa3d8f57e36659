#include "app/layer/main/mode/GetItemEffectManager.h"

#include "app/layer/box/layer/CurrencyCards.h"
#include "app/layer/box/layer/GetPowerPoints.h"
#include "app/layer/box/layer/ItemCards.h"
#include "engine/Log.h"

std::shared_ptr<BaseOpenBox> GetItemEffectManager::createGetLayer(const Data& data) {
    using enum OpenBoxDefined::ItemTypes;
    switch (data.type) {
        case Coins:
            return GetCoins::Create(data.count);
        case Gems:
            return GetGems::Create(data.count);
        case Doubleler:
            return GetDoubles::Create(data.count);
        case PowerPoints:
            return GetPowerPoints::Create(data.itemForId, data.count);
        case Brawlers:
            return GetNewBrawlers::Create(data.id);
        case Dance:
            return GetNewDance::Create(data.id);
        case Weapon:
            return GetNewWeapons::Create(data.id);
        default:
            logError("[GetItemEffectManager] 未找到此类型! type: {}, id: {}", static_cast<int>(data.type), data.id);
            return nullptr;
    }
}
