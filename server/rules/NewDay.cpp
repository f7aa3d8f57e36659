#include "server/rules/NewDay.h"

#include "app/messages_cn/login/LoginMessages.h"
#include "server/rules/Dates.h"
#include "server/rules/Payments.h"
#include "server/rules/Season.h"
#include "server/rules/SignIns.h"
#include "server/rules/Tasks.h"
#include "server/rules/Wheels.h"

namespace server {

void beginDay(Player& player) {
    player.daysBegun = daysBegun();
    countDayOfPlay(player.account);
    closeDayOfTasks(player);
    closeDayOfWheels(player);
    payCards(player);
    showSeason(player);
}

void beginNewDays(World& world) {
    const int present = daysBegun();
    for (Player* player : world.players()) {
        if (!player->logic || player->daysBegun == present) continue;
        beginDay(*player);
        player->send(GC_CHANGE_DAY{});
    }
}

} // namespace server
