// The rewards of the trophy road, with the player's progress as the server last sent it. It also opens the screen:
//
//     HonorItemListInstance().PullDataList(); // HONOR_PULL_SUCCESS tells that the answer is in
//     HonorItemListInstance().Open();
#pragma once

#include <memory>

#include "app/layer/honor/module/HonorItem.h"
#include "engine/Signal.h"
#include "varogame/BindArray.h"

struct GC_CUPS_INFO;
struct GC_RECEIVE_CUPS_REWARD;

class HonorItemList {
public:
    using Item = std::shared_ptr<HonorItem>;
    struct Section {
        int min = 0;
        int max = 0; // 0 above the last reward
    };
    struct Rank {
        int medal = 0;
        int medalLv = 1;
    };

    // Reads the trophy road's configuration.
    HonorItemList();

    // Opens the screen at the current reward (`center`).
    void Open();
    // Opens the screen at the first reward of that id, if there is one.
    void OpenByItemId(int id);

    // Asks for the rewards' states, unless an answer is awaited.
    void PullDataList();
    // Marks the claimed reward and returns it; null if there is no such reward.
    Item ReceiveGetItem(const GC_RECEIVE_CUPS_REWARD& reply);

    const BindArray<Item>& List() const { return _list; }
    int Count() const { return _list.length(); }
    // The player's cups as the server last sent them, and their highest number ever.
    int Exp() const { return _exp; }
    int HeightExp() const { return _hightExp; }
    // Whether a reward can be claimed. HONOR_UPDATE_PRIZE_STATE tells when a claim has changed this.
    bool IsCompleteWait() const { return _isCompleteWait; }

    Item GetItemById(int id) const;
    // The cups at which the road first gives this item; 0 when it never does.
    int GetExpById(int id) const;
    // The last reward within these cups, or null.
    Item GetItemByExp(int cups) const;
    // Null after the last one.
    Item GetNextItem(const HonorItem& item) const;
    // The cups of the rewards below and above `cups`.
    Section GetCupsSection(int cups) const;
    Rank GetRankLevel(int cups) const;

    // The current reward: one that can be claimed, or else the next one to reach. Null before the first answer.
    Property<Item> center;

private:
    void ReceiveItemList(const GC_CUPS_INFO& info);
    Item _FindState(HonorDefine::ItemState state) const;
    // Makes the first of the reached rewards claimable.
    Item _PromoteFirst();

    BindArray<Item> _list; // lowest first
    int _exp = 0;
    int _hightExp = 0;
    bool _isCompleteWait = false;
    Item _targetItem;
    Connection _isPulling;
    Connection _info;
    Connection _anew;
};

HonorItemList& HonorItemListInstance();
