#include "app/layer/vip/data/VipModule.h"

#include "Settings.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"

VipModule::VipModule() : level(UserInfo::getVipLevel()), pay(UserInfo::getTotalPay()) {
    if (const std::vector<VipRow>* rows = DataManager::getVipConfig()) {
        // The first row is level 0.
        for (size_t i = 1; i < rows->size() && i <= VipDefinition::TopLevel; ++i) _levels.emplace_back(rows->at(i));
    }
    _events += EventManager::addEventListener<GC_VIP_LEVEL_UP>(this, &VipModule::levelUp);
    _events += EventManager::addEventListener<UPDATE_TOTALPAY>(
        [this](const UPDATE_TOTALPAY& event) { pay.set(event.totalPay); });
    _events +=
        EventManager::addEventListener<UPDATE_VIP_LV>([this](const UPDATE_VIP_LV& event) { level.set(event.vip); });
}

// Sets the level here first, because listeners to the profile ask this module for the new level's bonuses.
void VipModule::levelUp(const GC_VIP_LEVEL_UP& message) {
    level.set(message.newLevel);
    UserInfo::setVipLevel(message.newLevel);
    pay.set(message.totalPay);
}

bool VipModule::isMaxLevel() const { return getLevel() >= std::ssize(_levels); }

double VipModule::getUpNeedPay() const {
    const VipLevelData* next = isMaxLevel() ? nullptr : getLevelData(getLevel() + 1);
    if (!next) return 0;
    // Payments abroad are counted in cents.
    return static_cast<double>(next->getTotalPay() - getPay()) * (IS_OVERSEAS() ? 0.01 : 1);
}

int64_t VipModule::getNeedPayByLevel(int targetLv) const {
    const VipLevelData* target = isMaxLevel() ? nullptr : getLevelData(targetLv);
    return target ? target->getTotalPay() - getPay() : 0;
}

float VipModule::getProgress() const {
    const VipLevelData* next = isMaxLevel() ? nullptr : getLevelData(getLevel() + 1);
    if (!next || next->getTotalPay() <= 0) return 1;
    return static_cast<float>(getPay()) / static_cast<float>(next->getTotalPay());
}

const VipLevelData* VipModule::getLevelData(int wanted) const {
    return findIn(_levels, wanted, &VipLevelData::getLevel);
}

VipModule& GetVipInstance() { return Modules::get<VipModule>(); }
