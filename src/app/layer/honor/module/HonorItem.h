// One reward of the trophy road.
#pragma once

#include "app/layer/honor/module/HonorDefine.h"
#include "app/layer/honor/module/HonorRankList.h"
#include "varogame/Property.h"

class HonorItem {
public:
    using ItemState = HonorDefine::ItemState;

    // The first reward of a rank shows the rank's medal.
    HonorItem(const HonorLevel& level, int id, int count, bool isFirstOfRank)
        : _lv(level), _id(id), _count(count), _isFirstOfRank(isFirstOfRank), _info(HonorDefine::GetItemInfo(id)) {}

    // Its place on the road.
    const HonorLevel& Level() const { return _lv; }
    int Cups() const { return _lv.exp; }
    int Id() const { return _id; }
    int Count() const { return _count; }
    // Null for an id that the road doesn't know.
    const HonorDefine::Item* Info() const { return _info; }
    // From 1.
    int Index() const { return _index; }
    void SetIndex(int index) { _index = index; }
    // 0 where no medal is shown.
    int MedalType() const { return _isFirstOfRank ? _lv.medal : 0; }
    int MedalLevel() const { return _isFirstOfRank ? _lv.medalLv : 0; }

    ItemState State() const { return state.get(); }
    void Owned() {
        _isNextTarget = false;
        state.set(ItemState::Owned);
    }
    // Whether this is the next reward to reach.
    bool IsNextTarget() const { return _isNextTarget; }
    void SetTarget(bool isNext) { _isNextTarget = isNext; }

    Property<ItemState> state;

private:
    HonorLevel _lv;
    int _id;
    int _count;
    int _index = 0;
    bool _isFirstOfRank;
    bool _isNextTarget = false;
    const HonorDefine::Item* _info;
};
