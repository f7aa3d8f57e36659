// The rewards of the trophy road, which are reached by cups.
#pragma once

class HonorItemList {
public:
    // The cups at which the road first gives this item; 0 when it never does.
    int GetExpById(int id) const;
};

HonorItemList& HonorItemListInstance();
