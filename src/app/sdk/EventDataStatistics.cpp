#include "app/sdk/EventDataStatistics.h"

#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Platform.h"

namespace EventDataStatistics {

void event(std::string_view id, const Json& properties) {
    logInfo("[EventDataStatistics] {} with {} properties", id, properties.size());
}

void eventWithPlayerType(std::string_view id, const Json& properties) {
    if (!Platform::isDesktop()) event(fmt::format("{}_{}", id, UserInfo::isNewPlayer() ? "new" : "old"), properties);
}

void buy(std::string_view item, int amount, double price) {
    logInfo("[EventDataStatistics] bought {} x {} at {}", amount, item, price);
}

void bonus(int64_t currency, BonusSource source) { bonus("currency", 1, static_cast<double>(currency), source); }

void bonus(std::string_view item, int amount, double price, BonusSource source) {
    logInfo("[EventDataStatistics] given {} x {} at {} by source {}", amount, item, price, static_cast<int>(source));
}

void setAccountId(int64_t id) { logInfo("[EventDataStatistics] account {}", id); }

} // namespace EventDataStatistics
