#include "game/ui/shop/ShopGrants.h"

#include <algorithm>
#include <ranges>

#include "app/events/ShopEvents.h"
#include "app/layer/box/layer/GetRewardLayer.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/MainScene.h"
#include "app/utility/AskServer.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "game/ui/Announcements.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Globe.h"

namespace ShopGrants {
namespace {
namespace Types = ShopDefinition::ItemTypes;

constexpr const char* PackageMark = "salesPackage";

struct GrantState {
    bool isShown = false;
    Connection rewards;
};

bool isBox(const GC_GET_REWARD& reward) { return OpenBoxLayer::TypeOf(reward.boxId) > 0; }

// The first generation's lobby shows every reward itself.
bool isShownByLobby() { return Globe::get<classic::MainScene>() != nullptr; }

void showCards(const GC_GET_REWARD& reward) {
    if (isBox(reward)) {
        OpenBoxLayer::Open(reward.boxId, reward);
    } else if (OpenBoxDefined::haveCards(reward.rewards)) {
        G_ViewManager::Push(GetRewardLayer::Create(reward));
    } else {
        showRewards(rewardEntries(reward.rewards));
    }
}

void show(const GC_GET_REWARD& reward) {
    Announcements::showInLobby([reward] { showCards(reward); });
}

bool isBought(const GC_GET_REWARD& reward) {
    return reward.msg == PackageMark || (reward.msg.empty() && isBox(reward));
}

void showBought(const GC_GET_REWARD& reward) {
    if (reward.msg != PackageMark) {
        if (!isShownByLobby()) show(reward);
        return;
    }
    // Reversed, since the page pushed last shows first.
    for (const GC_GET_REWARD& part : Split(reward) | std::views::reverse)
        isShownByLobby() ? EventManager::dispatchEvent(SHOW_REWARD{&part}) : show(part);
}

void receiveEarly(const GC_GET_REWARD& reward) {
    if (!AskServer::isAwaited(GC_BUY_ITEM::Name) || !isBought(reward)) return;
    Modules::get<GrantState>().isShown = true;
    showBought(reward);
}

// The row that a package holds beside a super box; null if there is none.
const SalePackageRow* besideSuperBox(const std::vector<SalePackageRow>& package) {
    return findIf(package, [](const auto& entry) { return entry.item.itemType != Types::Box; });
}

std::vector<SalePackageRow> rowsOf(int salesId) {
    std::vector<SalePackageRow> rows;
    const auto* config = DataManager::getSalePackagesConfig();
    if (config)
        std::ranges::copy_if(*config, std::back_inserter(rows),
                             [=](const auto& row) { return row.salesId == salesId; });
    return rows;
}
} // namespace

void Begin() {
    GrantState& grants = Modules::get<GrantState>();
    grants.isShown = false;
    if (!grants.rewards.connected()) grants.rewards = EventManager::addEventListener<GC_GET_REWARD>(&receiveEarly);
}

void Expect() {
    if (std::exchange(Modules::get<GrantState>().isShown, false)) return;
    const auto onReward = [](const void* reward) { showBought(*static_cast<const GC_GET_REWARD*>(reward)); };
    AskServer::ask(GC_GET_REWARD::Name, [] {}, onReward, {.isAnswer = answerWith<GC_GET_REWARD>(&isBought)});
}

std::vector<GC_GET_REWARD> Split(const GC_GET_REWARD& package) {
    GC_GET_REWARD all{.success = 1,
                      .boxType = 1,
                      .boxId = 1,
                      .currentGold = package.currentGold,
                      .currentGems = package.currentGems,
                      .rewards = package.rewards};
    const std::vector<SalePackageRow> rows = rowsOf(package.boxId);
    const bool hasBox = std::ranges::any_of(rows, [](const SalePackageRow& row) {
        return row.item.itemType == Types::Box && row.item.itemId == ShopDefinition::SuperBox;
    });
    if (!hasBox) return {all};

    const SalePackageRow* beside = besideSuperBox(rows);
    const auto isBeside = [beside](const record::Reward& reward) {
        return beside && reward.id == beside->item.itemId && reward.itemType == beside->item.itemType &&
               reward.count == beside->item.itemCount;
    };
    GC_GET_REWARD box = all, other{.success = 1, .boxType = 1, .boxId = 1};
    box.boxType = 3;
    box.boxId = ShopDefinition::SuperBox;
    std::ranges::copy_if(all.rewards, std::back_inserter(other.rewards), isBeside);
    std::erase_if(box.rewards, isBeside);
    std::vector<GC_GET_REWARD> parts;
    if (!box.rewards.empty()) parts.push_back(box);
    if (!other.rewards.empty()) parts.push_back(other);
    return parts;
}

} // namespace ShopGrants
