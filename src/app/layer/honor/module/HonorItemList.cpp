#include "app/layer/honor/module/HonorItemList.h"

#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/honor/HonorLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"

namespace {
using HonorDefine::ItemState;

// After these seconds an answer counts as lost.
constexpr float PullPatience = 10;

// 10 is an older id of the gems.
int rewardIdOf(const HonorRow& row) { return row.itemId == 10 ? 3001 : row.itemId; }
} // namespace

HonorItemList::HonorItemList() {
    _info = EventManager::addEventListener<GC_CUPS_INFO>(this, &HonorItemList::ReceiveItemList);
    _anew = EventManager::addEventListener<ASK_ANEW>([this] {
        _isPulling.disconnect(); // that answer may be lost
        PullDataList();
    });
    const auto* medals = DataManager::getHonorConfig();
    if (!medals) return;
    for (const auto& [code, rows] : *medals) {
        for (const HonorRow& row : rows) {
            const HonorLevel* level = HonorRankListInstance().Level(row.id);
            if (row.itemId == 0 || !level) continue;
            _list.push(std::make_shared<HonorItem>(*level, rewardIdOf(row), row.itemCount, &row == &rows.front()));
        }
    }
    _list.sort([](const Item& a, const Item& b) { return a->Level().lv < b->Level().lv; });
    for (int index = 1; index <= Count(); ++index) _list.at(index)->SetIndex(index);
}

void HonorItemList::Open() { HonorLayer::Popup(); }

void HonorItemList::OpenByItemId(int id) {
    if (const Item item = GetItemById(id)) return HonorLayer::PopupByItem(item);
    Open();
}

void HonorItemList::PullDataList() {
    if (_isPulling.connected()) return;
    _isPulling = Scheduler::once(PullPatience, [] {});
    SendCG_CUPS_INFO();
}

void HonorItemList::ReceiveItemList(const GC_CUPS_INFO& info) {
    _isPulling.disconnect();
    _exp = info.cups;
    _hightExp = info.maxCups;
    for (const record::CupsTask& task : info.tasks) {
        const Item item = GetItemByExp(task.cups);
        if (!item) continue;
        item->SetTarget(false);
        if (task.state == 1) item->state.set(ItemState::None);
        if (task.state == 2) item->state.set(ItemState::Owned);
        if (task.state == 3) item->state.set(ItemState::Complete);
    }
    const Item waiting = _PromoteFirst();
    _targetItem = _FindState(ItemState::None);
    if (_targetItem) _targetItem->SetTarget(true);
    if (waiting || _targetItem) center.set(waiting ? waiting : _targetItem);
    _isCompleteWait = waiting != nullptr;
    UserInfo::setCups(info.cups);
    EventManager::dispatchEvent(HONOR_PULL_SUCCESS{});
}

HonorItemList::Item HonorItemList::ReceiveGetItem(const GC_RECEIVE_CUPS_REWARD& reply) {
    const Item item = GetItemByExp(reply.cups);
    if (!item) return nullptr;
    item->Owned();
    const Item waiting = _PromoteFirst();
    if (waiting || _targetItem) center.set(waiting ? waiting : _targetItem);
    const bool isWaiting = waiting != nullptr;
    if (std::exchange(_isCompleteWait, isWaiting) != isWaiting) EventManager::dispatchEvent(HONOR_UPDATE_PRIZE_STATE{});
    return item;
}

HonorItemList::Item HonorItemList::_FindState(ItemState state) const {
    const int index = _list.findIndex([state](const Item& item) { return item->State() == state; });
    return index ? _list.at(index) : nullptr;
}

HonorItemList::Item HonorItemList::_PromoteFirst() {
    if (const Item waiting = _FindState(ItemState::CompleteWait)) return waiting;
    const Item first = _FindState(ItemState::Complete);
    if (first) first->state.set(ItemState::CompleteWait);
    return first;
}

HonorItemList::Item HonorItemList::GetItemById(int id) const {
    const int index = _list.findIndex([id](const Item& item) { return item->Id() == id; });
    return index ? _list.at(index) : nullptr;
}

int HonorItemList::GetExpById(int id) const {
    const Item item = GetItemById(id);
    return item ? item->Cups() : 0;
}

HonorItemList::Item HonorItemList::GetItemByExp(int cups) const {
    const auto above = std::ranges::upper_bound(_list.items(), cups, {}, &HonorItem::Cups);
    return above == _list.begin() ? nullptr : *std::prev(above);
}

HonorItemList::Item HonorItemList::GetNextItem(const HonorItem& item) const {
    return _list.has(item.Index() + 1) ? _list.at(item.Index() + 1) : nullptr;
}

HonorItemList::Section HonorItemList::GetCupsSection(int cups) const {
    const Item reached = GetItemByExp(cups);
    const int next = reached ? reached->Index() + 1 : 1;
    return {reached ? reached->Cups() : 0, _list.has(next) ? _list.at(next)->Cups() : 0};
}

HonorItemList::Rank HonorItemList::GetRankLevel(int cups) const {
    const Item reached = GetItemByExp(cups);
    return reached ? Rank{reached->Level().medal, reached->Level().medalLv} : Rank{};
}

HonorItemList& HonorItemListInstance() { return Modules::get<HonorItemList>(); }
