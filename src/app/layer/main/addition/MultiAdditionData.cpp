#include "app/layer/main/addition/MultiAdditionData.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/vip/data/VipModule.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"

MultiAdditionData& MultiAdditionData::getInstance() { return Modules::get<MultiAdditionData>(); }

MultiAdditionData::MultiAdditionData() {
    _connections += EventManager::addEventListener<UPDATE_VIP_LV>(this, &MultiAdditionData::updateVipLevel);
    _connections += Scheduler::every(1, [this] { updateAdditionDate(); });
}

void MultiAdditionData::updateAdditionData(const GC_USER_ADDITION& data) {
    doubleExpTimes.set(data.doubleExpCount);
    doubleGoldTimes.set(data.doubleGoldCount);
    vipExpAddition.set(data.vipExpAddition);
    vipGoldAddition.set(data.vipGoldAddition);
    onehalfExpTimes.set(data.onePointFiveExpCount);
    onehalfGoldTimes.set(data.onePointFiveGoldCount);
    doubleExpDate.set(data.doubleExpTime);
    doubleGoldDate.set(data.doubleGoldTime);
    onehalfExpDate.set(data.onePointFiveExpTime);
    onehalfGoldDate.set(data.onePointFiveGoldTime);
    updateShowIconsData();
}

// A VIP multiplier of 1 alone is no boost. An int is too small for some of these sums.
void MultiAdditionData::updateShowIconsData() {
    const double exp = 0.0 + doubleExpTimes.get() + onehalfExpTimes.get() + doubleExpDate.get() + onehalfExpDate.get();
    const double gold =
        0.0 + doubleGoldTimes.get() + onehalfGoldTimes.get() + doubleGoldDate.get() + onehalfGoldDate.get();
    showIcons.set({exp + vipExpAddition.get() > 1, gold + vipGoldAddition.get() > 1});
}

void MultiAdditionData::updateVipLevel() {
    const VipLevelData* level = GetVipInstance().getNowLevelData();
    vipExpAddition.set(level ? level->getExpAddition() : 1);
    vipGoldAddition.set(level ? level->getGoldAddition() : 1);
    updateShowIconsData();
}

void MultiAdditionData::updateAdditionDate() {
    for (Property<int>* date : {&doubleExpDate, &doubleGoldDate, &onehalfExpDate, &onehalfGoldDate}) {
        if (date->get() > 0) date->set(date->get() - 1);
    }
    updateShowIconsData();
}
