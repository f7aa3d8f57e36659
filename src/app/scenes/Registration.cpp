#include "app/scenes/Registration.h"

#include <algorithm>

#include "app/manager/GameManager.h"
#include "app/sdk/DeviceIds.h"
#include "app/utility/GameInfo.h"
#include "engine/Platform.h"
#include "engine/text/Utf8.h"

CG_REGISTER Registration::request() {
    return {.deviceId = GameInfo::getDeviceId(),
            .boundId = GameInfo::getBoundId(),
            .sex = 1,
            .accessToken = GameInfo::getWXAccess_token(),
            .channel = GameInfo::getChannel(),
            .platform = std::string(Platform::kind() == Platform::Kind::Mac ? "default" : Platform::name()),
            .pkgChannel = GameManager::getChannelId(),
            .umDevToken = GetPushDeviceToken()};
}

void Registration::sendAutomatic() {
    CG_REGISTER message = request();
    message.sdklogintype = GameInfo::getSdklogintype();
    message.sdkToken = GameInfo::getJVAccess_token();
    message.sdkdata = GameInfo::getPhoneNumber();
    SendCG_REGISTER(message);
}

void Registration::storeId(const GC_REGISTER_SUCCESS& reply) {
    if (reply.deviceId.empty()) return;
    if (GameInfo::getAccountType() == "deviceId") GameInfo::setDeviceId(reply.deviceId);
    if (GameInfo::getAccountType() == "openId") GameInfo::setPlatformId(reply.deviceId);
}

bool Registration::hasEmoji(std::string_view name) {
    const std::u32string characters = Utf8::decode(name);
    return std::any_of(characters.begin(), characters.end(), [](char32_t character) { return character > 0xFFFF; });
}
