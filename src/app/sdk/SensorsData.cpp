#include "app/sdk/SensorsData.h"

#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Platform.h"
#include "host/Analytics.h"
#include "host/Host.h"

void SensorsDataAPI_Login(int64_t userId) {
    if (Platform::isAndroid()) Host::analytics().login(std::to_string(userId));
}

void SensorsDataAPI_Track(const std::string& eventName, Json propertiesTable) {
    if (!Platform::isAndroid()) return;
    const int64_t now = Clock::nowSeconds();
    propertiesTable.set("active", "").set("SessionTime", now - GameInfo::getOpenAppTime().value_or(now));
    Host::analytics().track(eventName, propertiesTable.dump());
}
