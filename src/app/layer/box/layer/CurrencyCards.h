// The cards for gold, gems, and fragments that will count double. They only show a reward that the player already has.
#pragma once

#include "app/layer/box/layer/BaseOpenBox.h"

class GetCoins : public BaseOpenBox {
public:
    static std::shared_ptr<GetCoins> Create(int count = 0) { return std::make_shared<GetCoins>(count); }

    explicit GetCoins(int count);
};

class GetGems : public BaseOpenBox {
public:
    static std::shared_ptr<GetGems> Create(int count = 0) { return std::make_shared<GetGems>(count); }

    explicit GetGems(int count);
};

class GetDoubles : public BaseOpenBox {
public:
    static std::shared_ptr<GetDoubles> Create(int count = 0) { return std::make_shared<GetDoubles>(count); }

    explicit GetDoubles(int count);
};
