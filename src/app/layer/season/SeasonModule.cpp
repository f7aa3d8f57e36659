#include "app/layer/season/SeasonModule.h"

#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Modules.h"
#include "game/ui/ItemTile.h"
#include "game/ui/dialog/RewardDialog.h"

SeasonModule::SeasonModule() {
    using EventManager::addEventListener;
    _notices += addEventListener<GC_SHOW_SEASON_REWARD>([this](const GC_SHOW_SEASON_REWARD& pass) {
        _pass = pass;
        _changed.emit();
    });
    _notices += addEventListener<GC_SEASON_LEVEL_REWARD>([](const GC_SEASON_LEVEL_REWARD& reached) {
        if (!reached.rewards.empty()) showRewards(rewardEntries(reached.rewards));
    });
    _notices += addEventListener<GC_BUY_SEASON_TICKET_FAIL>([this](const GC_BUY_SEASON_TICKET_FAIL& refusal) {
        AskServer::settle(GC_BUY_SEASON_TICKET::Name);
        Toast::show(LocalText(refusal.errMsg));
        refresh(); // the ticket may have been bought on another device
    });
}

LocalText SeasonModule::getTypeDesc(int level) const {
    for (const auto& rewards : {_pass.ticketRewards, _pass.normalRewards}) {
        const auto reward = std::ranges::find(rewards, level, &record::SeasonLevelReward::level);
        if (reward == rewards.end() || reward->items.empty()) continue;
        return LocalText(itemLook(reward->items.front().itemType, reward->items.front().id).name);
    }
    return {};
}

void SeasonModule::refresh() {
    askServer<GC_SHOW_SEASON_REWARD>(CG_SHOW_SEASON_REWARD{}, [] {});
}

void SeasonModule::buyTicket() {
    askServer<GC_BUY_SEASON_TICKET>(CG_BUY_SEASON_TICKET{}, [] { GetSeasonInstance().refresh(); });
}

SeasonModule& GetSeasonInstance() { return Modules::get<SeasonModule>(); }
